import { SectMgr } from '../../../control/game/SectMgr.ts';
import { errandRulesOf } from '../../../control/game/sect/errands.ts';
import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import { SectOrigin } from '../../../def/SectOrigin.ts';
import type { SectMessage } from '../../../model/datavo/entries.ts';
import { dateAndTime } from '../../component/wording.ts';
import { type fui_sectMessageItem, fui_winSectMessage } from '../../fui/game.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import { showHead } from '../shared/players.ts';
import WindowBase from '../WindowBase.ts';
import { cleanName, memberText, newestFirst } from './wording.ts';

/** Lists the visits and plunders by other players. An entry disappears when the player has returned the visit or plunder. */
export default class WinSectMessage extends WindowBase {
  declare contentPane: fui_winSectMessage;
  private _messages: Readonly<SectMessage>[] = [];

  override onConstructor(): void {
    this.contentPane = fui_winSectMessage.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket, { refreshes: true }));
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.list_message.itemRenderer = (index, item) => this._render(item, this._messages[index]);
  }

  override show(): void {
    super.show();
    const { list_message, filled } = this.contentPane;
    this._messages = newestFirst(
      SectMgr.Inst.getsect_showMessageList().filter(message => !message.clickCount),
    );
    filled.selectedIndex = Math.min(1, this._messages.length);
    list_message.numItems = this._messages.length;
    list_message.scrollToView(0);
  }

  private _render(item: fui_sectMessageItem, message: Readonly<SectMessage>): void {
    item.state.selectedPage = errandRulesOf(message.type).kind;
    item.t_time.text = dateAndTime(message.time);
    item.t_Dsec.text = storyOf(message);
    showHead(item.headIconComp.contain, message.headIcon);
    item.btn_returnVisit.setClick(() => this._returnErrand(message, 'GotoVisitSect'));
    item.btn_revenge.setClick(() => this._returnErrand(message, 'GotoPlunderSect'));
  }

  private _returnErrand(message: Readonly<SectMessage>, way: 'GotoVisitSect' | 'GotoPlunderSect'): void {
    this.hide();
    SectMgr.Inst[way](message.sectId, SectOrigin.message, cleanName(message.name), () =>
      SectMgr.Inst.markMessageAnswered(message),
    );
  }
}

function storyOf({ type, sectId, name, value }: Readonly<SectMessage>): string {
  const member = memberText(sectId, name);
  const loss = `[color=#6C4040]${Math.floor(value)}仙玉[/color]`;
  if (type === EnumInteractType.visit) return `${member}拜访了你，共参大道`;
  if (type === EnumInteractType.plunderSuccess) return `${member}掠夺了你，你损失惨重，失去了${loss}`;
  return `${member}掠夺了你，还好你修为深厚，把其打伤遁走，减小了损失，被夺走${loss}`;
}
