import { afterEach, expect, test, vi } from 'vitest';
import { GUIDE_DONE } from '../../hosts/saves.ts';
import { overhearReports } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { BOWL, FREE_COINS, LEVEL_UP, openLevelPacket, PACKET, returnToLobby } from './steps.ts';

const GUIDE = 'lobbyscene.guide';
const CONTROLS = [BOWL, LEVEL_UP, PACKET, FREE_COINS, 'lobbyscene.btn_shake', 'lobbyscene.btn_mission'];

const tappableControls = (player: HeadlessPlayer) => CONTROLS.filter(path => player.canTap(path));

afterEach(() => vi.restoreAllMocks());

test.each([1280, 1560])(
  'on a stage %i px high, the guide leads a new player from the bowl to a level, a red packet and free coins',
  async stageHeight => {
    const player = await play({ trueStart: true, stageHeight });
    const reports = overhearReports(player, 6, 7, 8, 11);
    expect(tappableControls(player)).toEqual([BOWL]);
    expect(player.page(BOWL, 'coinState')).toBe(3);
    await player.tap(BOWL);
    expect(player.stored.currency.Coin).toBe(78_800);

    expect(tappableControls(player)).toEqual([LEVEL_UP]);
    await player.tap(LEVEL_UP);
    expect(tappableControls(player)).toEqual([]);
    await player.waitFor(GUIDE);

    expect(tappableControls(player)).toEqual([PACKET]);
    await openLevelPacket(player);

    expect(tappableControls(player)).toEqual([FREE_COINS]);
    await player.tap(FREE_COINS);
    expect(player.stored.currency.Coin).toBe(78_800 - levelRow(2).gold_lv + levelRow(2).gold_click);

    expect(tappableControls(player)).toEqual(CONTROLS);
    expect(player.stored.guidelist).toEqual(GUIDE_DONE);
    expect(reports()).toEqual(['6', '7', '8', '11']);
    await returnToLobby(player);
    expect(player.windows).toEqual([]);
  },
);

test.each([
  { obstacle: 'no coins', save: { currency: { Coin: 0, TimeCoin: 0 } } },
  { obstacle: 'a level without a red packet', save: { level: 6, currency: { Coin: levelRow(7).gold_lv } } },
  {
    obstacle: 'the top level already reached',
    save: { level: 49, currency: { Coin: levelRow(50).gold_lv } },
  },
  { obstacle: 'no free coins left', save: { guidelist: [1, 1, 1], dailyFreeMoneyCount: 50 } },
])('a new player can finish the guide despite this obstacle: $obstacle', async ({ save }) => {
  const player = await play({ trueStart: true, save });
  const { GameMgr, ViewMgr } = player.game;
  vi.spyOn(ViewMgr.Inst, 'showWindow').mockImplementation(() => {});
  for (let step = 0; step < 4 && GameMgr.Inst.isGuide; step++) {
    await player.waitFor(() => tappableControls(player).length > 0);
    await player.tap(tappableControls(player)[0]);
  }
  await player.waitFor(() => tappableControls(player).length > 1);
  expect(GameMgr.Inst.isGuide).toBe(false);
});

test('if the game is closed during the guide, the guide continues with a step that the player can do', async () => {
  const player = await play({ trueStart: true });
  const restart = () => player.restart({ trueStart: true });
  await restart();
  await restart();
  expect(tappableControls(player)).toEqual([LEVEL_UP]);
  await player.tap(LEVEL_UP);
  await restart();
  expect(tappableControls(player)).toEqual([PACKET]);
  await restart();
  expect(tappableControls(player)).toEqual([FREE_COINS]);
  await restart();
  expect(player.sees(GUIDE)).toBe(false);
});

test.each([
  { level: 4, isSign: true, ripe: false, draw: 0.5, windows: ['WinFriendRedBag'] },
  {
    level: 5,
    isSign: false,
    ripe: false,
    draw: 0.5,
    windows: ['WinFriendRedBag', 'WinSpinTable', 'WinSign'],
  },
  { level: 5, isSign: true, ripe: true, draw: 0.5, windows: ['WinFriendRedBag', 'WinRandomRedBag'] },
  { level: 5, isSign: true, ripe: true, draw: 0.51, windows: ['WinHaggle', 'WinSpinTable'] },
])(
  'when the game starts at level $level, these windows open by themselves: $windows',
  async ({ level, isSign, ripe, draw, windows }) => {
    const opened: string[] = [];
    const save = { level, guidelist: GUIDE_DONE, newSignData: { signDay: 1, isSign } };
    await play({
      trueStart: true,
      save: { ...save, randomRedBagTimer_s: ripe ? 9999 : 0 },
      before(_run, { ViewMgr }) {
        vi.spyOn(Math, 'random').mockReturnValue(draw);
        vi.spyOn(ViewMgr.Inst, 'showWindow').mockImplementation(
          type => void opened.push((type as { name: string }).name),
        );
      },
    });
    expect(opened).toEqual(windows);
  },
);

