/*
 * These tests check the jackpot through requests to a simulated backend: tickets from videos, the
 * change of rounds, prizes, the extra red packet and news. Each test opens its own backend, moves
 * the clock and compares the replies. The clock steps matter because a round's result is booked
 * only when a later request needs the player's entry.
 */
import { expect, test } from 'vitest';
import { june, openBackend } from '../game/testBackend.ts';

test('videos bring jackpot tickets until five minutes before the draw, and the next round begins with the draw', () => {
  const { control, campaign, watch } = openBackend();
  expect(watch(2, {}, campaign).error).toBe(301);
  expect(watch(1, { sign: 'forged' }, campaign).error).toBe(5);
  // 19:55 is exactly the closing time, which already counts as closed, so this video brings no
  // ticket.
  control.setClock(june(11, 19, 55));
  expect(watch(1, {}, campaign).error).toBe(2010);
  const round = campaign('millionCash');
  expect(round).toMatchObject({
    error: 0,
    CurrTicketCount: 2,
    WorthyMoney: 0.04,
    ActiveEndTime: june(11, 20),
  });

  // At exactly 20:00 the new round has begun. The tickets start again at 0, but the 2 videos still
  // count toward the guaranteed prize.
  control.setClock(june(11, 20));
  const next = campaign('millionCash');
  expect(next).toMatchObject({
    error: 0,
    ActiveNumber: round.ActiveNumber + 1,
    ActiveEndTime: june(12, 20),
    CurrTicketCount: 0,
    TicketCount: 2,
  });
  expect(next.rankList).not.toEqual(round.rankList);
  expect(next.rankList[0]).toMatchObject({
    rewardValue: 10_000,
    mobile: expect.stringMatching(/^\d{3}\*{4}\d{4}$/),
  });
});

test("the jackpot's replies contain the player's ticket count of the previous round, but not of older rounds", () => {
  const { control, campaign, watch } = openBackend();
  watch(3, {}, campaign);
  const toldOn = (date: number) => {
    control.setClock(june(date));
    return campaign('millionCash').LastTicketCount;
  };
  // Midnight of June 12 lies in the round that began on June 11 at 20:00. The second request finds
  // the result already booked, so it still gets 3. By June 13, a round without tickets has passed.
  expect([12, 12, 13].map(toldOn)).toEqual([3, 3, 0]);
});

test('a jackpot player who has watched 30 videos surely wins a prize, which can be withdrawn later, but only once', () => {
  const { control, campaign, watch, paid } = openBackend({ jackpot: { videos: 29 } });
  const draw = () => campaign('millionCashDraw', { cashId: 0 }).error;
  // 29 + 2 = 31 videos. The booking takes away 30, so `TicketCount` is 1 afterwards.
  watch(2, {}, campaign);
  expect(draw()).toBe(1);
  control.setClock(june(12));
  const { LastActiveReward, ...won } = campaign('millionCash');
  expect(won).toMatchObject({ TicketCount: 1, LastTicketCount: 2, LastActiveDrawTag: 0 });

  // Another round has passed, but an unpaid prize survives the change. After the payment, the next
  // change sets it to 0.
  control.setClock(june(13));
  expect([draw(), draw()]).toEqual([0, 44]);
  expect(paid()).toEqual([LastActiveReward]);
  expect(campaign('millionCash').LastActiveDrawTag).toBe(1);
  control.setClock(june(14));
  expect(campaign('millionCash')).toMatchObject({ LastActiveReward: 0, LastActiveDrawTag: 0 });
});

test("the jackpot's extra red packet can be withdrawn when videos have filled it, and only once", () => {
  const { campaign, watch, paid } = openBackend();
  watch(15, {}, campaign);
  expect(campaign('millionCash').WorthyDrawState).toBe(1);
  expect([1, 2].map(() => campaign('millionCashDraw', { cashId: 99_999 }).error)).toEqual([0, 1]);
  expect(paid()).toEqual([0.3]);
});

test('before the first jackpot round, replies contain its start time, and videos bring no tickets', () => {
  // Months count from 0, so this is December 24.
  const { campaign, watch } = openBackend({}, new Date(2024, 11, 24).getTime());
  expect(campaign('millionCash')).toMatchObject({
    error: 4008,
    ActiveStartTime: new Date(2025, 0, 1, 20).getTime(),
    rankList: [],
  });
  expect(watch(1, {}, campaign).error).toBe(4008);
});

test('each request for jackpot news returns at most one message, even after days without a request', () => {
  const { control, campaign } = openBackend();
  // The request at 10:02 stores its time, so repeating it brings nothing. Four days later there is
  // still only one line.
  const counts = [june(11, 10, 1), june(11, 10, 2), june(11, 10, 2), june(15)].map(time => {
    control.setClock(time);
    return campaign('millionMsg').msgList.length;
  });
  expect(counts).toEqual([0, 1, 0, 1]);
});
