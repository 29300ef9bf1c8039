/*
 * Drives the companions' book through a headless player: gift boxes, invitations to the lobby,
 * complete sets, and the album with its red packet. Each test starts a game from a save record,
 * opens windows by name, taps nodes by path, and compares what is shown with what is stored. Where
 * the timing of a video matters, the test sets `adOutcomes.rewarded` before the tap that asks for
 * the video. `takeCoins` tells how much was paid, so it follows the paying tap before any other
 * payment can mix in.
 */
import { expect, test } from 'vitest';
import { COMPANIONS, type Skin } from '../../resources/tables/names.ts';
import { WifeMatch } from '../../resources/tables/sources/companions.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { openPacket } from '../player/steps.ts';
import { VIDEO_COINS } from '../sect/steps.ts';
import { ids, owning, start, takeCoins } from './steps.ts';

const BOX = 'winWifeMessage.btn_wifeBox';
const INVITE = 'winWifeMessage.btn_invite';
const FIRST_SET = 'WinWife.matchList.0';
const ALBUM_REWARD = 'WinWifeDraw.drawProgress.btn_get';

test.each([
  { button: 'btn_normalGet', coins: VIDEO_COINS / 10 },
  { button: 'btn_tenGet', coins: VIDEO_COINS },
])(
  "a companion's gift box pays $coins coins for a tap on $button, only once, and then its red dots disappear",
  async ({ button, coins }) => {
    const player = await start({ save: owning('yutu') });
    // This is a function so that the dots are read again after the payment. Page 1 shows a dot and
    // page 0 hides it.
    const redPoints = () => [
      player.page('WinWife.list.0', 'redPoint'),
      player.page('WinWife.switch', 'wifeRedPoint'),
    ];
    await player.open('WinWife');
    expect([player.text('WinWife.list.0.t_Name'), ...redPoints()]).toEqual(['玉兔', 1, 1]);
    await player.tap('WinWife.list.0');
    await player.tap(BOX);
    // Both buttons get the time of a whole video, although only `btn_tenGet` plays one. This keeps
    // the two table rows on the same steps.
    await player.tap(`winWifeBoxReward.${button}`, VIDEO_OVER_MS);
    expect(await takeCoins(player)).toBe(coins);
    await player.tap(BOX);
    expect([player.words.at(-1), ...redPoints()]).toEqual(['已领取奖励', 0, 0]);
  },
);

test('a slow video pays for the gift box that it was watched for, not for the one that is open when it ends', async () => {
  const player = await start({ save: owning('yutu', 'tang') });
  const [yutu, tang] = ids('yutu', 'tang');
  // A slow video is still running when the player goes back and opens the other box. The game must
  // therefore remember which box asked for the video, rather than look at the open window when it
  // ends.
  player.screen.adOutcomes.rewarded = 'slow';
  await player.open('WinWifeBoxReward', { id: yutu });
  await player.tap('winWifeBoxReward.btn_tenGet');
  await player.tap('winWifeBoxReward.btn_back');
  await player.open('WinWifeBoxReward', { id: tang });
  await player.advance(10_000);
  expect([await takeCoins(player), player.stored.wife_HasGetBoxIDList]).toEqual([VIDEO_COINS, [yutu]]);
  // The box of `tang` is still open and unpaid, so it can pay its own tenth of the video coins.
  // After that, no window may be left.
  await player.tap('winWifeBoxReward.btn_normalGet');
  expect([await takeCoins(player), player.windows]).toEqual([VIDEO_COINS / 10, []]);
});

test("a gift box that was taken without a video isn't paid again when a delayed video ends", async () => {
  const player = await start({ save: owning('yutu') });
  const [id] = ids('yutu');
  // A waiting video doesn't start by itself. It stays in `screen.ads` until the test calls
  // `start()` and `finish()` below, after the box has already paid without it.
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.open('WinWifeBoxReward', { id });
  await player.tap('winWifeBoxReward.btn_tenGet', 61_000);
  await player.tap('winWifeBoxReward.btn_back');
  await player.open('WinWifeBoxReward', { id });
  await player.tap('winWifeBoxReward.btn_normalGet');
  await takeCoins(player);
  const video = player.screen.ads.find(({ kind }) => kind === 'rewarded')!;
  // The window of the same box is open again when the video ends, so even a matching window must
  // not lead to a second payment.
  await player.open('WinWifeBoxReward', { id });
  video.start();
  video.finish();
  await player.advance(500);
  expect([player.sees('winGetCoin'), player.words.includes('该奖励已领取，无法再次领取')]).toEqual([
    false,
    true,
  ]);
});

