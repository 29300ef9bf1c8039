import { expect, test } from 'vitest';
import { BOWL, closeWindows, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { HOUR } from '../save/steps.ts';

const MINUTE = 60_000;
const OFFER = 'newCashMainOne.first_list.0';
const OUTSIDE_THE_DRAWER = 'lobbyscene.moreGameComp.touch_close';
const DRAWER = 'lobbyscene.btn_moreGame.moreGame';

/** What a keen player taps, if he can: every double, and else the way on. */
const KEEN = [
  'winGetCoinDouble.btn_doubleGet',
  'winGetCoinDoubleCommon.btn_doubleGet',
  'winGetCoinByNoCoinNew.btn_videoGet',
  'winWaitDouble.btn_doubleGet',
];

/** One step of a player who follows the guide, empties the bowl, buys levels and opens their packets. */
async function step(player: HeadlessPlayer, turn: number): Promise<void> {
  const offer = KEEN.find(path => player.canTap(path));
  if (offer) return player.tap(offer, VIDEO_OVER_MS);
  if (player.windows.length) return closeWindows(player, KEEN);
  const wishes = [BOWL, LEVEL_UP, PACKET, 'lobbyscene.GetCoinComp.btn_GetCoin'];
  const wish = wishes[turn % wishes.length];
  await (player.canTap(wish) ? player.tap(wish, 1500) : player.advance(1500));
}

async function playUntil(player: HeadlessPlayer, isDone: () => boolean, limitMs: number): Promise<void> {
  const end = player.run.world.now() + limitMs;
  for (let turn = 0; !isDone() && player.run.world.now() < end; turn++) await step(player, turn);
  await player.advance(8000);
  await closeWindows(player);
}

/** Taps an entrance, and tells what has come up. Then goes back to the lobby. */
async function visit(player: HeadlessPlayer, ...way: string[]): Promise<string | undefined> {
  for (const path of way) await player.tap(path, 1500);
  const scene = player.game.ViewMgr.Inst.currentScene!.view.componentName;
  const found = scene === 'lobbyscene' ? player.windows[0] : scene;
  await closeWindows(player);
  if (player.canTap(OUTSIDE_THE_DRAWER)) await player.tap(OUTSIDE_THE_DRAWER);
  if (scene === 'lobbyscene') return found;
  const bars = ['', '.cattle_top', '.topCamp'];
  const waysBack = bars.flatMap(bar =>
    ['btn_back', 'btn_close', 'btn_home'].map(button => `${scene}${bar}.${button}`),
  );
  const wayBack = () => waysBack.find(path => player.canTap(path));
  await player.waitFor(wayBack);
  await player.tap(wayBack()!, 3000);
  await closeWindows(player);
  return found;
}

test('a new player is led to his first money within ten minutes, and finds every feature in his first days', async () => {
  const player = await play({ trueStart: true });
  const began = player.run.world.now();
  await playUntil(player, () => player.stored.currency.RedBag >= 0.3, 10 * MINUTE);
  await player.tap('lobbyscene.btn_newCashEnter', 1000);
  while (player.canTap(`${OFFER}.btn_goto`)) await player.tap(`${OFFER}.btn_goto`, VIDEO_OVER_MS);
  await player.tap(`${OFFER}.btn_cashout`, 1000);
  expect(wallet(player)).toEqual([0.3]);
  expect(player.run.world.now() - began).toBeLessThan(10 * MINUTE);
  expect(player.stored.level).toBeGreaterThanOrEqual(4);
  expect(player.stored.level).toBeLessThanOrEqual(6);

  for (let session = 0; session < 6 && player.stored.level < 16; session++) {
    await player.restart({ awayMs: 12 * HOUR, trueStart: true });
    await player.advance(5000);
    await playUntil(player, () => player.stored.level >= 16, 10 * MINUTE);
  }
  const entrance = (name: string) => `lobbyscene.${name}`;
  const inHub = (name: string) => [entrance('btn_gameCity'), `winGameCity.${name}`];
  const inDrawer = (name: string) => [DRAWER, `lobbyscene.moreGameComp.${name}`];
  const ways: Record<string, string[]> = {
    winPersonalCenter: [entrance('btn_messageComp')],
    winCashProgress: [entrance('btn_cashcomp')],
    winShareBonusDetails: [entrance('btn_shareBonus')],
    winNewMission: [entrance('btn_mission')],
    winSpinTable: [entrance('btn_spinTable')],
    winfiveblesscar: [entrance('btn_bless')],
    SuperRewardMain: [entrance('btn_allServerAward')],
    winNewPlayerWelfare: [entrance('btn_newPlayerWelfare')],
    winLevelReward: [entrance('btn_levelReward')],
    winplayothergame: [entrance('btn_outGame')],
    garageSecen: [entrance('btn_garage')],
    SectScene: [entrance('btn_sect')],
    judgescene: [entrance('btn_judge')],
    hoodleScene: inHub('btn_hoodle'),
    TurtleScene: inHub('btn_turtle'),
    CattleGame: inHub('btn_cattle'),
    winWelfareLottery: inDrawer('btn_winPhone'),
    winSign: inDrawer('btnSign'),
    winrank: inDrawer('btnRank'),
    winHaggle: inDrawer('btn_haggle'),
    winfriendredbag: inDrawer('btn_friendredbag'),
  };
  const found = [];
  for (const way of Object.values(ways)) found.push(await visit(player, ...way));
  expect(found).toEqual(Object.keys(ways));
  expect(player.run.files.missed).toEqual([]);
});
