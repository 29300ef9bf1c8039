/*
 * Spins the wheel of fortune in its window and checks where it stops, what it pays, and which
 * spins are free, need a video or are used up. atWheel sets the weights so that the ordinary draw
 * has one possible sector, and a test that then lands elsewhere proves that a rule of the game has
 * stepped in. spin finds the sector from the positions on the stage, so the picture has to agree
 * with the prize, not just the stored result.
 */
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';
import { HOUR } from '../player/time.ts';

const WHEEL = 'winSpinTable.spin_ui';
const LANDED_MS = 5700;
const PRIZE_SHOWN_MS = 3300;
/**
 * These are positions in the config list, counted from 0, while the wheel's items are named from
 * 1. The sector with index 2 isn't used by the tests.
 */
const SECTOR = { coins: 0, packet: 1, tenfold: 3, blessing: 4, heap: 5 };

/** Opens the wheel of fortune. It can only stop on this sector, and every multiplier is 1. */
async function atWheel(sector: number, save: SaveFields = {}): Promise<HeadlessPlayer> {
  const player = await play({ save: { level: 8, ...save } });
  await player.advance(1000);
  const { ConfigMgr, GameMgr } = player.game;
  // Applies the fields again after the start, so that they hold for the first spin even if
  // starting the game has changed them.
  Object.assign(GameMgr.Inst.data, save);
  // weight_1 decides an ordinary spin and weight_2 the spin after the tenfold offer, which can
  // thus stop only on the heap of coins.
  for (const [index, row] of ConfigMgr.Inst.GetSpinTableConfigList().entries())
    Object.assign(row, {
      num: [1],
      weight_1: Number(index === sector),
      weight_2: Number(index === SECTOR.heap),
    });
  await player.tap('lobbyscene.btn_spinTable');
  return player;
}

/** Spins the wheel and waits for its prize. Returns the sector that has stopped under the pointer. */
async function spin(player: HeadlessPlayer): Promise<number> {
  await player.doubleTap(`${WHEEL}.btn_turn`, 0);
  await player.waitFor(`${WHEEL}.shade`, VIDEO_OVER_MS + LANDED_MS);
  const pointer = player.find(`${WHEEL}.pointerEffectContainer`).stageCenter();
  // The sector opposite the pointer has the same x, so the distance in y has to rule it out. The
  // result is counted from 0 like SECTOR, and is -1 if no sector is centred under the pointer.
  const sector = [1, 2, 3, 4, 5, 6].findIndex(item => {
    const { x, y } = player.find(`${WHEEL}.boxTurn.item${item}`).stageCenter();
    return Math.abs(x - pointer.x) < 0.5 && y - pointer.y < 300;
  });
  // Tries to close the window while the prize is on its way, then waits for the prize. The tests
  // still find winSpinTable open afterwards, so this tap must have no effect.
  await player.tap('winSpinTable.btnClose', PRIZE_SHOWN_MS);
  return sector;
}

/**
 * Read from the config of the player's current level, so the expected coins fit whatever level a
 * test has chosen.
 */
const videoCoins = ({ game }: HeadlessPlayer) => game.LevelMgr.Inst.config.gold_video;
const coinsShown = (player: HeadlessPlayer) => Number(player.text('winGetCoin.t_count'));

const PRIZES = [
  { sector: SECTOR.coins, prize: 'winGetCoin', left: 9 },
  { sector: SECTOR.packet, prize: 'winGetRedBag', left: 9 },
  { sector: SECTOR.tenfold, prize: 'winGetManySpinRewards', left: 10 },
  { sector: SECTOR.blessing, prize: 'wingetfiveblesscar', left: 9 },
  { sector: SECTOR.heap, prize: 'winGetCoin', left: 9 },
];

test.each(PRIZES)(
  "the wheel of fortune stops exactly on sector $sector, can't be closed while it turns, and brings $prize",
  async ({ sector, prize, left }) => {
    const player = await atWheel(sector);
    expect(await spin(player)).toBe(sector);
    expect(player.windows).toEqual(['winSpinTable', prize]);
    expect([player.text(`${WHEEL}.t_remainCount`), player.reports(3102).length]).toEqual([
      `剩余次数：${left}`,
      1,
    ]);
  },
);

test.each(PRIZES)(
  'if the app ends while the wheel of fortune turns to sector $sector, the next start opens $prize',
  async ({ sector, prize, left }) => {
    // Two spins are already used, so this one takes the free spin earned by a video.
    const player = await atWheel(sector, { spinTableCount: 2, spintableFreeTimesByVideo: 1 });
    withoutBlessings(player);
    await player.tap(`${WHEEL}.btn_turn`, 1000);
    // The prize is noted as owed while the wheel still turns and no prize window is open. That
    // entry is what lets the next start hand it over.
    expect([player.windows, player.stored.owed.length]).toEqual([['winSpinTable'], 1]);
    await player.restart({ trueStart: true });
    await player.waitFor(() => player.windows.at(-1) === prize);
    // The count starts at 2, so an ordinary prize gives 12 - 9 = 3, and the tenfold sector gives
    // 12 - 10 = 2. The free spin is used up either way.
    expect(player.stored).toMatchObject({ spinTableCount: 12 - left, spintableFreeTimesByVideo: 0 });
  },
);

