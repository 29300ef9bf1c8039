import { qj_common } from '../../../../com/index.ts';
import type { OpenDraw } from '../../../model/datavo/entries.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { type Told, Unheard } from '../payout/Unheard.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { MiniGameServerMessage } from './MiniGameServerMessage.ts';

const YUAN_PER_TRY = 1;

/** Buys a try of a cash game with money of the balance. */
export class TryPurchase {
  private readonly _draw = new SingleRequest();
  private readonly _purchases: Unheard;

  constructor(private readonly _game: CashGame) {
    const look = (purchase: OpenDraw, told: Told) =>
      _game.refresh(
        () => told(this._isSold(purchase)),
        () => told(),
      );
    const book = ({ yuan }: OpenDraw) => this._pay(yuan);
    this._purchases = new Unheard('try', { look, book }, _game.terms.kind);
  }

  get isPending(): boolean {
    return this._purchases.isAwaited;
  }

  /** One that was bought unheard is found first. */
  buy(bought: () => void): void {
    const { terms, record } = this._game;
    const [open] = this._purchases.deeds;
    const lost = () => Notice.show('网络异常，请重试');
    if (this.isPending) return;
    if (open) this._purchases.search(open, isSold => (isSold ? bought() : lost()));
    else if (GameDataMgr.Inst.RedBag < YUAN_PER_TRY) Notice.show('红包余额不足');
    else if (record.ExchangeTimes < 1) Notice.show('兑换次数不足');
    else {
      const request = terms.state(terms.exchange.type);
      const purchase: OpenDraw = {
        kind: 'try',
        id: terms.kind,
        yuan: YUAN_PER_TRY,
        before: record.ExchangeTimes,
      };
      const paid = (reply: Reply) => {
        const answer = MiniGameServerMessage.of(reply);
        // A look has brought the record already.
        if (answer.error === 0) this._game.record = answer;
        bought();
      };
      this._purchases.send(this._draw, request, purchase, { paid, refused: '兑换失败', lost });
    }
  }

  /** With a new record of the game, which tells what became of a purchase without an answer. */
  settle(): void {
    const [open] = this._purchases.deeds;
    if (open && !this._draw.isOut) this._purchases.tell(open, this._isSold(open));
  }

  private _isSold({ before = 0 }: OpenDraw): boolean {
    return this._game.record.ExchangeTimes < before;
  }

  private _pay(yuan: number): void {
    const { change, report } = this._game.terms.exchange;
    this._game.countNewTry();
    GameDataMgr.Inst.ReduceRedBag(yuan, change);
    Notice.show('兑换成功');
    if (report) qj_common.tovik.reportEvent(report);
  }
}
