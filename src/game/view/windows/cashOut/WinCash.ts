import { qj_common, qj_common_def_platformtype, qj_complain } from '../../../../com/index.ts';
import { stage } from '../../../../engine/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import {
  centerTiers,
  FIRST_TIER,
  isLadderReached,
  LADDER_TIER,
  TIERS_BY_PAGE,
} from '../../../control/game/cashOut/cashTiers.ts';
import { conditionText, joinTwoPerLine } from '../../../control/game/cashOut/conditionText.ts';
import { countersRequest } from '../../../control/game/cashOut/counters.ts';
import { refuseIfTooSoon, TierWithdrawal } from '../../../control/game/cashOut/TierWithdrawal.ts';
import {
  type Condition,
  type Need,
  statusOfNewcomer,
  statusOfTier,
  tierToShowFirst,
  type WithdrawalStatus,
} from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { NewCashOutMgr } from '../../../control/game/NewCashOutMgr.ts';
import { isBound, logInAndBind } from '../../../control/game/payout/binding.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { NewCashOutState } from '../../../def/NewCashOutState.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap } from '../../component/taps.ts';
import { type fui_BtnMoney, fui_wincash } from '../../fui/game.ts';
import WinNewCashOutFirstDay from '../newcomer/WinNewCashOutFirstDay.ts';
import WinNewCashOutSecondDay from '../newcomer/WinNewCashOutSecondDay.ts';
import WinBindWx from '../payout/WinBindWx.ts';
import WinCashlottery from '../payout/WinCashlottery.ts';
import WinRedBagDetails from '../payout/WinRedBagDetails.ts';
import { CashHint } from '../shared/CashHint.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { updateLadderCardAndText } from './ladderEntrance.ts';
import { inRed, TierTip } from './TierTip.ts';
import WinCashOutInfo from './WinCashOutInfo.ts';
import WinNewPlayerCashOut from './WinNewPlayerCashOut.ts';

/** The cash-out center. Shows the balance and the sums that can be withdrawn (tiers), and withdraws the selected tier. */
export default class WinCash extends WindowBase {
  declare contentPane: fui_wincash;
  private readonly _tierWithdrawal = new TierWithdrawal();
  private _tip!: TierTip;
  private _hint!: CashHint;
  private _tiers: CashOutRow[] = [];
  /** The sum that the player has selected. The cash button withdraws this sum. */
  private _selectedTier?: CashOutRow;

  override onConstructor(): void {
    const pane = fui_wincash.createInstance();
    this.contentPane = pane;
    this._tip = this.use(new TierTip(pane.cashTip));
    const { effectContainer, ready } = pane.btn_GetCash;
    this._hint = this.use(new CashHint(effectContainer, {}, () => ready.selectedIndex === 1));
    this.use(new WhileOpen(this))
      .on(EventDef.GAME_REDBAGCHANGE, () => this._hint.updateSoon())
      .on(EventDef.UI_NEWCASHOUTENTER, this._updateCash);
    pane.list.itemRenderer = (index, item) => this._renderList(index, item);
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_back.onClick(this.hide, this);
    pane.btn_GetCash.onClick(this._onGetCash, this);
    pane.btn_newPlayer.onClick(this._onBtnNewPlayer, this);
    pane.ladderRow.onClick(this._onBtnNewPlayer, this);
    pane.txt_bindWx.onClick(this._onTxtBindWx, this);
    pane.list.onClickItem(this._onClickItem, this);
    pane.btn_redbagDetails.onClick(() => ViewMgr.Inst.showWindow(WinRedBagDetails));
    onTap(pane.btn_info, () => ViewMgr.Inst.showWindow(WinCashOutInfo));
    onTap(pane.btn_contact, () => stage.addChild(qj_complain.create(GameDef.GAMEID)));
    addPermanentListener([EventDef.Game_SendCashOut], this._tierWithdrawal.send, this._tierWithdrawal);
  }

