import { FADE_OUT_MS, fade } from '../fader.ts';
import type { AudioOutput, SoundRequest, Voice } from '../Platform.ts';
import { fetchBytes } from './webFiles.ts';

const SILENT: Voice = { setVolume: () => {}, stop: () => {} };

/** For a browser that has no sound to give. */
const MUTE: AudioOutput = {
  play({ loop }, ended) {
    if (!loop) ended();
    return SILENT;
  },
};

export function openAudio(): AudioOutput {
  try {
    return new WebAudio(new AudioContext());
  } catch (error) {
    console.warn('The browser has no sound:', error);
    return MUTE;
  }
}

/** Sound through Web Audio. Before the first touch a browser is silent: music and loops wait, effects are dropped. */
class WebAudio implements AudioOutput {
  private readonly effects = new Map<string, Promise<AudioBuffer>>();
  /** A decoded piece takes 20 MB, so only the last is kept. */
  private readonly music = new Map<string, Promise<AudioBuffer>>();
  private touched = false;

  constructor(private readonly context: AudioContext) {
    // Not only once: a phone call suspends the context again.
    const unlock = () => {
      this.touched = true;
      if (this.context.state !== 'running') this.context.resume().catch(() => {});
    };
    for (const type of ['pointerdown', 'pointerup', 'touchend', 'keydown']) {
      window.addEventListener(type, unlock, { capture: true });
    }
  }

  play(request: SoundRequest, ended: () => void): Voice {
    const locked = !this.touched && this.context.state !== 'running';
    if (locked && request.kind === 'effect' && !request.loop) {
      ended();
      return SILENT;
    }
    const gain = this.context.createGain();
    gain.gain.value = request.volume;
    let source: AudioBufferSourceNode | undefined;
    let stopped = false;
    const begin = (buffer: AudioBuffer) => {
      if (stopped) return;
      source = this.startSource(buffer, request, gain);
      source.onended = () => {
        gain.disconnect();
        if (!stopped) ended();
      };
    };
    this.decoded(request).then(begin).catch(ended);
    return {
      setVolume: volume => {
        // The first notes sound at the volume that was asked for, and not on the way to it.
        if (source) fade(gain, volume, this.context.currentTime);
        else gain.gain.value = volume;
      },
      stop: () => {
        stopped = true;
        const { currentTime, state } = this.context;
        fade(gain, 0, currentTime, FADE_OUT_MS);
        // What still waits for the first touch must not be heard when it comes.
        source?.stop(state === 'running' ? currentTime + FADE_OUT_MS / 1000 : 0);
      },
    };
  }

  private startSource(buffer: AudioBuffer, { loop, loopPoints }: SoundRequest, gain: GainNode) {
    const source = this.context.createBufferSource();
    source.buffer = buffer;
    source.loop = loop;
    if (loopPoints) {
      source.loopStart = loopPoints.start;
      source.loopEnd = loopPoints.start + loopPoints.length;
    }
    source.connect(gain).connect(this.context.destination);
    source.start(0, loopPoints?.start ?? 0, loop ? undefined : loopPoints?.length);
    return source;
  }

  private decoded({ url, kind }: SoundRequest): Promise<AudioBuffer> {
    const cache = kind === 'music' ? this.music : this.effects;
    const known = cache.get(url);
    if (known) return known;
    if (kind === 'music') cache.clear();
    const buffer = fetchBytes(url).then(bytes => this.context.decodeAudioData(bytes));
    cache.set(url, buffer);
    buffer.catch(() => cache.delete(url));
    return buffer;
  }
}
