/*
 * Checks with two identical requests that reading the notices also removes them.
 */
import { expect, test } from 'vitest';
import type { HelpNotice } from './bargains.ts';
import { openBackend } from './testBackend.ts';

test("a helper's notice is delivered once", () => {
  // The cast allows a notice with only two of its fields.
  const notices = [{ nickName: '阿珍', cutAmount: 1.2 } as HelpNotice];
  const { game } = openBackend({ bargains: { notices } });
  expect([game('vrkBarginHelpTip').list, game('vrkBarginHelpTip').list]).toEqual([notices, []]);
});
