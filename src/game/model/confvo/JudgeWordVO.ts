import { BaseVO } from './BaseVO.ts';

/** An idiom of the quiz. */
export class JudgeWordVO extends BaseVO {
  declare id: number;
  /** From easy to hard. */
  declare type: 0 | 1 | 2;
  declare word: string;
  /** The position of the blank, from 0. */
  declare fill: number;
  /** The wrong character that is offered beside the right one. */
  declare err: string;
}
