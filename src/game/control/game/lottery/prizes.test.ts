import { expect, test } from 'vitest';
import type { IphoneRow } from '../../../model/confvo/activityRows.ts';
import { drawPrize } from './prizes.ts';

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
  { when: 'nothing is drawn yet', history: [], prizes: [108, 205, 300] },
  { when: 'red pieces have had their share', history: [108, 108], prizes: [205, 300] },
  { when: 'phone pieces have had their share', history: [205, 205], prizes: [108, 300] },
  { when: 'coins have had their share', history: repeated(6, 300), prizes: [108, 205] },
  { when: 'both kinds of pieces have had their share', history: [108, 108, 205, 205], prizes: [205, 300] },
  { when: 'the second stage begins', history: FIRST_STAGE, prizes: [103, 201, 300] },
  {
    when: 'the second stage has paid its red pieces',
    history: [...FIRST_STAGE, 103, 103],
    prizes: [201, 300],
  },
  { when: 'the table is used up', history: repeated(45, 300), prizes: [103, 201] },
  {
    when: 'a short first stage has paid its red pieces',
    stages: [stage(2, 108, 205), STAGES[1]],
    history: [108, 108, 300, 300],
    prizes: [201, 300],
  },
  { when: '91 red pieces are owned', history: [], redPieces: 91, prizes: [108, 205, 300] },
  { when: '92 red pieces are owned', history: [], redPieces: 92, prizes: [205, 300] },
  { when: '24 phone pieces are drawn', history: [224], prizes: [108, 205, 300] },
  { when: '25 phone pieces are drawn', history: [225], prizes: [108, 300] },
  {
    when: 'no kind is left',
    stages: [stage(10, 108, 205, { type: [1] })],
    history: [108, 108],
    prizes: [300],
  },
])('when $when the wheel stops on $prizes', ({ stages = STAGES, history, redPieces = 0, prizes }) => {
  const drawn = new Set(Array.from({ length: 100 }, () => drawPrize(stages, history, redPieces)));
  expect([...drawn].sort()).toEqual(prizes);
});