test('between two blessings periods, the wheel of fortune never brings a blessing', async () => {
  const player = await atWheel(SECTOR.blessing);
  player.game.GameMgr.Inst.data.stopReportDataTime = 0;
  // The weights allow nothing but the blessing, so stopping on the coins shows that the game has
  // replaced it.
  expect(await spin(player)).toBe(SECTOR.coins);
});

test('while the blessings are switched off, the wheel of fortune never brings a blessing', async () => {
  const player = await atWheel(SECTOR.blessing);
  player.game.qj_common.config.OPXConfig!.active = '0';
  expect(await spin(player)).toBe(SECTOR.coins);
});

test.each([
  { rule: 'coins replace a blessing below level 8', save: { level: 7 }, stops: SECTOR.coins },
  {
    rule: 'every fifth prize is the special one',
    save: { spinTableCountBySpecial: 4 },
    stops: SECTOR.tenfold,
  },
])('the wheel of fortune follows its rule: $rule', async ({ save, stops }) => {
  expect(await spin(await atWheel(SECTOR.blessing, save))).toBe(stops);
});

test.each([
  { level: 48, times: 2 },
  { level: 49, times: 1 },
])(
  'at level $level, a tap on the ad before a spin of the wheel of fortune multiplies the coins by $times',
  async ({ level, times }) => {
    const player = await atWheel(SECTOR.coins, { level, spinTableCount: 2 });
    // A skipped ad comes first and must earn nothing: the spin after it still needs a video of its
    // own, and the tap on that one is what counts.
    player.screen.adOutcomes.rewarded = 'skipped';
    await player.tap(`${WHEEL}.btn_turn`, VIDEO_OVER_MS);
    player.screen.adOutcomes.rewarded = 'tapped';
    await spin(player);
    expect(coinsShown(player)).toBe(videoCoins(player) * times);
    await player.tap('winGetCoin.btn_sure');
    // The tap on the ad has also earned a free spin, at both levels. That spin pays the plain
    // amount, so the doubling doesn't carry over to it.
    expect(player.text(`${WHEEL}.btn_turn`)).toBe('免费转动');
    await spin(player);
    expect(coinsShown(player)).toBe(videoCoins(player));
    expect([player.text(`${WHEEL}.btn_turn`), player.reports(3101)]).toEqual([
      '转动一次',
      ['0', '2', '0', '1'],
    ]);
  },
);

test.each([
  { spin: 'second', spinTableCount: 1, left: 1 },
  { spin: 'third', spinTableCount: 2, left: 0 },
])(
  'the wheel of fortune uses the two daily free spins before the free spin from a video ($spin spin of the day)',
  async ({ spinTableCount, left }) => {
    // With one spin used, the second daily one is still free and the video's spin is kept. With
    // two used, the video's spin has to go.
    const player = await atWheel(SECTOR.coins, { spinTableCount, spintableFreeTimesByVideo: 1 });
    await spin(player);
    expect(player.stored.spintableFreeTimesByVideo).toBe(left);
  },
);

test('on a special sector of the wheel of fortune, a video uses up a spin and makes the next prize ten times as large', async () => {
  const offer = 'winGetManySpinRewards';
  const player = await atWheel(SECTOR.tenfold);
  await spin(player);
  // The offer can't be closed at once; its close button appears about two seconds later.
  expect(player.sees(`${offer}.btn_close`)).toBe(false);
  await player.waitFor(`${offer}.btn_close`, 2100);
  await player.doubleTap(`${offer}.btn_videoGet`, VIDEO_OVER_MS);
  expect(await spin(player)).toBe(SECTOR.heap);
  expect(coinsShown(player)).toBe(videoCoins(player) * 10);
  // The tenfold sector itself is free, the video takes one spin and the spin on the heap another,
  // which makes 2. The flag for the special spin is cleared, so the one after it is ordinary
  // again.
  expect(player.stored).toMatchObject({ spinTableCount: 2, spinTable_isForceSpecial: false });
});

test('after ten spins, the wheel of fortune only shows a message, until new spins come at noon', async () => {
  const player = await atWheel(SECTOR.coins, { spinTableCount: 10 });
  await player.tap(`${WHEEL}.btn_turn`);
  expect(player.words).toContain('抽奖次数已用完');
  await player.tap('winSpinTable.btnClose');
  await player.open('WinSpinTable');
  // The clock jumps while the window is open, and the count has to return to 10 there without the
  // window being opened again.
  player.run.host.jumpWallTime(12 * HOUR);
  await player.advance(5100);
  expect(player.text(`${WHEEL}.t_remainCount`)).toBe('剩余次数：10');
  await player.tap('winSpinTable.btnClose', 500);
  expect(player.windows).toEqual([]);
});
