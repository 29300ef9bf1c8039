import { expect, test } from 'vitest';
import { readLoginReply } from './LoginReply.ts';

test('times that come as text become numbers, and those that are none are missing', () => {
  const reply = readLoginReply('{"nowTime":"1750","CreateTime":12,"ttTime":"soon","Teacher":"007"}');
  expect(reply).toEqual({ nowTime: 1750, CreateTime: 12, Teacher: '007' });
});

test.each([
  ['{"isBind":"0","Teacher":7788990}', { isBind: false, Teacher: '7788990' }],
  ['{"isBind":"1"}', { isBind: true }],
])('%s means %j', (text, meant) => {
  expect(readLoginReply(text)).toEqual(meant);
});

test.each(['', '<html>', 'null', '[]', '7'])('%j is no reply', text => {
  expect(readLoginReply(text)).toBeUndefined();
});
