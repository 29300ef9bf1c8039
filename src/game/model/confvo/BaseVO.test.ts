/*
 * Checks that rows keep inherited columns, that clones share their lists with the row, and that a
 * row made from nothing has no columns.
 */
import { expect, test } from 'vitest';
import { CarConfig } from './CarConfig.ts';

test('`deepClone` returns all columns of a configuration row in a plain object, even inherited columns', () => {
  const money = [0.1, 0.2];
  const record = new CarConfig(Object.assign(Object.create({ level: 3 }), { money }));
  expect(record.deepClone()).toStrictEqual({ level: 3, money });
  expect(record.deepClone().money).toBe(money);
  expect(Object.keys(new CarConfig())).toEqual([]);
});
