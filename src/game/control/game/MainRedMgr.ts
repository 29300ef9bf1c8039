import { cutDecimals, qj_common } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { CSLevelUpFailDrawNetVO } from '../../model/netvo/cashOut.ts';
import { testNumber } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { countersRequest } from './cashOut/counters.ts';
import { requestPlayerCounters } from './cashOut/requestPlayerCounters.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { PendingRequests } from './payout/PendingRequests.ts';
import { isJustSent } from './payout/RecentPayments.ts';
import { refusalText, UNANSWERED_TEXT } from './payout/refusals.ts';
import { showPaidNotice } from './payout/requests.ts';
import { record } from './save/access.ts';
import { SingleRequest } from './shared/SingleRequest.ts';
import { backend } from './state/backend.ts';

const FULL_PACKET_YUAN = 0.3;

const withdrawals = new PendingRequests('main', {
  // The packet was paid if the backend now reports less money in it. Soon after the request, the reply can still contain an
  // older, slightly smaller sum. So only a drop by more than half counts then.
  check: (packet, onOutcome, lost) =>
    requestPlayerCounters(({ LevelFailReward }) => {
      const mostLeft = isJustSent(packet) ? packet.yuan / 2 : packet.yuan;
      onOutcome(testNumber(LevelFailReward, left => left < mostLeft));
    }, lost),
  onSuccess(packet, isInBackground, { VideoCount: videos }) {
    const { yuan } = packet;
    const { tovik } = qj_common;
    GameDataMgr.Inst.AddLevelUpRedBagCashRecord(yuan);
    EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
    countersRequest.send();
    // At the last level, players who fail to level up get a consolation packet. It has its own statistics event.
    if (record().levelUp50FailCount > 0) tovik.reportEvent(ReportDef.EVENT_LevelUp50_Fail_GetCash, yuan);
    else tovik.reportEvent(ReportDef.EVENT_LevelUp_Cash, yuan, numberOf(videos) ?? 0);
    if (isInBackground) showPaidNotice(packet);
  },
});

/** The lobby's own red packet. The backend counts its money. */
export class MainRedMgr {
  private static _inst: MainRedMgr | undefined;

  static get Inst(): MainRedMgr {
    MainRedMgr._inst ??= new MainRedMgr();
    return MainRedMgr._inst;
  }

  private readonly _withdrawalRequest = new SingleRequest();

  get getMainRedProgress(): number {
    return Math.min(100, (this._yuan / FULL_PACKET_YUAN) * 100);
  }

  get getRedBagMoney(): number {
    return cutDecimals(this._yuan);
  }

  /** Withdraws the packet's money to the wallet. If this fails, shows a toast and runs `failed`. */
  withdraw(paid: (yuan: number) => void, failed?: () => void): void {
    const yuan = this.getRedBagMoney;
    const fail = (toast: string) => {
      failed?.();
      Notice.show(toast);
    };
    withdrawals.requestPayment(
      this._withdrawalRequest,
      CSLevelUpFailDrawNetVO.creat(),
      { kind: 'main', id: 0, yuan },
      {
        paid: () => paid(yuan),
        refused: error => fail(refusalText(error)),
        unreadable: () => fail('提现失败'),
        lost: () => fail(UNANSWERED_TEXT),
      },
    );
  }

  private get _yuan(): number {
    return backend.cashServerMessage.LevelFailReward || 0;
  }
}
