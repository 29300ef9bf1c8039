/*
 * Checks which reported videos count and what they count toward. The `watch` helper reports
 * videos, by default with a valid signature, and the tests then read the counters from the replies
 * of other actions. One daily limit is shared with the jackpot, whose videos are reported by
 * passing `campaign`.
 */
import { expect, test } from 'vitest';
import settings from '#settings';
import { VIDEOS_PER_DAY } from '../shared/videoReport.ts';
import { june, openBackend } from '../testBackend.ts';

test('a reported video counts at once toward all regular withdrawals, except those that were already made', () => {
  // Withdrawal 1 is already made, so its counter stays at 0 while the others rise to 2.
  const { game, watch } = openBackend({ cashOut: { draws: { 1: 1 } } });
  expect(watch(2)).toEqual({ error: 0, RegisterUserSplitVideoCount: 2 });
  expect(game('vrkGetPlayerShow2')).toMatchObject({
    RegisterUserVideoCount: 2,
    RegisterUseVideoLimit: 10,
    NewCashOutVideoCount1: 0,
    NewCashOutVideoCount2: 2,
    NewCashOutVideoCount9: 2,
  });
});

// The first number is multiplied by the allowed deviation in seconds. A clock that is off by
// exactly the limit still counts.
test.each([
  [-2, 0],
  [-1, 1],
  [0, 1],
  [1, 1],
  [2, 0],
])(
  "a watched video counts only if the phone's clock is nearly right: error %i times the limit, videos counted: %i",
  (off, counted) => {
    const { control, game, sign, watch } = openBackend();
    control.setClock(june(18));
    const reply = watch(1, { sign: sign(control.now() + off * settings.game.videoSignWindowSeconds * 1000) });
    expect(reply.error).toBe(counted ? 0 : 5);
    expect(game('vrkGetPlayerShow2').RegisterUserVideoCount).toBe(counted);
  },
);

test("a video with another player's signature doesn't count", () => {
  const { control, sign, watch } = openBackend();
  // The time is right and only the player differs, so the refusal comes from the signature's
  // owner.
  expect(watch(1, { sign: sign(control.now(), 'somebody') }).error).toBe(5);
});

test('the daily limit covers the videos of the game and of the jackpot together, and starts again at midnight', () => {
  // Two videos are left for the day. The game and the jackpot use one each, and then both get 102.
  const { control, campaign, watch } = openBackend({ today: { videos: VIDEOS_PER_DAY - 2 } });
  const errors = [watch(), watch(1, {}, campaign), watch(), watch(1, {}, campaign)].map(reply => reply.error);
  expect(errors).toEqual([0, 301, 102, 102]);
  control.setClock(june(12, 0));
  // The count is 2 because the jackpot's video used up the daily limit but didn't raise this
  // counter.
  expect(watch()).toEqual({ error: 0, RegisterUserSplitVideoCount: 2 });
});

test('videos fill the red packet in the lobby up to 0.3 yuan, except videos that are watched in a mini-game', () => {
  const { game, watch } = openBackend();
  // 14 videos of 2 cents give 0.28 yuan, and the one from the mini-game adds nothing. Of the next
  // two, the first fills the packet and the second changes nothing.
  watch(14);
  watch(1, { extId: 110 });
  expect(game('vrkGetPlayerShow2')).toMatchObject({ LevelFailReward: 0.28, LevelFailRewardState: 0 });
  watch(2);
  expect(game('vrkGetPlayerShow2')).toMatchObject({ LevelFailReward: 0.3, LevelFailRewardState: 1 });
  expect(game('zubSyncData', { level: 50, redBag: 0 }).LevelFailReward).toBe(0.3);
});

test('several videos for signing in on one day count as one sign-in', () => {
  const { control, game, watch } = openBackend();
  watch(2, { extId: 111 });
  expect(game('vrkGetPlayerShow2')).toMatchObject({ SignInCount: 1, IsSigned: 1 });
  control.setClock(june(12));
  // The new day clears only the mark for today. The number of sign-ins stays.
  expect(game('vrkLogin')).toMatchObject({ SignInCount: 1, IsSigned: 0 });
});
