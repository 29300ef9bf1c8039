/*
 * Shows two lists of winners in one list component. show() flattens the pages it receives and cuts
 * them anew to the number of rows that fit each tab. _selectTab() hands the pages of one tab to
 * the shared pager, which calls _showWinner() to fill a row. The selected index of `c1` is the
 * link between them: it names the current tab, and the row code reads it from there.
 */
import { qj_common } from '../../../../com/index.ts';
import {
  AllServerAwardActiveMgr,
  type AllServerAwardData,
} from '../../../control/game/AllServerAwardActiveMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { onTap } from '../../component/taps.ts';
import { fui_SuperRewardRank, type fui_SuperRewardRankItem } from '../../fui/game.ts';
import { Pager, Pages } from '../shared/Pager.ts';
import { firstLetters, showHead } from '../shared/players.ts';
import { HAT_MEDALS, showRank } from '../shared/RankIcon.ts';
import WindowBase from '../WindowBase.ts';
import { openPhoneBinding } from './jackpotRewards.ts';

/**
 * The values serve as indexes into `_tabs` and as page indexes of the controllers, so their order
 * must match both.
 */
export enum AllServerAwardType {
  bigAward,
  luckyAward,
}

/** Each inner array is a page. */
interface Winners {
  bigAwardData?: AllServerAwardData[][];
  luckyAwardData?: AllServerAwardData[][];
}

/** Lists the winners of the previous lottery, with big and small prizes on separate tabs, and the player's own result. */
export default class WinAllServerAwardList extends WindowBase<Winners> {
  /** Rows on a page of big prizes. A page of small prizes has one row less. */
  static readonly DATA_PER_PAGE = 6;

  declare contentPane: fui_SuperRewardRank;
  private _pager!: Pager<AllServerAwardData, fui_SuperRewardRankItem>;
  /**
   * One entry for each AllServerAwardType, rebuilt on each show().
   */
  private _tabs: Pages<AllServerAwardData>[] = [];

  override onConstructor(): void {
    this.contentPane = fui_SuperRewardRank.createInstance();
    const fill = (row: fui_SuperRewardRankItem, winner: AllServerAwardData) => this._showWinner(row, winner);
    this._pager = new Pager(this.contentPane, fill, { isSilentAtEnds: true });
  }

  override onAllEvent(): void {
    const { btn_back, btn_bind, pageBtn } = this.contentPane;
    btn_back.onClick(this.hide, this);
    btn_bind.onClick(openPhoneBinding);
    onTap(pageBtn.btn_bigAward, () => this._selectTab(AllServerAwardType.bigAward));
    onTap(pageBtn.btn_lucky, () => this._selectTab(AllServerAwardType.luckyAward));
  }

  override show({ bigAwardData = [], luckyAwardData = [] }: Winners = {}): void {
    super.show();
    const rows = WinAllServerAwardList.DATA_PER_PAGE;
    // 13 winners fill three pages on either tab: 6, 6 and 1 rows for big prizes, and 5, 5 and 3
    // for small ones.
    this._tabs = [new Pages(rows, bigAwardData.flat()), new Pages(rows - 1, luckyAwardData.flat())];
    this._showOwn();
    this._selectTab(AllServerAwardType.bigAward);
  }

  private _selectTab(tab: AllServerAwardType): void {
    const { c1, pageBtn, awardList } = this.contentPane;
    // Must come before the pager fills its rows, because _showWinner() takes the tab from this
    // controller.
    c1.selectedIndex = tab;
    pageBtn.btn_bigAward.c1.selectedIndex = Number(tab === AllServerAwardType.bigAward);
    pageBtn.btn_lucky.c1.selectedIndex = Number(tab === AllServerAwardType.luckyAward);
    this._pager.show(this._tabs[tab], awardList);
  }

  private _showWinner(
    row: fui_SuperRewardRankItem,
    { rank, name, avatarUrl, phoneNumber, award }: AllServerAwardData,
  ): void {
    const tab = this.contentPane.c1.selectedIndex;
    const isRanked = tab === AllServerAwardType.bigAward;
    row.c3.selectedIndex = tab;
    // Small prizes have no ranking, so they get an empty list of medals, no rank text and no head.
    showRank(row, rank, isRanked ? HAT_MEDALS : []);
    row.rank.text = isRanked ? rank : '';
    if (isRanked) showHead(row.head.contain, avatarUrl);
    showPerson(row, firstLetters(name), phoneNumber);
    row.money.text = `${award}元`;
  }

  private _showOwn(): void {
    const { me } = this.contentPane;
    // A player without data counts as one without tickets. An award of 0 reads as "not won" with
    // at least one ticket, and as "did not take part" with none.
    const { award = 0, ticketCount = 0 } = AllServerAwardActiveMgr.Inst.allSerAwardPlayerData ?? {};
    // `||` also replaces an empty nickname, not just a missing one.
    showPerson(me, qj_common.platform.userInfo?.nickName || '游客', GameMgr.Inst.data.phoneNum ?? '');
    if (award > 0) me.money.text = `${award}元`;
    else me.money.text = ticketCount > 0 ? '未中奖' : '未参与';
  }
}

/**
 * Each text goes into two labels, so both are right whichever page `c1` selects. An empty number
 * selects 'none'.
 */
function showPerson(row: fui_SuperRewardRankItem, name: string, phoneNumber: string): void {
  row.c1.selectedPage = phoneNumber ? 'phone' : 'none';
  for (const text of [row.playername, row.playername2]) text.text = name;
  for (const text of [row.phoneNum, row.phoneNum2]) text.text = phoneNumber;
}
