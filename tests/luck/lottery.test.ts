/*
 * Taps through the lottery window in the lobby and checks its moving light, the prizes it pays,
 * the daily sign-in behind an ad, and the messages for a missing draw or missing pieces. atLottery
 * puts the wanted fields into the running game before the window opens, so the window is drawn
 * from them. What the player sees is read from the window, and what they own from the stored save,
 * because the two may differ while a draw is under way.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';

const LOTTERY_WINDOW = 'winWelfareLottery';
const PAGE = `${LOTTERY_WINDOW}.page`;

// A test that fixes the outcome of the draw replaces getLotteryResult. Restoring it here keeps
// that fixed code out of the tests that follow.
afterEach(() => void vi.restoreAllMocks());

async function atLottery(fields: SaveFields): Promise<HeadlessPlayer> {
  const player = await play({ save: { level: 5 } });
  await player.advance(1000);
  Object.assign(player.game.GameMgr.Inst.data, fields);
  await player.tap('lobbyscene.btn_moreGame.moreGame', 600);
  await player.tap('lobbyscene.moreGameComp.btn_winPhone', 800);
  return player;
}

/**
 * Page 1 of a cell's controller c2 means that it is lit. The result is -1 while all eight cells
 * are dark, which the draw test uses as the sign that the light has stopped.
 */
const litCell = (player: HeadlessPlayer) =>
  [0, 1, 2, 3, 4, 5, 6, 7].findIndex(cell => player.page(`${PAGE}.item${cell}`, 'c2') === 1);

test.each([
  { code: 205, cell: 2, steps: 34, dialog: 'winGetIphonePop_Get', owned: { phonePieces: 5, redPieces: 0 } },
  { code: 108, cell: 5, steps: 29, dialog: 'winGetIphonePop_Get', owned: { phonePieces: 0, redPieces: 8 } },
  { code: 300, cell: 1, steps: 33, dialog: 'winGetCoin', owned: { phonePieces: 0, redPieces: 0 } },
])(
  "the lottery's light moves $steps steps to cell $cell, whose prize is then paid",
  async ({ code, cell, steps, dialog, owned }) => {
    const player = await atLottery({ lotteryCount: 2, lotterySigned: true });
    vi.spyOn(player.game.LotteryMgr.inst, 'getLotteryResult').mockReturnValue(code);
    // The second tap of the double tap must not start another draw; the stored count below falls
    // by one, from 2 to 1.
    await player.doubleTap(`${PAGE}.btn_lottery`);
    const lit = [0];
    // Notes a cell whenever the light has changed, so a cell that stays lit for several checks is
    // listed once. The final -1 is cut off before the comparison.
    await player.waitFor(() => {
      if (litCell(player) !== lit.at(-1)) lit.push(litCell(player));
      return lit.includes(-1);
    });
    expect(lit.slice(0, -1)).toEqual(Array.from({ length: steps + 1 }, (_, step) => step % 8));
    expect(player.words).toContain(`获得${player.text(`${PAGE}.item${cell}`)}`);
    // While the light turns, the window can't be closed, and the label still shows both draws.
    expect([
      player.canTap(`${LOTTERY_WINDOW}.btn_close`),
      player.text(`${PAGE}.btn_lottery.label_count`),
    ]).toEqual([false, '2次']);

    await player.advance(2300);
    expect([player.windows, litCell(player)]).toEqual([[LOTTERY_WINDOW, dialog], cell]);
    // The draw is paid in the save while the prize dialog is open. The label catches up once the
    // dialog has been confirmed.
    expect(player.stored).toMatchObject({ lotteryCount: 1, ...owned });
    await player.tap(`${dialog}.btn_sure`);
    expect([
      player.text(`${PAGE}.btn_lottery.label_count`),
      player.canTap(`${LOTTERY_WINDOW}.btn_close`),
    ]).toEqual(['1次', true]);
  },
);

