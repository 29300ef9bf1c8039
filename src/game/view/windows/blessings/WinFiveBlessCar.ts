import { qj_common } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import {
  CONSOLATION_COINS,
  isLastRewardTaken,
  markConsolationTaken,
  ownPlace,
  rankingOfPeriod,
} from '../../../control/game/blessings/ranking.ts';
import { BLESSING_TASK_EVENTS } from '../../../control/game/blessings/tasks.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { MathType } from '../../../def/MathType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap } from '../../component/taps.ts';
import { fui_winfiveblesscar } from '../../fui/game.ts';
import WinNewMission from '../missions/WinNewMission.ts';
import { Attention } from '../shared/Attention.ts';
import { showPrize } from '../shared/PrizeTable.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { BlessingCircle } from './BlessingCircle.ts';
import { blessingPrizes } from './blessingPrizes.ts';
import { PeriodClock } from './PeriodClock.ts';
import WinFiveBlessCarDetail from './WinFiveBlessCarDetail.ts';
import WinFiveBlessCarNewRank from './WinFiveBlessCarNewRank.ts';
import WinGetRankCoin from './WinGetRankCoin.ts';
import WinGetRankRedBag from './WinGetRankRedBag.ts';

/**
 * The main window of the five blessings, an activity in which players collect parts of gods. Also offers the cash prize of the
 * previous ranking.
 */
export default class WinFiveBlessCar extends WindowBase {
  declare contentPane: fui_winfiveblesscar;
  private readonly _offer = this.use(new Offer());
  private readonly _prizes = blessingPrizes();
  private readonly _ranking = rankingOfPeriod('current', () => this._showOwnRankAndPrize());
  private _circle!: BlessingCircle;
  private _clock!: PeriodClock;
  /** The ranking whose prize was offered last. Prevents a second offer until the window is opened again. */
  private _offeredPeriod?: string;

  /** True during the animation in which the player's collected parts become a god. */
  override get isInPlay(): boolean {
    return this._circle.isComposing;
  }

  override onConstructor(): void {
    const pane = fui_winfiveblesscar.createInstance();
    this.contentPane = pane;
    this._circle = this.use(new BlessingCircle(pane, () => this._grantGod()));
    this._clock = this.use(new PeriodClock(pane, () => this._offerRewardAndRefresh()));
    for (const button of [pane.btn_get_part, pane.btn_get_redpack])
      this.use(new Attention(button, { file: LoadDef.SK_saoguang }));
    this.use(new WhileOpen(this))
      .request(this._ranking.request)
      // When the backend has counted a new god, ask again, because earlier replies might not include it.
      .on(EventDef.Game_FiveBlessCar_Change, () => this._ranking.request.send());
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_five_close.onClick(this.hide, this);
    pane.btn_rank.onClick(() => ViewMgr.Inst.showWindow(WinFiveBlessCarNewRank));
    pane.btn_detail.onClick(() => ViewMgr.Inst.showWindow(WinFiveBlessCarDetail));
    onTap(pane.btn_task, () => ViewMgr.Inst.showWindow(WinNewMission, { isFromFiveBless: true }));
    pane.btn_get_part.onClick(this._askForVideo, this);
    pane.btn_get_redpack.onClick(() => Notice.show('奖励正在结算中,请稍等片刻'));

    addPermanentListener([EventDef.Game_FiveBlessCar_Change], this._showGodCount, this);
    addPermanentListener([EventDef.Game_FiveBlessCar_PartChange], this._circle.showCounts, this._circle);
    addPermanentListener([EventDef.UI_VIDEO_SUCCESS], this._showProgressToNextPart, this);
    addPermanentListener([EventDef.GAME_OVER_INIT_ACTIVE], this._onPeriodLoaded, this);
    addPermanentListener(BLESSING_TASK_EVENTS, this._showTaskDot, this);
  }

