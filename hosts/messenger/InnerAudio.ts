import type { HostAudio } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { SoundHandle } from '../../src/engine/platform/Platform.ts';
import { Signal } from './answers.ts';
import type { Messenger } from './Messenger.ts';

/** How long each sound takes on a simulated phone that can't play sounds. */
const SOUND_MS_WITHOUT_AUDIO = 1000;

/** A simulated sound player of the messenger. It holds one sound, and can play it several times. */
export class InnerAudio implements HostAudio {
  loop = false;
  autoplay = false;

  private readonly ended = new Signal();
  private readonly failed = new Signal<unknown>();
  readonly onEnded = this.ended.on;
  readonly onError = this.failed.on;

  private path = '';
  private level = 1;
  private currentPlay?: { voice?: SoundHandle };

  constructor(private readonly host: Messenger) {
    host.players.add(this);
  }

  get isPlaying(): boolean {
    return this.currentPlay !== undefined;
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
    this.currentPlay?.voice?.setVolume(volume);
  }

  play(): void {
    if (this.currentPlay) return;
    const { host } = this;
    const thisPlay: { voice?: SoundHandle } = {};
    const finish = (tell: () => void) => {
      if (this.currentPlay !== thisPlay) return;
      this.stop();
      tell();
    };
    const end = () => finish(() => this.ended.send());
    const bytes = host.readFile(this.path);
    bytes.catch(failure => finish(() => this.failed.send(failure)));
    this.currentPlay = thisPlay;
    thisPlay.voice = host.hardware.sound?.(bytes, this.loop, end);
    thisPlay.voice?.setVolume(this.level);
    if (!thisPlay.voice && !this.loop) host.later(SOUND_MS_WITHOUT_AUDIO, end);
  }

  stop(): void {
    this.currentPlay?.voice?.stop();
    this.currentPlay = undefined;
  }

  /** Starts the sound again from the beginning. The game never seeks another position. */
  seek(): void {
    if (!this.currentPlay) return;
    this.stop();
    this.play();
  }

  destroy(): void {
    this.stop();
    this.host.players.delete(this);
  }
}
