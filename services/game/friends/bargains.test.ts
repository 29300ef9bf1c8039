import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

const GOAL = { barginId: 1 };
const VIDEO = { extId: 101 };
const FRIEND = { openId: 'oSecondTestFriend00000000002' };

test('the prize of a bargain is paid only once, and only after other players have helped to lower the price', () => {
  const { game, watch, control, paid } = openBackend();
  const { firstAmount, cutAmount } = game('vrkBargin', GOAL).data;
  expect([firstAmount > 4, firstAmount]).toEqual([true, cutAmount]);
  watch(12, VIDEO);
  expect(game('vrkBargin', GOAL).data).toMatchObject({ firstAmount: 0, videoCount: 10, status: 1 });
  expect(game('vrkBarginDraw', GOAL).error).toBe(1);

  control.setClock(june(14));
  const { data } = game('vrkBargin', GOAL);
  expect([data.cutAmount, data.status, data.endTime]).toEqual([10, 2, june(12)]);
  for (let times = 0; times < 2; times++)
    expect(game('vrkBarginHelpTip').list).toMatchObject([{ barginId: 1, newBalance: 0 }]);
  control.setClock(june(14, 10, 1));
  expect(game('vrkBarginHelpTip').list).toEqual([]);
  expect(game('vrkBarginDraw', GOAL).Draw.data.result_code).toBe('SUCCESS');
  expect([game('vrkBarginDraw', GOAL).error, paid()]).toEqual([1, [10]]);
  expect(game('vrkBarginList').list[0].status).toBe(3);
  expect(game('vrkBargin', GOAL).data).toMatchObject({ status: 1, videoCount: 0, helpList: [] });
});

test('a player without friends is paid for only one bargain in a month, the one with the smallest sum', () => {
  const { game, watch, control, paid } = openBackend();
  for (let day = 0; day < 30; day++) {
    // Start a little later each day, so that the bargains of the day before are over.
    control.setClock(june(11 + day, 10, day));
    for (const barginId of [1, 2, 3, 4]) {
      game('vrkBarginDraw', { barginId });
      game('vrkBargin', { barginId });
      watch(30, { extId: 100 + barginId });
    }
  }
  expect(paid()).toEqual([10]);
});

test('a bargain that is not finished within a day is lost', () => {
  const { game, control } = openBackend();
  game('vrkBargin', GOAL);
  control.setPlayer(OPENID, { bargains: { goals: { 1: { passersBy: 99 } } } });
  control.setClock(june(12, 10, 1));
  expect(game('vrkBarginList').list[0]).toEqual({ id: 1, status: 0, money: 0 });
});

test.each([
  ['is over', []],
  ['has been started again', ['vrkBargin']],
])('once a bargain %s, its owner is no longer told who has helped with that bargain', (_, actions) => {
  const { game, ask, control } = openBackend();
  game('vrkBargin', GOAL);
  control.setPlayer(OPENID, { bargains: { goals: { 1: { passersBy: 99 } } } });
  control.setClock(june(12, 9));
  ask('friend', 'MiniFriend/data/setSource', { ...FRIEND, sourceId: OPENID, type: 5, param: 1 });
  expect(control.player(OPENID).bargains.notices).toHaveLength(1);
  control.setClock(june(12, 11));
  for (const action of actions) game(action, GOAL);
  expect(game('vrkBarginHelpTip').list).toEqual([]);
});

test.each([
  ['a new player helps once', {}, OPENID, 1],
  ['an old player does not help', { account: { createTime: june(9) } }, OPENID, 0],
  ['a player whom somebody else has invited does not help', { profile: { master: 'somebody' } }, OPENID, 0],
  ['nobody helps if the sender of the link is unknown', {}, 'oNobody', 0],
])(
  'the price of a bargain falls once for each new player who opens its link: %s',
  (_, fields, sourceId, helpers) => {
    const { game, ask, control } = openBackend();
    game('vrkBargin', GOAL);
    control.setPlayer(FRIEND.openId, fields);
    for (let start = 0; start < 2; start++)
      ask('friend', 'MiniFriend/data/setSource', { ...FRIEND, sourceId, type: 5, param: 1 });
    expect(game('vrkBarginHelpTip').list).toHaveLength(helpers);
    expect(control.players()).toHaveLength(2);
  },
);

test('a visitor who has helped with a bargain cuts the price further by binding an account', () => {
  const { game, ask, control } = openBackend();
  game('vrkBargin', GOAL);
  game('vrkLogin', { ...FRIEND, isVisitor: 1 });
  ask('friend', 'MiniFriend/data/setSource', { ...FRIEND, sourceId: OPENID, type: 5, param: 1 });
  const helpers = () => control.player(OPENID).bargains.goals[1]!.helpers;
  const [{ cutAmount }] = helpers();
  expect(cutAmount).toBeLessThan(0.8);
  for (let times = 0; times < 2; times++) game('bindWX', { ...FRIEND, wxId: 'oInMessenger' });
  expect(helpers()).toMatchObject([{ helpState: 1 }]);
  expect(helpers()[0].cutAmount).toBeGreaterThanOrEqual(0.8);
  expect(helpers()[0].cutAmount).toBeLessThanOrEqual(1.5);
});
