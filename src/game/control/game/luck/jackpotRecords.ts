import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../model/netvo/reply.ts';

export const ERROR_NOT_STARTED = 4008;
/** During this time before the end of a round, the player can't get tickets. */
const NO_TICKETS_BEFORE_END_MS = 300_000;

/** The player's tickets and prizes in the jackpot. All money is in yuan. */
export class AllServerAwardActivePlayerData {
  /** How many videos the player has watched so far toward a sure prize. They get the prize at `baseTicketNum` videos. */
  lotteryCount = 0;
  currentTicketCount = 0;
  // These four describe the last finished round: the player's prize, whether it was withdrawn, its type, and the player's
  // tickets.
  award = 0;
  gotAward = false;
  type = 1;
  ticketCount = 0;
  /** The money in the jackpot's extra packet. */
  worthyMoney = 0;
  /** 1 if the extra packet is full and can be withdrawn. */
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

/** The current round of the jackpot, and the winners of the last one. */
export class AllServerAwardActiveData {
  /** The number of the round. */
  phase = 0;
  playerCount = 0;
  totalAward = 0;
  /** How many videos bring the player a sure prize. */
  baseTicketNum = 0;
  // How many milliseconds are left until the round starts, and until it ends.
  startCountDown = 0;
  countDown = 0;
  /** From this server time on, the player can't get tickets for this round. */
  getLotteryEndTime = 0;
  /** The `error` code of the latest reply. */
  error = -1;
  // The winners of the last finished round, split into pages.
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

/** A winner in the list of the last round. */
export class AllServerAwardData {
  /** The name as the backend sends it. Pass it through `plainName` before you put it into a text with markup. */
  readonly name: string;
  /** The number of the winner's picture. `builtInPortraitPath` returns its path. */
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
