import { expect, test } from 'vitest';
import { readRedTowerRank } from './RedTowerRank.ts';

test('numbers in a dividend report can be sent as texts, and invalid values are ignored', () => {
  const rankList = [{ name: 7, num: '2', level: '49', income: 'much' }, null];
  expect(readRedTowerRank(JSON.stringify({ UnitIncome: '12.5', TotalIncome: {}, rankList }))).toEqual({
    UnitIncome: 12.5,
    todayList: [],
    rankList: [{ name: '7', num: 2, level: 49, income: 0 }],
  });
});

test('in a dividend report, a player without a name, or with the name "null", is shown as a visitor', () => {
  const todayList = ['null', null, '', undefined].map(name => ({ name }));
  const { todayList: owners = [] } = readRedTowerRank(JSON.stringify({ todayList })) ?? {};
  expect(owners.map(({ name }) => name)).toEqual(todayList.map(() => '游客'));
});
