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
import type { VideoEnd } from '../shared/videoReports.ts';
import { type OnOutcome, PendingRequests } from './PendingRequests.ts';
import { isJustSent } from './RecentPayments.ts';
import { UNANSWERED_TEXT } from './refusals.ts';
import { showPaidNotice } from './requests.ts';

const CHECK_SCREEN_EVERY_MS = 500;

/** What the backend's record of a feature says of its pot. */
interface ExtraPacketState {
  /** In yuan. */
  WorthyMoney: number;
  /** 1 when it may be drawn; -1 while no answer has told of it. */
  WorthyDrawState: number;
}

interface ExtraPacketRules extends Failures {
  kind: ExtraRedType;
  /** On the closed packet. */
  title: string;
  /** The draw of the full pot. It is sent at once, so a report that goes before it belongs here too. */
  createRequest(yuan: number): CSBaseNetVO;
  /** Fetches the feature's record, and calls back when it has come, or that it hasn't: `isLost` without an answer. */
  refresh(done?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void;
  /** Every offer is followed by the window with the bar. */
  showsProgress?: boolean;
}

/** The cattle game reports its draw instead. */
const PAID_REPORT_IDS: Partial<Record<ExtraRedType, number>> = {
  [ExtraRedType.Tanqiu]: ReportDef.EVENT_HOODLE_GETEXTRACASH,
  [ExtraRedType.Wanyuan]: ReportDef.EVENT_ALLSERVER_EXTRA_CASHOUT,
  [ExtraRedType.Meihouwang]: ReportDef.Event_judge_getExtraCash,
  [ExtraRedType.Zongmen]: ReportDef.EVENT_ZONGMEN_EXTRA_CASHOUT,
  [ExtraRedType.Diewugui]: ReportDef.EVENT_TURTLE_EXTRA_CASHOUT,
};

/** Of one that was paid. */
export function reportExtraPacketPaid(kind: ExtraRedType, yuan: number): void {
  const report = PAID_REPORT_IDS[kind];
  if (report) qj_common.tovik.reportEvent(report, yuan);
}

/** One that has been paid is no longer full. Soon after the tap an answer may be older, and tell of one that is nearly full. */
export function isExtraPacketPaid(
  packet: PendingRequest,
  { WorthyDrawState, WorthyMoney }: Reply,
): boolean | undefined {
  const isOld = isJustSent(packet) && Number(WorthyMoney) > packet.yuan / 2;
  return testNumber(WorthyDrawState, state => state !== 1 && !isOld);
}

const packets = new Map<ExtraRedType, ExtraPacket>();

/** The extra red packet of a feature, which its videos fill. The feature's manager holds it. */
export class ExtraPacket {
  /** There is none before its manager exists. */
  static of(kind: ExtraRedType | undefined): ExtraPacket | undefined {
    return kind === undefined ? undefined : packets.get(kind);
  }

  /** A rise waits to be shown, from `lastWorthyMoney` on. */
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

  /** In yuan. */
  get money(): number {
    return this._state?.WorthyMoney ?? 0;
  }

  /** To be told of every record that comes. What the first of a run holds is no rise. */
  update(state: ExtraPacketState): void {
    // The backend offers for some seconds what it has just paid.
    if (state.WorthyDrawState === 1 && this._withdrawals.recentlyPaid.has(() => true))
      state.WorthyMoney = state.WorthyDrawState = 0;
    // What the packet held goes with it, and so does a rise that nobody has seen.
    if (state.WorthyMoney <= this.lastWorthyMoney) this.isShowWorthMoneyAddAni = false;
    if (this._state && state.WorthyMoney > this.money && !this.isShowWorthMoneyAddAni) {
      this.lastWorthyMoney = this.money;
      this.isShowWorthMoneyAddAni = true;
    }
    this._state = state;
  }

  /** The amount from which the pot has risen unseen, once; else what it holds. */
  takeIncreaseStart(): number {
    if (!this.isShowWorthMoneyAddAni) return this.money;
    this.isShowWorthMoneyAddAni = false;
    return this.lastWorthyMoney;
  }

  /** What the feature's record says of a deed. */
  check(readOutcome: (reply: Reply) => boolean | undefined, onOutcome: OnOutcome, lost: () => void): void {
    this._rules.refresh(
      reply => onOutcome(readOutcome(reply)),
      isLost => (isLost ? lost() : onOutcome()),
    );
  }

  refresh(done?: () => void): void {
    this._rules.refresh(done && (() => done()));
  }

  /** Has the backend count a video under this code, and then offers what the pot holds. */
  videoEnd(parma: number): VideoEnd {
    return { parma, callBack: () => this.refresh(() => this.offer()) };
  }

  /** Brings up the packet when the pot is full. It would take the taps of a running game, and so waits for its end. */
  offer(showsProgress = this._rules.showsProgress): void {
    if (ViewMgr.Inst.currentScene?.isInPlay) {
      this._offerOnceIdle(showsProgress);
      return;
    }
    // One that waits would come after this one.
    timers.clear(this._offerOnceIdle, this);
    const { money } = this;
    if (this._state?.WorthyDrawState === 1 && !this._withdrawals.isOutcomeAwaited)
      this._showPacket(() => this.withdraw(money));
    if (showsProgress) ViewMgr.Inst.showWindow(screens.WinAddExtraRedProgCommon, { type: this.kind });
  }

  /** Another prize of the feature, in the same packet. One that was refused before can be put off at once. */
  showPrize(withdraw: () => void, isPostponable: boolean): void {
    this._showPacket(withdraw, isPostponable);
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

  /** What the packet has paid. */
  showPaid(yuan: number): void {
    ViewMgr.Inst.showWindow(screens.WinGetExtraRedBagSuccess, { value: yuan, type: this.kind });
    this.refresh();
  }

  /** What a game has brought is read first. Its windows may follow one another, so one free screen isn't enough. */
  private _offerOnceIdle(showsProgress?: boolean, wasIdle = false): void {
    const isIdle = ViewMgr.Inst.canInterruptPlayer && ViewMgr.Inst.showWindowNum === 0;
    if (isIdle && wasIdle) this.offer(showsProgress);
    else timers.once(CHECK_SCREEN_EVERY_MS, this._offerOnceIdle, this, showsProgress, isIdle);
  }

  private _showPacket(handler: () => void, isPostponable = false): void {
    ViewMgr.Inst.showWindow(screens.WinGetExtraRedBag, {
      title: this._rules.title,
      handler,
      mayWait: isPostponable,
    });
  }
}
