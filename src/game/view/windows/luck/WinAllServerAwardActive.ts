/*
 * Keeps the jackpot window in step with AllServerAwardActiveMgr, which holds the state of the
 * round and of the player. While the window is open, it polls the service, and both answers and
 * events lead to a redraw from that shared state. Two fields remember which round and which
 * results were shown last, so that the player's winnings don't pop up again with every poll. A tap
 * on the ticket button goes through whyNoTicket(), then a video, then a report to the service, and
 * ends in the ticket window.
 */
import { platform, qj_common, TimeUtils } from '../../../../com/index.ts';
import { AllServerAwardActiveMgr } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { ERROR_NOT_STARTED } from '../../../control/game/luck/jackpotRecords.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { jackpotQueue, RepeatedRequest } from '../../../control/game/shared/RepeatedRequest.ts';
import { Offer, type VideoStep } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap } from '../../component/taps.ts';
import { fui_SuperRewardMain } from '../../fui/game.ts';
import { Attention } from '../shared/Attention.ts';
import { closeWithInterstitial } from '../shared/closeWithInterstitial.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { offerPrizeOrConsolation, openPhoneBinding } from './jackpotRewards.ts';
import WinAllServerAwardList from './WinAllServerAwardList.ts';
import WinAllServerAwardLottery from './WinAllServerAwardLottery.ts';
import WinAllServerAwardRule from './WinAllServerAwardRule.ts';

/** Pass this to `getFuncLimitCount` to get the daily limit of videos for the jackpot. */
const JACKPOT_LIMIT_INDEX = 2;
/** The step "watched" is missing, because it is reported later, as "end". */
const REPORT_BY_STEP: Partial<Record<VideoStep, string>> = {
  asked: 'star',
  skipped: 'false',
  failed: 'error',
};

const jackpot = () => AllServerAwardActiveMgr.Inst;
const hasNotStarted = () => jackpot().allSerAwardActiveData?.error === ERROR_NOT_STARTED;
/**
 * Without data the end time counts as 0, so sales are closed until the first answer arrives.
 */
const areTicketSalesClosed = () =>
  (jackpot().allSerAwardActiveData?.getLotteryEndTime ?? 0) <= qj_common.servertime.now;
/**
 * Joins the three values that tell one set of results from another. For example, phase 12, award 0
 * and draw state 1 give '12,0,1', and a change in any of them gives a different string.
 */
const resultsFingerprint = () => {
  const { allSerAwardActiveData: period, allSerAwardPlayerData: player } = jackpot();
  return [period?.phase, player?.award, player?.worthyDrawState].join();
};
const inYellow = (words: string | number) => `<font color='#FFF290'>${words}</font>`;

/**
 * The main window of the jackpot, a lottery among all players. Shows the pool and the countdown, offers tickets for videos, and
 * opens the results of the previous round.
 */
export default class WinAllServerAwardActive extends WindowBase {
  declare contentPane: fui_SuperRewardMain;
  private readonly _offer = this.use(new Offer());
  /**
   * `answered` runs before the redraw, and the request shares jackpotQueue with other jackpot
   * requests.
   */
  private readonly _stateRequest = new RepeatedRequest(
    answered =>
      jackpot().requestActiveData(() => {
        answered();
        this._onServiceAnswer();
      }),
    jackpotQueue,
  );
  private _attention!: Attention;
  /**
   * The fingerprint of the results shown last. Unlike `_shownPeriod`, it survives closing and
   * reopening the window.
   */
  private _shownResults?: string;
  /** The number of the round that was running when the last results were shown. */
  private _shownPeriod?: number;

