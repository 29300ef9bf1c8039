import { qj_common } from '../../../../com/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winWifeWorkRule } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

export default class WinWifeWorkRule extends WindowBase {
  declare contentPane: fui_winWifeWorkRule;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winWifeWorkRule.createInstance();
    closeOnAnyButton(this, { clicks: true });
  }

  override show(): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_RULE_OPEN);
  }
}
