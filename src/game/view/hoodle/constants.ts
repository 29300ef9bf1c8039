// Constants of the pinball game. They aren't in `Flight.ts`, because that file is loaded later than the rest of the game.

export const SLOT_COUNT = 6;
/** The slot of a ball that isn't in any slot. */
export const NO_SLOT = 999;
export const PHYSICS_STEP_MS = 17;
/** Px that the plunger must be pulled to get from one force index to the next. */
export const PX_PER_FORCE_INDEX = 22;
/** Pulls with a smaller force index are too weak to leave the launch lane. */
export const FIRST_AIMED_FORCE_INDEX = 3;
