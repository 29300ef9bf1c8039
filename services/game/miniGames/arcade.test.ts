/*
 * Plays the three cash games through their actions, and checks tries, prizes and daily limits.
 * Rules that the games share run once per game from a table, while the cattle and turtle games
 * also have tests for their own ways to win. Most tests patch the stored arcade state first, to
 * start close to the limit in question.
 */
import { describe, expect, test } from 'vitest';
import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import { Refusal } from '../shared/Refusal.ts';
import { june, openBackend } from '../testBackend.ts';

const [REFRESH, PLAY] = [{ type: 0 }, { type: 1 }];
const [PRIZE, MILESTONE, PACKET] = [{ cashId: 1 }, { cashId: 2 }, { cashId: 3 }];

// `exchange` is the request type that buys a try. It is 3 for cattle, because the end of a throw
// takes type 2 there.
describe.each([
  { name: 'cattle', state: 'cattle', draw: 'cattleDraw', exchange: 3, parma: VideoParma.Cattle },
  { name: 'pinball', state: 'pelletNew', draw: 'pelletDraw', exchange: 2, parma: VideoParma.Hoodle },
  { name: 'turtle', state: 'tortoise', draw: 'tortoiseDraw', exchange: 2, parma: VideoParma.Turtle },
])('the $name game', ({ name, state, draw, exchange, parma }) => {
  test('a cash game gives players five free tries a day, sells three more, and adds one for each video', () => {
    const { game, watch, machine } = openBackend();
    const errors = (times: number, query: { type: number }) =>
      Array.from({ length: times }, () => game(state, query).error);
    expect(errors(6, PLAY)).toEqual([0, 0, 0, 0, 0, 4]);
    expect(errors(4, { type: exchange })).toEqual([0, 0, 0, Refusal.ConditionsNotMet]);
    watch(1, { extId: parma });
    // The four tries are the three bought ones and the one for the video.
    expect(game(state, REFRESH)).toMatchObject({ leftCount: 4, ExchangeTimes: 0, topVideoCount: 1 });
    machine.time = june(12);
    // A new day raises the tries from 4 to the free 5 instead of adding 5. The video count stays
    // at 1, as it is reset only after the milestone was paid.
    expect(game(state, REFRESH)).toMatchObject({ leftCount: 5, ExchangeTimes: 3, topVideoCount: 1 });
  });

  test('a mini-game for cash pays its prize for 66 watched videos, and its full red packet, only once', () => {
    const { game, watch, paid, machine } = openBackend({
      arcade: { [name]: { videos: 65, packetCents: 28 } },
    });
    const drawAll = () => [PRIZE, MILESTONE, PACKET].map(query => game(draw, query).error);
    // Each reward is still out of reach: no try was won, 65 videos are one too few, and the packet
    // is not full.
    expect(drawAll()).toEqual([Refusal.ConditionsNotMet, Refusal.TooFewVideos, Refusal.ConditionsNotMet]);
    watch(1, { extId: parma });
    // Read before the payment, in cents. The amount depends on the day, so the payment on the same
    // day must match it.
    const { topValue } = game(state, REFRESH);
    expect(drawAll()).toEqual([Refusal.ConditionsNotMet, 0, 0]);
    expect(drawAll()).toEqual([Refusal.ConditionsNotMet, Refusal.PaidBefore, Refusal.ConditionsNotMet]);
    expect(paid()).toEqual([topValue / 100, 0.3]);
    machine.time = june(12);
    expect(game(state, REFRESH)).toMatchObject({ topVideoCount: 0, topCashTag: 0 });
  });
});

// The outcome is a `Catch` value: 0 never, 1 when tapped, 2 when left alone.
test.each([
  ['caught by a tap', 1, 1, [1]],
  ['missed because the player does not tap', 1, 0, []],
  ['caught without a tap', 2, 0, [1]],
  ['missed in spite of a tap', 0, 1, []],
])(
  'in the cattle game, an ox that carries cash pays only if the player catches the ox: %s',
  (_case, outcome, isClick, yuan) => {
    const { game, paid } = openBackend({ arcade: { cattle: { cashCattle: 1, outcome } } });
    // Without a throw under way, the report is refused and must leave the prepared outcome in
    // place for the real throw.
    expect(game('cattle', { type: 2, isClick }).error).toBe(Refusal.ConditionsNotMet);
    game('cattle', PLAY);
    game('cattle', { type: 2, isClick });
    game('cattleDraw', PRIZE);
    // The second withdrawal finds no unpaid prize, so a caught ox still pays 1 yuan only once.
    game('cattleDraw', PRIZE);
    expect(paid()).toEqual(yuan);
  },
);

test('the turtle game pays cash for a tower of six floors at most once a day', () => {
  // Each game wins with a chance of 40 in 100 until the first win of the day, so 30 games without
  // any win are very unlikely.
  const games = 30;
  const { game, paid } = openBackend({ arcade: { turtle: { tries: games } } });
  for (let played = 0; played < games; played++) {
    // A six-floor report counts only for a started game, and each game accepts one.
    expect(game('tortoise', { ...PLAY, isSix: 1 }).error).toBe(Refusal.ConditionsNotMet);
    game('tortoise', PLAY);
    if (game('tortoise', { ...PLAY, isSix: 1 }).rewardType === 5) game('tortoiseDraw', PRIZE);
  }
  expect(paid()).toEqual([0.5]);
});
