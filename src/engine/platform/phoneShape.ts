import { MAX_STAGE_HEIGHT, MIN_STAGE_HEIGHT, STAGE_WIDTH } from './Platform.ts';

/** Device pixels per stage pixel: the pictures have no more, so more would cost battery and show nothing. */
export const FINEST_RESOLUTION = 1.5;

export interface PhoneShape {
  stageHeight: number;
  /** The screen's points per stage pixel. */
  scale: number;
}

/** The largest stage that fits a window; what is left over is border. */
export function phoneShapeIn(width: number, height: number): PhoneShape {
  const filling = Math.round((STAGE_WIDTH * height) / width);
  const stageHeight = Math.min(Math.max(filling, MIN_STAGE_HEIGHT), MAX_STAGE_HEIGHT);
  return { stageHeight, scale: Math.min(width / STAGE_WIDTH, height / stageHeight) };
}