test("the player can still claim the lottery's daily reward after a first try found no ad", async () => {
  // With six sign-ins done, phone5 (the sixth, counted from 0) is used up, and phone6 holds the
  // last reward.
  const player = await atLottery({ lotterySignCount: 6, phonePieces: 85 });
  expect([player.canTap(`${PAGE}.phone5`), player.reports(1800)]).toEqual([false, ['85 0']]);
  // Without an ad there is no reward, and the day must not count as signed in, or the second try
  // would bring nothing.
  player.screen.adOutcomes.rewarded = 'none';
  await player.tap(`${PAGE}.btn_sign`, VIDEO_OVER_MS);
  player.screen.adOutcomes.rewarded = 'watched';
  await player.doubleTap(`${PAGE}.phone6`, VIDEO_OVER_MS);
  expect(player.text('winGetIphonePop_Get.label_txt')).toBe('手机碎片*20');
  await player.tap('winGetIphonePop_Get.btn_sure');
  // The double tap pays once: 85 + 20 = 105, not 125. The progress text stays at 99 although the
  // player owns more than 100.
  expect([player.stored.phonePieces, player.text(`${LOTTERY_WINDOW}.prorgress_phone`)]).toEqual([
    105,
    '99/100',
  ]);
  await player.tap(`${PAGE}.btn_sign`);
  expect(player.words).toContain('您已签到');

  // Makes it look like a new day without a draw left. All seven rewards are gone, so the answer
  // differs from the one for a second sign-in on the same day.
  Object.assign(player.game.LotteryMgr.inst, { hasSigned: false, lotteryCount: 0 });
  await player.tap(`${PAGE}.btn_sign`);
  expect(player.words).toContain('您已领取全部奖励');
  expect(player.page('lobbyscene.moreGameComp.btn_winPhone', 'c1')).toBe(0);
});

test('a lottery sign-in whose ad ends after midnight counts for yesterday, and the player can sign in for today too', async () => {
  const player = await atLottery({ lotterySignCount: 1 });
  player.screen.adOutcomes.rewarded = 'slow';
  await player.tap(`${PAGE}.btn_sign`);
  await sleepOverNight(player);
  await player.tapWhenThere('winGetIphonePop_Get.btn_sure');
  // Yesterday's reward phone1 is marked as claimed (page 2), and phone2 is open for today (page
  // 1). If the late ad counted for today, phone2 would have to wait another day.
  expect([player.page(`${PAGE}.phone1`, 'c1'), player.page(`${PAGE}.phone2`, 'c1')]).toEqual([2, 1]);
  await player.tap(`${PAGE}.phone2`);
  await player.waitFor('winGetIphonePop_Get');
  // One earlier sign-in, the one finished after midnight and today's make three.
  expect(player.stored).toMatchObject({ lotterySignCount: 3, lotterySigned: true });
});

test('the lottery window shows the draw if the player has signed in today, and the sign-in if not', async () => {
  const player = await atLottery({ lotterySignCount: 1, lotterySigned: true });
  await player.advance(1000);
  expect(player.canTap(`${PAGE}.btn_sign`)).toBe(false);
  await player.tap(`${LOTTERY_WINDOW}.btn_close`);
  await sleepOverNight(player);
  await player.open('WinLottery');
  expect(player.canTap(`${PAGE}.btn_sign`)).toBe(true);
});

test('the lottery says which of its prizes no draw brings', async () => {
  const player = await atLottery({ lotterySigned: true });
  const stages = player.game.ConfigMgr.Inst.GetIphoneConfigList();
  // Gathers the codes that some stage of the config can bring. 300 is added by hand because it
  // isn't taken from those lists.
  const drawn = [300, ...stages.flatMap(({ reward, phone_reward }) => [...reward, ...phone_reward])];
  const { lotteries } = player.game.LotteryMgr.inst;
  const closed = lotteries.filter((_, cell) => player.text(`${PAGE}.item${cell}`).includes('暂未开放'));
  // The codes in lotteries stand in the same order as the cells, so a cell's index finds its text.
  // Comparing both filtered lists catches an unmarked cell as well as one marked by mistake.
  expect(closed).toEqual(lotteries.filter(code => !drawn.includes(code)));
});

test('without a draw left, the lottery plays no video, and with too few pieces for a prize, a message says which are missing', async () => {
  const player = await atLottery({ lotteryCount: 0, lotterySigned: true });
  await player.tap(`${PAGE}.btn_lottery`);
  // The empty list of 1802 reports stands for the video that must not be played.
  expect([player.words.includes('升级修为可获得抽奖次数'), player.reports(1802)]).toEqual([true, []]);
  for (const [button, pieces] of [
    [`${PAGE}.btn_red_get`, '红包'],
    [`${LOTTERY_WINDOW}.btn_phone`, '手机'],
  ]) {
    await player.tap(button);
    expect(player.words).toContain(`${pieces}碎片还没集齐`);
    // Closes the message again, so that the next button can be reached.
    await player.tap('winGetIphonePop_NotEnoughTips.btn_sure');
  }
});
