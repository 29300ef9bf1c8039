/** A stage of ascension. It decides which landscape is behind the avatar. */
export interface SceneBgRow {
  id: number;
  /** The name of the landscape's picture in res/bg/, and its key in `BACKGROUND_EFFECTS`. */
  skin: string;
  /** The level from which the player can ascend to this stage. */
  level: number;
  /** The animation of the ascension. 2: a pillar of light and a lotus. Other values: a glow and a crane. */
  effects: number;
  /** If a visited sect has the background `skin`, the player sees these companions there. */
  friend: number[];
}

export const LEVEL_UP_EFFECT_KINDS = [
  'ball',
  'riseBehind',
  'riseFront',
  'riseCloud',
  'synthetizeBoom',
  'outBoom',
  'lightning',
] as const;
export type EffectKind = (typeof LEVEL_UP_EFFECT_KINDS)[number];

/** The file names of the skeletons in a level-up animation, in res/ani/levelUpAni/. An empty name means no effect. */
export interface LevelUpEffectRow extends Record<EffectKind, string> {
  id: number;
}

export interface FunctionOpenRow {
  /** An `EnumFunctionOpenID`. */
  id: number;
  level: number;
}
