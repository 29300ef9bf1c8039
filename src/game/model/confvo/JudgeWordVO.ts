import { BaseVO } from './BaseVO.ts';

/** An idiom of the quiz. */
export class JudgeWordVO extends BaseVO {
  declare id: number;
  /** 0: easy. 1: medium. 2: hard. */
  declare type: 0 | 1 | 2;
  declare word: string;
  /** The index of the missing character. */
  declare fill: number;
  /** The wrong character that is offered beside the correct one. */
  declare err: string;
}
