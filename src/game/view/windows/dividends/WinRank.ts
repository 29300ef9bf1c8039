import { qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { RedTowerRank } from '../../../model/datavo/RedTowerRank.ts';
import { builtInPortraitPath } from '../../../utils/builtInPortraitPath.ts';
import { yuanText } from '../../component/wording.ts';
import { type fui_rankrender, fui_winrank } from '../../fui/game.ts';
import { closeWithInterstitial } from '../shared/closeWithInterstitial.ts';
import { Pager, Pages } from '../shared/Pager.ts';
import { firstLetters, showHead } from '../shared/players.ts';
import { HAT_MEDALS, showRank } from '../shared/RankIcon.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';

type Owner = RedTowerRank['rankList'][number];

const ROWS_PER_PAGE = 7;
const MAX_OWNERS = 50;

/** Ranks the players who earn dividends. The list stays the same once it has arrived. */
export default class WinRank extends WindowBase {
  declare contentPane: fui_winrank;
  private readonly _owners = new Pages<Owner>(ROWS_PER_PAGE);
  private _pager!: Pager<Owner, fui_rankrender>;

  override onConstructor(): void {
    this.contentPane = fui_winrank.createInstance();
    this._pager = new Pager(this.contentPane, showOwner);
    this.use(new WhileOpen(this)).on(EventDef.REDBAG_UPDATESHAREBAG, this._showOwners);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(() => closeWithInterstitial(this));
  }

  override show(): void {
    super.show();
    this._showOwners();
    const own = this.contentPane.n84;
    const user = qj_common.platform.userInfo;
    own.txt_lv.text = `Lv.${GameMgr.Inst.level}`;
    own.txt_name.text = user?.nickName || '游客';
    showHead(own.gload_head.contain, user?.avatarUrl);
    qj_common.tovik.reportEvent(ReportDef.EVENT_Rank_Open);
  }

  private _showOwners(): void {
    if (!this._owners.entries?.length)
      this._owners.entries = GameMgr.Inst.getRedTowerRankData?.rankList.slice(0, MAX_OWNERS);
    this._pager.show(this._owners, this.contentPane.list);
  }
}

function showOwner(row: fui_rankrender, { name, level, num, icon, income }: Owner, place: number): void {
  showRank({ paper: row.paper, c2: row.rank3, rankicon: row.gload_rank }, place, HAT_MEDALS);
  showHead(row.gload_head.contain, builtInPortraitPath(icon));
  row.txt_rank.text = place;
  row.txt_name.text = firstLetters(name);
  row.txt_lv.text = `Lv.${level}`;
  row.txt_num.text = `分红神*${num}`;
  row.txt_count.text = yuanText(income);
}
