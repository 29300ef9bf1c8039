import { isRecord, platform, qj_common } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import { plainName } from '../../../ui/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { PhoneAsker } from '../../def/PhoneAsker.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import type { PendingRequest } from '../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../model/netvo/CSBaseNetVO.ts';
import {
  CSAllServerAwardBroadcastNetVO,
  CSAllServerAwardCashOutNetVO,
  CSAllServerAwardNetVO,
} from '../../model/netvo/campaign.ts';
import { type Reply, readReply, testNumber } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { NetMgr } from '../NetMgr.ts';
import { screens } from '../screens.ts';
import { TimeBindType, TimeMgr } from '../TimeMgr.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import {
  AllServerAwardActiveData,
  AllServerAwardActivePlayerData,
  AllServerAwardData,
  ERROR_NOT_STARTED,
} from './luck/jackpotRecords.ts';
import { isExtraPacketPaid, reportExtraPacketPaid } from './payout/ExtraPacket.ts';
import { type OnOutcome, PendingRequests } from './payout/PendingRequests.ts';
import { refusalText, UNANSWERED_TEXT } from './payout/refusals.ts';
import { showPaidNotice } from './payout/requests.ts';
import { record, store, upload } from './save/access.ts';
import { jackpotQueue, RepeatedRequest, RetryQueue } from './shared/RepeatedRequest.ts';
import { ReplyOrder } from './shared/ReplyOrder.ts';
import { SingleRequest } from './shared/SingleRequest.ts';
import { switches } from './state/Switches.ts';
import { reportWatchedVideoOnce, TICKET_GRANTED_CODE } from './videos/videoReports.ts';

export { AllServerAwardActiveData, AllServerAwardActivePlayerData, AllServerAwardData };

const TICK_MS = 1000;
const [FIRST_POLL_DELAY_MS, MAX_POLL_DELAY_MS] = [1000, 60_000];
/** The pause between two videos for tickets. It is switched off, because a daily limit is enough. */
const TICKET_COOLDOWN_MS = 0;
/** Pass this as `type` to `requestGetAward` to withdraw the extra packet. Other types stand for the jackpot's prize. */
export const EXTRA_RED_TYPE = 3;
const EXTRA_RED_CASH_ID = 99_999;

/** The jackpot, a lottery among all players: follows its rounds, reports the player's tickets and withdraws their prizes. */
export class AllServerAwardActiveMgr {
  private static _inst: AllServerAwardActiveMgr | undefined;

  static get Inst(): AllServerAwardActiveMgr {
    AllServerAwardActiveMgr._inst ??= new AllServerAwardActiveMgr();
    return AllServerAwardActiveMgr._inst;
  }

  // Both are null until the jackpot's service has sent the first round. After that, the same objects are updated.
  allSerAwardActiveData: AllServerAwardActiveData | null = null;
  allSerAwardPlayerData: AllServerAwardActivePlayerData | null = null;
  /**
   * True if the first round arrived before the lobby was created. The lobby then updates its jackpot button and sets this to
   * false.
   */
  needInitAllSerAwardEnterInLobby = false;

  private readonly _firstPoll = new RepeatedRequest(
    answered =>
      this.requestActiveData(() => {
        if (!this.allSerAwardActiveData) return;
        answered();
        this._followRounds();
      }),
    jackpotQueue,
  );
  private readonly _nextPoll = new RepeatedRequest(
    answered =>
      this.requestActiveData(() => {
        answered();
        this.requestActiveDataCallBack();
      }),
    new RetryQueue(),
  );
  private _nextPollDelayMs = FIRST_POLL_DELAY_MS;
  /**
   * Fetches the jackpot's current round when the app returns from the background, because the last known round might be over.
   */
  private readonly _pollAfterSleep = new RepeatedRequest(answered => {
    const phase = this.allSerAwardActiveData?.phase;
    this.requestActiveData(() => {
      answered();
      if (this.allSerAwardActiveData?.phase === phase) return;
      this.requestActiveDataCallBack();
      EventMgr.Inst.SendEvent(EventDef.UI_ALLSERVERAWARD_ENTER_INIT);
    });
  }, jackpotQueue);
  private readonly _withdrawalRequest = new SingleRequest(platform.URL_AllServerActive);
  private readonly _withdrawals = new PendingRequests('jackpot', {
    queue: jackpotQueue,
    check: (payout, ...outcome) =>
      checkOutcomeInPlayerData(
        reply =>
          payout.id === EXTRA_RED_CASH_ID ? isExtraPacketPaid(payout, reply) : isPrizePaid(payout, reply),
        ...outcome,
      ),
    onSuccess: (payout, isInBackground) => this._bookWithdrawal(payout, isInBackground),
  });
  private readonly _tickets = new PendingRequests('ticket', {
    queue: jackpotQueue,
    check: (ticket, ...outcome) =>
      checkOutcomeInPlayerData(reply => isTicketCounted(ticket, reply), ...outcome),
    send: reportTicketVideoOnce,
    onSuccess: ticket => this._bookTicket(ticket),
  });
  /**
   * How many tickets the player has in a round, including the last confirmed one. The service's count can lag behind by
   * seconds.
   */
  private _confirmedTickets = { phase: 0, tickets: 0 };
  private readonly _replyOrder = new ReplyOrder();
  private _top3Lines: string[] = [];
  private _lotteryCD = 0;

