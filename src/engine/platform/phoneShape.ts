import { MAX_STAGE_HEIGHT, MIN_STAGE_HEIGHT, STAGE_WIDTH } from './Platform.ts';

/**
 * The highest number of device pixels that are drawn for one stage pixel. Our pictures have no more details, so a higher
 * resolution would only use up the battery.
 */
export const FINEST_RESOLUTION = 1.5;

export interface PhoneShape {
  stageHeight: number;
  /** The screen's points per stage pixel. */
  scale: number;
}

/** Returns the largest stage that fits into a window. The rest of the window remains empty. */
export function phoneShapeIn(width: number, height: number): PhoneShape {
  const filling = Math.round((STAGE_WIDTH * height) / width);
  const stageHeight = Math.min(Math.max(filling, MIN_STAGE_HEIGHT), MAX_STAGE_HEIGHT);
  return { stageHeight, scale: Math.min(width / STAGE_WIDTH, height / stageHeight) };
}
