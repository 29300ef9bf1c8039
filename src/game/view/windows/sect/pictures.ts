import { GameDef } from '../../../def/GameDef.ts';

/** The pictures of a sect: its hall, and the shore behind it. */
export const hallPicture = (sectId: number): string => `${GameDef.PACKAGENAME}sect-hall-${sectId}`;
export const shorePicture = (sectId: number): string => `${GameDef.PACKAGENAME}sect-shore-${sectId}`;