  get top3AwardBroadCastArr(): readonly string[] {
    return this._top3Lines;
  }

  /** How many milliseconds the player must wait until the next video for a ticket. */
  get lotteryCD(): number {
    return this._lotteryCD;
  }

  /** Whether a withdrawal is under way. Until it ends, the service still offers the same money. */
  get isWithdrawing(): boolean {
    return this._withdrawals.isReplyAwaited;
  }

  init(): void {
    if (switches.allServerAwardOpenFlag) this._firstPoll.send();
  }

  /**
   * Fetches the round and the player's data. `done` runs after every reply with content, even after a refusal. `lost` runs if
   * there is no such reply.
   */
  requestActiveData(done?: () => void, lost?: () => void): void {
    const isUpToDate = this._replyOrder.ask();
    const onReply = (reply?: Reply) => {
      if (!reply || isEmptySuccess(reply)) return lost?.();
      const isRound = describesRound(reply);
      // Don't call `isUpToDate` for a refusal. It contains no newer data, so it doesn't make earlier replies outdated.
      if (isRound && !isUpToDate()) return done?.();
      if (isRound) this._updateFromReply(reply);
      if (this.allSerAwardActiveData) this.allSerAwardActiveData.error = reply.error ?? -1;
      done?.();
    };
    sendToJackpotService(CSAllServerAwardNetVO.creat(), onReply, lost);
  }

  /** Updates the countdown and the screens after the jackpot's data was fetched. */
  requestActiveDataCallBack(): void {
    const period = this.allSerAwardActiveData;
    if (period && period.phase !== record().allServerAwardPhase) {
      broadcast(this._top3Lines);
      if (ViewMgr.Inst.isWindowShow(screens.WinAllServerAwardActive)) this.markRoundSeen(period);
    }
    if (this._startCountDownOrPoll()) EventMgr.Inst.SendEvent(EventDef.UI_ALLSERVERAWARD_LOTTERY);
    EventMgr.Inst.SendEvent(EventDef.UI_ALLSERVERAWARD_CHECK);
  }

  /** Marks the results of this round as seen, so that the lobby doesn't announce them a second time. */
  markRoundSeen({ phase }: AllServerAwardActiveData): void {
    record().allServerAwardPhase = phase;
    store();
  }

  /** Marks the coins for this round's losing tickets as taken. */
  markConsolationTaken({ phase }: AllServerAwardActiveData): void {
    record().allServerAwardCoinPhase = phase;
    upload();
  }

  /** Splits the winners into pages, and adds the pages to the list of main winners (`isBig`) or of lucky winners. */
  setAwardListDataByPage(rows: unknown, isBig: boolean): void {
    const period = this.allSerAwardActiveData;
    if (!period || !Array.isArray(rows)) return;
    const pages = isBig ? period.lastAwardList : period.luckyAwardList;
    const size = screens.WinAllServerAwardList.DATA_PER_PAGE - (isBig ? 0 : 1);
    const winners = rows.map((row, index) => new AllServerAwardData(index + 1, isRecord(row) ? row : {}));
    while (winners.length > 0) pages.push(winners.splice(0, size));
  }

