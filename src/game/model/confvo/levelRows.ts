/** A stage of ascension: the landscape behind the avatar. */
export interface SceneBgRow {
  id: number;
  /** The picture below res/bg/, and the key of its effects. */
  skin: string;
  /** The level from which the player may ascend to it. */
  level: number;
  /** The ride up: 2 a pillar of light and a lotus, anything else a glow and a crane. */
  effects: number;
  /** The companions that stand in a visited sect with this landscape. */
  friend: number[];
}

export const EFFECT_KINDS = [
  'ball',
  'riseBehind',
  'riseFront',
  'riseCloud',
  'synthetizeBoom',
  'outBoom',
  'lightning',
] as const;
export type EffectKind = (typeof EFFECT_KINDS)[number];

/** The skeletons of a level-up show, below res/ani/levelUpAni/. An empty name leaves the effect out. */
export interface LevelUpEffectRow extends Record<EffectKind, string> {
  id: number;
}

export interface FunctionOpenRow {
  /** An `EnumFunctionOpenID`. */
  id: number;
  level: number;
}
