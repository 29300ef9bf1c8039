import { SectMgr } from '../../../control/game/SectMgr.ts';
import { errandRulesOf, VISIT } from '../../../control/game/sect/errands.ts';
import type { OwnSectEvent } from '../../../model/datavo/entries.ts';
import { dateAndTime } from '../../component/wording.ts';
import { type fui_sectContributionMessageItem, fui_winSectContributionMessage } from '../../fui/game.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import WindowBase from '../WindowBase.ts';
import { hallPicture } from './pictures.ts';
import { memberText, newestFirst } from './wording.ts';

/** Lists each time that the player has visited or plundered a member of another sect. */
export default class WinSectContributionMessage extends WindowBase {
  declare contentPane: fui_winSectContributionMessage;

  override onConstructor(): void {
    this.contentPane = fui_winSectContributionMessage.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket));
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const { list_message, filled } = this.contentPane;
    const errands = newestFirst(SectMgr.Inst.getSect_VisitPlunderMessageList());
    filled.selectedIndex = Math.min(1, errands.length);
    list_message.itemRenderer = (index, item) => render(item, errands[index]);
    list_message.numItems = errands.length;
    list_message.scrollToView(0);
  }
}

function render(item: fui_sectContributionMessageItem, errand: OwnSectEvent): void {
  const what = errandRulesOf(errand.type) === VISIT ? '拜访' : '掠夺';
  item.img_hall.url = hallPicture(errand.sectId);
  item.t_time.text = dateAndTime(errand.time);
  item.t_Dsec.text = `对${memberText(errand.sectId, errand.name || '某宗门')}发起了${what}`;
  item.t_addDesc.text = `宗门贡献+${errand.contributionValue}`;
}
