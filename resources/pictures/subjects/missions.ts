/*
 * Exports an empty list, so there are no mission pictures here.
 */
import type { Picture } from '../picture.ts';

export const missions: Picture[] = [];
