import { GameDef } from '../../../def/GameDef.ts';

export const hallPicture = (sectId: number): string => `${GameDef.PACKAGENAME}sect-hall-${sectId}`;
export const shorePicture = (sectId: number): string => `${GameDef.PACKAGENAME}sect-shore-${sectId}`;
