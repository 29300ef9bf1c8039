import { GameMgr } from '../../../../control/game/GameMgr.ts';
import type { CashLogVO } from '../../../../model/datavo/CashLogVO.ts';
import { dateAndTime } from '../../../component/wording.ts';
import { type fui_redBagDetailsItem, fui_winfriendredbagdetailtps } from '../../../fui/game.ts';
import { RecordList } from '../../payout/RecordList.ts';
import { closeOnAnyButton } from '../../shared/closeOnAnyButton.ts';
import WindowBase from '../../WindowBase.ts';

/** Lists the withdrawn red packets from friends, oldest first. */
export default class WinFriendRedBagDetailTip extends WindowBase {
  declare contentPane: fui_winfriendredbagdetailtps;
  private _records!: RecordList<fui_redBagDetailsItem, CashLogVO>;

  override onConstructor(): void {
    this.contentPane = fui_winfriendredbagdetailtps.createInstance();
    this._records = new RecordList(this.contentPane, (item, { timestamp, money }: CashLogVO) => {
      item.txt_time.text = dateAndTime(timestamp);
      item.txt_money.text = `+${money}元`;
    });
    closeOnAnyButton(this, { clicks: true });
  }

  override show(): void {
    super.show();
    this._records.show(GameMgr.Inst.data.friendcashlog ?? []);
  }
}
