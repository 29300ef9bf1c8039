import { expect, test } from 'vitest';
import { atGame } from '../arcade/steps.ts';
import { closeWindows } from '../lobby/steps.ts';
import { pickPacket, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { type Aim, blindly, START, smallest, stack, widest } from './steps.ts';

const REPLAY_WINDOW = 'winIsTurtleReplay';
const PAST_THE_GUIDE = { save: { turtleGuide: 3 } };

async function floorsOf(player: HeadlessPlayer, aim: Aim, games: number): Promise<number[]> {
  const { EVENT_TURTLE_OVERLEVEL } = (await import('../../src/game/def/ReportDef.ts')).ReportDef;
  for (let game = 0; game < games; game++) {
    await player.tap(START);
    await stack(player, aim);
    if (player.sees(REPLAY_WINDOW)) await player.tap(`${REPLAY_WINDOW}.btn_noNeed`);
    await player.waitFor(START);
    await closeWindows(player);
  }
  return player.reports(EVENT_TURTLE_OVERLEVEL).map(values => Number.parseInt(values, 10));
}

/** Plays until the player has watched the video for a replay. The backend doesn't get the video's report. */
async function watchUnreportedReplay(): Promise<HeadlessPlayer> {
  const { player } = await atGame('turtle', {}, PAST_THE_GUIDE);
  await player.tap(START);
  await stack(player, widest);
  player.services.answer('vrkendVideo2.action', 'nothing');
  await player.tap(`${REPLAY_WINDOW}.btn_VideoGet`, VIDEO_OVER_MS + 5000);
  return player;
}

test('a player with good timing usually wins the turtle game, and a player who taps at random usually loses', async () => {
  const games = 10;
  const sixes = async (aim: Aim) => {
    const { player } = await atGame('turtle', { tries: games }, PAST_THE_GUIDE);
    const floors = await floorsOf(player, aim, games);
    expect(floors).toHaveLength(games);
    return floors.filter(count => count === 6).length;
  };
  expect(await sixes(smallest)).toBeGreaterThanOrEqual(8);
  expect(await sixes(blindly)).toBeLessThanOrEqual(4);
});

test('cash for six floors of the turtle tower is paid to the wallet', async () => {
  const { player } = await atGame('turtle');
  await player.tap(START);
  player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents: 50 } } });
  await stack(player, smallest);
  await player.tap('winGetRedBagCashByTurtle.btn_GetCash');
  await pickPacket(player);
  await player.doubleTap('winCashLottery.btn_cash', 1000);
  expect(wallet(player)).toEqual([0.5]);
});

test('if the backend refuses the result of a turtle game, the player can still start a new game', async () => {
  const { player } = await atGame('turtle');
  await player.tap(START);
  const played = stack(player, smallest);
  player.services.answer('tortoise.action', { error: 1 });
  await player.waitFor(() => player.words.includes('数据错误'));
  player.services.lift();
  await played;
  await player.tap(START, 1000);
  expect(player.sees('TurtleScene.t_countdown')).toBe(true);
});

test("a double tap starts only one turtle game, and the player can't leave while the start is being requested", async () => {
  const { player, onBackend } = await atGame('turtle');
  player.services.answer('tortoise.action', { delay: 1000 }, 1);
  await player.doubleTap(START);
  await player.tap('TurtleScene.topCamp.btn_close', 1200);
  expect([onBackend().tries, player.reports(5808).length, player.sees('TurtleScene.t_countdown')]).toEqual([
    4,
    1,
    true,
  ]);
});

test("in the turtle game, the player can't decline a second chance while the backend confirms the watched video", async () => {
  const { player } = await atGame('turtle', {}, PAST_THE_GUIDE);
  await player.tap(START);
  await stack(player, widest);
  player.services.answer('vrkendVideo2.action', { delay: 1800 }, 1);
  await player.tap(`${REPLAY_WINDOW}.btn_VideoGet`, VIDEO_OVER_MS);
  await player.tap(`${REPLAY_WINDOW}.btn_noNeed`, 5000);
  expect([player.windows, player.sees('TurtleScene.t_countdown'), player.sees(START)]).toEqual([
    [],
    true,
    false,
  ]);
});

test('a turtle game ends when the player does nothing for 20 s, or leaves the game', async () => {
  const { player } = await atGame('turtle');
  await player.tap(START, 21_000);
  await player.tap('winTurtleTimeOver.btn_sure');
  await player.tap(START, 1000);
  await player.open('LobbyScene');
  await closeWindows(player);
  await player.advance(25_000);
  expect(player.windows).toEqual([]);
  await player.open('TurtleScene');
  expect([player.canTap(START), player.sees('TurtleScene.t_countdown')]).toEqual([true, false]);
});

test("the turtle game's countdown stops while the player reads the rules", async () => {
  const { player } = await atGame('turtle');
  await player.tap(START, 5500);
  const left = () => Number(player.text('TurtleScene.t_countdown'));
  const before = left();
  await player.tap('TurtleScene.topCamp.btn_info', 30_000);
  await player.tap('winTurtleExplain.btn_iknow');
  expect(before - left()).toBeLessThanOrEqual(1);
  await player.advance(3000);
  expect(before - left()).toBeGreaterThanOrEqual(3);
});

