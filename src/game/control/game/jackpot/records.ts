import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../model/netvo/reply.ts';

export const ERROR_NOT_STARTED = 4008;
/** Tickets end this long before the period does. */
const NO_TICKETS_BEFORE_END_MS = 300_000;

/** The player in the jackpot. Money is in yuan. */
export class AllServerAwardActivePlayerData {
  /** Tickets earned in this period, toward `baseTicketNum`. */
  lotteryCount = 0;
  /** The tickets shown as the player's. */
  currentTicketCount = 0;
  // The period drawn last: the prize, whether it was withdrawn, its kind, and the tickets held.
  award = 0;
  gotAward = false;
  type = 1;
  ticketCount = 0;
  /** What the extra red packet holds. */
  worthyMoney = 0;
  /** 1: it can be withdrawn. */
  worthyDrawState = 0;

  update(reply: Reply): void {
    this.lotteryCount = numberOf(reply.TicketCount) ?? 0;
    this.currentTicketCount = numberOf(reply.CurrTicketCount) ?? 0;
    this.award = numberOf(reply.LastActiveReward) ?? 0;
    this.gotAward = Number(reply.LastActiveDrawTag) > 0;
    this.type = numberOf(reply.LastActiveRewardType) ?? 1;
    this.ticketCount = numberOf(reply.LastTicketCount) ?? 0;
    this.worthyMoney = numberOf(reply.WorthyMoney) ?? 0;
    this.worthyDrawState = numberOf(reply.WorthyDrawState) ?? 0;
  }
}

/** The current period. */
export class AllServerAwardActiveData {
  /** Its number. */
  phase = 0;
  playerCount = 0;
  totalAward = 0;
  /** So many tickets make a prize certain. */
  baseTicketNum = 0;
  // In ms, until it starts and until it ends.
  startCountDown = 0;
  countDown = 0;
  /** The server time from which no ticket is given. */
  getLotteryEndTime = 0;
  /** Of the latest reply, also of a refused one. */
  error = -1;
  // The winners of the period drawn last, in pages.
  lastAwardList: AllServerAwardData[][] = [];
  luckyAwardList: AllServerAwardData[][] = [];

  update(reply: Reply, now: number): void {
    const start = numberOf(reply.ActiveStartTime);
    const end = numberOf(reply.ActiveEndTime);
    this.phase = numberOf(reply.ActiveNumber) ?? 1;
    this.playerCount = numberOf(reply.ActiveUserCount) ?? 0;
    this.totalAward = numberOf(reply.PrizePool) ?? 0;
    this.baseTicketNum = numberOf(reply.BaseTicketNum) ?? 0;
    this.countDown = Math.max(0, (end ?? now) - now);
    this.getLotteryEndTime = end === undefined ? 0 : end - NO_TICKETS_BEFORE_END_MS;
    this.startCountDown = Math.max(0, (start ?? now) - now);
  }

  forgetWinners(): void {
    this.lastAwardList = [];
    this.luckyAwardList = [];
  }
}

/** A winner. */
export class AllServerAwardData {
  /** It goes through `plainName` before it enters markup. */
  readonly name: string;
  /** The number of a picture, which `rankIconPath` turns into its path. */
  readonly avatarUrl?: number;
  readonly phoneNumber: string;
  readonly award: number;

  constructor(
    readonly rank: number,
    row: Reply,
  ) {
    this.name = nameOf(row.name);
    this.avatarUrl = numberOf(row.icon);
    this.phoneNumber = String(row.mobile ?? '');
    this.award = numberOf(row.rewardValue) ?? 0;
  }
}