  override show(): void {
    super.show();
    this._offeredPeriod = undefined;
    this._offerRewardAndRefresh();
    this._showGodCount();
    qj_common.tovik.reportEvent(ReportDef.FIVE_TABLE_OPEN);
  }

  /**
   * Runs when the backend has sent the activity's dates and prizes. Redraws everything, because a new period resets the
   * player's collection.
   */
  private _onPeriodLoaded(): void {
    if (this.isHide) {
      // Don't interrupt a round of pinball, for example. The reward is offered again when this window opens.
      if (ViewMgr.Inst.canInterruptPlayer) this._offerCashOrPayCoins();
      return;
    }
    this._offerRewardAndRefresh();
    this._showGodCount();
    this._ranking.request.send();
  }

  private _offerRewardAndRefresh(): void {
    this._offerCashOrPayCoins();
    this._clock.start();
    this._circle.showCounts();
    this._showOwnRankAndPrize();
    this._showProgressToNextPart();
    this._showTaskDot();
  }

  /**
   * Offers the player's cash prize from the previous ranking, or pays coins if there is none. Offers the cash only once until
   * this window is opened again.
   */
  private _offerCashOrPayCoins(): void {
    const { data } = GameMgr.Inst;
    if (isLastRewardTaken() || this._offeredPeriod === data.lastActiveKey) return;
    this._offeredPeriod = data.lastActiveKey;
    if (data.lastActiveReward > 0) {
      ViewMgr.Inst.showWindow(WinGetRankRedBag);
      return;
    }
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_Deposit_GET, '2', CONSOLATION_COINS);
    markConsolationTaken();
    ViewMgr.Inst.showWindow(WinGetRankCoin, { value: CONSOLATION_COINS });
  }

  private _showProgressToNextPart(): void {
    const pane = this.contentPane;
    const needed = ActiveMgr.Inst.getLowFiveBlessVideo();
    // Videos are still counted after the last part has been won, so show at most the needed number.
    const watched = Math.min(GameMgr.Inst.data.lowFiveBlessCarPartVideo, needed);
    pane.five_car_prog.value = (100 * watched) / needed;
    pane.progtext.text = `${watched}/${needed}`;
    pane.five_prog_text.text = videoPromiseText(needed - watched);
  }

  private _showGodCount(): void {
    this.contentPane.my_five_car.text = `我的五福神数量:${GameMgr.Inst.data.fiveBlessCar}`;
  }

  private _showOwnRankAndPrize(): void {
    const { my_rank, get_money, c2 } = this.contentPane;
    const ranking = this._ranking.latest;
    const place = ownPlace(ranking ?? []);
    const prize = this._prizes.prizeOf(place);
    const rank = prize ? place : '未上榜';
    my_rank.text = `实时排名:${ranking ? rank : '…'}`;
    showPrize({ c3: c2, money: get_money }, prize ?? { type: 1, num: CONSOLATION_COINS });
  }

  private _showTaskDot(): void {
    this.contentPane.btn_task.redPointState.selectedIndex = Number(ActiveMgr.Inst.hasFBTaskCanGet());
  }

  private _grantGod(): void {
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_CAR_GET);
    ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
    ViewMgr.Inst.openGetFiveCar();
    this._showGodCount();
    this._ranking.request.send();
  }

  /** Needs no callback, because `QJCommonMgr` counts each video and adds rewards to the player's collection. */
  private _askForVideo(): void {
    this._offer.playVideo({ id: ReportDef.FIVE_TABLE_VIDEO, isRepeatable: true, isSilent: true });
  }
}

/**
 * Says how many more videos the player must watch to get the next part for their collection, or why videos bring no more parts.
 */
function videoPromiseText(videosLeft: number): string {
  if (!ActiveMgr.Inst.isActiving()) return '本期请神已结束，下期再来';
  if (videosLeft > 0) return `再看[color=#66ff99]${videosLeft}次[/color]视频，必得五神之一`;
  return '本期看视频必得的神仙已领完';
}
