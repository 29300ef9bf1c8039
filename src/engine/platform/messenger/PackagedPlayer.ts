import type { LoopPointsOf, SoundPlayer } from '../Platform.ts';
import type { HostAudio } from './MiniGameHost.ts';
import type { SharedAudio } from './SharedAudio.ts';

/**
 * A sound effect is skipped if its package takes longer than this to load. A late sound wouldn't match what the player sees.
 */
const MAX_EFFECT_DELAY_MS = 500;

/**
 * Plays the game's sound files. Before playing a file, loads the package that contains it. Plays looping music with Web Audio,
 * because the host's own loops have a gap.
 */
export class PackagedPlayer implements SoundPlayer {
  loop = false;
  autoplay = false;
  /** Runs when the sound has ended by itself, and also if it can't be played. */
  onEnd?: () => void;

  private url = '';
  private level = 1;
  private player?: HostAudio;
  private seamlessLoop?: { setVolume(volume: number): void; stop(): void };
  /** Identifies the latest call of `play`. Undefined after `stop`, so that a sound that is still loading doesn't start. */
  private latestPlay?: object;

  constructor(
    private readonly sharedAudio: SharedAudio,
    private readonly loopPointsOf: LoopPointsOf,
  ) {}

  get src(): string {
    return this.url;
  }

  set src(url: string) {
    this.destroy();
    this.url = url;
    if (this.autoplay) this.play();
  }

  get volume(): number {
    return this.level;
  }

  set volume(volume: number) {
    this.level = volume;
    if (this.player) this.player.volume = volume;
    this.seamlessLoop?.setVolume(volume);
  }

  play(): void {
    if (this.seamlessLoop) return;
    const thisPlay = {};
    this.latestPlay = thisPlay;
    this.start(() => this.latestPlay === thisPlay).catch(() => this.latestPlay === thisPlay && this.end());
  }

  stop(): void {
    this.latestPlay = undefined;
    this.sharedAudio.looping.delete(this);
    this.player?.stop();
    this.seamlessLoop?.stop();
    this.seamlessLoop = undefined;
  }

  seek(seconds: number): void {
    this.player?.seek(seconds);
  }

  destroy(): void {
    this.stop();
    this.player?.destroy();
    this.player = undefined;
  }

  private async start(isWanted: () => boolean): Promise<void> {
    const { sharedAudio, url, loop } = this;
    const loopPoints = loop && sharedAudio.hasMixer && this.loopPointsOf(url);
    const samples = loopPoints && (await sharedAudio.decode(url).catch(() => undefined));
    if (samples) {
      if (isWanted()) this.seamlessLoop = sharedAudio.loop(samples, loopPoints, this.level);
      return;
    }
    const asked = Date.now();
    const path = await sharedAudio.packages.open(url);
    if (!isWanted()) return;
    if (!loop && !this.autoplay && Date.now() - asked > MAX_EFFECT_DELAY_MS) return this.end();
    this.player ??= this.createHostPlayer(path);
    Object.assign(this.player, { loop, volume: this.level }).play();
    if (loop) sharedAudio.looping.add(this);
  }

  private createHostPlayer(src: string): HostAudio {
    const player = Object.assign(this.sharedAudio.host.createInnerAudioContext(), { src });
    player.onEnded(() => this.end());
    player.onError(() => this.end());
    return player;
  }

  private end(): void {
    this.sharedAudio.looping.delete(this);
    this.onEnd?.();
  }
}
