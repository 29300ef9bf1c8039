import { expect, test } from 'vitest';
import { readLoginReply } from './LoginReply.ts';

test('times that come as text become numbers, and those that are none are missing', () => {
  const reply = readLoginReply('{"nowTime":"1750","CreateTime":12,"ttTime":"soon","Teacher":"007"}');
  expect(reply).toEqual({ nowTime: 1750, CreateTime: 12, Teacher: '007' });
});

test.each(['', '<html>', 'null', '[]', '7'])('%j is no reply', text => {
  expect(readLoginReply(text)).toBeUndefined();
});
