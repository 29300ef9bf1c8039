/*
 * Drives the visual effects on the pinball panel, from looping decorations to one-time sparks.
 * While the player hasn't touched the plunger, `show` also starts a light show: a randomly chosen
 * `Pattern` gives the lamps for each step, and `_runLight` plays them and schedules the next step.
 * `stopAllEff` clears the waiting flag, so later calls of `show` loop the decorations alone.
 * Sparks and smoke go through `playOnce`, which loads a skeleton, places it, plays it and destroys
 * it.
 */
import { MathUtils } from '../../../com/index.ts';
import type { Node, Point } from '../../../engine/index.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { oneOf } from '../../utils/chance.ts';
import { SkeletonUtil } from '../../utils/SkeletonUtil.ts';
import { Effect } from '../component/Effect.ts';
import type { fui_comPillar, fui_HoodleGame, fui_Lamp } from '../fui/game.ts';

const LAMP_COUNT = 18;
const TWINKLES_PER_LAMP = 3;
const NAMEPLATE_Y = 93;

/** The lamps that turn on (`open`) and off (`close`) at one step of a running light. */
type Pattern = (step: number) => { open: number[]; close: number[] };

const opposite = (step: number) => (step + 12) % LAMP_COUNT;
/**
 * Adding `LAMP_COUNT` before the modulo keeps the result in range: lamp 0 gives 17, not -1.
 */
const previousLamp = (lamp: number) => (lamp + LAMP_COUNT - 1) % LAMP_COUNT;

/**
 * Step 0 opens lamps 12 and 0 and closes 11 and 17, the lamps just behind them.
 */
const twoOppositeLamps: Pattern = i => ({
  open: [opposite(i), i],
  close: [previousLamp(opposite(i)), previousLamp(i)],
});
/**
 * Step 5 opens lamps 5, 4 and 3 and closes 2. The first steps also produce negative numbers, such
 * as -1 and -2 at step 0, which `_runLight` skips.
 */
const oneWayLamp: Pattern = i => ({ open: [i, i - 1, i - 2], close: i ? [i - 3] : [16, 17] });
const twoOppositeDoubleLamps: Pattern = i => {
  const j = opposite(i);
  return { open: [i, i - 1, j, j - 1], close: [i - 2, j - 2] };
};

/** The lights, sparks and smoke of the pinball machine. */
export class HoodleGameEffect {
  private readonly _lamps: fui_Lamp[];
  private readonly _decorations: Effect[];
  /** True until the player first touches the plunger. */
  private _isWaiting = true;

  constructor(private readonly _panel: fui_HoodleGame) {
    this._lamps = Array.from(
      { length: LAMP_COUNT },
      (_, index) => _panel.getChild<fui_Lamp>(`comLamp${index}`)!,
    );
    this._decorations = [
      new Effect(_panel, LoadDef.HoodleNameplateUrl, { dy: NAMEPLATE_Y - _panel.height / 2 }),
      new Effect(_panel.imgBg, LoadDef.HoodleBgLineUrl),
    ];
  }

  show(): void {
    for (const decoration of this._decorations) decoration.loop();
    // `hide` leaves `_isWaiting` as it is, so a player who comes back without having touched the
    // plunger sees the light show again, perhaps with another pattern.
    if (this._isWaiting) this._playWaitEff();
  }

  hide(): void {
    for (const decoration of this._decorations) decoration.hide();
    this._turnLightsOff();
  }

  /** Ends the light show that invites the player to pull the plunger. */
  stopAllEff(): void {
    const { imgSpotlightLeft, imgSpotlightRight, pullHint, pullHand } = this._panel;
    this._isWaiting = false;
    this._turnLightsOff();
    for (const child of [imgSpotlightLeft, imgSpotlightRight, pullHint, pullHand]) child.visible = false;
  }

  playSelectEff(slot: number): void {
    for (const lamp of this._lamps) {
      lamp.c1.selectedPage = 'on';
      lamp.twinkle.play({ times: TWINKLES_PER_LAMP });
    }
    const { select0, select1, select2, select3, select4, select5 } = this._panel.comIllumination;
    // A slot outside 0 to 5, such as 999, finds no transition and plays none here, but the lamps
    // above still twinkle.
    [select0, select1, select2, select3, select4, select5][slot]?.play();
  }

  playPillarSkeleton(index: number): void {
    const pin = this._panel.getChild<fui_comPillar>(`comPillar${index}`)!;
    pin.impact.play();
    playOnce(LoadDef.PillarUrl, { x: pin.width / 2, y: pin.height / 2 }, spark => {
      spark.rotation = MathUtils.randomBetween_Int(0, 360);
      pin.displayObject.addChildAt(spark, 0);
    });
  }

  playSmokeSkeleton(): void {
    const { x, y, height, displayObject: ball } = this._panel.imgBall;
    const table = this._panel.displayObject;
    // The ball's index is read when the skeleton is ready, not when the load starts. Inserting at
    // that index puts the smoke directly beneath the ball.
    playOnce(LoadDef.SmokeUrl, { x, y: y + height / 2 }, smoke =>
      table.addChildAt(smoke, table.getChildIndex(ball)),
    );
  }

  private _playWaitEff(): void {
    this._panel.spotlight.loop();
    this._panel.comIllumination.beat.loop();
    for (const lamp of this._lamps) lamp.c1.selectedPage = 'on';
    this._runLight(oneOf([twoOppositeLamps, oneWayLamp, twoOppositeDoubleLamps])!, 0);
  }

  /**
   * Plays one step and lets the leading lamp's finished `open` transition start the next, so no
   * timer is involved. The leading number must therefore be a real lamp, while the other numbers
   * may be out of range. After step 17 the light continues at step 0.
   */
  private _runLight(pattern: Pattern, step: number): void {
    const { open, close } = pattern(step);
    const [leading, ...others] = open;
    for (const index of close) this._lamps[index]?.close.play();
    for (const index of others) this._lamps[index]?.open.play();
    this._lamps[leading].open.play(() => this._runLight(pattern, (step + 1) % LAMP_COUNT));
  }

  private _turnLightsOff(): void {
    for (const lamp of this._lamps) {
      lamp.open.stop();
      lamp.light.alpha = 0;
      lamp.c1.selectedPage = 'out';
    }
    this._panel.spotlight.stop();
    this._panel.comIllumination.beat.stop();
  }
}

function playOnce(url: string, { x, y }: Point, place: (skeleton: Node) => void): void {
  SkeletonUtil.loadTemplet(url, () => {
    // The template must be loaded before a skeleton can be taken from it, so this happens inside
    // the callback.
    const skeleton = SkeletonUtil.getSkeleton(url)!;
    skeleton.position.set(x, y);
    place(skeleton);
    skeleton.play(0, { done: () => SkeletonUtil.destroySkeleton(skeleton) });
  });
}
