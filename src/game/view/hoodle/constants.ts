// Constants of the pinball game. They aren't in `Flight.ts`, because that file is loaded later than the rest of the game.

export const SLOT_COUNT = 6;
/** The slot number of a ball that lies in none of the slots. */
export const NO_SLOT = 999;
export const PHYSICS_STEP_MS = 17;
/** A shot's force index is the plunger's pull in px, divided by this and rounded up. */
export const PX_PER_FORCE_INDEX = 22;
/** Pulls with a smaller force index are too weak to leave the launch lane. */
export const FIRST_AIMED_FORCE_INDEX = 3;
