/*
 * Draws the quiz on its view without deciding anything: callers pass in the hearts, coins,
 * progress and chosen side. A question runs through `showQuestion`, `showChoice`, then `showRight`
 * or `showWrong`, and `hideQuestion`; each step builds on the texts and scales left by the one
 * before. Squares, offers and bubbles are hidden by scale 0, not by `visible`. `showWithoutGame`
 * and `showGame` clear a question at whatever point it is.
 */
import { MathUtils, qj_common, TimeUtils } from '../../../../com/index.ts';
import { Ease, type EaseFunction, timers, tweens } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import type { JudgeWordVO } from '../../../model/confvo/JudgeWordVO.ts';
import { AniMgr } from '../../../utils/AniMgr.ts';
import { CoinBurst } from '../../component/CoinBurst.ts';
import { Effect } from '../../component/Effect.ts';
import { NoticeType2 } from '../../component/Notice.ts';
import type { fui_judgescene, fui_judgeword } from '../../fui/game.ts';

/**
 * `word` is read character by character into the four squares. `fill` is the zero-based index of
 * the square that stays blank.
 */
export type Idiom = Pick<JudgeWordVO, 'id' | 'word' | 'fill' | 'err'>;
/** Two monkey kings suggest answers: 0 is the king on the left, 1 is the king on the right. */
export type Side = 0 | 1;

const TxColor = '#333232';
const ErrorTxColor = '#b13a34';
const POP_MS = 200;
const BAR_MS = 500;
const SUGGESTION_SCALE = 1.2;
const BUBBLE_SCALE = 1.5;
/**
 * `from` and `to` are y positions: the banner rises by 55 while it fades in. `staysMs` counts from
 * the end of that movement.
 */
const BANNER = { from: 565, to: 510, staysMs: 800 };
/** Time until the chosen character has been stamped into its square. */
const CHARACTER_STAMP_MS = 160;
/**
 * Added once per square, so the flashes start 160, 230, 300 and 370 ms after the answer and run
 * from left to right.
 */
const SQUARE_FLASH_LAG_MS = 70;

/**
 * A negative scale mirrors the object horizontally without turning it upside down: -1.5 becomes
 * `scaleX` -1.5 and `scaleY` 1.5.
 */
const scaleTo = (object: UIObject, scale: number, ease: EaseFunction, delay = 0) =>
  tweens.to(object, { scaleX: scale, scaleY: Math.abs(scale) }, POP_MS, { ease, delay });

/** Everything that moves during a quiz game: kings, speech bubbles, idiom, hearts, progress bar and coins. */
export class Court {
  private readonly _squares: fui_judgeword[];
  /**
   * Offers, bubbles and kings are all indexed by `Side`, so the left one must come first in each
   * array.
   */
  private readonly _offers: [UIObject & { text: string }, UIObject & { text: string }];
  private readonly _bubbles: UIObject[];
  private readonly _kings: Effect[];
  private readonly _moneyLight: Effect;
  private readonly _coins: CoinBurst;
  private readonly _fireworks: Effect;

  constructor(private readonly _view: fui_judgescene) {
    const { w0, w1, w2, w3, t_word0, t_word1, say_l, say_r, king_l, king_r, king_judge } = _view;
    this._squares = [w0, w1, w2, w3];
    this._offers = [t_word0, t_word1];
    this._bubbles = [say_l, say_r];
    // Shifts each text relative to its present position. A second `Court` on the same view would
    // shift them again.
    for (const text of [t_word0, t_word1, ...this._squares.map(square => square.t_word)])
      text.setXY(text.x - 1, text.y - 5);

    const king = AniMgr.urlSubPkg('sunwukong_ske', 'judge');
    this._kings = [
      new Effect(king_l, king, { anchor: [0.5, 1], dy: -20 }),
      // A bit slower than the left king, so that the two don't move in step.
      new Effect(king_r, king, { anchor: [0.5, 1], dy: -20, scaleX: -1, scaleY: 1, rate: 0.93 }),
    ];
    const judge = new Effect(king_judge, AniMgr.urlSubPkg('yanwang', 'judge'), {
      anchor: [0.5, 1],
      dy: -40,
      scaleX: 0.8,
    });
    for (const figure of [...this._kings, judge]) figure.loop();
    this._moneyLight = new Effect(_view, LoadDef.SK_guangxian, { rate: 1.2 });
    this._fireworks = new Effect(_view.fireworks, LoadDef.SK_lihua);
    this._coins = new CoinBurst(_view, _view.png_coin, () => _view.cashShake.play());
  }

