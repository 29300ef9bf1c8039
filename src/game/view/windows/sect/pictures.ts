import { GameDef } from '../../../def/GameDef.ts';

/** A sect's island, and the shore before which it is shown. */
export const hallPicture = (sectId: number): string => `${GameDef.PACKAGENAME}sect-hall-${sectId}`;
export const shorePicture = (sectId: number): string => `${GameDef.PACKAGENAME}sect-shore-${sectId}`;