  setBroadcastTop3Data(): void {
    const winners = this.allSerAwardActiveData?.lastAwardList[0]?.slice(0, 3) ?? [];
    this._top3Lines = winners.map(
      ({ name, award }) =>
        `恭喜${inRed(plainName(name))}，在${inRed('万元大奖')}活动中，获得${inRed(`${award}元`)}现金大奖`,
    );
  }

  requestBroadCast(): void {
    if (!switches.allServerAwardOpenFlag) return;
    sendToJackpotService(CSAllServerAwardBroadcastNetVO.creat(), reply => {
      if (reply?.error !== 0 || !Array.isArray(reply?.msgList)) return;
      broadcast(reply.msgList.filter(line => typeof line === 'string'));
    });
  }

  countDown(): void {
    const period = this.allSerAwardActiveData;
    if (!period) return;
    const hasStarted = period.startCountDown === 0;
    period.startCountDown = Math.max(0, period.startCountDown - TICK_MS);
    period.countDown = Math.max(0, period.countDown - TICK_MS);
    // A round that hasn't started might have no end time, so don't end it here.
    if (hasStarted && period.countDown === 0) this._endRound(period);
    else if (!hasStarted && period.startCountDown === 0) this._requestNextRound();
    EventMgr.Inst.SendEvent(EventDef.UI_ALLSERVERAWARD_COUNTDOWN);
  }

  /**
   * Withdraws the jackpot's prize or the extra packet to the wallet. The service decides how much it pays: `money` is for
   * screens and statistics.
   */
  requestGetAward(isSilent: boolean, money: number, type: number, done?: () => void): void {
    const isExtraRed = type === EXTRA_RED_TYPE;
    const id = isExtraRed ? EXTRA_RED_CASH_ID : 0;
    const tell = (failure: string) => {
      if (!isSilent) Notice.show(failure);
    };
    const paid = () => {
      if (isSilent) return;
      if (isExtraRed)
        ViewMgr.Inst.showWindow(screens.WinGetExtraRedBagSuccess, {
          value: money,
          type: ExtraRedType.Wanyuan,
        });
      else
        ViewMgr.Inst.showWindow(screens.WinGetAllServerAwardRedBagSuccess, { value: money, callBack: done });
    };
    const before = isExtraRed ? undefined : this.allSerAwardActiveData?.phase;
    const payout: PendingRequest = { kind: 'jackpot', id, yuan: money, before };
    this._withdrawals.requestPayment(
      this._withdrawalRequest,
      CSAllServerAwardCashOutNetVO.creat(id),
      payout,
      {
        paid,
        refused: error => tell(refusalText(error)),
        unreadable: () => tell('提现失败'),
        lost: () => tell(UNANSWERED_TEXT),
      },
    );
  }

  /** Reports a watched video that brings a ticket. `onCounted` runs when the jackpot's service has counted the ticket. */
  reportVideoForTicket(onCounted: () => void): void {
    const { currentTicketCount: shownTickets = 0 } = this.allSerAwardPlayerData ?? {};
    const { phase: id = 0 } = this.allSerAwardActiveData ?? {};
    const before =
      this._confirmedTickets.phase === id
        ? Math.max(shownTickets, this._confirmedTickets.tickets)
        : shownTickets;
    this._tickets.reportCounted({ kind: 'ticket', id, yuan: 0, before, onConfirmed: onCounted });
  }

  private _bookTicket({ id: phase, before = 0, onConfirmed }: PendingRequest): void {
    const fields = GameDataMgr.Inst;
    this._confirmedTickets = { phase, tickets: before + 1 };
    this._tickets.raiseBaselineCounts();
    fields.setAllServerAwardVideoPerDay(record().allServerAwardVideoPerDay + 1);
    fields.setAllServerAwardDailyCount(fields.getAllServerAwardDailyCount() + 1);
    fields.setAllServerAwardTotalCount(fields.getAllServerAwardTotalCount() + 1);
    qj_common.tovik.reportEvent(ReportDef.EVENT_ALLSERVERAWARD_VIDEO, 'end', phase);
    onConfirmed?.();
  }

