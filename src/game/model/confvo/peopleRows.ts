import type { Range } from './cells.ts';

/** A companion. */
export interface WifeRow {
  id: number;
  name: string;
  /** Names the skeleton, the head picture and the album's cell. */
  skin: string;
  /** The `WorkType` that the companion is good at. */
  add: number;
  /** The bonus at that work, in percent. */
  pro: number;
  /** The first line is the greeting. */
  dialog: string[];
  intro: string;
  LiteraryQuotation: string;
}

/** A set of companions. */
export interface WifeMatchRow {
  id: number;
  name: string;
  des: string;
  wifes: number[];
  award: number;
  /** 0: `award` coins, else a red packet. */
  awardType: number;
  /** The `WorkType` at which the whole set earns `pro` percent more. */
  add: number;
  pro: number;
}

export interface WifeDramaRow {
  id: number;
  /** `pos`: 0 the companion speaks, 1 the player. */
  dialog: { id: number; des: string; pos: number }[];
  gold_des: string;
  red_des: string;
  /** A multiplier of `gold_video`. */
  gold: number;
}

/** The videos that each further companion costs a player whose free picks brought `friend` of them. */
export interface WifeobRow {
  friend: number;
  video: number[];
  fishing: number;
  felling: number;
  patroling: number;
}

export interface SectRow {
  id: number;
  sect: string;
  /** The leader, and the name of the leader's picture. */
  name: string;
  tips: string;
  /** The camp: sects of one camp visit each other and plunder the others. */
  difference: number;
}

/** A post in a sect. */
export interface SectAdvancedRow {
  id: number;
  title: string;
  point: number;
  /** Kind 0: a multiple of `gold_video`; else of the common red packet. */
  salary: [kind: number, multiple: number];
  moneyDes: string;
  /** Yuan in the packets that were not picked. */
  moneyshow: Range;
  /** 0.05 is 5 %. */
  addition: number;
}

export interface PlayerNameRow {
  /** A JSON record with `nickName`. */
  show: string;
}
