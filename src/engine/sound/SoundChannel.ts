import { platform } from '../platform/current.ts';
import type { SoundHandle, SoundRequest } from '../platform/Platform.ts';
import { clock } from '../time/clock.ts';

/** Controls a sound that is playing. Each time a sound is played, it gets a new channel. */
export class SoundChannel {
  playing = true;

  private ownVolume = 1;
  private readonly voice?: SoundHandle;

  constructor(
    readonly request: Omit<SoundRequest, 'volume'>,
    private readonly masterVolume: () => number,
    private readonly onEnd: (natural: boolean) => void,
  ) {
    const ended = () => clock.post(() => this.end(true));
    if (request.url) this.voice = platform().audio.play({ ...request, volume: masterVolume() }, ended);
    else ended();
  }

  /** From 0 to 1. Multiplied by the general volume of music or effects. */
  get volume(): number {
    return this.ownVolume;
  }

  set volume(value: number) {
    this.ownVolume = value;
    this.applyVolume();
  }

  applyVolume(): void {
    if (this.playing) this.voice?.setVolume(this.ownVolume * this.masterVolume());
  }

  /** Stops the sound. Its `done` callback doesn't run. */
  stop(): void {
    if (this.playing) this.voice?.stop();
    this.end(false);
  }

  private end(natural: boolean): void {
    if (!this.playing) return;
    this.playing = false;
    this.onEnd(natural);
  }
}
