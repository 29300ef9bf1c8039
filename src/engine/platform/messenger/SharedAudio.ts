import { FADE_OUT_MS, fade } from '../fader.ts';
import type { LoopPoints, SoundHandle, SoundPlayer } from '../Platform.ts';
import { type HostMixer, hostGlobals, type MiniGameHost } from './MiniGameHost.ts';
import type { Packages } from './Packages.ts';

/** Shared by all sound players. Contains the host's Web Audio, and restarts looping sounds after the host has paused them. */
export class SharedAudio {
  /**
   * Players that are looping. The host pauses them in the background and during phone calls and videos, and doesn't resume them
   * by itself.
   */
  readonly looping = new Set<SoundPlayer>();

  private readonly mixer?: HostMixer;
  /** The music that was decoded last. Only one piece is kept, because it takes 20 MB. */
  private decoded?: { url: string; samples: Promise<unknown> };

  constructor(
    readonly host: MiniGameHost,
    readonly packages: Packages,
  ) {
    this.mixer = host.createWebAudioContext?.();
    host.onHide(() => this.mixer?.suspend());
    host.onShow(() => this.resume());
    host.onAudioInterruptionEnd?.(() => this.resume());
  }

  get hasMixer(): boolean {
    return this.mixer !== undefined;
  }

  decode(url: string): Promise<unknown> {
    if (this.decoded?.url === url) return this.decoded.samples;
    const samples = this.packages
      .read(url)
      .then(bytes => new Promise((decoded, failed) => this.mixer!.decodeAudioData(bytes, decoded, failed)));
    this.decoded = { url, samples };
    samples.catch(() => {
      if (this.decoded?.samples === samples) this.decoded = undefined;
    });
    return samples;
  }

  loop(samples: unknown, { start, length }: LoopPoints, volume: number): SoundHandle {
    const mixer = this.mixer!;
    const fader = mixer.createGain();
    const source = mixer.createBufferSource();
    Object.assign(source, { buffer: samples, loop: true, loopStart: start, loopEnd: start + length });
    fader.gain.value = volume;
    source.connect(fader);
    fader.connect(mixer.destination);
    source.start(0, start);
    return {
      setVolume: level => fade(fader, level, mixer.currentTime),
      stop: () => {
        fade(fader, 0, mixer.currentTime, FADE_OUT_MS);
        hostGlobals.setTimeout(() => {
          source.stop();
          fader.disconnect();
        }, FADE_OUT_MS);
      },
    };
  }

  resume(): void {
    this.mixer?.resume();
    for (const player of this.looping) player.play();
  }
}
