import type { Range } from './cells.ts';

/** A companion. */
export interface WifeRow {
  id: number;
  name: string;
  /** The name of the companion's skeleton, head picture and picture in the album. */
  skin: string;
  /** The `WorkType` at which the companion earns more. */
  add: number;
  /** How much more the companion earns at that work, in percent. */
  pro: number;
  /** The first line is the greeting. */
  dialog: string[];
  intro: string;
  LiteraryQuotation: string;
}

/** A set of companions. The player gets a reward for a complete set. */
export interface WifeMatchRow {
  id: number;
  name: string;
  des: string;
  wifes: number[];
  award: number;
  /** 0: the reward is `award` coins. Other values: the reward is a red packet. */
  awardType: number;
  /** The `WorkType` at which a complete set earns `pro` percent more. */
  add: number;
  pro: number;
}

export interface WifeDramaRow {
  id: number;
  /** The lines of the dialog. `pos` is the speaker: 0 the companion, 1 the player. */
  dialog: { id: number; des: string; pos: number }[];
  gold_des: string;
  red_des: string;
  /** The reward is the coins that a video pays, multiplied by this number. */
  gold: number;
}

/** What further companions cost after the player has chosen the last free one. */
export interface WifeobRow {
  /** The row applies if the player had this many companions when the free ones ran out. */
  friend: number;
  /** How many videos each further companion costs. */
  video: number[];
  fishing: number;
  felling: number;
  patroling: number;
}

export interface SectRow {
  id: number;
  sect: string;
  /** The sect leader's name, which is also the name of the leader's picture. */
  name: string;
  tips: string;
  /** The sect's camp. The player visits sects of the same camp, and plunders those of other camps. */
  difference: number;
}

/** A rank that the player can have in a sect. */
export interface SectAdvancedRow {
  id: number;
  title: string;
  point: number;
  /**
   * The daily salary is a multiple of the coins for a video (`kind` 0), or of the money in a normal red packet (other values).
   */
  salary: [kind: number, multiple: number];
  moneyDes: string;
  /**
   * When players reach this rank, they open one of several red packets. The other packets show random sums from this range, in
   * yuan.
   */
  moneyshow: Range;
  /** The sect's screen shows this bonus, but no reward is ever raised by it. 0.05 means 5 %. */
  addition: number;
}

export interface PlayerNameRow {
  /** A JSON text that contains the player's `nickName`. */
  show: string;
}
