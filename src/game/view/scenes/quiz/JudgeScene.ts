import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { clock, type Point, timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { playMusicOf } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { quizHours } from '../../../control/game/quiz/QuizHours.ts';
import { QuizProgress } from '../../../control/game/quiz/QuizProgress.ts';
import { RepeatedRequest } from '../../../control/game/shared/RepeatedRequest.ts';
import { type Outcomes, SingleRequest } from '../../../control/game/shared/SingleRequest.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { NetMgr } from '../../../control/NetMgr.ts';
import type { WindowClass } from '../../../control/screens.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../../def/SoundDef.ts';
import { CSMkStartNetVO } from '../../../model/netvo/quiz.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { LoadingCompent } from '../../component/LoadingCompent.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_judgescene } from '../../fui/game.ts';
import WinGetJudgeRankCash from '../../windows/quiz/WinGetJudgeRankCash.ts';
import WinJudgeRank from '../../windows/quiz/WinJudgeRank.ts';
import WinJudgeResult, { type QuizResult } from '../../windows/quiz/WinJudgeResult.ts';
import WinJudgeRule from '../../windows/quiz/WinJudgeRule.ts';
import { Attention } from '../../windows/shared/Attention.ts';
import { WhileOpen } from '../../windows/shared/WhileOpen.ts';
import { LobbyScene, OpenLobbyFrom } from '../lobby/LobbyScene.ts';
import { SceneBase } from '../SceneBase.ts';
import { Court } from './Court.ts';
import { QuizGame, questionsOf } from './QuizGame.ts';

const HEARTS_TIP =
  '生命：共3颗心，每打错一次扣除1颗心，三次扣除则游戏结束。另：三颗心答完全部题目则可额外获得20%金币加成。';
const PROGRESS_TIP = '进度条：答题当前进度显示，进度条被充满，则答题结束。';
const START_AFTER_VIDEO_MS = 500;
const RESULT_AFTER_MS = 1000;
const MIN_CURTAIN_MS = 1000;

enum Phase {
  idle,
  /** From the tap on the start button, or from the end of the video, until the questions have arrived. */
  starting,
  playing,
}

/** The idiom quiz. Two monkey kings each suggest a character, and the player decides which one is right. */
export class JudgeScene extends SceneBase {
  declare view: fui_judgescene;
  private readonly _progress = new QuizProgress();
  private readonly _offer = this.use(new Offer());
  private readonly _startRequest = new SingleRequest();
  private readonly _rankRequest = new RepeatedRequest(answered => {
    const show = () => {
      answered();
      if (this.isShowing) this._showRankAndOfferPrize();
    };
    const refused = () => {
      answered();
      this._showRank();
    };
    // Repeat the request only if its reply was lost. A refusal counts as an answer.
    JudgeMgr.Inst.sendUpdateServerMsg(show, isLost => isLost || refused());
  });
  private _seasonEnd?: number;
  private _court!: Court;
  private _phase = Phase.idle;
  private _game?: QuizGame;

  override get isInPlay(): boolean {
    return this._phase !== Phase.idle;
  }

  init(): void {
    const view = fui_judgescene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this._court = new Court(view);
    this.use(new Attention(view.btn_start));
    this.use(new WhileOpen(this)).every(1000, this._tick).request(this._rankRequest);

    const { hpComp, scoreBar } = view;
    view.btn_home.onClick(this._leave, this);
    view.btn_ok.onClick(this._leave, this);
    view.btn_rule.onClick(() => openReported(WinJudgeRule, ReportDef.Event_judge_openRule));
    view.btn_rank.onClick(() => openReported(WinJudgeRank, ReportDef.Event_judge_openRank));
    hpComp.onClick(() => this._showTip(HEARTS_TIP, hpComp.localToStage(hpComp.width, 0)));
    scoreBar.onClick(() =>
      this._showTip(PROGRESS_TIP, scoreBar.localToStage(scoreBar.width / 2, scoreBar.height + 5)),
    );
    view.btn_start.onClick(this._onStartTap, this);
    view.click_l.onClick(() => this._game?.guess(0));
    view.click_r.onClick(() => this._game?.guess(1));
  }