  /**
   * Switches both answer areas together. `_clearQuestion` turns them off, and no method here turns
   * them on again: that is up to the caller.
   */
  set takesTaps(takesTaps: boolean) {
    this._view.click_l.touchable = takesTaps;
    this._view.click_r.touchable = takesTaps;
  }

  showWithoutGame(): void {
    const { state, t_cur, scoreBar, buff } = this._view;
    this._clearQuestion();
    this._fireworks.hide();
    // Returns the kings to their idle animation, since `celebratePerfectGame` leaves them laughing
    // in a loop.
    for (const king of this._kings) king.loop();
    this._showHearts(GameDef.JUDGE_ERROR_MAX);
    this.showCoins(0);
    t_cur.setVar('idx', 0);
    this._view.t_time.text = '0秒';
    scoreBar.value = 0.1;
    buff.alpha = 0;
    buff.y = 917;
    state.selectedPage = 'idle';
  }

  /** Shows the hearts and the progress of a new or continued quiz game. Its next question appears later. */
  showGame(questions: number, answers: number, hearts: number): void {
    const { state, scoreBar } = this._view;
    this._clearQuestion();
    this._showHearts(hearts);
    // The maximum differs per game, so it is set together with the value: a game continued after 3
    // of 10 answers gets 10 and 3. Later answers go through `moveBar`, which animates.
    scoreBar.max = questions;
    scoreBar.value = answers;
    state.selectedPage = 'game';
  }

  showElapsedTime(ms: number): void {
    this._view.t_time.text = TimeUtils.getHHMMSS(ms);
  }

  showCoins(coins: number): void {
    this._view.t_rewardNum.text = MathUtils.changeCompanyNumber(coins);
  }

  moveBar(answers: number): void {
    this._view.scoreBar.tweenValue(answers, BAR_MS);
  }

  /** `offers` contains the two characters from which the player chooses: the left one, then the right one. */
  showQuestion(number: number, { word, fill }: Idiom, offers: string[]): void {
    qj_common.sound.playSound(SoundDef.judgerit);
    this._view.t_cur.setVar('idx', number);
    this._squares.forEach((square, index) => {
      // With `fill` 2, squares 0, 1 and 3 show their characters and square 2 stays empty until
      // `showChoice` fills it.
      square.t_word.text = index === fill ? '' : word[index];
      // Color and page still have the look of the previous answer, red from `showWrong` or the
      // `right` page from `showRight`.
      square.t_word.color = TxColor;
      square.state.selectedPage = 'plain';
      // The squares pop up one after the other, with delays of 0, 100, 200 and 300 ms. The last
      // one is in place after 500 ms.
      scaleTo(square, 1, Ease.backOut, index * 100);
    });
    this._offers.forEach((offer, side) => {
      offer.text = offers[side];
      scaleTo(offer, SUGGESTION_SCALE, Ease.backOut, 100);
      // The left bubble gets a negative scale, which mirrors it. Code that rescales a bubble must
      // keep this sign.
      scaleTo(this._bubbles[side], side ? BUBBLE_SCALE : -BUBBLE_SCALE, Ease.backOut, 100);
    });
  }

  /**
   * Shrinks everything within 200 ms but leaves the texts and the tap areas as they are.
   */
  hideQuestion(): void {
    for (const object of [...this._offers, ...this._bubbles]) scaleTo(object, 0, Ease.quadOut);
    for (const square of this._squares) scaleTo(square, 0, Ease.backIn);
  }

  /**
   * Writes the chosen character into the idiom's blank. The king who suggested it laughs, even if it is wrong. The other king
   * cries.
   */
  showChoice(side: Side, blank: number): void {
    this._kings.forEach((king, index) => {
      king.play(index === side ? 'laugh' : 'cry', () => king.loop());
    });
    const bubble = this._bubbles[side];
    // The bubble springs back to the scale it has now, so its pop-up, which ends 300 ms after
    // `showQuestion`, should be over. Multiplying keeps the mirroring: the left bubble goes from
    // -1.5 and 1.5 to -1.8 and 1.125, then back.
    const { scaleX, scaleY } = bubble;
    bubble.setScale(scaleX * 1.2, scaleY * 0.75);
    tweens.to(bubble, { scaleX, scaleY }, 400, { ease: Ease.elasticOut });
    // Takes the text from the offer, not from the idiom, so a wrong character is written into the
    // square as well.
    this._squares[blank].t_word.text = this._offers[side].text;
    this._squares[blank].stamp.play();
  }

