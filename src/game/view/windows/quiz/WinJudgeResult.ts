/*
 * Presents the result of a quiz game and pays its coins. `show` works out the full amount at once,
 * and for a flawless game the bonus is then animated in two steps: the label rises, then the
 * number counts up. Both ways of taking the coins go through the quiz offer and end in
 * `_payCoins`. From there the game's report and a server update follow, and after them the offer
 * of another game, which waits until the other windows are closed.
 */
import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { timers, tweens } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { quizHours } from '../../../control/game/quiz/QuizHours.ts';
import { QuizProgress } from '../../../control/game/quiz/QuizProgress.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { AniMgr } from '../../../utils/AniMgr.ts';
import { Effect } from '../../component/Effect.ts';
import { fui_winJudgeResult } from '../../fui/game.ts';
import { QUESTION_COUNT } from '../../scenes/quiz/QuizGame.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WindowBase from '../WindowBase.ts';
import { QuizOffer } from './QuizOffer.ts';
import WinGetJudgeRankCash from './WinGetJudgeRankCash.ts';
import WinJudgeGameAgain from './WinJudgeGameAgain.ts';

export interface QuizResult extends Reward {
  coin: number;
  hp: number;
  rightCount: number;
  /** In ms. */
  time: number;
}

/** Added to the coins if the player made no mistake. */
const FLAWLESS_BONUS_SHARE = 0.2;
const BONUS_LABEL_RISE = 70;
const BONUS_ANIMATION_MS = 1000;
const FIREWORKS_REST_MS = 300;
const CHECK_IDLE_EVERY_MS = 500;

/** Shows the coins from a quiz game. The player takes them as they are, or doubled for a video. */
export default class WinJudgeResult extends WindowBase<QuizResult> {
  declare contentPane: fui_winJudgeResult;
  override readonly announces = 'WinJudgeResult';
  private _offer!: QuizOffer;
  private _moneyJump!: Effect;
  private _kings: Effect[] = [];
  private _fireworks!: Effect;
  private _labelY = 0;
  /** The full amount with the bonus, even while the number on the screen is still counting up. */
  private _coins = 0;
  /**
   * The number on the screen. It is an object because the tween changes a property of its target,
   * and it stays the same object so that `hide` can clear that tween.
   */
  private readonly _shown = { coins: 0 };
  private _result?: QuizResult;

  override onConstructor(): void {
    const pane = fui_winJudgeResult.createInstance();
    this.contentPane = pane;
    this._offer = this.use(new QuizOffer(pane.btn_doubleGet, pane.extraRed));
    this._moneyJump = new Effect(pane.effectContainer, LoadDef.Sk_qiantiao, {
      anchor: [0.5, 1],
      scaleX: 1.2,
      rate: 1.2,
    });
    const king = AniMgr.urlSubPkg('sunwukong_ske', 'judge');
    // The negative `scaleX` mirrors the right king, so that the two face opposite ways. Its
    // `scaleY` stays positive, or it would be upside down.
    this._kings = [
      new Effect(pane.king_l, king, { anchor: [0.5, 1], scaleX: 0.5 }),
      new Effect(pane.king_r, king, { anchor: [0.5, 1], scaleX: -0.5, scaleY: 0.5, rate: 0.93 }),
    ];
    this._fireworks = new Effect(pane.fireworks, LoadDef.SK_lihua);
  }

  override onAllEvent(): void {
    this.contentPane.btn_get.onClick(this._takeSingle, this);
    this.contentPane.btn_leave.onClick(this._takeSingle, this);
    this.contentPane.btn_doubleGet.onClick(this._askForVideo, this);
  }

  override show(result?: QuizResult): void {
    super.show();
    if (!this.checkParamOrClose(result, result?.coin, 'WinJudgeResult')) return;
    const { t_hp, t_rightCount, t_time, t_addextra } = this.contentPane;
    // The game was flawless if the player still has the full number of lives.
    const isFlawless = result.hp === GameDef.JUDGE_ERROR_MAX;
    this._showButtons(result.coin > 0);
    if (result.rightCount === QUESTION_COUNT) this._cheer();
    this._result = result;
    // A flawless game with 100 coins gives 120. The screen starts at 100 and reaches 120 only
    // after the bonus animation.
    this._coins = result.coin + (isFlawless ? result.coin * FLAWLESS_BONUS_SHARE : 0);
    this._shown.coins = result.coin;
    this._showCoins();
    t_hp.text = result.hp;
    t_rightCount.text = result.rightCount;
    t_time.text = TimeUtils.getTimeHHMMSS0(result.time);
    // Remember where the label rests in the layout, because the tween below leaves it 70 higher.
    // Without this, the label would start higher each time the window opens.
    this._labelY ||= t_addextra.y;
    t_addextra.y = this._labelY;
    t_addextra.visible = isFlawless;
    if (!isFlawless) return;
    this._moneyJump.repeatWithPauses(BONUS_ANIMATION_MS);
    // The label rises for 1000 ms, and only then does the number start to count up for another
    // 1000 ms.
    tweens.to(t_addextra, { y: this._labelY - BONUS_LABEL_RISE }, BONUS_ANIMATION_MS, {
      done: () => this._countUpBonus(),
    });
  }

