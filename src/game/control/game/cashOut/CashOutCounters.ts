import { isRecord } from '../../../../com/index.ts';
import { type ByTier, CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';
import type { LoginReply } from '../../../model/datavo/LoginReply.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { RecentPayments } from '../payout/RecentPayments.ts';
import { record } from '../save/access.ts';
import { backend } from '../state/backend.ts';

type Name = keyof CashServerMessage;

interface Counter {
  /** The counter's field in the login reply, if it has another name there. */
  loginField?: string;
  /**
   * The counter's field in the reply to `requestPlayerCounters`, if it has another name there. False if the value there can't
   * be used.
   */
  showField?: string | false;
  /** If the login reply lacks this counter, it is reset. Other counters keep their last value. */
  isClearedAtLogin?: true;
  /**
   * In the reply to `requestPlayerCounters`, a 0 usually means that the value is unknown. Set this if 0 is a real value,
   * because a payment empties the counter.
   */
  canDropToZero?: true;
}

/**
 * How to read each counter from the backend's replies. `{}` means that the counter has the same name in all replies. The
 * countdown is missing, because `NewCashOutMgr` calculates it.
 */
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

const recentlyPaidMainPackets = new RecentPayments(({ kind }) => kind === 'main');

/** Reads the cash-out counters from the backend's replies into `backend.cashServerMessage`. */
class CashOutCounters {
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
    this._emptyJustPaidPacket();
  }

  /** Updates the counters from a reply to `requestPlayerCounters`. */
  updateCashServerMessage(reply: Reply): void {
    const { cashServerMessage } = backend;
    for (const [name, { showField = name, canDropToZero }] of counters()) {
      const value = showField && readSameType(cashServerMessage[name], reply[showField]);
      if (value || (canDropToZero && value === 0)) Reflect.set(cashServerMessage, name, value);
    }
    this._emptyJustPaidPacket();
    const friends = reply.Data;
    if (Array.isArray(friends) && friends.length > 0) cashServerMessage.FriendCount = friends.length;
  }

  /**
   * The highest of the backend's video counters, which grows with every counted video. Leaves out
   * `RegisterUserSplitVideoCount`, because it grows some seconds before the others.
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

  /** Returns false if the player can withdraw this sum only once, and has already done so. */
  checkCanGot(row: { id: number; isOnlyOne?: number }): boolean {
    return !(row.isOnlyOne && record().cashlist?.includes(row.id));
  }

  /** Whether to point the player to the cash-out center, for their first withdrawal. */
  checkCashGuide(): boolean {
    const { currency, cashlist } = record();
    return currency.RedBag >= FIRST_CASH_OUT_YUAN && !cashlist?.length;
  }

  /**
   * Treats the lobby's red packet as empty for some seconds after its payment, while the backend still describes it as full.
   */
  private _emptyJustPaidPacket(): void {
    const { cashServerMessage: counters } = backend;
    if (recentlyPaidMainPackets.has(({ yuan }) => yuan <= counters.LevelFailReward))
      counters.LevelFailReward = counters.LevelFailRewardState = 0;
  }
}

export const cashOutCounters = new CashOutCounters();

function counters() {
  return Object.entries(COUNTER_SOURCES) as [Name, Counter][];
}

/**
 * Reads a value of the same type as `current`: a number, or one number for each withdrawal sum (tier). Returns undefined if the
 * value has another type.
 */
function readSameType(current: number | ByTier, value: unknown): number | ByTier | undefined {
  if (!isRecord(current)) return readCount(value);
  if (!isRecord(value)) return undefined;
  return Object.fromEntries(Object.entries(value).map(([tier, count]) => [tier, readCount(count)]));
}

const readCount = (value: unknown) => (typeof value === 'boolean' ? Number(value) : numberOf(value));
