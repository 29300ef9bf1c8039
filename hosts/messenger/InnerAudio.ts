import type { HostAudio } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { Voice } from '../../src/engine/platform/Platform.ts';
import { Signal } from './answers.ts';
import type { Messenger } from './Messenger.ts';

/** How long any sound lasts on a mute phone. */
const MUTE_SOUND_MS = 1000;

/** One of the messenger's sound players. */
export class InnerAudio implements HostAudio {
  loop = false;
  autoplay = false;

  private readonly ended = new Signal();
  private readonly failed = new Signal<unknown>();
  readonly onEnded = this.ended.on;
  readonly onError = this.failed.on;

  private path = '';
  private level = 1;
  private sounding?: { voice?: Voice };

  constructor(private readonly host: Messenger) {
    host.players.add(this);
  }

  get isPlaying(): boolean {
    return this.sounding !== undefined;
  }

  get src(): string {
    return this.path;
  }

  set src(path: string) {
    this.path = path;
    if (this.autoplay) this.play();
  }

  get volume(): number {
    return this.level;
  }

  set volume(volume: number) {
    this.level = volume;
    this.sounding?.voice?.setVolume(volume);
  }

  play(): void {
    if (this.sounding) return;
    const { host } = this;
    const sounding: { voice?: Voice } = {};
    const finish = (tell: () => void) => {
      if (this.sounding !== sounding) return;
      this.stop();
      tell();
    };
    const end = () => finish(() => this.ended.send());
    const bytes = host.readFile(this.path);
    bytes.catch(failure => finish(() => this.failed.send(failure)));
    this.sounding = sounding;
    sounding.voice = host.hardware.sound?.(bytes, this.loop, end);
    sounding.voice?.setVolume(this.level);
    if (!sounding.voice && !this.loop) host.later(MUTE_SOUND_MS, end);
  }

  stop(): void {
    this.sounding?.voice?.stop();
    this.sounding = undefined;
  }

  /** The game seeks nothing but the start. */
  seek(): void {
    if (!this.sounding) return;
    this.stop();
    this.play();
  }

  destroy(): void {
    this.stop();
    this.host.players.delete(this);
  }
}