  override show(): void {
    super.show();
    countersRequest.send();
    this._selectedTier = undefined;
    this._updateCash();
    this.contentPane.list.scrollToView(0);
    this._hint.updateSoon();
    this.checkBindWx();
    qj_common.tovik.reportEvent(ReportDef.EVENT_Cash_OpenWinCash);
  }

  /** Redraws the window. The selected sum stays selected if it is still listed. */
  private _updateCash(): void {
    const pane = this.contentPane;
    this._tiers = centerTiers();
    const ladder = ConfigMgr.Inst.GetCashOutConfigByID(LADDER_TIER);
    // The small withdrawals for newer players (`ladder`) come last, so that other sums are preselected first.
    const choices = ladder && GameMgr.Inst.checkCanGot(ladder) ? [...this._tiers, ladder] : this._tiers;
    pane.txt_hasnum.text = `${GameDataMgr.Inst.RedBag}元`;
    updateLadderCardAndText(pane);
    this._selectTier(choices.find(tier => tier === this._selectedTier) ?? tierToShowFirst(choices));
    this._tip.hide();
    const place = this._selectedTier ? this._tiers.indexOf(this._selectedTier) : -1;
    if (place < 0 || this.isHide || ViewMgr.Inst.isWindowShow(WinNewPlayerCashOut)) return;
    this._tip.showBriefly(() => this._showTip(place));
  }

  private _showTip(place: number): void {
    // New players withdraw the first sum in another window, so show no speech bubble for it.
    if (this._tiers[place].id !== FIRST_TIER || !statusOfNewcomer())
      this._tip.showTier(this._tiers[place], this.contentPane.list.getChildAt(place));
  }

  private _selectTier(tier: CashOutRow | undefined): void {
    const pane = this.contentPane;
    const status = tier && statusOfTier(tier);
    this._selectedTier = tier;
    pane.list.numItems = this._tiers.length;
    pane.more.visible = Boolean(pane.list.scrollPane?.maxPosition);
    pane.allDone.visible = this._tiers.length === 0;
    pane.btn_newPlayer.select.selectedIndex = Number(tier?.id === LADDER_TIER);
    pane.btn_GetCash.ready.selectedIndex = Number(status?.missing.length === 0);
    this._hint.updateSoon();
    // The ladder's card names the highest of its sums. So say to which sum the conditions belong.
    const sum = status && tier.id === LADDER_TIER ? `${status.yuan}元` : '';
    pane.standing.text = status ? conditionsText(status, sum) : '点击其他金额，查看提现条件';
  }

  private _renderList(index: number, item: fui_BtnMoney): void {
    const tier = this._tiers[index];
    const { yuan = tier.money, missing = [] } = statusOfTier(tier) ?? {};
    const isVeiled = index > 0 && tier.id !== FIRST_TIER && missing[0]?.need === 'days';
    item.txt_money.text = isVeiled ? '???元' : `${yuan}元`;
    item.new.selectedIndex = TIERS_BY_PAGE.indexOf(tier.id) + 1;
    item.select.selectedIndex = Number(tier === this._selectedTier);
    item.ready.selectedIndex = Number(missing.length === 0);
    item.foot.text = cardFootText(missing[0]);
  }

  private _onClickItem(item: fui_BtnMoney, index: number): void {
    const tier = this._tiers[index];
    if (tier.id === FIRST_TIER && this._jumpNewCash()) return;
    this._selectTier(tier);
    this._tip.showTier(tier, item);
  }

  private _onBtnNewPlayer(): void {
    const tier = ConfigMgr.Inst.GetCashOutConfigByID(LADDER_TIER) ?? undefined;
    QJCommonMgr.Inst.playButton();
    this._selectTier(tier);
    if (tier && !GameMgr.Inst.checkCanGot(tier))
      this._tip.suggestInvitingFriends(this.contentPane.btn_newPlayer);
    else this.checkWX();
  }

