/*
 * Offers one more quiz game after a video. `show` puts in the rank that `JudgeMgr` holds at that
 * moment, so the data should be updated before the window opens. The video itself runs through the
 * shared quiz offer.
 */
import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winJudgeGameAgain } from '../../fui/game.ts';
import { startQuizPaidByVideo } from '../../scenes/quiz/JudgeScene.ts';
import WindowBase from '../WindowBase.ts';
import { QuizOffer } from './QuizOffer.ts';

/** Shows the player's rank, and offers another quiz game for a video. */
export default class WinJudgeGameAgain extends WindowBase {
  declare contentPane: fui_winJudgeGameAgain;
  private _offer!: QuizOffer;

  override onConstructor(): void {
    this.contentPane = fui_winJudgeGameAgain.createInstance();
    this._offer = this.use(new QuizOffer(this.contentPane.btn_onceMore, this.contentPane.extraRed));
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_onceMore.onClick(this._playVideoForGame, this);
  }

  override show(): void {
    super.show();
    this.contentPane.t_rank.text = JudgeMgr.Inst.severJudgeMessage.currOrder || '未上榜';
  }

  private _playVideoForGame(): void {
    // Check the time before the video, so that the player doesn't watch one for a game that can no
    // longer start.
    if (!JudgeMgr.Inst.hasTimeForGameOrToast()) return;
    this._offer.playVideo(ReportDef.Event_judge_oncemoreVideoByWinUseTime, () => {
      this.hide();
      startQuizPaidByVideo();
    });
  }
}
