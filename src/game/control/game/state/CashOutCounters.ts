import { isRecord } from '../../../../com/index.ts';
import { type ByTier, CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';
import type { LoginReply } from '../../../model/datavo/LoginReply.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { RecentPayments } from '../payout/RecentPayments.ts';
import { record } from '../save/access.ts';
import { backend } from './backend.ts';

type Name = keyof CashServerMessage;

interface Counter {
  /** Its name in the login reply, where that differs. */
  loginField?: string;
  /** The same for the player-show reply; false when that reply doesn't count. */
  showField?: string | false;
  /** A login reply without it clears it; the other counters keep their last value. */
  isClearedAtLogin?: true;
  /** A payment empties it, so the player-show reply can prove a 0. */
  canDropToZero?: true;
}

/** How the two replies fill each counter. The countdown is `NewCashOutMgr`'s. */
const COUNTER_SOURCES: Record<Exclude<Name, 'RegisterUserCashCountDown'>, Counter> = {
  UserLevel: {},
  MaxLevelFriendCount: {},
  FriendCount: { loginField: 'DiscipleNum', showField: false },
  NewCashOutVideoCount1: {},
  NewCashOutVideoCount2: {},
  NewCashOutVideoCount3: {},
  NewCashOutVideoCount8: {},
  NewCashOutVideoCount9: {},
  NewCashOutVideoCount10: { isClearedAtLogin: true },
  NewCashOutVideoCountLimit3: {},
  NewCashOutVideoCountLimit8: {},
  NewCashOutVideoCountLimit9: {},
  DoubleCashTimes: { isClearedAtLogin: true },
  DoubleCashLoginDayCounts: {},
  DoubleCashVideoCounts: {},
  CashOutNormalVideoCounts: { isClearedAtLogin: true },
  CashOutNormalLoginDayCounts: { isClearedAtLogin: true, showField: false },
  CashOutCountNew: {},
  SignInCount: { isClearedAtLogin: true },
  IsSigned: { isClearedAtLogin: true },
  RegisterType: { showField: false },
  RegisterUserVideoCount: { isClearedAtLogin: true },
  RegisterUserSplitVideoCount: { isClearedAtLogin: true },
  RegisterUserVideoCountLimit: { showField: 'RegisterUseVideoLimit' },
  LevelFailReward: { canDropToZero: true },
  LevelFailRewardState: { canDropToZero: true },
};

const FIRST_CASH_OUT_YUAN = 0.3;

/** The main red packets that were paid a moment ago. */
const paidPackets = new RecentPayments(({ kind }) => kind === 'main');

/** Reads the cash-out counters from the backend's replies into `backend.cashServerMessage`. */
class CashOutCounters {
  /** Fills the counters from the login reply. */
  fillCounters(reply: LoginReply): void {
    const { cashServerMessage } = backend;
    const cleared = new CashServerMessage();
    for (const [name, { loginField = name, isClearedAtLogin }] of counters()) {
      const fallback = (isClearedAtLogin ? cleared : cashServerMessage)[name];
      Reflect.set(
        cashServerMessage,
        name,
        readSameType(fallback, Reflect.get(reply, loginField)) ?? fallback,
      );
    }
    this._hidePaidPacket();
  }

  /** Takes what a player-show reply has to say. There most counters' 0 says nothing. */
  updateCashServerMessage(reply: Reply): void {
    const { cashServerMessage } = backend;
    for (const [name, { showField = name, canDropToZero }] of counters()) {
      const value = showField && readSameType(cashServerMessage[name], reply[showField]);
      if (value || (canDropToZero && value === 0)) Reflect.set(cashServerMessage, name, value);
    }
    this._hidePaidPacket();
    const friends = reply.Data;
    if (Array.isArray(friends) && friends.length > 0) cashServerMessage.FriendCount = friends.length;
  }

  /**
   * Rises by one with every video that the backend counts: some counters start over, or stop, but not the highest. That of
   * the second day's draws is told with the video itself, seconds before the others.
   */
  get videosCounted(): number {
    const { RegisterUserSplitVideoCount: _, ...others } = backend.cashServerMessage;
    const counts = Object.entries(others).filter(([name]) => /VideoCounts?\d*$/.test(name));
    return Math.max(
      ...counts
        .flatMap(([, count]) => (isRecord(count) ? Object.values(count) : count))
        .map(count => count ?? 0),
    );
  }

  /** False only for a once-only tier that was withdrawn. */
  checkCanGot(row: { id: number; isOnlyOne?: number }): boolean {
    return !(row.isOnlyOne && record().cashlist?.includes(row.id));
  }

  /** The player could make his first withdrawal. */
  checkCashGuide(): boolean {
    const { currency, cashlist } = record();
    return currency.RedBag >= FIRST_CASH_OUT_YUAN && !cashlist?.length;
  }

  /** Empties the main red packet if it was paid a moment ago. The backend still offers it for some seconds. */
  private _hidePaidPacket(): void {
    const { cashServerMessage: counters } = backend;
    if (paidPackets.has(({ yuan }) => yuan <= counters.LevelFailReward))
      counters.LevelFailReward = counters.LevelFailRewardState = 0;
  }
}

export const cashOutCounters = new CashOutCounters();

function counters() {
  return Object.entries(COUNTER_SOURCES) as [Name, Counter][];
}

/** The reply's value as the kind of thing that the counter holds, or undefined when it is no such thing. */
function readSameType(current: number | ByTier, value: unknown): number | ByTier | undefined {
  if (!isRecord(current)) return readCount(value);
  if (!isRecord(value)) return undefined;
  return Object.fromEntries(Object.entries(value).map(([tier, count]) => [tier, readCount(count)]));
}

const readCount = (value: unknown) => (typeof value === 'boolean' ? Number(value) : numberOf(value));
