import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { SectAdvancedRow } from '../../../model/confvo/peopleRows.ts';
import { type fui_sectPostItem, fui_winSectPost } from '../../fui/game.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import WindowBase from '../WindowBase.ts';

/** Lists all posts (ranks) in the sect. Hides the details of posts above the player's next post. */
export default class WinSectPost extends WindowBase {
  declare contentPane: fui_winSectPost;

  override onConstructor(): void {
    this.contentPane = fui_winSectPost.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket));
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const { list_post } = this.contentPane;
    const posts = ConfigMgr.Inst.GetSectAdvancedConfigList();
    list_post.itemRenderer = (index, item) => render(item, posts[index]);
    list_post.numItems = posts.length;
    // Posts are numbered from 1, but the list from 0. So this scrolls to the second post after the player's own.
    list_post.scrollToView(Math.min(SectMgr.Inst.getSect_level() + 1, posts.length - 1));
  }
}

function render(item: fui_sectPostItem, { id, title, point, moneyDes, salary }: SectAdvancedRow): void {
  const held = SectMgr.Inst.getSect_level();
  const isSecret = id > held + 1;
  const unlessSecret = (words: string | number) => (isSecret ? '???' : String(words));
  const [kind, multiple] = salary;
  item.nowLevel.selectedIndex = Number(id === held);
  item.stage.selectedPage = isSecret ? 'secret' : id > held ? 'next' : 'reached';
  item.img_token.url = `${GameDef.PACKAGENAME}post-token-${id}`;
  item.salaryType.selectedIndex = kind === 0 ? 0 : 1;
  item.t_post.text = title;
  item.t_contribution.text = unlessSecret(`${point}+`);
  item.t_UpRedDesc.text = unlessSecret(moneyDes);
  item.money.text = unlessSecret(kind === 0 ? Math.floor(LevelMgr.Inst.config.gold_video * multiple) : '');
  item.packet.text = unlessSecret('红包');
}
