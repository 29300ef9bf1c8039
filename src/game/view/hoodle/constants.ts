// The pinball's measures. `Flight.ts` has the physics, which the page loads later than the rest of the game.

export const SLOT_COUNT = 6;
/** The resting place of a ball that lies in no slot. */
export const NO_SLOT = 999;
/** One step of the physics, in ms of the game's clock. */
export const PHYSICS_STEP_MS = 17;
/** px of the spring for one force index. */
export const PX_PER_FORCE_INDEX = 22;
/** Shorter pulls are too weak to leave the lane. */
export const FIRST_AIMED_FORCE_INDEX = 3;
