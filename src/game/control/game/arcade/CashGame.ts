import { parseRecord, qj_common, trace } from '../../../../com/index.ts';
import type { CashPrize, OpenTry } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { ExtraPot } from '../payout/ExtraPot.ts';
import { DRAWN_BEFORE, LIMIT_REFUSALS, UNANSWERED } from '../payout/refusals.ts';
import { record, store } from '../save/access.ts';
import { Question } from '../shared/Question.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import { MiniGameServerMessage, USUAL_MILESTONE_VIDEOS } from './MiniGameServerMessage.ts';
import { TryPurchase } from './TryPurchase.ts';
import { type CashGameTerms, CashId } from './terms.ts';

const REFRESH = 0;
/** The codes of replies that hold the game's state. Any other would read as a game without tries, already paid. */
const WITH_RECORD = [0, 2, 3];
const NOT_BOUND = 43;

/** The sure cash prize for so many videos. */
interface Milestone {
  videos: number;
  needed: number;
  isFull: boolean;
  canClaim: boolean;
  yuan: number;
}

interface TryOutcomes {
  /** Whether an answer with this code has taken no try. */
  isRefusal(error: number): boolean;
  begun(open: OpenTry): void;
  refused(reply: MiniGameServerMessage): void;
  /** No try was taken, or the next attempt will find out. */
  lost(): void;
}

/** The tries, the milestone and the extra red packet of one cash game. The backend owns them; this is its last word. */
export class CashGame {
  readonly pot: ExtraPot;
  readonly purchase = new TryPurchase(this);
  /** Keeps the tries true for who sees them, even when an answer is lost. A refusal is an answer. */
  readonly state = new Question(answered =>
    this.refresh(answered, isLost => {
      if (!isLost) answered();
    }),
  );

  private readonly _milestoneDraw = new SingleRequest();
  private readonly _prizeDraw = new SingleRequest();
  private _record: MiniGameServerMessage;
  private _isLookingForTries = false;
  /** The request for a try is out. */
  private _isBeginning = false;

  /** `_refreshed` is told of every refresh that was stored, whoever sent it. */
  constructor(
    readonly terms: CashGameTerms,
    private readonly _refreshed?: (record: MiniGameServerMessage) => void,
  ) {
    const { kind, pot, atFirst } = terms;
    this._record = MiniGameServerMessage.of({ error: 0, ...atFirst });
    this.pot = new ExtraPot({
      kind,
      title: pot.title,
      refused: pot.refused,
      refresh: (done, failed) => this.refresh(done, failed),
      request(yuan) {
        report(pot.reportOfDraw, String(yuan));
        return terms.draw(CashId.extraPacket);
      },
    });
  }

  /** Never edited, only replaced. */
  get record(): MiniGameServerMessage {
    return this._record;
  }

  set record(record: MiniGameServerMessage) {
    this._record = record;
    this.pot.follow(record);
    EventMgr.Inst.SendEvent(this.terms.changed);
  }

  get tries(): number {
    return Math.max(0, Math.floor(this._record.leftCount));
  }

  get milestone(): Milestone {
    const { topVideoCount, topVideoCountLimit, topCashTag, topValue } = this._record;
    const needed = topVideoCountLimit || USUAL_MILESTONE_VIDEOS;
    const hasPrize = topValue > 0 || !this.terms.milestone.needsPrize;
    return {
      videos: Math.min(topVideoCount, needed),
      needed,
      isFull: topVideoCount >= needed,
      canClaim: topVideoCount >= topVideoCountLimit && topCashTag === 0 && hasPrize,
      yuan: topValue / 100,
    };
  }

  /** Sends a request that is answered with a record, and stores nothing. `failed`: lost, or not readable. */
  ask(request: CSBaseNetVO, answered: (reply: MiniGameServerMessage) => void, failed?: () => void): void {
    const onReply = (text: string) => {
      const reply = parseRecord(text);
      if (reply) return answered(MiniGameServerMessage.of(reply));
      trace('CashGame::ask->', request.msgType, 'cannot be read: ', text);
      failed?.();
    };
    NetMgr.Inst.sendMsg(request, this, onReply, failed);
  }

  /** Stores the reply and calls back, if it holds the game's state. Otherwise it has `failed`. */
  update(request: CSBaseNetVO, stored?: () => void, failed?: (isLost: boolean) => void): void {
    const known = this._record;
    const onReply = (reply: MiniGameServerMessage) => {
      if (!WITH_RECORD.includes(reply.error)) return failed?.(false);
      // Another answer has come meanwhile. Of two that differ, either may be the older.
      const isDoubtful = this._record !== known && this._record.leftCount !== reply.leftCount;
      this.record = reply;
      if (isDoubtful) this.state.ask();
      stored?.();
    };
    this.ask(request, onReply, () => failed?.(true));
  }

  refresh(done?: () => void, failed?: (isLost: boolean) => void): void {
    const onStored = () => {
      this.purchase.settle();
      this._settleTry();
      this._refreshed?.(this._record);
      done?.();
    };
    this.update(this.terms.state(REFRESH), onStored, failed);
  }

  /** A try that the backend has taken, or may have taken, and that is not played out. Setting it ends the last one. */
  get openTry(): OpenTry | undefined {
    return record().openTries.find(({ kind }) => kind === this.terms.kind);
  }

  set openTry(open: Omit<OpenTry, 'kind'> | undefined) {
    const { kind } = this.terms;
    const others = record().openTries.filter(other => other.kind !== kind);
    record().openTries = open ? [...others, { ...open, kind }] : others;
    store();
  }

