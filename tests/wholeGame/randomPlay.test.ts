// For a long run that also prints the screens it has seen: SEED=7 MINUTES=120 npx vitest run tests/wholeGame/randomPlay
import { expect, test } from 'vitest';
import { PREPARED_SAVES } from '../../hosts/saves.ts';
import { Wife } from '../../resources/tables/sources/companions.ts';
import type { PlayOptions } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { RandomPlayer } from './RandomPlayer.ts';

const MINUTES = Number(process.env.MINUTES ?? 8);
/** The frame rate of a slow phone, which also makes this test faster. */
const FRAME_RATE = 20;

const { poor, settled, rich, top } = PREPARED_SAVES;
const companions = (count: number) => Wife.rows.slice(0, count).map(({ id }) => ({ id, getLevel: 0 }));
const forReview: PlayOptions['before'] = (_, game) => Object.assign(game.platform, { noMoney: true });
/** The first shakes of the phone always bring coins. This player has used them up. */
const shaken = { allShakeCount: 3, dailyShakeCount: 2 };
/** All tasks of the first week are claimed. Only the cash for them is left. */
const firstWeekDone = { newPlayerWelfare: [1, 2, 3, 4, 5, 6, 7].map(id => ({ id, gotID: [1, 2, 3, 4] })) };
/** All free companions are picked. Further ones are won by videos. */
const afterFreePicks = { wifes: companions(8), wifeCountAfterFree: 8 };

test.each<[string, PlayOptions, number]>([
  ['a new visitor from a link', { visitor: true, launchQuery: 'userid=nobody&haggle=1' }, 10],
  [
    'a settled player',
    { save: { ...settled, ...shaken, ...firstWeekDone, wifes: companions(2) }, stageHeight: 1560 },
    10,
  ],
  [
    'a rich player in the messenger',
    { save: { ...rich, ...shaken, wifes: companions(Infinity) }, host: 'messenger' },
    10,
  ],
  ['a player at the top', { save: { ...top, ...afterFreePicks }, host: 'ios' }, 10],
  ['a reviewer', { save: poor, before: forReview }, 1],
])(
  '%s taps at random for minutes, and meets no exception, no broken text and no dead end',
  async (name, options, leastScreens) => {
    // Skip some random numbers. Otherwise, all these players would meet the same events.
    for (const _ of name) Math.random();
    const player = await RandomPlayer.start({ ...options, trueStart: true, frameRate: FRAME_RATE });
    await player.playFor(MINUTES * MINUTE);
    await player.checkAllSettled();
    if (process.env.MINUTES) console.log([...player.seen].sort().join(' '));
    expect(player.seen.size).toBeGreaterThan(leastScreens);
  },
  MINUTES * 30_000,
);
