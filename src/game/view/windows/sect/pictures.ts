import { GameDef } from '../../../def/GameDef.ts';

/** A sect's island, and the shore before which it is shown. */
export const hallOf = (sectId: number): string => `${GameDef.PACKAGENAME}sect-hall-${sectId}`;
export const shoreOf = (sectId: number): string => `${GameDef.PACKAGENAME}sect-shore-${sectId}`;
