import { qj_common } from '../../../../com/index.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winGetExtraRedBagSuccess } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { Receipt } from './Receipt.ts';

interface PaidPot {
  /** In yuan. */
  value: number;
  type: ExtraRedType;
}

/** The cattle game reports its draw itself. */
const KINDS: Partial<Record<ExtraRedType, [name: string, report: number]>> = {
  [ExtraRedType.Tanqiu]: ['弹球', ReportDef.EVENT_HOODLE_GETEXTRACASH],
  [ExtraRedType.Wanyuan]: ['万元大奖', ReportDef.EVENT_ALLSERVER_EXTRA_CASHOUT],
  [ExtraRedType.Meihouwang]: ['真假猴王', ReportDef.Event_judge_getExtraCash],
  [ExtraRedType.Zongmen]: ['宗门', ReportDef.EVENT_ZONGMEN_EXTRA_CASHOUT],
  [ExtraRedType.Diewugui]: ['叠乌龟', ReportDef.EVENT_TURTLE_EXTRA_CASHOUT],
};

/** What an extra red packet has paid. */
export default class WinGetExtraRedBagSuccess extends WindowBase<PaidPot> {
  declare contentPane: fui_winGetExtraRedBagSuccess;
  private _receipt!: Receipt;

  override onConstructor(): void {
    this.contentPane = fui_winGetExtraRedBagSuccess.createInstance();
    this._receipt = this.use(new Receipt(this, this.contentPane));
  }

  override show(pot?: PaidPot): void {
    super.show();
    this._receipt.present(pot?.value);
    if (pot?.type === undefined) return;
    const [name, report] = KINDS[pot.type] ?? [];
    this.contentPane.extraTitle.text = name ? `${name}红包！可立即提现到微信` : '';
    if (report) qj_common.tovik.reportEvent(report, pot.value);
  }
}