  private _bookWithdrawal(payout: PendingRequest, isInBackground: boolean): void {
    const { allSerAwardPlayerData: player } = this;
    const isExtraRed = payout.id === EXTRA_RED_CASH_ID;
    const type = isExtraRed ? EXTRA_RED_TYPE : (player?.type ?? 1);
    if (player) player.gotAward = true;
    this._markPaidPrizesTaken();
    qj_common.tovik.reportEvent(ReportDef.EVENT_ALLSERVERAWARD_CASHOUT, payout.yuan, type);
    if (isExtraRed) reportExtraPacketPaid(ExtraRedType.Wanyuan, payout.yuan);
    GameDataMgr.Inst.AddOtherRedBagCashRecord(ExtraRedType.Wanyuan, payout.yuan);
    if (isInBackground) showPaidNotice(payout);
  }

  /** Marks prizes as taken that were paid a moment ago, because the service still offers them for some seconds. */
  private _markPaidPrizesTaken(): void {
    const { allSerAwardPlayerData: player, allSerAwardActiveData: period, _withdrawals: payouts } = this;
    if (!player) return;
    if (payouts.recentlyPaid.has(({ id, before }) => id === 0 && before === period?.phase))
      player.gotAward = true;
    if (player.worthyDrawState === 1 && payouts.recentlyPaid.has(({ id }) => id === EXTRA_RED_CASH_ID))
      player.worthyDrawState = player.worthyMoney = 0;
  }

  /**
   * Opens the window in which the player enters their phone number. If the number is already known, shows it instead, provided
   * that `showBound` is true.
   */
  openBindPhone(showBound: boolean): void {
    const { phoneNum } = record();
    const worthyMoney = this.allSerAwardPlayerData?.worthyMoney ?? 0;
    if (!phoneNum) ViewMgr.Inst.showWindow(screens.WinBindPhone, PhoneAsker.jackpot);
    else if (showBound)
      ViewMgr.Inst.showWindow(screens.WinAllServerAwardBinded, { phoneNum, red: worthyMoney });
  }

  /** Returns the phone number with its middle digits hidden. */
  setPhoneNumber(number?: string | null): string {
    return number ? `${number.slice(0, 3)}****${number.slice(-4)}` : '';
  }

  startLotteryCountDown(): void {
    this._lotteryCD = TICKET_COOLDOWN_MS;
    TimeMgr.Inst.addNativeTimer(TICK_MS, TimeBindType.Loop, this._onTicketCooldownTick, this);
  }

  private _onTicketCooldownTick(): void {
    this._lotteryCD = Math.max(0, this._lotteryCD - TICK_MS);
    if (this._lotteryCD === 0) TimeMgr.Inst.removeNativeTimer(this._onTicketCooldownTick, this);
  }

  private _followRounds(): void {
    if (ViewMgr.Inst.getScene(screens.LobbyScene)) {
      broadcast(this._top3Lines);
      EventMgr.Inst.SendEvent(EventDef.UI_ALLSERVERAWARD_ENTER_INIT);
    } else this.needInitAllSerAwardEnterInLobby = true;
    this._startCountDownOrPoll();
    EventMgr.Inst.AddListener(EventDef.GAME_AWAKE, this._pollAfterSleep.send, this._pollAfterSleep);
    const everyMs = GameDef.AllServerAwardActiveRequestTime;
    TimeMgr.Inst.addNativeTimer(everyMs, TimeBindType.Loop, this.requestBroadCast, this);
  }

  /**
   * Updates the round and the player's data from a reply. Reads the winners once per round, so that the list doesn't change
   * while the player reads it.
   */
  private _updateFromReply(reply: Reply): void {
    this.allSerAwardPlayerData ??= new AllServerAwardActivePlayerData();
    this.allSerAwardPlayerData.update(reply);
    this.allSerAwardActiveData ??= new AllServerAwardActiveData();
    const period = this.allSerAwardActiveData;
    const { phase } = period;
    period.update(reply, qj_common.servertime.now);
    this._markPaidPrizesTaken();
    if (period.phase !== phase) period.forgetWinners();
    if (period.lastAwardList.length === 0) this.setAwardListDataByPage(reply.rankList, true);
    if (period.luckyAwardList.length === 0) this.setAwardListDataByPage(reply.luckyRankList, false);
    this.setBroadcastTop3Data();
  }

