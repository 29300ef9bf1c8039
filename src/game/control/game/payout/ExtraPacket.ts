import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { type Reply, testNumber } from '../../../model/netvo/reply.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { type Failures, SingleRequest } from '../shared/SingleRequest.ts';
import type { VideoEnd } from '../videos/videoReports.ts';
import { type OnOutcome, PendingRequests } from './PendingRequests.ts';
import { isJustSent } from './RecentPayments.ts';
import { UNANSWERED_TEXT } from './refusals.ts';
import { showPaidNotice } from './requests.ts';

const CHECK_SCREEN_EVERY_MS = 500;

/** The backend's data about an extra packet: a feature's own red packet, to which each of the feature's videos adds money. */
interface ExtraPacketState {
  /** The content of the packet in yuan. */
  WorthyMoney: number;
  /** 1 if the packet is full and can be withdrawn. -1 until the backend has sent the state. */
  WorthyDrawState: number;
}

interface ExtraPacketRules extends Failures {
  kind: ExtraRedType;
  /** The text on the closed packet. */
  title: string;
  createRequest(yuan: number): CSBaseNetVO;
  /**
   * Requests the feature's data from the backend. `isLost` is false if the backend has refused, and true if there is no
   * readable reply.
   */
  refresh(done?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void;
  /** Whether each call of `offer` also opens a window that shows how full the packet is. */
  showsProgress?: boolean;
}

const PAID_REPORT_IDS: Partial<Record<ExtraRedType, number>> = {
  [ExtraRedType.Tanqiu]: ReportDef.EVENT_HOODLE_GETEXTRACASH,
  [ExtraRedType.Wanyuan]: ReportDef.EVENT_ALLSERVER_EXTRA_CASHOUT,
  [ExtraRedType.Meihouwang]: ReportDef.Event_judge_getExtraCash,
  [ExtraRedType.Zongmen]: ReportDef.EVENT_ZONGMEN_EXTRA_CASHOUT,
  [ExtraRedType.Diewugui]: ReportDef.EVENT_TURTLE_EXTRA_CASHOUT,
};

export function reportExtraPacketPaid(kind: ExtraRedType, yuan: number): void {
  const report = PAID_REPORT_IDS[kind];
  if (report) qj_common.tovik.reportEvent(report, yuan);
}

/** Whether the packet was paid. `WorthyDrawState` is 1 until then. Returns undefined if the reply lacks this value. */
export function isExtraPacketPaid(
  packet: PendingRequest,
  { WorthyDrawState, WorthyMoney }: Reply,
): boolean | undefined {
  // Soon after the request, the backend can still send data from before it. Such data shows most of the money still in the
  // packet.
  const isOld = isJustSent(packet) && Number(WorthyMoney) > packet.yuan / 2;
  return testNumber(WorthyDrawState, state => state !== 1 && !isOld);
}

const packets = new Map<ExtraRedType, ExtraPacket>();

/** A feature's own red packet, to which each of the feature's videos adds money. The feature's manager creates this object. */
export class ExtraPacket {
  /** Returns undefined if the feature's manager doesn't exist yet. */
  static of(kind: ExtraRedType | undefined): ExtraPacket | undefined {
    return kind === undefined ? undefined : packets.get(kind);
  }

  /** True if money was added to the packet and the player hasn't seen this yet. `lastWorthyMoney` is the sum before that. */
  isShowWorthMoneyAddAni = false;
  lastWorthyMoney = 0;

  private readonly _withdrawalRequest = new SingleRequest();
  private readonly _withdrawals: PendingRequests;
  private _state?: ExtraPacketState;

  constructor(private readonly _rules: ExtraPacketRules) {
    packets.set(_rules.kind, this);
    const check = (packet: PendingRequest, onOutcome: OnOutcome, lost: () => void) =>
      this.check(state => isExtraPacketPaid(packet, state), onOutcome, lost);
    const onSuccess = (packet: PendingRequest, isInBackground: boolean) => {
      if (this._state) this.update(this._state);
      GameDataMgr.Inst.AddOtherRedBagCashRecord(packet.id, packet.yuan);
      reportExtraPacketPaid(packet.id, packet.yuan);
      if (isInBackground) showPaidNotice(packet);
    };
    this._withdrawals = new PendingRequests('pot', { check, onSuccess }, _rules.kind);
  }