  /** Plays, or offers another try. Before that the backend is asked, since a lost reply may have hidden one. */
  playOr(offer: () => void, play: () => void): void {
    const mayPlay = () => this.openTry !== undefined || this.tries > 0;
    const choose = () => {
      this._isLookingForTries = false;
      if (mayPlay()) play();
      else offer();
    };
    if (mayPlay()) play();
    else if (!this._isLookingForTries) {
      this._isLookingForTries = true;
      this.refresh(choose, choose);
    }
  }

  /** Takes a try, or goes on with one that was cut off. It is open until the game sets it to nothing. */
  beginTry(request: CSBaseNetVO, outcomes: TryOutcomes): void {
    const { openTry, state } = this;
    const take = () => this._takeTry(request, outcomes);
    if (openTry) {
      if (openTry.before === undefined) outcomes.begun(openTry);
      else this._lookForTry(outcomes);
    } else if (state.isOpen) {
      // Beside an old count, a try that is taken unheard would look untaken.
      this.refresh(take, () => tellLost(outcomes));
    } else take();
  }

  private _takeTry(request: CSBaseNetVO, outcomes: TryOutcomes): void {
    const onReply = (reply: MiniGameServerMessage) => {
      this._isBeginning = false;
      if (outcomes.isRefusal(reply.error)) {
        this.openTry = undefined;
        outcomes.refused(reply);
      } else {
        this.record = reply;
        outcomes.begun(this._openTaken());
      }
    };
    const onLost = () => {
      this._isBeginning = false;
      this._lookForTry(outcomes);
    };
    this.openTry = { before: this.tries };
    this._isBeginning = true;
    this.ask(request, onReply, onLost);
  }

  /** One that a video or a yuan has brought. It is among the tries that will tell what became of the one before it. */
  countNewTry(): void {
    const { openTry } = this;
    if (openTry?.before !== undefined) this.openTry = { ...openTry, before: openTry.before + 1 };
  }

  /** The cash that was won in play and is not paid yet. */
  get prize(): CashPrize | undefined {
    return record().cashPrizes.find(({ kind }) => kind === this.terms.kind);
  }

  winPrize(prize: Omit<CashPrize, 'kind'>): void {
    record().cashPrizes.push({ ...prize, kind: this.terms.kind });
    store();
  }

  /** The prize stays owed, and is offered again, unless the backend has paid it or never will. */
  drawPrize(paid: (yuan: number) => void): void {
    const { prize, terms } = this;
    if (!prize) return;
    const forget = () => {
      record().cashPrizes = record().cashPrizes.filter(other => other !== prize);
      store();
    };
    const onPaid = () => {
      forget();
      GameDataMgr.Inst.AddOtherRedBagCashRecord(terms.kind, prize.yuan);
      paid(prize.yuan);
    };
    this._prizeDraw.send(terms.draw(CashId.prize), {
      paid: onPaid,
      refused(error = 0) {
        // The reply to the draw that was paid had been lost.
        if (error === DRAWN_BEFORE) return onPaid();
        if (error !== NOT_BOUND && !(error in LIMIT_REFUSALS)) forget();
        Notice.show(terms.pot.refused);
      },
      lost: UNANSWERED,
    });
  }

  /** Brings up the extra red packet when it is full. */
  checkGetExtraCash(): void {
    this.pot.offer();
  }

  /** One that has brought a try. */
  countVideo(): void {
    this.countNewTry();
    const counter = this.terms.video.dailyCounter;
    if (counter) GameDataMgr.Inst[`set${counter}`](GameDataMgr.Inst[`get${counter}`]() + 1);
  }

  /** Draws the milestone. */
  sendMsgToGetCash(): void {
    const { kind, draw, milestone } = this.terms;
    const refused = '提现失败';
    const paid = () => {
      const { yuan } = this.milestone;
      ViewMgr.Inst.showWindow(screens.WinGetCashSuccess);
      this.refresh();
      GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, yuan);
      report(milestone.reportOfPayout, String(yuan));
    };
    const told = () => {
      if (this._record.topCashTag === 1) paid();
      else Notice.show(refused);
    };
    this._milestoneDraw.send(draw(CashId.milestone), {
      refused,
      paid,
      lost: () => this.refresh(told, () => Notice.show(UNANSWERED)),
    });
  }

  private _lookForTry(outcomes: TryOutcomes): void {
    const look = () => {
      const { openTry } = this;
      if (openTry) outcomes.begun(openTry);
      else tellLost(outcomes);
    };
    this.refresh(look, () => {
      this.state.ask();
      tellLost(outcomes);
    });
  }

  /**
   * With a new record, whose tries tell whether the backend has taken one without an answer. It must be known before the
   * player gets another. A throw of the lasso is played out all the same.
   */
  private _settleTry(): void {
    const { openTry } = this;
    if (this._isBeginning || openTry?.before === undefined || openTry.ox !== undefined) return;
    if (this._record.leftCount < openTry.before) this._openTaken();
    else this.openTry = undefined;
  }

  /** The try that the record tells of. */
  private _openTaken(): OpenTry {
    const { error, index, value } = this._record;
    const slot = error === 0 && index >= 0 ? index : undefined;
    const open = { kind: this.terms.kind, slot, yuan: value };
    this.openTry = open;
    return open;
  }
}

function tellLost(outcomes: TryOutcomes): void {
  Notice.show('网络异常，请重试');
  outcomes.lost();
}

/** For the reports that only some of the games send. */
export function report(id: number | undefined, value?: string): void {
  if (id) qj_common.tovik.reportEvent(id, value);
}
