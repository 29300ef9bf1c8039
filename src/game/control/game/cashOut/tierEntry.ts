import { GameDef } from '../../../def/GameDef.ts';
import type { CashOutRow, NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import type { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';
import { tierTerms } from './tierTerms.ts';

/** What the lobby's cash-out button says. */
export interface CashOutEntry {
  money: string;
  /** The first condition that is not met, as markup; empty when all are. */
  des: string;
  enable: boolean;
}

interface Standing {
  counters: CashServerMessage;
  loginDays: number;
  /** The next step of the ladder that the last tier leads to, while there is one. */
  step?: NewPlayerCashOutRow;
}

/** An amount and what is still missing for it. Only numbers above 0 are conditions. */
interface Needs {
  money: string;
  doubleDays?: number;
  doubleVideos?: number;
  days?: number;
  /** The level to reach. */
  level?: number;
  videos?: number;
}

export function tierEntry(row: CashOutRow, standing: Standing): CashOutEntry {
  const needs = needsOf(row, standing);
  const des = firstUnmet(needs, standing.counters.UserLevel);
  return { money: needs.money, des, enable: !des };
}

function needsOf(row: CashOutRow, { counters, loginDays, step }: Standing): Needs {
  const tier = tierTerms(row.id, counters);
  if (!tier) {
    const days = GameDef.GetCash_Need10.loginDay - loginDays;
    return days <= 0 && step ? needsOfStep(step, counters) : { money: row.moneyDes, days };
  }
  const { key, loginDay, level, video, singleVideo = video, watched } = tier;
  const single = { money: row.moneyDes, days: loginDay - loginDays, level, videos: singleVideo - watched };
  if (!counters.DoubleCashTimes[key]) return single;
  // A count that the backend doesn't send is taken as met.
  return {
    ...single,
    money: row.doubleMoneyDes,
    doubleDays: GameDef.GetCash_Double_extraNeedDay - (counters.DoubleCashLoginDayCounts[key] ?? Infinity),
    doubleVideos: video - (counters.DoubleCashVideoCounts[key] ?? Infinity),
  };
}

function needsOfStep(step: NewPlayerCashOutRow, counters: CashServerMessage): Needs {
  const key = step.serverID;
  const single = {
    money: `${step.money}元`,
    days: step.days - (counters.CashOutNormalLoginDayCounts[key] ?? 0),
    videos: step.video - (counters.CashOutNormalVideoCounts[key] ?? 0),
  };
  if (!counters.DoubleCashTimes[key]) return single;
  return {
    ...single,
    money: `${2 * step.money}元`,
    doubleDays: step.login - (counters.DoubleCashLoginDayCounts[key] ?? 0),
    doubleVideos: step.doubleVideo - (counters.DoubleCashVideoCounts[key] ?? 0),
  };
}

function firstUnmet(needs: Needs, userLevel: number): string {
  const { doubleDays = 0, doubleVideos = 0, days = 0, level = 0, videos = 0 } = needs;
  const marked = (words: string) => `${GameDef.COLOR_LABEL}${words}</font>`;
  if (doubleDays > 0) return `再登录${marked(`${doubleDays}天`)}可双倍提现`;
  if (doubleVideos > 0) return `再看${marked(`${doubleVideos}次视频`)}可双倍提现`;
  if (days > 0) return `再登录${marked(`${days}天`)}可立即提现`;
  if (level > userLevel) return `等级达到${marked(`${level}级`)}可立即提现`;
  if (videos > 0) return `再看${marked(`${videos}次视频`)}可立即提现`;
  return '';
}
