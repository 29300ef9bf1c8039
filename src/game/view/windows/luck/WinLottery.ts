/*
 * Runs two activities on one scrolling page, the daily sign-in and the draw on a board of eight
 * cells, and LotteryMgr keeps the counts for both. Each starts with a video and pays when the
 * video has been watched. A draw fixes its result first, and the light then runs to that cell as a
 * mere show. `_isRolling` guards this time: it blocks taps, further draws and scrolling to the
 * sign-in. _refresh() redraws the page from LotteryMgr after each change.
 */
import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import type { ProgressBar } from '../../../../ui/index.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { LotteryMgr } from '../../../control/game/LotteryMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { onlyOnSameDay } from '../../../control/game/save/access.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winWelfareLottery } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { LotteryLight } from './LotteryLight.ts';
import WinGetIphonePop_Rule from './WinGetIphonePop_Rule.ts';

const DAYS = [0, 1, 2, 3, 4, 5, 6] as const;
const CELLS = [0, 1, 2, 3, 4, 5, 6, 7] as const;
const SCROLL_STEPS_TO_BOARD = 22;
const LIGHT_STARTS_AFTER_MS = 1000;

/**
 * A lottery in which players collect pieces of a phone and of a red packet. Each new level brings a draw. Seven daily sign-ins
 * also bring pieces.
 */
export default class WinLottery extends WindowBase {
  declare contentPane: fui_winWelfareLottery;
  private readonly _offer = this.use(new Offer());
  private _light!: LotteryLight;
  private _isRolling = false;

  /** True while the light moves from prize to prize. The window with the player's prize opens afterwards. */
  override get isInPlay(): boolean {
    return this._isRolling;
  }

  override onConstructor(): void {
    this.contentPane = fui_winWelfareLottery.createInstance();
    const { page } = this.contentPane;
    const lottery = LotteryMgr.inst;
    for (const day of DAYS) {
      page[`phone${day}`].label_day.text = `第${day + 1}天`;
      page[`phone${day}`].label_txt.text = `碎片*${lottery.phonePieces[day]}`;
    }
    for (const cell of CELLS) {
      const code = lottery.lotteries[cell];
      // Lottery types count from 1 and controller pages from 0.
      page[`item${cell}`].c1.selectedIndex = lottery.getLotteryType(code) - 1;
      page[`item${cell}`].label_txt.text = lottery.getLotteryDiscribe(code);
    }
    this._light = new LotteryLight(CELLS.map(cell => page[`item${cell}`]));
    this.use({ onHide: () => page.t1.stop() });
    // A new day can allow another sign-in, so the page scrolls and redraws as if it had just been
    // opened.
    this.use(new WhileOpen(this)).on(EventDef.GAME_NEXTDAY, this._scrollToSignInOrBoard);
  }

  override onAllEvent(): void {
    const { page, btn_close, btn_tip, btn_phone, btn_adress } = this.contentPane;
    btn_close.onClick(this.hide, this);
    btn_tip.onClick(() => ViewMgr.Inst.showWindow(WinGetIphonePop_Rule));
    for (const button of [btn_phone, btn_adress])
      button.onClick(() => LotteryMgr.inst.showTips(LotteryMgr.TYPE_PHONE));
    page.btn_red_get.onClick(() => LotteryMgr.inst.showTips(LotteryMgr.TYPE_RED));
    page.btn_lottery.onClick(this._drawByVideo, this);
    page.btn_sign.onClick(this._signByVideo, this);
    // The cards start the same sign-in as the button. _refresh() makes just the card of the next
    // sign-in touchable.
    for (const day of DAYS) page[`phone${day}`].onClick(this._signByVideo, this);
    page.on('scroll', this._updateScrollHint, this);
  }

  override show(): void {
    super.show();
    const { phoneCount, redCount } = LotteryMgr.inst;
    this._scrollToSignInOrBoard();
    qj_common.tovik.reportEvent(ReportDef.EVENT_WinPhone_Open, phoneCount, redCount);
    this._offer.autoplayVideoWhenDue(() => this._drawByVideo());
  }

  private _scrollToSignInOrBoard(): void {
    // If the day changes during a roll, the page must stay on the board where the light is
    // running.
    if (LotteryMgr.inst.canSign && !this._isRolling) this.contentPane.page.scrollPane!.scrollTop();
    else this._scrollToBoard();
    this._refresh();
  }

