import { qj_common } from '../../../../com/index.ts';
import type { OpenDraw } from '../../../model/datavo/entries.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { Draw } from '../payout/Draw.ts';
import { forgetDraw, noteDraw, openDraws } from '../payout/openDraws.ts';
import type { CashGame } from './CashGame.ts';
import { MiniGameServerMessage } from './MiniGameServerMessage.ts';

const YUAN_PER_TRY = 1;
const NOT_BOUGHT = '兑换失败';

/** Buys a try of a cash game with money of the balance. */
export class TryPurchase {
  private readonly _draw = new Draw();
  private _isLooking = false;

  constructor(private readonly _game: CashGame) {}

  get isPending(): boolean {
    return this._draw.isOut || this._isLooking;
  }

  /** One that was bought unheard is found first. */
  buy(bought: () => void): void {
    const { terms, record } = this._game;
    const before = record.ExchangeTimes;
    if (this.isPending) return;
    if (this._open) this._look(bought);
    else if (GameDataMgr.Inst.RedBag < YUAN_PER_TRY) Notice.show('红包余额不足');
    else if (before < 1) Notice.show('兑换次数不足');
    else {
      const purchase: OpenDraw = { kind: 'try', id: terms.kind, yuan: YUAN_PER_TRY, before };
      const look = () => this._look(bought);
      noteDraw(purchase);
      this._draw.send(terms.state(terms.exchange.type), {
        refused() {
          forgetDraw(purchase);
          Notice.show(NOT_BOUGHT);
        },
        paid: reply => {
          this._game.record = MiniGameServerMessage.of(reply);
          this._pay(purchase);
          bought();
        },
        unreadable: look,
        lost: look,
      });
    }
  }

  /** With a new record of the game, which tells what became of a purchase without an answer. */
  settle(): void {
    const { _open: purchase } = this;
    if (!purchase || this._draw.isOut) return;
    if (this._game.record.ExchangeTimes < (purchase.before ?? 0)) this._pay(purchase);
    else forgetDraw(purchase);
  }

  /** From its request until it is known whether the backend has sold it. */
  private get _open(): OpenDraw | undefined {
    return openDraws('try').find(({ id }) => id === this._game.terms.kind);
  }

  private _look(bought: () => void): void {
    const before = this._open?.before ?? 0;
    const told = () => {
      this._isLooking = false;
      if (this._open) Notice.show('网络异常，请重试');
      else if (this._game.record.ExchangeTimes < before) bought();
      else Notice.show(NOT_BOUGHT);
    };
    this._isLooking = true;
    // The refresh settles it.
    this._game.refresh(told, told);
  }

  private _pay(purchase: OpenDraw): void {
    const { change, report } = this._game.terms.exchange;
    this._game.countNewTry();
    forgetDraw(purchase);
    GameDataMgr.Inst.ReduceRedBag(purchase.yuan, change);
    Notice.show('兑换成功');
    if (report) qj_common.tovik.reportEvent(report);
  }
}