  /**
   * Starts the countdown to the start or end of the jackpot's round, and returns whether it runs. If no round is running and
   * the next start isn't known, asks the service again after a pause.
   */
  private _startCountDownOrPoll(): boolean {
    const { countDown = 0, startCountDown = 0, error } = this.allSerAwardActiveData ?? {};
    const isCounting = countDown > 0 || startCountDown > 0;
    if (isCounting) TimeMgr.Inst.addNativeTimer(TICK_MS, TimeBindType.Loop, this.countDown, this);
    const isAwaited = startCountDown === 0 && (countDown === 0 || error === ERROR_NOT_STARTED);
    if (isAwaited) timers.once(this._nextPollDelayMs, this._nextPoll.send, this._nextPoll);
    // The jackpot can pause for days, so wait longer before each request.
    this._nextPollDelayMs = isAwaited
      ? Math.min(2 * this._nextPollDelayMs, MAX_POLL_DELAY_MS)
      : FIRST_POLL_DELAY_MS;
    return isCounting;
  }

  private _requestNextRound(): void {
    TimeMgr.Inst.removeNativeTimer(this.countDown, this);
    this._nextPoll.send();
  }

  private _endRound(period: AllServerAwardActiveData): void {
    const { currentTicketCount = 0, lotteryCount = 0 } = this.allSerAwardPlayerData ?? {};
    const report = ReportDef.EVENT_ALLSERVERAWARD_LOTTERYCOUNT;
    qj_common.tovik.reportEvent(report, currentTicketCount, lotteryCount);
    if (!ViewMgr.Inst.isWindowShow(screens.WinAllServerAwardActive))
      EventMgr.Inst.SendEvent(EventDef.UI_ALLSERVERAWARD_ENTER, true);
    period.forgetWinners();
    this._requestNextRound();
  }
}

/**
 * Fetches the player's data to check a pending request. Doesn't update the data on the screen, because that could switch to
 * another round too early.
 */
function checkOutcomeInPlayerData(
  isDone: (reply: Reply) => boolean | undefined,
  onOutcome: OnOutcome,
  lost: () => void,
): void {
  const onReply = (reply?: Reply) =>
    reply ? onOutcome(describesRound(reply) ? isDone(reply) : undefined) : lost();
  sendToJackpotService(CSAllServerAwardNetVO.creat(), onReply, lost);
}

/** Whether the reply proves that the prize was paid. If a new round has begun, `LastActiveDrawTag` belongs to another prize. */
function isPrizePaid(
  { before }: PendingRequest,
  { LastActiveDrawTag, ActiveNumber }: Reply,
): boolean | undefined {
  const isOther = before && testNumber(ActiveNumber, phase => phase !== before);
  return testNumber(LastActiveDrawTag, tag => tag > 0 && !isOther);
}

/** Reports a video to the jackpot's service. The reply's code tells whether the video has brought a ticket. */
function reportTicketVideoOnce(_: PendingRequest, onOutcome: OnOutcome, lost: () => void): void {
  const answered = (_isCounted: boolean, error?: number) =>
    onOutcome(error ? error === TICKET_GRANTED_CODE : undefined);
  reportWatchedVideoOnce(0, platform.URL_AllServerActive, answered, lost);
}

/** Whether the reply's ticket count contains this ticket. If a new round has begun, checks the count of the round before. */
function isTicketCounted({ id, before = 0 }: PendingRequest, reply: Reply): boolean | undefined {
  const isDrawn = id > 0 && testNumber(reply.ActiveNumber, phase => phase !== id);
  return testNumber(isDrawn ? reply.LastTicketCount : reply.CurrTicketCount, count => count > before);
}

function sendToJackpotService(
  request: CSBaseNetVO,
  onReply: (reply?: Reply) => void,
  lost?: () => void,
): void {
  const read = (text: string) => onReply(readReply(text));
  NetMgr.Inst.sendMsg(request, null, read, lost, 'get', platform.URL_AllServerActive);
}

function describesRound({ error }: Reply): boolean {
  return error === 0 || error === ERROR_NOT_STARTED;
}

/** Whether the reply reports success but contains no round. Such a reply must not end the current round. */
function isEmptySuccess({ error, ActiveNumber, ActiveEndTime }: Reply): boolean {
  return error === 0 && ActiveNumber === undefined && ActiveEndTime === undefined;
}

function broadcast(lines: string[]): void {
  EventMgr.Inst.SendEvent(EventDef.Game_AllServerAwardBroadcast, [lines]);
}

function inRed(words: string): string {
  return `<font color='#FF3300'>${words}</font>`;
}
