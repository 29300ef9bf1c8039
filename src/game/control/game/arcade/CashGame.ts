import { parseRecord, qj_common, trace } from '../../../../com/index.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { Draw } from '../payout/Draw.ts';
import { ExtraPot } from '../payout/ExtraPot.ts';
import { MiniGameServerMessage, USUAL_MILESTONE_VIDEOS } from './MiniGameServerMessage.ts';
import { type CashGameTerms, CashId } from './terms.ts';

const REFRESH = 0;
const YUAN_PER_TRY = 1;

/** The sure cash prize for so many videos. */
interface Milestone {
  videos: number;
  needed: number;
  isFull: boolean;
  canClaim: boolean;
  yuan: number;
}

/** The tries, the milestone and the extra red packet of one cash game. The backend owns them; this is its last word. */
export class CashGame {
  readonly pot: ExtraPot;

  private readonly _milestoneDraw = new Draw();
  private readonly _exchange = new Draw();
  private _record: MiniGameServerMessage;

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
      refresh: done => this.refresh(done),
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

  get isExchanging(): boolean {
    return this._exchange.isOut;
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

  /** Stores the reply and calls back, if its code is one that the game accepts. */
  update(request: CSBaseNetVO, stored?: () => void): void {
    this.ask(request, reply => {
      if (this.terms.accepts?.includes(reply.error) === false) return;
      this.record = reply;
      stored?.();
    });
  }

  refresh(done?: () => void): void {
    this.update(this.terms.state(REFRESH), () => {
      this._refreshed?.(this._record);
      done?.();
    });
  }

  /** Brings up the extra red packet when it is full. */
  checkGetExtraCash(): void {
    this.pot.offer();
  }

  countVideo(): void {
    const counter = this.terms.video.dailyCounter;
    if (counter) GameDataMgr.Inst[`set${counter}`](GameDataMgr.Inst[`get${counter}`]() + 1);
  }

  /** Buys a try with money of the balance. */
  exchange(bought: () => void): void {
    const { state, exchange } = this.terms;
    if (GameDataMgr.Inst.RedBag < YUAN_PER_TRY) Notice.show('红包余额不足');
    else if (this._record.ExchangeTimes < 1) Notice.show('兑换次数不足');
    else
      this._exchange.send(state(exchange.type), {
        refused: '兑换失败',
        paid: reply => {
          Notice.show('兑换成功');
          this.record = MiniGameServerMessage.of(reply);
          GameDataMgr.Inst.ReduceRedBag(YUAN_PER_TRY, exchange.change);
          report(exchange.report);
          bought();
        },
      });
  }

  /** Draws the milestone. */
  sendMsgToGetCash(): void {
    const { kind, draw, milestone } = this.terms;
    this._milestoneDraw.send(draw(CashId.milestone), {
      refused: '提现失败',
      paid: () => {
        const { yuan } = this.milestone;
        ViewMgr.Inst.showWindow(screens.WinGetCashSuccess);
        this.refresh();
        GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, yuan);
        report(milestone.reportOfPayout, String(yuan));
      },
    });
  }
}

/** For the reports that only some of the games send. */
export function report(id: number | undefined, value?: string): void {
  if (id) qj_common.tovik.reportEvent(id, value);
}
