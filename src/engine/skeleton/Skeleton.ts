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
  /** If false, and this animation is already running, it goes on. By default, it restarts. */
  restart?: boolean;
  /** Plays only the part between these two times, in ms. */
  from?: number;
  to?: number;
  /** Runs when the animation has ended by itself, but not after `stop` or another `play`. */
  done?: () => void;
}

interface Playback {
  animation: Animation;
  loop: boolean;
  from: number;
  length: number;
  /** How much of the animation had been played at the time `lastNow`, in ms. */
  played: number;
  lastNow: number;
  done?: () => void;
}

/** Allows for rounding errors. Otherwise an animation could end one frame late. */
const ROUNDING_TOLERANCE = 1e-3;

/**
 * Plays the animations of a ".sk" file. Emits "stopped" when an animation that doesn't loop has ended by itself. Animations go
 * on even while the skeleton is hidden.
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

  get url(): string | undefined {
    return this.template?.url;
  }

  get playing(): boolean {
    return this.running;
  }

  /** The name of the current or last animation. */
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
   * Hides the skeleton. Use this for effects that appear again and again: changing `visible` would make the renderer rebuild
   * its draw list for the whole stage.
   */
  set blank(blank: boolean) {
    this.isBlank = blank;
    this.puppet?.scale.set(blank ? 0 : 1);
  }

  /** If a colour is set, the skeleton appears as a silhouette in this colour. The silhouette doesn't move. */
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
   * Loads a file, plays its first animation in a loop, and calls `done`. A later `load` replaces this one. If `failed` is
   * missing, retries until the file has been loaded.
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
    // Watch for the end of an animation that doesn't loop. The playback owns this timer, because the game sometimes clears all
    // timers of the skeleton.
    if (!loop) timers.frameLoop(1, () => this.stopIfAtEnd(), this.playback);
  }

  /** Stops the animation. The skeleton keeps its current pose. */
  stop(): void {
    this.updatePlayedTime();
    this.running = false;
    if (this.playback) timers.clearAll(this.playback);
  }

  /** Returns a box around the figure's whole movement. It is the same in every frame. */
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

  private stopIfAtEnd(): void {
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
