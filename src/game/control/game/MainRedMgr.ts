import { cutDecimals } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { CSLevelUpFailDrawNetVO } from '../../model/netvo/cashOut.ts';
import type { Reply } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { askForCounters } from './cashOut/askForCounters.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { GameMgr } from './GameMgr.ts';
import { DRAWN_BEFORE, PAID_BEFORE, UNANSWERED } from './payout/refusals.ts';
import { Question } from './shared/Question.ts';
import { SingleRequest } from './shared/SingleRequest.ts';

const FULL_YUAN = 0.3;

/** The lobby's main red packet, which the backend fills. */
export class MainRedMgr {
  private static _inst: MainRedMgr | undefined;

  static get Inst(): MainRedMgr {
    MainRedMgr._inst ??= new MainRedMgr();
    return MainRedMgr._inst;
  }

  private readonly _draw = new SingleRequest();
  /** A packet that the backend has emptied by a lost request would be offered, and fail, at every new level. */
  private readonly _state = new Question(answered =>
    askForCounters(({ LevelFailReward }) => {
      answered();
      if (this._yuan > 0 && numberOf(LevelFailReward) === 0) this._empty();
    }),
  );

  /** From 0 to 100. */
  get getMainRedProgress(): number {
    return Math.min(100, (this._yuan / FULL_YUAN) * 100);
  }

  get getRedBagMoney(): number {
    return cutDecimals(this._yuan);
  }

  /** Sends the full packet's money to the wallet. The player is told of a failure here. */
  withdraw(paid: (yuan: number, reply: Reply) => void, failed?: () => void): void {
    const fail = (toast: string) => {
      failed?.();
      Notice.show(toast);
      this._state.ask();
    };
    this._draw.send(CSLevelUpFailDrawNetVO.creat(), {
      paid: reply => {
        const yuan = this.getRedBagMoney;
        this._empty();
        paid(yuan, reply);
      },
      refused: error => fail(error === DRAWN_BEFORE ? PAID_BEFORE : '提现失败'),
      unreadable: () => fail('提现失败'),
      lost: () => fail(UNANSWERED),
    });
  }

  /** Into the list of what was paid. */
  private _empty(): void {
    GameDataMgr.Inst.AddLevelUpRedBagCashRecord(this.getRedBagMoney);
    EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
  }

  private get _yuan(): number {
    return GameMgr.Inst.cashServerMessage.LevelFailReward || 0;
  }
}