test("only a companion whom the player owns and who isn't in the lobby yet can be invited there", async () => {
  const player = await start({ save: owning('pusa', 'tang', 'bajie', 'wujing') });
  // Each pair holds the index that the book is opened with and the list position that is tapped.
  // Position 3 can't be invited without an index, but it can with index 0, as the steps after the
  // loop show. Positions 1 and 4 can't be invited even with an index.
  for (const [index, position] of [
    [undefined, 3],
    [0, 1],
    [0, 4],
  ]) {
    await player.open('WinWife', { index });
    await player.tap(`WinWife.list.${position}`);
    expect(player.sees(INVITE)).toBe(false);
    await player.tap('winWifeMessage.btn_Show');
  }
  // The book is still open with index 0 from the last round of the loop. The invited companion
  // therefore takes place 0 of `wifesInLobby`, and the other two keep their places.
  await player.tap('WinWife.list.3');
  await player.tap(INVITE);
  expect([player.stored.wifesInLobby, player.page('WinWife.list.3', 'inLobby')]).toEqual([
    ids('wujing', 'tang', 'bajie'),
    1,
  ]);
});

test('a complete set of companions comes first in the list, pays once, and then moves to the end', async () => {
  const player = await start({ save: owning('xiannv', 'yutu') });
  const { award } = WifeMatch.rows.find(({ name }) => name === '瑶池玩伴')!;
  await player.open('WinWife', { from: 1 });
  expect([player.text(`${FIRST_SET}.matchName`), player.page('WinWife.switch', 'matchRedPoint')]).toEqual([
    '瑶池玩伴',
    1,
  ]);
  // The second of the two taps must pay nothing, which is why only one report with the award is
  // expected below.
  await player.doubleTap(`${FIRST_SET}.btn_get`);
  expect(await takeCoins(player)).toBe(award);
  expect([player.reports(5513), player.page('WinWife.switch', 'matchRedPoint')]).toEqual([
    [`1 ${award.toFixed(2)}`],
    0,
  ]);
  expect(player.game.ConfigMgr.Inst.GetWifeMatchConfigList().at(-1)?.name).toBe('瑶池玩伴');
  // The paid set has moved to the end, so the same path now leads to another set. That one is
  // incomplete: the tap is refused, and its first companion is shown as `???`.
  await player.tap(`${FIRST_SET}.btn_get`);
  expect([player.words.at(-1), player.text(`${FIRST_SET}.list.0`)]).toEqual(['未集齐仙友', '???']);
});

test("the companions' album scrolls to the newest companion only once, and pays only when it is full", async () => {
  const player = await start({ save: { ...owning('xiannv'), latestWifeID: ids('xiannv')[0] } });
  await player.open('WinWife');
  // The first visit has a red dot (1) and scrolls to the newest companion. The second has no dot
  // (0) and stays at the top of the list.
  for (const isNew of [true, false]) {
    expect(player.page('WinWife.btn_draw', 'redPoint')).toBe(Number(isNew));
    await player.tap('WinWife.btn_draw', 2000);
    const view = player.find('WinWifeDraw.list').stageBounds();
    // The centre of the companion lies above the lower edge of the list only if the list has
    // scrolled. Otherwise it is further down, out of view.
    expect(player.find('WinWifeDraw.list.xiannv').stageCenter().y < view.y + view.height).toBe(isNew);
    await player.tap(ALBUM_REWARD);
    expect(player.words.at(-1)).toBe('未集齐仙友');
    await player.tap('WinWifeDraw.btn_close');
  }
});

test('a full album of companions can be scrolled, and pays its red packet once', async () => {
  // Owning each key of `COMPANIONS` is what makes the album full, so new companions in the table
  // are included without a change here.
  const player = await start({ save: owning(...(Object.keys(COMPANIONS) as Skin[])) });
  await player.open('WinWifeDraw', 0);
  const top = () => player.find('WinWifeDraw.list.pusa').stageCenter().y;
  const before = top();
  await player.drag('WinWifeDraw.list', { y: -300 });
  // The drag goes up by 300, but a movement of more than 200 is enough. The test thus doesn't
  // depend on the exact distance that the list follows.
  expect(top()).toBeLessThan(before - 200);
  await player.tap(ALBUM_REWARD);
  await openPacket(player);
  // The second tap must open nothing: the album is the only window left. The single report equals
  // the whole red packet balance, so nothing else was added to it.
  await player.tap(ALBUM_REWARD);
  expect([player.windows, player.text(ALBUM_REWARD)]).toEqual([['WinWifeDraw'], '已领取']);
  expect(player.reports(5515)).toEqual([String(player.stored.currency.RedBag)]);
});
