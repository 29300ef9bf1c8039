/*
 * Checks shot forces in two ways: in a running game, with real balls at several frame rates, and
 * on bare `Flight` objects that the test steps by itself without a game.
 */
import { expect, test } from 'vitest';
import { BOARD, LANE } from '../../resources/pinball/layout.ts';
import { Hoodle } from '../../resources/tables/sources/hoodle.ts';
import { NO_SLOT } from '../../src/game/view/hoodle/constants.ts';
import { Flight } from '../../src/game/view/hoodle/Flight.ts';
import { play } from '../player/play.ts';
import { expectAllInTheirSlots, FRAME_RATES, LONGEST_FLIGHT_MS } from './landings.ts';

test.each(FRAME_RATES)(
  "at %i frames a second, every shot force in the game's data sends the pinball into the slot that is listed for it",
  async frameRate => {
    const player = await play({ frameRate });
    const { fireEveryForce } = await import('./fireEveryForce.ts');
    const landings = fireEveryForce();
    await player.advance(LONGEST_FLIGHT_MS);
    expectAllInTheirSlots(landings);
  },
);

test("the pinball's warm-up shot and all shots that are too weak come back to rest on the plunger", () => {
  // These are 188 forces in steps of 20, from 14,100 to 14,100 + 187 × 20 = 17,840.
  const weak = Array.from({ length: 188 }, (_, step) => 14_100 + step * 20);
  for (const force of [100, ...weak]) {
    const flight = new Flight(BOARD, Hoodle.rows[0], force);
    // The limit of 300 steps turns a flight that never ends into a failed check of `isOver`
    // instead of a hanging test.
    for (let step = 0; step < 300 && !flight.isOver; step++) flight.step();
    expect([force, flight.isOver, flight.restingPlace, flight.x > LANE.left]).toEqual([
      force,
      true,
      NO_SLOT,
      true,
    ]);
    // A precision of -1 accepts a difference of less than 5.
    expect(flight.y).toBeCloseTo(BOARD.ball.y, -1);
  }
});