  private _refresh(): void {
    const { page, prorgress_phone } = this.contentPane;
    const { redCount, phoneCount, signCount, canSign, lotteryCount } = LotteryMgr.inst;
    showPieces(page.progress_red, redCount, GameDef.Redpacket_Max);
    showPieces(prorgress_phone, phoneCount, GameDef.Phone_Max);
    for (const day of DAYS) {
      const card = page[`phone${day}`];
      // With two sign-ins done and a third allowed, cards 0 and 1 are 'done', card 2 is 'today'
      // and the others are 'locked'. If no sign-in is allowed, card 2 is 'locked' too.
      card.touchable = day === signCount && canSign;
      if (day < signCount) card.c1.selectedPage = 'done';
      else card.c1.selectedPage = card.touchable ? 'today' : 'locked';
    }
    page.btn_sign.grayed = !canSign;
    page.btn_lottery.label_count.text = `${lotteryCount}次`;
    // Rewards can arrive after the window has closed, so `isHide` keeps the animation from
    // starting unseen. It also must not start twice or run along with the light.
    if (!page.t1.playing && !this._isRolling && !this.isHide) page.t1.loop();
    this._updateScrollHint();
  }

  private _scrollToBoard(): void {
    this.contentPane.page.scrollPane!.scrollSteps(SCROLL_STEPS_TO_BOARD, true);
  }

  private _updateScrollHint(): void {
    const { c1, scrollPane } = this.contentPane.page;
    c1.selectedPage = scrollPane!.position > 0 ? 'scrolled' : 'top';
  }

  private _signByVideo(): void {
    const { hasSigned, signCount } = LotteryMgr.inst;
    QJCommonMgr.Inst.playButton();
    if (hasSigned) Notice.show('您已签到');
    else if (signCount >= DAYS.length) Notice.show('您已领取全部奖励');
    else {
      // Made at the tap and not after the video, so that onlyOnSameDay() starts from the day on
      // which the player tapped.
      const mark = onlyOnSameDay(LotteryMgr.inst.markSigned);
      this._playVideo(ReportDef.EVENT_WinPhone_Sign_Video, () => this._sign(mark));
    }
  }

  private _drawByVideo(): void {
    if (this._isRolling) return;
    QJCommonMgr.Inst.playButton();
    if (LotteryMgr.inst.lotteryCount <= 0) Notice.show('升级修为可获得抽奖次数');
    else this._playVideo(ReportDef.EVENT_WinPhone_Prizedraw_Video, () => this._drawAndPayPrize());
  }

  private _playVideo(id: number, watched: () => void): void {
    this._offer.playVideo({ id, watched, isRepeatable: true, isSilent: true });
  }

  private _sign(mark: () => void): void {
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.PhoneSign);
    LotteryMgr.inst.sign(mark);
    this._refresh();
  }

  private _drawAndPayPrize(): void {
    // Checks again what _drawByVideo() has checked, because a roll may have started or the last
    // draw may have been used while the video played.
    if (this._isRolling || LotteryMgr.inst.lotteryCount <= 0) return;
    const code = LotteryMgr.inst.getLotteryResult();
    // If the player closed the window while the ad was loading, pay the prize without the animation.
    if (!this.isHide) this._startRoll(code);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.PhoneLottery);
    // Pays at once, while the light hasn't even started. So the prize doesn't depend on the
    // animation reaching its end.
    LotteryMgr.inst.getLotteryAward(code);
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
  }

  private _startRoll(code: number): void {
    // Comes first, so that a redraw during the wait of one second doesn't restart the page's idle
    // animation.
    this._setRollingAndBlockTaps(true);
    this.contentPane.page.t1.stop();
    // All eight cells must be visible before the light starts, because the player can't scroll while it runs.
    this._scrollToBoard();
    timers.once(LIGHT_STARTS_AFTER_MS, this._runLight, this, code);
  }

  private _runLight(code: number): void {
    const lottery = LotteryMgr.inst;
    // The light covers three fast laps in 3,000 ms. For cell 2 it adds ten slower steps, a lap and
    // two cells, in 5,100 ms. With the wait before and five blinks of 500 ms after, taps stay
    // blocked for about 11.6 seconds.
    this._light.run(lottery.lotteries.indexOf(code), () => {
      Notice.showNearTop(`获得${lottery.getLotteryDiscribe(code)}`);
      this._light.blink(() => this._unlockAfterRoll());
    });
  }

  private _unlockAfterRoll(): void {
    // The flag must be cleared before _refresh(), which restarts the idle animation only when
    // nothing is rolling.
    this._setRollingAndBlockTaps(false);
    this._refresh();
  }

  /**
   * Changes the flag and the touch state together. If they differed, the window could ignore taps
   * after a roll or accept them during one.
   */
  private _setRollingAndBlockTaps(isRolling: boolean): void {
    this._isRolling = isRolling;
    this.touchable = !isRolling;
  }
}

/** The bar never looks quite full, however many pieces the player has. */
function showPieces(bar: ProgressBar, pieces: number, goal: number): void {
  bar.max = goal;
  // With a goal of 100, 40 pieces give 40, while 100 and 250 both give 99.
  bar.value = Math.min(pieces, goal - 1);
}
