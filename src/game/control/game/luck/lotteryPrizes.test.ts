import { expect, test } from 'vitest';
import type { IphoneRow } from '../../../model/confvo/activityRows.ts';
import { drawPrize } from './lotteryPrizes.ts';

const stage = (times: number, red: number, phone: number, changes?: Partial<IphoneRow>): IphoneRow => ({
  times,
  type: [1, 2, 3],
  red_num: 2,
  iphone_num: 2,
  reward: [red],
  phone_reward: [phone],
  ...changes,
});
const repeated = (count: number, code: number) => Array<number>(count).fill(code);

const STAGES = [stage(10, 108, 205), stage(20, 103, 201)];
const FIRST_STAGE = [108, 108, ...repeated(8, 300)];

test.each([
  { when: 'there was no draw yet', history: [], prizes: [108, 205, 300] },
  { when: 'the limit of red packet pieces is reached', history: [108, 108], prizes: [205, 300] },
  { when: 'the limit of phone pieces is reached', history: [205, 205], prizes: [108, 300] },
  { when: 'the limit of coin prizes is reached', history: repeated(6, 300), prizes: [108, 205] },
  {
    when: 'the limits of both kinds of pieces are reached',
    history: [108, 108, 205, 205],
    prizes: [205, 300],
  },
  { when: 'the second stage begins', history: FIRST_STAGE, prizes: [103, 201, 300] },
  {
    when: 'the second stage has reached its limit of red packet pieces',
    history: [...FIRST_STAGE, 103, 103],
    prizes: [201, 300],
  },
  { when: 'all stages of the table are over', history: repeated(45, 300), prizes: [103, 201] },
  {
    when: 'the first stage was short and had reached its limit of red packet pieces',
    stages: [stage(2, 108, 205), STAGES[1]],
    history: [108, 108, 300, 300],
    prizes: [201, 300],
  },
  { when: 'the player has 91 red packet pieces', history: [], redPieces: 91, prizes: [108, 205, 300] },
  { when: 'the player has 92 red packet pieces', history: [], redPieces: 92, prizes: [205, 300] },
  { when: 'the player has drawn 24 phone pieces', history: [224], prizes: [108, 205, 300] },
  { when: 'the player has drawn 25 phone pieces', history: [225], prizes: [108, 300] },
  {
    when: 'all kinds of prizes have reached their limits',
    stages: [stage(10, 108, 205, { type: [1] })],
    history: [108, 108],
    prizes: [300],
  },
])(
  'if $when, the next prize of the lottery is one of $prizes',
  ({ stages = STAGES, history, redPieces = 0, prizes }) => {
    const drawn = new Set(Array.from({ length: 100 }, () => drawPrize(stages, history, redPieces)));
    expect([...drawn].sort()).toEqual(prizes);
  },
);
