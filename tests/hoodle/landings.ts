import { expect } from 'vitest';
import { BOARD } from '../../resources/pinball/layout.ts';
import { Hoodle } from '../../resources/tables/sources/hoodle.ts';
import { Flight } from '../../src/game/view/hoodle/Flight.ts';
import type { Landing } from './fireEveryForce.ts';

export const FRAME_RATES = [30, 60, 120];
export const LONGEST_FLIGHT_MS = 6000;

function restingXOf(force: number): number {
  const flight = new Flight(BOARD, Hoodle.rows[0], force);
  while (!flight.isOver) flight.step();
  return flight.x;
}

/** Checks that every ball came to rest in its slot after 3 to 6 s, exactly where `restingXOf` expects it. */
export function expectAllInTheirSlots(landings: Landing[]): void {
  const isAstray = ({ slot, force, rest }: Landing) =>
    rest?.place !== slot || rest.ms < 3000 || rest.ms > LONGEST_FLIGHT_MS || rest.x !== restingXOf(force);
  expect(landings.filter(isAstray), 'After a change of the board: npm run forces').toEqual([]);
  // Six slots, each with six strengths of the pull, from 3 to 8.
  expect(new Set(landings.map(({ slot, pull }) => `${slot} ${pull}`)).size).toBe(36);
}