  get kind(): ExtraRedType {
    return this._rules.kind;
  }

  /** The content of the packet in yuan. */
  get money(): number {
    return this._state?.WorthyMoney ?? 0;
  }

  /** Call this whenever the backend has sent new data about the packet. */
  update(state: ExtraPacketState): void {
    // For some seconds after a payment, the backend still describes the packet as full. Treat it as empty.
    if (state.WorthyDrawState === 1 && this._withdrawals.recentlyPaid.has(() => true))
      state.WorthyMoney = state.WorthyDrawState = 0;
    // If the sum has fallen, the packet was paid in the meantime. Then there is no increase left to show.
    if (state.WorthyMoney <= this.lastWorthyMoney) this.isShowWorthMoneyAddAni = false;
    // The first data after the app's start shows no increase, because there is no earlier sum to compare with.
    if (this._state && state.WorthyMoney > this.money && !this.isShowWorthMoneyAddAni) {
      this.lastWorthyMoney = this.money;
      this.isShowWorthMoneyAddAni = true;
    }
    this._state = state;
  }

  /**
   * Returns the amount from which the progress bar should grow, and marks the growth as seen. If there is no growth, returns
   * the present amount.
   */
  takeIncreaseStart(): number {
    if (!this.isShowWorthMoneyAddAni) return this.money;
    this.isShowWorthMoneyAddAni = false;
    return this.lastWorthyMoney;
  }

  /** Fetches the feature's data. From it, `readOutcome` finds out whether the backend has carried out a payment or purchase. */
  check(readOutcome: (reply: Reply) => boolean | undefined, onOutcome: OnOutcome, lost: () => void): void {
    this._rules.refresh(
      reply => onOutcome(readOutcome(reply)),
      isLost => (isLost ? lost() : onOutcome()),
    );
  }

  refresh(done?: () => void): void {
    this._rules.refresh(done && (() => done()));
  }

  /**
   * Returns the options for a video that adds money to the packet. `parma` tells the backend which feature offers the video.
   */
  videoEnd(parma: number): VideoEnd {
    return { parma, callBack: () => this.refresh(() => this.offer()) };
  }

  /** Shows the packet if it is full. If a game is running, waits for its end, because the packet would cover the game. */
  offer(showsProgress = this._rules.showsProgress): void {
    if (ViewMgr.Inst.currentScene?.isInPlay) {
      this._offerOnceIdle(showsProgress);
      return;
    }
    // Cancel an offer that waits for the end of a game. Otherwise the packet would appear twice.
    timers.clear(this._offerOnceIdle, this);
    const { money } = this;
    if (this._state?.WorthyDrawState === 1 && !this._withdrawals.isReplyAwaited)
      this.showPacket(() => this.withdraw(money));
    if (showsProgress) ViewMgr.Inst.showWindow(screens.WinAddExtraRedProgCommon, { type: this.kind });
  }

  withdraw(yuan: number): void {
    const { _rules: rules } = this;
    const outcomes = { lost: UNANSWERED_TEXT, ...rules, paid: () => this.showPaid(yuan) };
    this._withdrawals.requestPayment(
      this._withdrawalRequest,
      rules.createRequest(yuan),
      { kind: 'pot', id: this.kind, yuan },
      outcomes,
    );
  }

  showPaid(yuan: number): void {
    ViewMgr.Inst.showWindow(screens.WinGetExtraRedBagSuccess, { value: yuan, type: this.kind });
    this.refresh();
  }

  /** Offers the packet when no window is open in two checks in a row, because another window can follow a closed one. */
  private _offerOnceIdle(showsProgress?: boolean, wasIdle = false): void {
    const isIdle = ViewMgr.Inst.canInterruptPlayer && ViewMgr.Inst.showWindowNum === 0;
    if (isIdle && wasIdle) this.offer(showsProgress);
    else timers.once(CHECK_SCREEN_EVERY_MS, this._offerOnceIdle, this, showsProgress, isIdle);
  }

  /** Opens the packet's window. If `isPostponable`, the player can close it and take the money later. */
  showPacket(handler: () => void, isPostponable = false): void {
    ViewMgr.Inst.showWindow(screens.WinGetExtraRedBag, {
      title: this._rules.title,
      handler,
      mayWait: isPostponable,
    });
  }
}
