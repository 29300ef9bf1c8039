// Fires every force of the calibration at the board, and keeps for each slot and pull those that are best to watch.

import type { HoodleMarblesRow, HoodleRow } from '../../src/game/model/confvo/miniGameRows.ts';
import { FIRST_AIMED_PULL, Flight, NOTCH, SLOTS, TICK } from '../../src/game/view/hoodle/Flight.ts';
import { BOARD, SLOT, SPRING } from './layout.ts';

const PULL_COUNT = Math.ceil(SPRING / NOTCH) - FIRST_AIMED_PULL + 1;
/** For one slot and pull, so that a player seldom sees a path twice. */
const FORCES_PER_SLOT_AND_PULL = 4;
const SHORTEST_FLIGHT_MS = 3200;
const LONGEST_FLIGHT_MS = 5600;
const FEWEST_HITS = 4;
/** A ball that moves less than so many px in a step seems to hang, if it does so for longer than a moment. */
const CRAWL_PX = 2;
const LONGEST_HANG_MS = 300;

interface Shot {
  force: number;
  slot: number;
  ms: number;
  /** Different pins that were struck. */
  hits: number;
  /** The longest crawl above the slots. */
  hangMs: number;
  /** From entering the slot, when the prize is plain to see, until the ball rests. */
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
    ms += TICK;
    settleMs = isInSlot ? settleMs + TICK : 0;
    crawlMs = !isInSlot && Math.hypot(flight.x - x, flight.y - y) < CRAWL_PX ? crawlMs + TICK : 0;
    hangMs = Math.max(hangMs, crawlMs);
  }
  return { force, slot: flight.restingPlace, ms, hits: pins.size, hangMs, settleMs };
}

const isGoodToWatch = ({ ms, hits, hangMs }: Shot) =>
  ms >= SHORTEST_FLIGHT_MS && ms <= LONGEST_FLIGHT_MS && hits >= FEWEST_HITS && hangMs <= LONGEST_HANG_MS;

/** Pins are the fun, waiting is not. */
const funScore = ({ hits, hangMs, settleMs }: Shot) => hits * 200 - hangMs - settleMs;

/** The `Forces` of each slot. Each pull has its own share of the range, so a longer pull is a harder shot. */
export function measureForces(config: HoodleRow): HoodleMarblesRow['Forces'][] {
  const { BaseForce, StepForce, MaxForce } = config;
  const perPull = Math.floor((MaxForce - BaseForce) / StepForce / PULL_COUNT);
  const bands = Array.from({ length: PULL_COUNT }, (_, band) =>
    Array.from({ length: perPull }, (_, i) => fire(config, BaseForce + (band * perPull + i) * StepForce))
      .filter(isGoodToWatch)
      .sort((a, b) => funScore(b) - funScore(a)),
  );
  return Array.from({ length: SLOTS }, (_, slot) =>
    bands.flatMap((shots, band) => {
      const pull = FIRST_AIMED_PULL + band;
      const best = shots.filter(shot => shot.slot === slot).slice(0, FORCES_PER_SLOT_AND_PULL);
      if (best.length < FORCES_PER_SLOT_AND_PULL)
        throw new Error(`Only ${best.length} forces of pull ${pull} reach slot ${slot}.`);
      return best.map(({ force }): [number, number] => [pull, force]).sort(([, a], [, b]) => a - b);
    }),
  );
}
