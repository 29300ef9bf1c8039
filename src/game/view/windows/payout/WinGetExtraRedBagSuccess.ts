/*
 * Reports a finished payout: the receipt presents the amount, and the title names the feature that
 * the money came from. Both are filled in by `show`, after the window itself has been shown.
 */
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { fui_winGetExtraRedBagSuccess } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { Receipt } from './Receipt.ts';

interface PaidPacket {
  /** In yuan. */
  value: number;
  type: ExtraRedType;
}

/**
 * Partial, because not all types need a name. For a type without an entry, `show` leaves the title
 * empty.
 */
const FEATURE_NAMES: Partial<Record<ExtraRedType, string>> = {
  [ExtraRedType.Tanqiu]: '弹球',
  [ExtraRedType.Wanyuan]: '万元大奖',
  [ExtraRedType.Meihouwang]: '真假猴王',
  [ExtraRedType.Zongmen]: '宗门',
  [ExtraRedType.Diewugui]: '叠乌龟',
};

/** Shows how much money the player got from the red packet of one feature, such as pinball. */
export default class WinGetExtraRedBagSuccess extends WindowBase<PaidPacket> {
  declare contentPane: fui_winGetExtraRedBagSuccess;
  private _receipt!: Receipt;

  override onConstructor(): void {
    this.contentPane = fui_winGetExtraRedBagSuccess.createInstance();
    this._receipt = this.use(new Receipt(this, this.contentPane));
  }

  override show(packet?: PaidPacket): void {
    super.show();
    this._receipt.present(packet?.value);
    // Compares with undefined, so that a type with the value 0 would still count. Without a type,
    // the title stays as it was.
    if (packet?.type === undefined) return;
    const name = FEATURE_NAMES[packet.type];
    this.contentPane.extraTitle.text = name ? `${name}红包！可立即提现到微信` : '';
  }
}