  override onConstructor(): void {
    const pane = fui_SuperRewardMain.createInstance();
    this.contentPane = pane;
    this._attention = this.use(new Attention(pane.btn_lottery, { file: LoadDef.SK_saoguang }));
    new Effect(pane.effectContainer, LoadDef.SK_yanhua, { anchor: [0.5, 0], dy: 550 }).loop();
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_back.onClick(() => closeWithInterstitial(this));
    onTap(pane.btn_rule, () => ViewMgr.Inst.showWindow(WinAllServerAwardRule));
    pane.btn_bind.onClick(openPhoneBinding);
    pane.btn_awardList.onClick(this._openWinners, this);
    pane.btn_lottery.onClick(this._playVideoForTicket, this);
    // The ticket button is redrawn each second because ticket sales end when the server time
    // passes a limit, and no event listed here announces that moment.
    this.use(new WhileOpen(this))
      .request(this._stateRequest)
      .on(EventDef.UI_ALLSERVERAWARD_COUNTDOWN, this._showCountdown)
      .on(EventDef.UI_ALLSERVERAWARD_LOTTERY, this._showJackpotState)
      .on(EventDef.UI_ALLSERVERAWARD_CHECK, this._showNewResults)
      .every(GameDef.AllServerAwardActiveRequestTime, () => this._stateRequest.send())
      .every(1000, this._showTicketButton);
  }

  override show(): void {
    // Forgets the round, so that the first answer with a phase after each opening shows the
    // player's results again.
    this._shownPeriod = undefined;
    super.show();
    // The window has to be open before it can be hidden again, so this check follows super.show().
    // The early return also skips the report, the autoplay and the banner.
    if (!GameMgr.Inst.allServerAwardOpenFlag) {
      this.hide();
      return;
    }
    qj_common.tovik.reportEvent(ReportDef.EVENT_ALLSERVERAWARD_OPEN);
    this._showJackpotState();
    // Autoplay takes the same path as a tap on the button, so the same refusals apply.
    this._offer.autoplayVideoWhenDue(() => this._playVideoForTicket());
    qj_common.rule_banner.show();
  }

  /**
   * Both fields are stored before the offer opens, so a poll or event that arrives with the same
   * results doesn't open it a second time.
   */
  private _showOwnWinnings(): void {
    this._shownPeriod = jackpot().allSerAwardActiveData?.phase;
    this._shownResults = resultsFingerprint();
    offerPrizeOrConsolation();
  }

  /**
   * While the jackpot pauses, its service keeps sending the results of the previous round. Show them only if they have changed.
   */
  private _showNewResults(): void {
    if (resultsFingerprint() !== this._shownResults) this._showOwnWinnings();
  }

  private _onServiceAnswer(): void {
    // A closed window still stores nothing as shown, so the results wait for the next opening. If
    // the phase stays the same from one poll to the next, only the labels change.
    if (!this.isHide && this._shownPeriod !== jackpot().allSerAwardActiveData?.phase) this._showOwnWinnings();
    this._showJackpotState();
  }

  private _showJackpotState(): void {
    const pane = this.contentPane;
    const { allSerAwardActiveData: period, allSerAwardPlayerData: player } = jackpot();
    this._showTicketButton();
    // The ticket button is already up to date at this point. The labels need both objects and keep
    // their old text until both exist.
    if (!period || !player) return;
    pane.activeIsOpen.selectedPage = hasNotStarted() ? 'waiting' : 'running';
    pane.phase.text = period.phase;
    pane.playerCountLabel.text = `实时参与人数：${inYellow(period.playerCount)}`;
    pane.totalAwardLabel.text = `实时奖池：${inYellow(`${period.totalAward}元`)}`;
    pane.awardTips.text = `活动中累计看<font color='#ed4444'>${period.baseTicketNum}次</font>视频，必然获奖`;
    pane.videoProcess.max = period.baseTicketNum;
    pane.videoProcess.value = player.lotteryCount;
    pane.lotteryCountLabel.text = player.currentTicketCount;
    this._showCountdown();
  }

  private _showCountdown(): void {
    this.contentPane.countDownLabel.text = TimeUtils.getTimeHHMMSS0(
      jackpot().allSerAwardActiveData?.countDown ?? 0,
    );
  }

