import { SectMgr } from '../../../control/game/SectMgr.ts';
import { fui_winSectRule } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import WindowBase from '../WindowBase.ts';

export default class WinSectRule extends WindowBase {
  declare contentPane: fui_winSectRule;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winSectRule.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket));
    closeOnAnyButton(this, { clicks: true });
  }
}