  private _onGetCash(): void {
    QJCommonMgr.Inst.playButton();
    if (this._leadsToOtherWindow || !refuseIfTooSoon(this._tierWithdrawal.lastRequestTime)) this.checkWX();
  }

  /** Whether the cash button opens another window instead of asking the backend for money. */
  private get _leadsToOtherWindow(): boolean {
    const id = this._selectedTier?.id;
    return id === LADDER_TIER || (id === FIRST_TIER && statusOfNewcomer() !== undefined);
  }

  private checkWX(): void {
    GameMgr.Inst.cashOut(this._selectedTier, tier => {
      this.checkBindWx();
      // The player could have closed the window while binding the account.
      if (!this.isHide) this._checkCash(tier);
    });
  }

  private _checkCash(tier: CashOutRow | undefined): void {
    if (tier?.id === FIRST_TIER && this._jumpNewCash()) return;
    const status = tier && statusOfTier(tier);
    const objection = tier ? whyNotWithdrawable(tier, status) : '当前没有可提现的金额';
    if (!tier || !status || objection) Notice.show(objection);
    else if (tier.id === LADDER_TIER) ViewMgr.Inst.showWindow(WinNewPlayerCashOut);
    // Ask the backend although it will refuse: its answer tells the player what is missing.
    else if (status.missing.length > 0) this._tierWithdrawal.send(tier, false);
    else {
      const { isDouble } = status;
      this._tip.hide();
      const callBack = () => this._tierWithdrawal.send(tier, isDouble);
      ViewMgr.Inst.showWindow(WinCashlottery, { isDouble, config: tier, callBack });
    }
  }

  private _jumpNewCash(): boolean {
    const state = NewCashOutMgr.Inst.getNewCashOutState();
    if (state === NewCashOutState.MainCashOut) return false;
    this.hide();
    ViewMgr.Inst.showWindow(state === NewCashOutState.First ? WinNewCashOutFirstDay : WinNewCashOutSecondDay);
    return true;
  }

  private checkBindWx(): void {
    const link = this.contentPane.txt_bindWx;
    link.visible = GameDef.LOGINTYPE === qj_common_def_platformtype.PF_TOVIK;
    link.c1.selectedIndex = Number(isBound());
  }

  private _onTxtBindWx(): void {
    if (isBound()) return;
    ViewMgr.Inst.showWindow(WinBindWx, () =>
      logInAndBind({ onBound: () => this.checkBindWx(), tellsBargain: true }),
    );
  }
}

/** Returns why the sum can't be withdrawn, or an empty text if the backend should be asked. */
function whyNotWithdrawable(tier: CashOutRow, status?: WithdrawalStatus): string {
  const isOpen = GameMgr.Inst.checkCanGot(tier);
  if (tier.id === LADDER_TIER) return isOpen && isLadderReached() ? '' : '条件不足，无法提现';
  if (status?.missing.some(({ need }) => need === 'balance')) return '红包余额不足,无法提现';
  if (!isOpen) return '不可重复提现';
  return tier.sendToServer ? '' : '请先完成新人专享提现';
}

function conditionsText({ isDouble, missing }: WithdrawalStatus, sum: string): string {
  const tasks = missing.map(condition => conditionText(condition, inRed));
  if (tasks.length > 0) return `提现${sum}还需：${joinTwoPerLine(tasks)}`;
  return `条件已达成，可${isDouble ? '双倍' : '立即'}提现${sum}`;
}

function cardFootText(next?: Condition): string {
  if (!next) return '可提现';
  const { need, required, left } = next;
  const feet: Partial<Record<Need, string>> = {
    days: `登录${required}天`,
    level: `升到${required}级`,
    videos: `${left}次视频`,
    earlierTier: '先提上档',
    balance: '余额不足',
  };
  return feet[need] ?? '稍后可提';
}
