import { cutDecimals } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { CSLevelUpFailDrawNetVO } from '../../model/netvo/cashOut.ts';
import { type Reply, shown } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { askForCounters } from './cashOut/askForCounters.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { GameMgr } from './GameMgr.ts';
import { DRAWN_BEFORE, PAID_BEFORE, UNANSWERED } from './payout/refusals.ts';
import { tellPaid } from './payout/requests.ts';
import { Unheard } from './payout/Unheard.ts';
import { SingleRequest } from './shared/SingleRequest.ts';

const FULL_YUAN = 0.3;

const withdrawals = new Unheard('main', {
  // Videos may have begun to fill the next one.
  look: ({ yuan }, told, lost) =>
    askForCounters(({ LevelFailReward }) => told(shown(LevelFailReward, left => left < yuan)), lost),
  book(packet, isLate) {
    GameDataMgr.Inst.AddLevelUpRedBagCashRecord(packet.yuan);
    EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
    if (isLate) tellPaid(packet);
  },
});

/** The lobby's main red packet, which the backend fills. */
export class MainRedMgr {
  private static _inst: MainRedMgr | undefined;

  static get Inst(): MainRedMgr {
    MainRedMgr._inst ??= new MainRedMgr();
    return MainRedMgr._inst;
  }

  private readonly _draw = new SingleRequest();

  /** From 0 to 100. */
  get getMainRedProgress(): number {
    return Math.min(100, (this._yuan / FULL_YUAN) * 100);
  }

  get getRedBagMoney(): number {
    return cutDecimals(this._yuan);
  }

  /** Sends the full packet's money to the wallet. The player is told of a failure here. */
  withdraw(paid: (yuan: number, reply: Reply) => void, failed?: () => void): void {
    const yuan = this.getRedBagMoney;
    const fail = (toast: string) => {
      failed?.();
      Notice.show(toast);
    };
    withdrawals.send(
      this._draw,
      CSLevelUpFailDrawNetVO.creat(),
      { kind: 'main', id: 0, yuan },
      {
        paid: reply => paid(yuan, reply),
        refused: error => fail(error === DRAWN_BEFORE ? PAID_BEFORE : '提现失败'),
        unreadable: () => fail('提现失败'),
        lost: () => fail(UNANSWERED),
      },
    );
  }

  private get _yuan(): number {
    return GameMgr.Inst.cashServerMessage.LevelFailReward || 0;
  }
}
