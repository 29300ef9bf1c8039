import { expect, test } from 'vitest';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';
import { tierEntry } from './tierEntry.ts';

const STEP = { id: 1, serverID: 11, money: 1.5, days: 2, video: 30, login: 3, doubleVideo: 20 };

const doubled = (key: number, days?: number, videos?: number) => ({
  DoubleCashTimes: { [key]: 1 },
  DoubleCashLoginDayCounts: { [key]: days },
  DoubleCashVideoCounts: { [key]: videos },
});

function entryOf(id: number, loginDays: number, counts: Partial<CashServerMessage>, step?: typeof STEP) {
  const row = { id, moneyDes: 'single', doubleMoneyDes: 'double' } as CashOutRow;
  return tierEntry(row, { counters: Object.assign(new CashServerMessage(), counts), loginDays, step });
}

test.each<[id: number, loginDays: number, counts: Partial<CashServerMessage>, money: string, says: string]>([
  [1, 1, {}, 'single', '再登录1天可立即提现'],
  [1, 2, {}, 'single', '再看1次视频可立即提现'],
  [1, 2, { NewCashOutVideoCount1: 1 }, 'single', ''],
  [1, 1, doubled(1, 2, 0), 'double', '再登录3天可双倍提现'],
  [1, 1, doubled(1, 5, 4), 'double', '再看6次视频可双倍提现'],
  [1, 2, { ...doubled(1), NewCashOutVideoCount1: 1 }, 'double', ''],
  [2, 5, { UserLevel: 39 }, 'single', '等级达到40级可立即提现'],
  [2, 5, { UserLevel: 40, NewCashOutVideoCount2: 3 }, 'single', '再看7次视频可立即提现'],
  [3, 7, { UserLevel: 48 }, 'single', '等级达到49级可立即提现'],
  [
    3,
    7,
    { UserLevel: 49, NewCashOutVideoCountLimit3: 50, NewCashOutVideoCount3: 8 },
    'single',
    '再看42次视频可立即提现',
  ],
  [30, 9, {}, 'single', '再登录1天可立即提现'],
  [30, 10, { ...doubled(8, 5, 60), NewCashOutVideoCountLimit8: 80 }, 'double', '再看20次视频可双倍提现'],
  [31, 15, { ...doubled(8, 0, 0), NewCashOutVideoCountLimit9: 90 }, 'single', '再看90次视频可立即提现'],
  [29, 19, doubled(11), 'single', '再登录1天可立即提现'],
  [29, 20, {}, '1.5元', '再登录2天可立即提现'],
  [
    29,
    20,
    { CashOutNormalLoginDayCounts: { 11: 2 }, CashOutNormalVideoCounts: { 11: 25 } },
    '1.5元',
    '再看5次视频可立即提现',
  ],
  [29, 20, doubled(11), '3元', '再登录3天可双倍提现'],
  [29, 20, doubled(11, 3), '3元', '再看20次视频可双倍提现'],
])('tier %i on login day %i with %j offers %s: "%s"', (id, loginDays, counts, money, says) => {
  const entry = entryOf(id, loginDays, counts, STEP);
  expect({ ...entry, des: entry.des.replace(/<.*?>/g, '') }).toEqual({ money, des: says, enable: !says });
});

test('the missing number stands out in colour', () => {
  expect(entryOf(2, 1, {}).des).toBe("再登录<font color='#FFFF00'>4天</font>可立即提现");
});

test('past the ladder the last tier offers its own amount', () => {
  expect(entryOf(29, 20, {})).toEqual({ money: 'single', des: '', enable: true });
});