  override show(): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.Event_judge_openScene);
    qj_common.sound.playMusic(SoundDef.PKm);
    if (this._progress.resetIfNewSeason() || !this._game) this._showStartAndContinueSavedGame();
    else this._game.resume();
    this._seasonEnd = this._progress.seasonEnd;
    this._tick();
  }

  override hide(): void {
    super.hide();
    this._game?.pause();
    // Cancel a game that hasn't begun. If a video has paid for it, the player can start it later.
    timers.clear(this.sendMsgToStart, this);
    uiRoot.hidePopup(this.view.tipComp);
    playMusicOf(BGMSceneType.lobby);
  }

  startPaidGame(): void {
    this._setPhase(Phase.starting);
    timers.once(START_AFTER_VIDEO_MS, this.sendMsgToStart, this);
  }

  /** Starts a game while a curtain covers the screen. If this fails, shows the start button again. */
  sendMsgToStart(): void {
    const curtain = LoadingCompent.Inst;
    this._setPhase(Phase.starting);
    curtain.gatherTogether(false, () => {
      // Close all windows. Otherwise they would cover the game while its clock runs.
      ViewMgr.Inst.closeWindows();
      const opensAt = clock.now + MIN_CURTAIN_MS;
      const ended = () => {
        this._showGameOrIdle();
        // `closeWindows` has also closed the window with the last season's prize. If no game has begun, request the ranking:
        // its reply opens that window again.
        if (!this._game) this._rankRequest.send();
        timers.once(opensAt - clock.now, () => curtain.disperse(), this);
      };
      const failed = () => {
        Notice.show('网络异常，请重试');
        ended();
      };
      JudgeMgr.Inst.onceGameReported(isHeard => (isHeard ? this._requestGame(ended, failed) : failed()));
    });
  }

  private _requestGame(ended: () => void, failed: () => void): void {
    const outcomes: Outcomes = {
      paid: () => this._loadQuestions(ended, failed, true),
      refused() {
        Notice.show('数据错误');
        ended();
      },
      unreadable: failed,
      lost: failed,
    };
    // Use a longer time-out for each new attempt. Otherwise nobody could play while the backend is slow.
    NetMgr.Inst.withGrowingTimeout(() => this._startRequest.send(CSMkStartNetVO.creat(), outcomes));
  }

  private _showStartAndContinueSavedGame(): void {
    this._discardGameAndShowStart();
    if (!this._progress.isRunning) return;
    const ended = () => this._showGameOrIdle();
    this._setPhase(Phase.starting);
    this._loadQuestions(ended, ended);
  }

  private _setPhase(phase: Phase): void {
    this._phase = phase;
    this.view.btn_start.touchable = phase !== Phase.starting;
  }

  private _showGameOrIdle(): void {
    if (this._game) this._setPhase(Phase.playing);
    else this._discardGameAndShowStart();
  }

  private _discardGameAndShowStart(): void {
    this._game?.discard();
    this._game = undefined;
    this._setPhase(Phase.idle);
    this._court.showWithoutGame();
    this._showIfNextGameIsFree();
  }

  private _showIfNextGameIsFree(): void {
    const { isNextGameFree, isRunning } = this._progress;
    this.view.btn_start.state.selectedPage = isNextGameFree || isRunning ? 'free' : 'video';
  }

  private _onStartTap(): void {
    if (!JudgeMgr.Inst.passesOpeningHoursOrToast()) return;
    // During a running game, the start button is only visible if the questions failed to load. Load them again.
    if (this._progress.isRunning) this._showStartAndContinueSavedGame();
    else if (this._progress.isNextGameFree) {
      qj_common.tovik.reportEvent(ReportDef.Event_judge_clickFreeStart);
      this.sendMsgToStart();
    } else if (JudgeMgr.Inst.hasTimeForGameOrToast())
      this._offer.playVideo({
        id: ReportDef.Event_judge_oncemoreVideoByScene,
        watched: startQuizPaidByVideo,
        isRepeatable: true,
        isSilent: true,
      });
  }

  /** Loads the questions of the saved game, or of a new one. A new game begins when its questions have arrived. */
  private _loadQuestions(ended: () => void, failed: () => void, isNew = false): void {
    const manager = JudgeMgr.Inst;
    const onReply = ({ wordList }: Reply) => {
      const questions = questionsOf(manager.severJudgeMessage.wordList);
      if (!wordList || !questions.length) {
        if (wordList && !isNew) this._refundLostGame();
        return failed();
      }
      if (isNew) this._progress.begin();
      // If the player has left the scene, the game continues when they return.
      if (this.isShowing && this._progress.isRunning)
        this._game ??= new QuizGame(this._court, this._progress, questions, result => this._onOver(result));
      ended();
    };
    NetMgr.Inst.withGrowingTimeout(() => manager.sendUpdateServerMsg(onReply, failed));
  }

  /** Call this if the backend no longer knows the saved game. Ends it, and gives the player another game for free. */
  private _refundLostGame(): void {
    this._progress.end();
    this._progress.addPaidGame();
    this._discardGameAndShowStart();
  }

  private _onOver(result: QuizResult): void {
    // `showWindow` saves the player's reward at once, but opens the window only when the quiz has left the screen.
    ViewMgr.Inst.showWindow(WinJudgeResult, result);
    JudgeMgr.Inst.reportGameEnd(seconds => {
      if (seconds) result.time = seconds * 1000;
      this._rankRequest.send();
    });
    timers.once(RESULT_AFTER_MS, this._discardGameAndShowStart, this);
  }

  private _tick(): void {
    // A new season can begin while the scene is open.
    if (this._progress.seasonEnd && this._progress.resetIfNewSeason()) this._showStartAndContinueSavedGame();
    const { seasonEnd, isRunning, elapsedMsWithPenalties: time } = this._progress;
    // When a season begins or ends, the ranking starts over and prizes are paid. Ask the backend for the new state.
    if (seasonEnd !== this._seasonEnd) this._rankRequest.send();
    this._seasonEnd = seasonEnd;
    const left = TimeUtils.getTimeHHMMSS0(
      (seasonEnd ?? GameMgr.Inst.getNextJudgeOpenTime()) - QJCommonMgr.Inst.nowTime,
    );
    this.view.t_timeDesc.text = `${seasonEnd ? '本轮活动结束倒计时' : '下轮开启倒计时'} ${left}`;
    this._showIfNextGameIsFree();
    if (!this._game || !isRunning) return;
    if (seasonEnd) this._court.showElapsedTime(time);
    // Wait until an ad is over. Otherwise, the player wouldn't see why the game ends.
    else if (!QJCommonMgr.Inst.adScreen.isOccupied && !this._game.endIfAnswered()) {
      this._progress.endUnfinished();
      this._discardGameAndShowStart();
    }
  }

  /** Shows the player's rank. If the last season's prize hasn't been withdrawn, offers it, but not during a game. */
  private _showRankAndOfferPrize(): void {
    const { rewardIsGet, rewardValue } = JudgeMgr.Inst.severJudgeMessage;
    const isGameOn = this._phase === Phase.starting || this._progress.isRunning;
    if (!isGameOn && !rewardIsGet && rewardValue)
      ViewMgr.Inst.showWindow(WinGetJudgeRankCash, { redBagValue: rewardValue });
    this._showRank();
  }

  private _showRank(): void {
    const { currOrder, currRewardValue } = JudgeMgr.Inst.severJudgeMessage;
    this.view.t_rank.text = `实时排名:${currOrder || '未上榜'}`;
    this.view.t_cashNum.text = `${currRewardValue}元`;
  }

  private _showTip(words: string, corner: Point): void {
    QJCommonMgr.Inst.playButton();
    this.view.tipComp.t_Desc.text = words;
    uiRoot.showPopup(this.view.tipComp, corner);
  }

  private _leave(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showScene(LobbyScene, { from: OpenLobbyFrom.JudgeScene });
  }
}

/** Call this after a video that pays for one more quiz, whatever scene is open. The paid quiz is saved until it begins. */
export function startQuizPaidByVideo(): void {
  const views = ViewMgr.Inst;
  new QuizProgress().addPaidGame();
  // The quiz can have closed during the video, or is about to close.
  if (!quizHours.hasTimeForGame) {
    Notice.show('本轮来不及答完，这一局留到下轮');
    return;
  }
  // Don't start now if a reward or a different game is on the screen: the quiz's clock would run in the background.
  if (!views.canInterruptPlayer) return;
  if (!(views.currentScene instanceof JudgeScene)) views.showScene(JudgeScene);
  views.getScene(JudgeScene)?.startPaidGame();
}

function openReported(window: WindowClass, reportId: number): void {
  qj_common.tovik.reportEvent(reportId);
  QJCommonMgr.Inst.playButton();
  ViewMgr.Inst.showWindow(window);
}