  override hide(): void {
    super.hide();
    for (const effect of [this._moneyJump, this._fireworks, ...this._kings]) effect.hide();
    // Clear both steps of the bonus animation, since the window can close during either. Otherwise
    // the label's tween could still start the count in a closed window.
    tweens.clearAll(this.contentPane.t_addextra);
    tweens.clearAll(this._shown);
  }

  /** Without coins there is nothing to double, so show only the exit. */
  private _showButtons(hasCoins: boolean): void {
    const { btn_get, btn_doubleGet, btn_leave } = this.contentPane;
    btn_get.visible = hasCoins;
    btn_doubleGet.visible = hasCoins;
    btn_leave.visible = !hasCoins;
  }

  private _cheer(): void {
    for (const king of this._kings) king.loop('laugh');
    this._fireworks.repeatWithPauses(FIREWORKS_REST_MS);
    qj_common.sound.playSound(SoundDef.TTSuccess);
  }

  private _countUpBonus(): void {
    this.contentPane.t_addextra.visible = false;
    tweens.to(this._shown, { coins: this._coins }, BONUS_ANIMATION_MS, { step: () => this._showCoins() });
  }

  private _showCoins(): void {
    // Rounds down, because the tween passes through fractions: 110.7 reads 110.
    this.contentPane.t_coin.text = Math.floor(this._shown.coins);
  }

  private _takeSingle(): void {
    this._offer.takeWithoutVideo(() => {
      qj_common.tovik.reportEvent(ReportDef.Event_judge_singleGetReward);
      // Pays the full amount with the bonus, even if the player taps before the count has
      // finished.
      this._payCoins(this._coins, false, false);
    });
  }

  private _askForVideo(): void {
    // The doubling includes the bonus: 100 coins from a flawless game become 120, then 240.
    // `doubleForAdTap` gets that amount and decides on the final one.
    this._offer.playVideo(ReportDef.Event_judge_doubleGetRewardVideo, isClickAd =>
      this._payCoins(doubleForAdTap(this._coins * 2, isClickAd), true, isClickAd),
    );
  }

  private _payCoins(value: number, isVideo: boolean, isClickAd: boolean): void {
    const { Inst: quiz } = JudgeMgr;
    // Remember the scene now. The callback runs later, when the player might have gone elsewhere,
    // and the offer must be able to notice that.
    const scene = ViewMgr.Inst.currentScene;
    // The order matters: first the game is reported, then the quiz data is updated, and then the
    // next game is offered. `WinJudgeGameAgain` takes the rank from that data.
    const callBack = () =>
      quiz.onceGameReported(() => quiz.sendUpdateServerMsg(() => offerNextGameOnceIdle(scene)));
    // The coins are handed over from here on, so the result must no longer count as owed.
    removeOwed(this._result);
    this.hide();
    // With 0 coins there is nothing to show in `WinGetCoin`, but the report and the next offer
    // must still follow.
    if (!value) {
      callBack();
      return;
    }
    this.playGetCoinSound();
    ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo, isClickAd, isDouble: true, callBack });
  }
}

/**
 * Waits until the player has closed all other windows, then offers another quiz game. Does nothing if the player has left
 * `scene`.
 */
function offerNextGameOnceIdle(scene: ViewMgr['currentScene']): void {
  const isLeft = scene !== ViewMgr.Inst.currentScene;
  // Checked again on each round of waiting, because any of this can change in the meantime. Once
  // one condition holds, the waiting ends without an offer.
  if (isLeft || scene?.isInPlay || new QuizProgress().isNextGameFree || !quizHours.hasTimeForGame) return;
  // Ignore the window with the last season's prize. It opens after each game until the player has withdrawn the prize.
  const isRead = uiRoot.windows.every(window => window instanceof WinGetJudgeRankCash);
  // Also true if no window is open at all, because `every` accepts an empty list. Otherwise the
  // function calls itself again after 500 ms.
  if (isRead) ViewMgr.Inst.showWindow(WinJudgeGameAgain);
  else timers.once(CHECK_IDLE_EVERY_MS, offerNextGameOnceIdle, WinJudgeResult, scene);
}
