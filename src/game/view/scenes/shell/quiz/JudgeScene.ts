import { qj_common, TimeUtils } from '../../../../../com/index.ts';
import { clock, type Point, timers } from '../../../../../engine/index.ts';
import { uiRoot } from '../../../../../ui/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { JudgeMgr } from '../../../../control/game/JudgeMgr.ts';
import { playMusicOf } from '../../../../control/game/LevelMgr.ts';
import { Draw } from '../../../../control/game/payout/Draw.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { QuizProgress } from '../../../../control/game/quiz/QuizProgress.ts';
import { Offer } from '../../../../control/game/shared/Offer.ts';
import type { WindowClass } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../../../def/SoundDef.ts';
import { CSMkStartNetVO } from '../../../../model/netvo/quiz.ts';
import { LoadingCompent } from '../../../component/LoadingCompent.ts';
import { Notice } from '../../../component/Notice.ts';
import { fui_judgescene } from '../../../fui/game.ts';
import WinGetJudgeRankCash from '../../../windows/quiz/WinGetJudgeRankCash.ts';
import WinJudgeRank from '../../../windows/quiz/WinJudgeRank.ts';
import WinJudgeResult from '../../../windows/quiz/WinJudgeResult.ts';
import WinJudgeRule from '../../../windows/quiz/WinJudgeRule.ts';
import { Attention } from '../../../windows/shared/Attention.ts';
import { WhileOpen } from '../../../windows/shared/WhileOpen.ts';
import { LobbyScene, OpenLobbyFrom } from '../../lobby/LobbyScene.ts';
import { SceneBase } from '../../SceneBase.ts';
import { Court } from './Court.ts';
import { QuizGame, questionsOf } from './QuizGame.ts';

const HEARTS_TIP =
  '生命：共3颗心，每打错一次扣除1颗心，三次扣除则游戏结束。另：三颗心答完全部题目则可额外获得20%金币加成。';
const PROGRESS_TIP = '进度条：答题当前进度显示，进度条被充满，则答题结束。';
const AFTER_VIDEO_MS = 500;
/** The curtain stays closed at least so long. */
const CURTAIN_MS = 1000;

/** The idiom quiz: two monkey kings each offer a character, and the player says which of them is right. */
export class JudgeScene extends SceneBase {
  declare view: fui_judgescene;
  private readonly _progress = new QuizProgress();
  private readonly _offer = this.use(new Offer());
  private readonly _start = new Draw();
  private _court!: Court;
  private _game?: QuizGame;
  private _isFirstShow = true;

  init(): void {
    const view = fui_judgescene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this._court = new Court(view);
    this.use(new Attention(view.btn_start));
    this.use(new WhileOpen(this)).every(1000, this._tick);

    const { hpComp, scoreBar } = view;
    view.btn_home.onClick(this._leave, this);
    view.btn_ok.onClick(this._leave, this);
    view.btn_rule.onClick(() => open(WinJudgeRule, ReportDef.Event_judge_openRule));
    view.btn_rank.onClick(() => open(WinJudgeRank, ReportDef.Event_judge_openRank));
    hpComp.onClick(() => this._showTip(HEARTS_TIP, hpComp.localToStage(hpComp.width, 0)));
    scoreBar.onClick(() =>
      this._showTip(PROGRESS_TIP, scoreBar.localToStage(scoreBar.width / 2, scoreBar.height + 5)),
    );
    view.btn_start.onClick(this._onStart, this);
    view.click_l.onClick(() => this._game?.guess(0));
    view.click_r.onClick(() => this._game?.guess(1));
  }