test.each([
  ['fits', smallest, 2],
  ['too wide', widest, 1],
])(
  'a player who leaves the turtle game early is rewarded for the tower built so far (last turtle: %s)',
  async (_, aim, floors) => {
    const { player } = await atGame('turtle', {}, PAST_THE_GUIDE);
    await player.tap(START);
    await aim(player);
    await player.tap('FoldTurtle', 100);
    await player.open('LobbyScene');
    await player.advance(10_000);
    expect([player.reports(5805), player.windows]).toEqual([[`${floors} 1`], ['winGetCoinDoubleCommon']]);
  },
);

test('a turtle game whose start is confirmed only after the player has left can be played at the next visit', async () => {
  const { player, onBackend } = await atGame('turtle', { tries: 1 });
  player.services.answer('tortoise.action', { delay: 1500 }, 1);
  await player.tap(START, 100);
  await player.open('LobbyScene');
  await player.advance(25_000);
  expect([player.windows, player.reports(5808)]).toEqual([[], []]);
  await player.open('TurtleScene');
  await player.tap(START, 1000);
  expect([player.sees('TurtleScene.t_countdown'), onBackend().tries]).toEqual([true, 0]);

  await player.waitFor(() => player.windows.length);
  player.closeWindows();
  await player.tap(START);
  expect(player.sees('TurtleScene.t_countdown')).toBe(false);
});

test('in the turtle game, the player gets a second chance once the backend has confirmed the watched video', async () => {
  const player = await watchUnreportedReplay();
  expect(player.windows).toEqual([REPLAY_WINDOW]);
  player.services.lift('vrkendVideo2.action');
  await player.waitFor('TurtleScene.t_countdown');
  await stack(player, widest);
  expect([player.windows.includes(REPLAY_WINDOW), player.reports(5805)]).toEqual([false, ['1 1']]);
});

test('a turtle game that the player has ended stays ended, even if the video for a second chance is confirmed later', async () => {
  const player = await watchUnreportedReplay();
  await player.tap(`${REPLAY_WINDOW}.btn_noNeed`);
  await player.waitFor(START);
  await closeWindows(player);
  player.services.lift();
  await player.advance(20_000);
  expect([player.windows, player.sees('TurtleScene.t_countdown')]).toEqual([[], false]);
});

test('the turtle game gets harder after several good games and easier after several bad ones, within limits', async () => {
  await atGame('turtle');
  const { TurtleRule } = await import('../../src/game/control/game/arcade/TurtleRule.ts');
  const rule = new TurtleRule();
  const difficulties = [3, 4, 6, 5, 6, 6, 1, 3, 2, 1, 1, 1, 1].map(floors => {
    rule.identifyDifficulty(floors);
    return rule.difficulty;
  });
  expect(difficulties).toEqual([1, 2, 2, 3, 4, 4, 4, 4, 4, 3, 2, 1, 1]);
});

test('no turtle game starts before all its files are loaded, and a file that failed is loaded again', async () => {
  const { player } = await atGame(
    'turtle',
    { tries: 1 },
    { before: ({ files }) => files.broken.add('res/animation/g4.sk') },
  );
  await player.tap(START);
  expect(player.words).toContain('请稍候');
  player.run.files.broken.clear();
  await player.advance(5000);
  await player.tap(START);
  await player.waitFor('TurtleScene.t_countdown', 1000);
});

test("the turtle game's full red packet is offered only once, even if two videos have helped to fill it", async () => {
  const { player } = await atGame('turtle', { packetCents: 26 }, PAST_THE_GUIDE);
  await player.tap(START, 500);
  await stack(player, widest);
  await player.tap(`${REPLAY_WINDOW}.btn_VideoGet`, VIDEO_OVER_MS);
  await stack(player, widest);
  await player.tap('winGetCoinDoubleCommon.btn_doubleGet', VIDEO_OVER_MS);
  player.services.answer('tortoiseDraw.action', { delay: 1500 }, 1);
  await player.tap('winGetExtraRedBag', 1500);
  await player.tap('winGetCoin.btn_sure', 3000);
  expect(player.windows).toEqual(['winGetExtraRedBagSuccess']);
});

test('the red packet for a low turtle tower holds at least one cent, although packets shrink as the balance grows', async () => {
  const { player } = await atGame('turtle', {}, { save: { currency: { RedBag: 60 } } });
  const { resultAward } = await import('../../src/game/view/turtle/award.ts');
  const { data } = player.game.GameMgr.Inst;
  const yuan = new Set<string>();
  for (let game = 0; game < 200; game++) {
    data.openTries = [{ kind: 5 }];
    resultAward(3, () => {});
    for (const { window, reward } of data.owed as { window: string; reward: { redBagValue?: number } }[])
      if (window === 'WinGetRedBag') yuan.add(reward.redBagValue!.toFixed(2));
    player.closeWindows();
    data.owed.length = 0;
  }
  expect([...yuan]).toEqual(['0.01']);
});
