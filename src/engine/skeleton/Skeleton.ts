import { callSafely } from '../events/callback.ts';
import { log } from '../host/log.ts';
import { insist } from '../load/insist.ts';
import { platform } from '../platform/current.ts';
import type { Rect } from '../platform/Platform.ts';
import { Node } from '../stage/Node.ts';
import { clock } from '../time/clock.ts';
import { timers } from '../time/timers.ts';
import type { Animation } from './animation.ts';
import { Puppet } from './Puppet.ts';
import { Silhouette } from './Silhouette.ts';
import { SkeletonTemplate } from './SkeletonTemplate.ts';

export interface SkeletonPlay {
  loop?: boolean;
  /** When false, an animation that is already running is left alone. */
  restart?: boolean;
  /** Plays only the part between these two times, in ms. */
  from?: number;
  to?: number;
  /** Runs at the natural end, unless another play or a stop comes first. */
  done?: () => void;
}

interface Playback {
  animation: Animation;
  loop: boolean;
  from: number;
  length: number;
  /** In ms of the animation, as of `lastNow` on the clock. */
  played: number;
  lastNow: number;
  done?: () => void;
}

/** Sums of frame lengths must not end an animation one frame late. */
const ROUNDING_TOLERANCE = 1e-3;

/**
 * Plays the animations of a ".sk" file. Sends "stopped" at the natural end of one that plays once, and only then.
 * Its time runs wherever it is; it is posed only when it is drawn.
 */
export class Skeleton extends Node {
  private template?: SkeletonTemplate;
  private puppet?: Puppet;
  private playback?: Playback;
  private running = false;
  private posed = true;
  private speed = 1;
  private latestLoad = 0;
  private silhouette?: Silhouette;
  private currentSilhouetteColor: string | null = null;
  private isBlank = false;

  constructor(template?: SkeletonTemplate, armature = 0) {
    super();
    this.onRender = () => {
      this.pose();
      this.paintSilhouette();
    };
    if (template) this.useTemplate(template, armature);
  }

  get loaded(): boolean {
    return this.template !== undefined;
  }

  /** Of the file that it holds. */
  get url(): string | undefined {
    return this.template?.url;
  }

  get playing(): boolean {
    return this.running;
  }

  /** The name of the animation that runs, or ran last. */
  get animation(): string | undefined {
    return this.playback?.animation.name;
  }

  get animations(): string[] {
    return this.puppet?.armature.animations.map(({ name }) => name) ?? [];
  }

  get rate(): number {
    return this.speed;
  }

  set rate(rate: number) {
    this.updatePlayedTime();
    this.speed = rate;
  }

  /**
   * Shows nothing for a while. Hiding it would make the renderer sort the whole stage anew, which is too much for what comes
   * and goes all the time.
   */
  set blank(blank: boolean) {
    this.isBlank = blank;
    this.puppet?.scale.set(blank ? 0 : 1);
  }

  /** In a colour, it is one flat silhouette that keeps the pose in which it is first seen. */
  get silhouetteColor(): string | null {
    return this.currentSilhouetteColor;
  }

  set silhouetteColor(color: string | null) {
    if (color === this.currentSilhouetteColor) return;
    this.currentSilhouetteColor = color;
    if (!platform().surface) return;
    this.silhouette?.view.destroy();
    this.silhouette = color ? new Silhouette(this) : undefined;
    if (this.silhouette) this.addChild(this.silhouette.view);
    if (this.puppet) this.puppet.visible = !color;
  }

  /**
   * Starts animation 0 in a loop and then runs `done`, which may play another. Only the latest load counts.
   * After a failure that nobody is told of, it asks again.
   */
  load(url: string, done?: () => void, failed?: (error: unknown) => void): this {
    const load = ++this.latestLoad;
    const isWanted = () => load === this.latestLoad && !this.destroyed;
    const ask = async () => {
      try {
        const template = await SkeletonTemplate.loadWithoutUpload(url);
        await (this.currentSilhouetteColor ? template.decodePicture() : template.uploadPicture());
        return template;
      } catch (error) {
        log.warn(error);
        throw error;
      }
    };
    (failed ? ask() : insist(ask, isWanted)).then(
      template => {
        if (!template || !isWanted()) return;
        this.useTemplate(template, 0);
        if (this.animations.length) this.play(0, { loop: true });
        if (done) callSafely(done);
      },
      error => {
        if (isWanted()) callSafely(failed!, undefined, [error]);
      },
    );
    return this;
  }

  /** By name or by its index in the file. Does nothing before the file is in. */
  play(
    which: string | number,
    { loop = false, restart = true, from = 0, to, done }: SkeletonPlay = {},
  ): void {
    if (!this.puppet || this.destroyed) return;
    const { animations, frameRate } = this.puppet.armature;
    const animation = typeof which === 'number' ? animations[which] : animations.find(a => a.name === which);
    if (!animation) {
      platform().reportException(new Error(`"${this.url}" has no animation "${which}"`));
      return;
    }
    if (!restart && this.running && animation === this.playback?.animation) return;
    this.stop();
    const length = Math.min(to ?? Number.POSITIVE_INFINITY, (animation.frames * 1000) / frameRate) - from;
    this.playback = { animation, loop, from, length, played: 0, lastNow: clock.now, done };
    this.running = true;
    this.posed = false;
    // A loop needs no timer, so one that is dropped is simply collected. The owner is not the skeleton,
    // whose timers the game may clear.
    if (!loop) timers.frameLoop(1, () => this.stopAtEnd(), this.playback);
  }

  /** Keeps the pose. */
  stop(): void {
    this.updatePlayedTime();
    this.running = false;
    if (this.playback) timers.clearAll(this.playback);
  }

  /** The same in every frame: the box around the whole motion. */
  override localBounds(): Rect {
    return this.puppet?.armature.bounds ?? super.localBounds();
  }

  override destroy(): void {
    this.stop();
    super.destroy();
  }

  private useTemplate(template: SkeletonTemplate, armature: number): void {
    this.stop();
    this.playback = undefined;
    this.puppet?.destroy({ children: true });
    this.template = template;
    this.puppet = this.addChildAt(new Puppet(template.armatures[armature]), 0);
    this.puppet.visible = !this.currentSilhouetteColor;
    this.blank = this.isBlank;
    this.silhouette?.release();
  }

  private updatePlayedTime(): void {
    if (!this.running || !this.playback) return;
    this.playback.played += (clock.now - this.playback.lastNow) * this.speed;
    this.playback.lastNow = clock.now;
    this.posed = false;
  }

  private stopAtEnd(): void {
    this.updatePlayedTime();
    const { played, length, done } = this.playback!;
    if (played + ROUNDING_TOLERANCE < length) return;
    this.stop();
    this.emit('stopped');
    done?.();
  }

  private pose(): void {
    if (!this.puppet || !this.playback || (this.posed && !this.running) || !this.shown) return;
    this.updatePlayedTime();
    const { animation, loop, from, length, played } = this.playback;
    const time = from + (loop ? played % length : Math.min(played, length));
    this.puppet.pose(animation, (time * this.puppet.armature.frameRate) / 1000 + ROUNDING_TOLERANCE, loop);
    this.posed = true;
  }

  private paintSilhouette(): void {
    const { silhouette, puppet, currentSilhouetteColor: color } = this;
    if (
      !silhouette ||
      silhouette.isValid ||
      !puppet ||
      !color ||
      !this.shown ||
      !Silhouette.isPaintingTimeLeft
    )
      return;
    silhouette.show(puppet, color, platform().surface!);
  }
}
