import { SectMgr } from '../../../control/game/SectMgr.ts';
import { deedOf, VISIT } from '../../../control/game/sect/deeds.ts';
import type { OwnSectEvent } from '../../../model/datavo/entries.ts';
import { dateAndTime } from '../../component/wording.ts';
import { type fui_sectContributionMessageItem, fui_winSectContributionMessage } from '../../fui/game.ts';
import { PotBar } from '../shared/PotBar.ts';
import WindowBase from '../WindowBase.ts';
import { hallOf } from './pictures.ts';
import { memberOf, newestFirst } from './wording.ts';

/** The player's own visits and plunders. */
export default class WinSectContributionMessage extends WindowBase {
  declare contentPane: fui_winSectContributionMessage;

  override onConstructor(): void {
    this.contentPane = fui_winSectContributionMessage.createInstance();
    this.use(new PotBar(this.contentPane.extraRed, SectMgr.Inst.pot));
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const { list_message, filled } = this.contentPane;
    const deeds = newestFirst(SectMgr.Inst.getSect_VisitPlunderMessageList());
    filled.selectedIndex = Math.min(1, deeds.length);
    list_message.itemRenderer = (index, item) => render(item, deeds[index]);
    list_message.numItems = deeds.length;
    list_message.scrollToView(0);
  }
}

function render(item: fui_sectContributionMessageItem, deed: OwnSectEvent): void {
  const what = deedOf(deed.type) === VISIT ? '拜访' : '掠夺';
  item.img_hall.url = hallOf(deed.sectId);
  item.t_time.text = dateAndTime(deed.time);
  item.t_Dsec.text = `对${memberOf(deed.sectId, deed.name || '某宗门')}发起了${what}`;
  item.t_addDesc.text = `宗门贡献+${deed.contributionValue}`;
}