test('only one guiding finger is shown at a time, and a tap hides the finger that came because the player was idle', async () => {
  const player = await play({
    save: { level: 5, LevelRedBagCache: [5], currency: { Coin: 0, TimeCoin: 0, RedBaged: 0.3 } },
  });
  const fingers = [`${PACKET}.finderComp`, 'lobbyscene.GetCoinComp.finderComp', 'lobbyscene.btn_shake.hand'];
  const pointing = () => [...fingers, `${LEVEL_UP}.hand`].filter(path => player.sees(path));
  expect(pointing()).toEqual([fingers[2]]);
  await player.advance(6100);
  expect(pointing()).toEqual([fingers[0]]);
  await player.tap(FREE_COINS);
  expect(pointing()).toEqual([fingers[2]]);

  player.game.GameDataMgr.Inst.AddCoin(levelRow(6).gold_lv);
  await player.advance(6100);
  expect(pointing()).toEqual([`${LEVEL_UP}.hand`]);

  // After these two taps, the guide points at the level button with another finger, and hides those that `pointing` looks for.
  await player.tap('lobbyscene.btn_cashcomp');
  await player.tap('winCashProgress.btn_sure', 1100);
  expect(pointing()).toEqual([]);
});

test.each([
  {
    situation: 'quick presses open a question',
    pauseMs: 4000,
    noMoney: false,
    windows: ['winExitGame'],
    hasExited: false,
  },
  { situation: 'slow presses do nothing', pauseMs: 5100, noMoney: false, windows: [], hasExited: false },
  {
    situation: 'quick presses close an app under review',
    pauseMs: 4000,
    noMoney: true,
    windows: [],
    hasExited: true,
  },
])(
  'the player can leave the game only by pressing the back key twice in quick succession ($situation)',
  async ({ situation: _, pauseMs, noMoney, ...outcome }) => {
    const player = await play({ before: (_run, game) => Object.assign(game.platform, { noMoney }) });
    for (const ms of [pauseMs, 200]) {
      player.run.shell!.pressBack();
      await player.advance(ms);
    }
    expect({ windows: player.windows, hasExited: player.screen.hasExited }).toEqual(outcome);
  },
);

test("the back key's question whether to leave is shown in front of all windows, even of the complaint form", async () => {
  const player = await play({ host: 'android', save: { level: 12 } });
  await player.open('WinCash');
  await player.tap('wincash.btn_contact');
  for (const _press of [1, 2]) player.run.shell!.pressBack();
  await player.advance(500);
  expect(player.canTap('winExitGame.btn_goonGame')).toBe(true);
});

const PRICE = levelRow(50).gold_lv;

test.each([
  { state: 'the player can buy a level', level: 7, Coin: PRICE, advice: '红包攒满后，升级来拆' },
  { state: 'coins are short', level: 7, advice: '攒够仙玉，再点这里' },
  { state: 'the button offers a video', level: 7, hasDeclined: true, advice: '点这里，看视频领仙玉' },
  {
    state: 'the packet is full on the top level',
    level: 49,
    Coin: PRICE,
    yuan: 0.3,
    advice: '渡劫会失败，但能拆红包',
  },
  { state: "the packet isn't full on the top level", level: 49, Coin: PRICE },
])(
  'after a tap on 去提升修为, a bubble points at the level button only if this helps, and says what the button does ($state)',
  async ({ level, Coin = 0, yuan = 0.1, hasDeclined = false, advice }) => {
    const player = await play({ save: { level, dailyIsShowNoCionWin: !hasDeclined, currency: { Coin } } });
    player.game.GameMgr.Inst.cashServerMessage.LevelFailReward = yuan;
    await player.tap('lobbyscene.btn_cashcomp');
    await player.tap('winCashProgress.btn_sure', 1100);
    const bubble = 'lobbyscene.guide_redbag';
    expect(player.sees(bubble) ? player.text(bubble) : undefined).toBe(advice);
  },
);

test('on the top level, nothing urges the player to buy another level', async () => {
  const player = await play({
    save: { level: 49, allShakeCount: 3, currency: { Coin: PRICE, TimeCoin: 0 } },
  });
  await player.advance(2000);
  expect(player.sees(`${LEVEL_UP}.hand`)).toBe(false);
  expect(player.text(LEVEL_UP)).toContain('Lv50');
  expect(player.text('lobbyscene.myCoinComp.priceLead')).toBe('渡劫需');
});

test('before the first withdrawal, the finger points at the red packet first, and then at the next level', async () => {
  const player = await play({ save: { level: 3, LevelRedBagCache: [3], currency: { Coin: 99_000 } } });
  const pointing = () => [`${PACKET}.finderComp`, `${LEVEL_UP}.hand`].filter(path => player.sees(path));
  expect(pointing()).toEqual([`${PACKET}.finderComp`]);
  await openLevelPacket(player);
  expect(pointing()).toEqual([`${LEVEL_UP}.hand`]);
});
