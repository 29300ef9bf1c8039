import { LoadDef } from '../../def/LoadDef.ts';

export const CATTLE_AMOUNT_PER_TURN = 10;
/** The look of the cash cattle. */
export const CASH_CATTLE_CELLID = 4;

/** The `ID` of a row of the reward table. */
export enum CattleAwardId {
  coins = 1,
  redBag = 2,
  cash = 3,
  cashCattle = 4,
}

export enum EAwards {
  GameCoin = 1,
  RedBag = 2,
  Cash = 3,
}

export enum ECattleState {
  Move = 1,
  /** On the rope. */
  Circles = 2,
  /** On the rope, and the player has pulled. */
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
