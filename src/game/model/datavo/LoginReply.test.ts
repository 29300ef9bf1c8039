import { expect, test } from 'vitest';
import { readLoginReply } from './LoginReply.ts';

test('times that are sent as texts become numbers, and invalid times become undefined', () => {
  const reply = readLoginReply('{"nowTime":"1750","CreateTime":12,"ttTime":"soon","Teacher":"007"}');
  expect(reply).toEqual({ nowTime: 1750, CreateTime: 12, Teacher: '007' });
});

test.each([
  ['{"isBind":"0","Teacher":7788990}', { isBind: false, Teacher: '7788990' }],
  ['{"isBind":"1"}', { isBind: true }],
])('values in the reply to a login get the type that the game needs: %s becomes %j', (text, meant) => {
  expect(readLoginReply(text)).toEqual(meant);
});

test.each(['', '<html>', 'null', '[]', '7'])(
  "readLoginReply returns undefined if the server's reply is not a JSON object: %j",
  text => {
    expect(readLoginReply(text)).toBeUndefined();
  },
);
