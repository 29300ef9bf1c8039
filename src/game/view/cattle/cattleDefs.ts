import { LoadDef } from '../../def/LoadDef.ts';

export enum ECattleState {
  Move = 1,
  /** The noose holds the ox, but the player hasn't pulled yet. */
  Circles = 2,
  /** The noose holds the ox, and the player has pulled. */
  Struggle = 3,
  Success = 4,
}

export const Def_CattleAniName = {
  Move: 'move',
  Struggle1: 'struggle1',
  Struggle2: 'struggle2',
  Struggle3: 'struggle3',
  Fly: 'fly',
  Fall: 'fall',
  Success: 'success_idle',
} as const;

export const Def_HandAniName = {
  Ready: 'ready',
  Go: 'go',
  Pull: 'pull',
  Pull2: 'pull_2',
  Crack: 'crack',
  Success: 'success',
} as const;

export const cattleFile = (name: string) => `${LoadDef.GAME_animation}${name}.sk`;