  override show(): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.Event_judge_openScene);
    qj_common.sound.playMusic(SoundDef.PKm);
    if (this._progress.enterSeason() || this._isFirstShow) this._refreshState();
    this._isFirstShow = false;
    this._tick();
    this._checkGetReward();
  }

  override hide(): void {
    super.hide();
    uiRoot.hidePopup(this.view.tipComp);
    playMusicOf(BGMSceneType.lobby);
  }

  /** Behind the curtain, which opens on the game, or on the start button again when there is none. */
  sendMsgToStart(): void {
    const curtain = LoadingCompent.Inst;
    this.view.btn_start.touchable = false;
    curtain.gatherTogether(false, () => {
      const opensAt = clock.now + CURTAIN_MS;
      const ended = () => {
        this.view.btn_start.touchable = true;
        timers.once(opensAt - clock.now, () => curtain.disperse(), this);
      };
      this._start.send(CSMkStartNetVO.creat(), {
        paid: () => {
          this._progress.begin();
          this._judgeStart(ended);
        },
        refused: () => {
          Notice.show('数据错误');
          ended();
        },
        unreadable: ended,
        lost: ended,
      });
    });
  }

  /** Back to the start button, or on with the game that the save holds. */
  private _refreshState(): void {
    const { btn_start } = this.view;
    this._showIdle();
    if (!this._progress.isRunning) return;
    btn_start.touchable = false;
    this._judgeStart(() => {
      btn_start.touchable = true;
    });
  }

  private _showIdle(): void {
    this._game?.drop();
    this._game = undefined;
    this._court.showIdle();
    this.view.btn_start.state.selectedPage = this._progress.isFree ? 'free' : 'video';
  }

  private _onStart(): void {
    if (!JudgeMgr.Inst.checkIsOpen()) return;
    const { btn_start } = this.view;
    if (btn_start.state.selectedPage === 'free') {
      qj_common.tovik.reportEvent(ReportDef.Event_judge_clickFreeStart);
      this.sendMsgToStart();
      return;
    }
    const watched = () => {
      btn_start.touchable = false;
      timers.once(AFTER_VIDEO_MS, this.sendMsgToStart, this);
    };
    this._offer.video({
      id: ReportDef.Event_judge_oncemoreVideoByScene,
      watched,
      repeats: true,
      silent: true,
    });
  }

  /** Fetches the questions. `ended` runs whether a game came of it or not. */
  private _judgeStart(ended: () => void): void {
    const manager = JudgeMgr.Inst;
    manager.sendUpdateServerMsg(() => {
      const questions = questionsOf(manager.severJudgeMessage.wordList);
      if (questions.length && this._progress.isRunning) {
        this._game?.drop();
        this._game = new QuizGame(this._court, this._progress, questions, {
          filed: () => this._checkGetReward(),
          over: result => {
            ViewMgr.Inst.showWindow(WinJudgeResult, { ...result, callBack: () => this.sendMsgToStart() });
            this._showIdle();
          },
        });
      }
      ended();
    }, ended);
  }

  private _tick(): void {
    const { seasonEnd, isRunning, time } = this._progress;
    const left = TimeUtils.getTimeHHMMSS0(
      (seasonEnd ?? GameMgr.Inst.getNextJudgeOpenTime()) - QJCommonMgr.Inst.nowTime,
    );
    this.view.t_timeDesc.text = `${seasonEnd ? '本轮活动结束倒计时' : '下轮开启倒计时'} ${left}`;
    if (!this._game || !isRunning) return;
    if (seasonEnd) this._court.showTime(time);
    else {
      this._progress.end();
      this._showIdle();
    }
  }

  private _checkGetReward(): void {
    JudgeMgr.Inst.sendUpdateServerMsg(() => {
      const { rewardIsGet, rewardValue, currOrder, currRewardValue } = JudgeMgr.Inst.severJudgeMessage;
      if (!rewardIsGet && rewardValue)
        ViewMgr.Inst.showWindow(WinGetJudgeRankCash, { redBagValue: rewardValue });
      this.view.t_rank.text = `实时排名:${currOrder || '未上榜'}`;
      this.view.t_cashNum.text = `${currRewardValue}元`;
    });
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

function open(window: WindowClass, reportId: number): void {
  qj_common.tovik.reportEvent(reportId);
  QJCommonMgr.Inst.playButton();
  ViewMgr.Inst.showWindow(window);
}
