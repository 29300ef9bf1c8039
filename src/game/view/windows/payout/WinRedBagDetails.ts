/*
 * Turns the saved balance changes into rows. `show` reads the record anew each time and hands a
 * reversed copy to the list, which uses `showChange` to fill a row from one change.
 */
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import type { RedBagChange } from '../../../model/datavo/entries.ts';
import { dateAndTime } from '../../component/wording.ts';
import { type fui_redBagDetailsItem, fui_winRedBagDetails } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';
import { RecordList } from './RecordList.ts';

/**
 * Changes of these types get a minus sign and the page for spending. A type that isn't listed here
 * appears as income, so add new kinds of spending.
 */
const SPENDING_TYPES = [
  EnumRedBagChangeType.getCash,
  EnumRedBagChangeType.hoodleChangeTime,
  EnumRedBagChangeType.turtleChangeTime,
  EnumRedBagChangeType.cattleChangeTime,
];

/** Lists the latest changes of the balance, newest first. */
export default class WinRedBagDetails extends WindowBase {
  declare contentPane: fui_winRedBagDetails;
  private _records!: RecordList<fui_redBagDetailsItem, RedBagChange>;

  override onConstructor(): void {
    this.contentPane = fui_winRedBagDetails.createInstance();
    this._records = new RecordList(this.contentPane, showChange);
    closeOnAnyButton(this, { clicks: true });
  }

  override show(): void {
    super.show();
    // Copy the array first, because `reverse` works in place and would otherwise turn round the
    // array that the getter returned.
    this._records.show([...GameDataMgr.Inst.GetRedBagChangeRecord()].reverse());
  }
}

function showChange(item: fui_redBagDetailsItem, { type, value, time }: RedBagChange): void {
  const isSpent = SPENDING_TYPES.includes(type);
  item.state.selectedIndex = isSpent ? 0 : 1;
  item.isCash.selectedIndex = Number(type === EnumRedBagChangeType.getCash);
  item.txt_type.text = GameMgr.Inst.getRedBagChangeDetailsTitle(type);
  item.txt_time.text = dateAndTime(time);
  // The sign comes from the type, not from the value. A withdrawal of 0.3 reads "-0.3元", and the
  // same value with a type outside the list reads "+0.3元".
  item.txt_money.text = `${isSpent ? '-' : '+'}${value}元`;
  item.t_desc.text = `红包提现${value}元，实际到账${value}元`;
}