  showRight(): void {
    qj_common.sound.playSound(SoundDef.right);
    this._squares.forEach((square, index) => {
      square.jade.alpha = 0;
      square.state.selectedPage = 'right';
      square.flash.play({ delay: CHARACTER_STAMP_MS + index * SQUARE_FLASH_LAG_MS });
    });
    this._moneyLight.playThenHide();
    this._coins.play();
  }

  /**
   * Fractions are cut off, not rounded: 12.8 coins show as +12.
   */
  toastCoins(coins: number): void {
    const { x, y } = this._view.png_coin.localToStage();
    // Show the text below the purse. Above the purse, it would cover the hearts.
    NoticeType2.show(`+${Math.floor(coins)}`, { x: x + 90, y: y + 140 });
  }

  showWrong(heartsLeft: number): void {
    qj_common.sound.playSound(SoundDef.error);
    for (const square of this._squares) {
      square.t_word.color = ErrorTxColor;
      square.shake.play({ delay: CHARACTER_STAMP_MS });
    }
    // `heartsLeft` is the count after the loss, so the heart that breaks is the next one: with 2
    // left, the third. The heart display changes only when that animation ends. Valid values are 0
    // to 2.
    this._breakTransitionOf(heartsLeft + 1).play(() => this._showHearts(heartsLeft));
  }

  /**
   * Order matters: `_showHearts` stops all break animations, so the reversed one has to start
   * after it. `hearts` includes the returned heart and must be 1 to 3.
   */
  returnHeart(hearts: number): void {
    this._showHearts(hearts);
    this._breakTransitionOf(hearts).playReverse();
  }

  /**
   * Waits 200 ms, moves for 200 ms and stays for 800 ms, so the banner is gone 1200 ms after the
   * call.
   */
  showCompletionBanner(): void {
    const { success } = this._view;
    success.visible = true;
    tweens.to(success, { alpha: 1, y: BANNER.to }, POP_MS, {
      ease: Ease.backOut,
      delay: POP_MS,
      done: () => {
        qj_common.sound.playSound(SoundDef.congratulate);
        timers.once(BANNER.staysMs, this._hideCompletionBanner, this);
      },
    });
  }

  celebratePerfectGame(): void {
    for (const king of this._kings) {
      // Without `hide`, the king would return to his idle animation when the laugh for the last answer ends.
      king.hide();
      king.loop('laugh');
    }
    this._fireworks.playThenHide();
    this._view.cheer.play();
  }

  /**
   * Puts the banner back to its starting position and transparency. Without this, the next one
   * would appear at once instead of rising and fading in.
   */
  private _hideCompletionBanner(): void {
    const { success } = this._view;
    success.visible = false;
    success.alpha = 0;
    success.y = BANNER.from;
  }

  /**
   * `heart` counts from 1. For 0 or 4 there is no transition, and the result is undefined.
   */
  private _breakTransitionOf(heart: number) {
    const { disappearHp1, disappearHp2, disappearHp3 } = this._view.hpComp;
    return [disappearHp1, disappearHp2, disappearHp3][heart - 1];
  }

  /**
   * `hearts` selects the page directly, so it must be between 0 and 3. The loop also undoes a
   * break animation that is still running or has left a heart at another scale.
   */
  private _showHearts(hearts: number): void {
    const { state, hp1, hp2, hp3 } = this._view.hpComp;
    state.selectedIndex = hearts;
    [hp1, hp2, hp3].forEach((heart, index) => {
      this._breakTransitionOf(index + 1).stop();
      heart.setScale(1);
    });
  }

  /**
   * Remove the tweens before setting the scale. Otherwise, a pop-up that is running, or still
   * waiting for its delay, would make the object visible again.
   */
  private _clearQuestion(): void {
    this.takesTaps = false;
    for (const object of [...this._squares, ...this._offers, ...this._bubbles]) {
      tweens.clearAll(object);
      object.setScale(0);
    }
  }
}
