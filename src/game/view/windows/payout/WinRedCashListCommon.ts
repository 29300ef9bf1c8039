/*
 * Fills one list with payments from a source that depends on the packet type. The window remembers
 * the type, and `show` fetches the matching records each time, so payments made since the last
 * opening appear.
 */
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import type { CashLogVO } from '../../../model/datavo/CashLogVO.ts';
import { dateAndTime, paidText } from '../../component/wording.ts';
import { type fui_redBagDetailsItem, fui_winRedCashListCommon } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';
import { RecordList } from './RecordList.ts';

/** Lists the payments from the red packet of the lobby or of one feature, such as the quiz. The oldest comes first. */
export default class WinRedCashListCommon extends WindowBase<{ type: ExtraRedType }> {
  declare contentPane: fui_winRedCashListCommon;
  private _records!: RecordList<fui_redBagDetailsItem, CashLogVO>;
  /**
   * Remembered between openings, so a call of `show` without a parameter lists the same type as
   * before. Until a type has been given, that is the lobby's packet.
   */
  private _type = ExtraRedType.levelUp;

  override onConstructor(): void {
    this.contentPane = fui_winRedCashListCommon.createInstance();
    this._records = new RecordList(this.contentPane, (item, { money, timestamp }) => {
      item.txt_time.text = dateAndTime(timestamp);
      item.txt_money.text = `+${paidText(money)}`;
    });
    closeOnAnyButton(this, { clicks: true });
  }

  override show(packet?: { type: ExtraRedType }): void {
    super.show();
    this._type = packet?.type ?? this._type;
    const fields = GameDataMgr.Inst;
    // The lobby's payments have a getter of their own. For the other types, one getter takes the
    // type as its argument.
    const isMain = this._type === ExtraRedType.levelUp;
    this._records.show(
      isMain ? fields.GetLevelUpRedBagCashRecord() : fields.GetOtherRedBagCashRecord(this._type),
    );
  }
}
