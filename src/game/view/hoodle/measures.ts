// The pinball's measures. `Flight.ts` has the physics, which the page loads later than the rest of the game.

export const SLOTS = 6;
/** The resting place of a ball that lies in no slot. */
export const NO_SLOT = 999;
/** One step of the physics, in ms of the game's clock. */
export const TICK = 17;
/** px of the spring for one force index. */
export const NOTCH = 22;
/** Shorter pulls are too weak to leave the lane. */
export const FIRST_AIMED_PULL = 3;