  private _showTicketButton(): void {
    // Missing data gives an undefined error, which isn't 0, so the button then looks closed. This
    // sets its look and the attention effect, while the tap itself is checked by whyNoTicket().
    const isOpen = jackpot().allSerAwardActiveData?.error === 0 && !areTicketSalesClosed();
    this.contentPane.btn_lottery.c1.selectedPage = isOpen ? 'open' : 'closed';
    this._attention.isOn = isOpen;
  }

  private _playVideoForTicket(): void {
    const id = ReportDef.EVENT_ALLSERVERAWARD_VIDEO;
    const report = (step: VideoStep) => {
      if (REPORT_BY_STEP[step]) qj_common.tovik.reportEvent(id, REPORT_BY_STEP[step]);
    };
    const refusal = whyNoTicket();
    // Reads the packet's amount before the video starts, because the report to the service can
    // change it. The ticket window needs this old amount to show the increase.
    const { worthyMoney = 0 } = jackpot().allSerAwardPlayerData ?? {};
    QJCommonMgr.Inst.playButton();
    if (refusal) Notice.show(refusal);
    else
      this._offer.playVideo({
        id,
        report,
        reportEnd: () => jackpot().reportVideoForTicket(() => this._onTicketEarned(worthyMoney)),
        base: platform.URL_AllServerActive,
        isRepeatable: true,
        isSilent: true,
      });
  }

  /**
   * Runs when the service has counted the ticket, even if the window has closed. `worthyMoney` is the amount that the jackpot's
   * own red packet contained before, in yuan.
   */
  private _onTicketEarned(worthyMoney: number): void {
    const player = jackpot().allSerAwardPlayerData;
    const show = () => openTicketWindow(worthyMoney);
    // Counts the ticket locally, so that the labels change at once instead of after the next
    // answer.
    if (player) {
      player.lotteryCount++;
      player.currentTicketCount++;
    }
    this._showJackpotState();
    // The same function serves as both callbacks, so the ticket window can open whichever of them
    // runs.
    jackpot().requestActiveData(show, show);
  }

  private _openWinners(): void {
    const period = jackpot().allSerAwardActiveData;
    // Both lists are undefined before the first answer. The list window then falls back to empty
    // pages.
    const winners = { bigAwardData: period?.lastAwardList, luckyAwardData: period?.luckyAwardList };
    QJCommonMgr.Inst.playButton();
    if (hasNotStarted()) Notice.show('活动暂未开始');
    else ViewMgr.Inst.showWindow(WinAllServerAwardList, winners);
  }
}

/** `yuanBefore` is the amount that the jackpot's own red packet contained before the player got this ticket. */
function openTicketWindow(yuanBefore: number): void {
  // If the service sent no amount, old and new are equal and the bar shows no increase.
  const { worthyMoney = yuanBefore } = jackpot().allSerAwardPlayerData ?? {};
  // The ticket can arrive late. Don't open the window during a game, because it would block the player's taps.
  if (!ViewMgr.Inst.currentScene?.isInPlay)
    ViewMgr.Inst.showWindow(WinAllServerAwardLottery, { old: yuanBefore, new: worthyMoney });
}

/**
 * Returns the first reason that applies, or undefined if the player may watch a video. The order
 * matters: before the start there is no point in talking about limits or waiting times.
 */
function whyNoTicket(): string | undefined {
  const { lotteryCD } = jackpot();
  if (hasNotStarted()) return '活动暂未开始';
  if (GameMgr.Inst.data.allServerAwardVideoPerDay >= GameMgr.Inst.getFuncLimitCount(JACKPOT_LIMIT_INDEX))
    return '暂无可观看视频，请稍后再来';
  if (areTicketSalesClosed()) return '正在结算中';
  // `lotteryCD` is in milliseconds, so 4,600 is shown as 5 seconds.
  return lotteryCD > 0 ? `${Math.round(lotteryCD / 1000)}秒后可再次获取奖券` : undefined;
}
