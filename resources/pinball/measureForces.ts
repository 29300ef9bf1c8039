// Simulates a shot with every possible force. For each slot and pull of the spring, keeps the forces whose shots are the most
// fun to watch.

import type { HoodleMarblesRow, HoodleRow } from '../../src/game/model/confvo/miniGameRows.ts';
import {
  FIRST_AIMED_FORCE_INDEX,
  PHYSICS_STEP_MS,
  PX_PER_FORCE_INDEX,
  SLOT_COUNT,
} from '../../src/game/view/hoodle/constants.ts';
import { Flight } from '../../src/game/view/hoodle/Flight.ts';
import { BOARD, SLOT, SPRING } from './layout.ts';

const PULL_COUNT = Math.ceil(SPRING / PX_PER_FORCE_INDEX) - FIRST_AIMED_FORCE_INDEX + 1;
/** Number of forces for each slot and pull. With several, players seldom see the same path twice. */
const FORCES_PER_SLOT_AND_PULL = 4;
const SHORTEST_FLIGHT_MS = 3200;
const LONGEST_FLIGHT_MS = 5600;
const FEWEST_HITS = 4;
/** A ball that moves fewer px than this in one step seems to hang. It may do so for LONGEST_HANG_MS at most. */
const CRAWL_PX = 2;
const LONGEST_HANG_MS = 300;

interface Shot {
  force: number;
  slot: number;
  ms: number;
  /** How many different pins the ball hit. */
  hits: number;
  /** The longest time for which the ball seemed to hang above the slots. */
  hangMs: number;
  /** Time from entering the slot until the ball rests. Players already know their prize then, so a short time is better. */
  settleMs: number;
}

function fire(config: HoodleRow, force: number): Shot {
  const flight = new Flight(BOARD, config, force);
  const pins = new Set<number>();
  let [ms, crawlMs, hangMs, settleMs] = [0, 0, 0, 0];
  while (!flight.isOver && ms <= LONGEST_FLIGHT_MS) {
    const { x, y } = flight;
    for (const touched of flight.step()) if (typeof touched === 'number') pins.add(touched);
    const isInSlot = flight.y > SLOT.top;
    ms += PHYSICS_STEP_MS;
    settleMs = isInSlot ? settleMs + PHYSICS_STEP_MS : 0;
    crawlMs = !isInSlot && Math.hypot(flight.x - x, flight.y - y) < CRAWL_PX ? crawlMs + PHYSICS_STEP_MS : 0;
    hangMs = Math.max(hangMs, crawlMs);
  }
  return { force, slot: flight.restingPlace, ms, hits: pins.size, hangMs, settleMs };
}

const isGoodToWatch = ({ ms, hits, hangMs }: Shot) =>
  ms >= SHORTEST_FLIGHT_MS && ms <= LONGEST_FLIGHT_MS && hits >= FEWEST_HITS && hangMs <= LONGEST_HANG_MS;

/** Rates a shot: hits on pins are fun, and waiting isn't. */
const funScore = ({ hits, hangMs, settleMs }: Shot) => hits * 200 - hangMs - settleMs;

/** Returns the column `Forces` of the pinball's table, one entry for each slot. A longer pull gets a higher range of forces. */
export function measureForces(config: HoodleRow): HoodleMarblesRow['Forces'][] {
  const { BaseForce, StepForce, MaxForce } = config;
  const perPull = Math.floor((MaxForce - BaseForce) / StepForce / PULL_COUNT);
  const bands = Array.from({ length: PULL_COUNT }, (_, band) =>
    Array.from({ length: perPull }, (_, i) => fire(config, BaseForce + (band * perPull + i) * StepForce))
      .filter(isGoodToWatch)
      .sort((a, b) => funScore(b) - funScore(a)),
  );
  return Array.from({ length: SLOT_COUNT }, (_, slot) =>
    bands.flatMap((shots, band) => {
      const pull = FIRST_AIMED_FORCE_INDEX + band;
      const best = shots.filter(shot => shot.slot === slot).slice(0, FORCES_PER_SLOT_AND_PULL);
      if (best.length < FORCES_PER_SLOT_AND_PULL)
        throw new Error(`Only ${best.length} forces of pull ${pull} reach slot ${slot}.`);
      return best.map(({ force }): [number, number] => [pull, force]).sort(([, a], [, b]) => a - b);
    }),
  );
}
