import { insist } from '../../load/insist.ts';
import { StallTimeout } from '../../load/StallTimeout.ts';
import { FADE_OUT_MS, fade } from '../fader.ts';
import type { AudioOutput, SoundHandle, SoundRequest } from '../Platform.ts';
import { fetchBytes } from './webFiles.ts';

/** The sample rate of our music files. With the browser's usual rate, decoded music would take twice the memory. */
const MUSIC_SAMPLE_RATE = 24_000;
/** How many pieces of music stay decoded, with 17 MB each: those of the current scene and the lobby. */
const MAX_DECODED_MUSIC = 2;
/** A download is aborted if no data has arrived for this long. The browser itself would wait forever. */
const STALL_TIMEOUT_MS = 20_000;

const SILENT_SOUND: SoundHandle = { setVolume: () => {}, stop: () => {} };

/** Used if the browser can't play sounds. Sounds end at once, except loops. */
const NO_AUDIO: AudioOutput = {
  play({ loop }, ended) {
    if (!loop) ended();
    return SILENT_SOUND;
  },
};

export function openAudio(): AudioOutput {
  try {
    const effect = new AudioContext();
    return new WebAudio({ effect, music: openMusicContext() ?? effect });
  } catch (error) {
    console.warn('The browser has no sound:', error);
    return NO_AUDIO;
  }
}

/** Returns undefined if the browser doesn't support this sample rate or a second audio context. */
function openMusicContext(): AudioContext | undefined {
  try {
    return new AudioContext({ sampleRate: MUSIC_SAMPLE_RATE });
  } catch {
    return undefined;
  }
}

/**
 * Plays sounds with Web Audio. Browsers are silent until the player touches the page for the first time. Until then, music and
 * loops wait, and effects are skipped.
 */
class WebAudio implements AudioOutput {
  private readonly effects = new Map<string, Promise<AudioBuffer>>();
  /** Decoded music by address. The piece that was used last comes last. */
  private readonly music = new Map<string, Promise<AudioBuffer>>();
  private wasTouched = false;

  constructor(private readonly contexts: Record<SoundRequest['kind'], AudioContext>) {
    // Resume the audio at every touch, not only at the first, because a phone call suspends it again.
    const unlock = () => {
      this.wasTouched = true;
      for (const context of Object.values(contexts))
        if (context.state !== 'running') context.resume().catch(() => {});
    };
    for (const type of ['pointerdown', 'pointerup', 'touchend', 'keydown']) {
      window.addEventListener(type, unlock, { capture: true });
    }
  }

  play(request: SoundRequest, ended: () => void): SoundHandle {
    const context = this.contexts[request.kind];
    const locked = !this.wasTouched && context.state !== 'running';
    if (locked && request.kind === 'effect' && !request.loop) {
      ended();
      return SILENT_SOUND;
    }
    const gain = context.createGain();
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
    const loading = request.loop
      ? insist(
          () => this.decoded(request),
          () => !stopped,
        )
      : this.decoded(request);
    loading.then(buffer => buffer && begin(buffer)).catch(ended);
    return {
      setVolume: volume => {
        // Before the sound has started, set its volume at once. A fade would be heard in the first notes.
        if (source) fade(gain, volume, context.currentTime);
        else gain.gain.value = volume;
      },
      stop: () => {
        stopped = true;
        const { currentTime, state } = context;
        fade(gain, 0, currentTime, FADE_OUT_MS);
        // While the browser blocks sounds, stop at once. A fade-out would wait, and be heard when the player touches the
        // screen.
        source?.stop(state === 'running' ? currentTime + FADE_OUT_MS / 1000 : 0);
      },
    };
  }

  /**
   * Loads and decodes a sound. If decoding fails, fetches the file once more without the browser's cache, because the cached
   * file may be incomplete.
   */
  private async load({ url, kind, loopPoints }: SoundRequest, failed: () => void): Promise<AudioBuffer> {
    const stalled = new AbortController();
    const stallTimeout = new StallTimeout(STALL_TIMEOUT_MS, () => stalled.abort());
    const fetching = fetchBytes(url, { signal: stalled.signal, onProgress: () => stallTimeout.renew() });
    fetching.catch(failed).finally(() => stallTimeout.end());
    const decode = (bytes: ArrayBuffer) => this.contexts[kind].decodeAudioData(bytes);
    const decodeWhole = async (bytes: ArrayBuffer) => {
      const sound = await decode(bytes);
      if (loopPoints && sound.duration < loopPoints.start + loopPoints.length) throw new Error('Cut short');
      return sound;
    };
    return decodeWhole(await fetching).catch(async () => {
      const fetchingAgain = fetchBytes(url, { skipCache: true });
      fetchingAgain.catch(failed);
      return decode(await fetchingAgain);
    });
  }

  private startSource(buffer: AudioBuffer, { kind, loop, loopPoints }: SoundRequest, gain: GainNode) {
    const context = this.contexts[kind];
    const source = context.createBufferSource();
    source.buffer = buffer;
    source.loop = loop;
    if (loopPoints) {
      source.loopStart = loopPoints.start;
      source.loopEnd = loopPoints.start + loopPoints.length;
    }
    source.connect(gain).connect(context.destination);
    source.start(0, loopPoints?.start ?? 0, loop ? undefined : loopPoints?.length);
    return source;
  }

  private decoded(request: SoundRequest): Promise<AudioBuffer> {
    const { url, kind } = request;
    const cache = kind === 'music' ? this.music : this.effects;
    const buffer = cache.get(url) ?? this.load(request, () => cache.delete(url));
    cache.delete(url);
    cache.set(url, buffer);
    if (this.music.size > MAX_DECODED_MUSIC) this.music.delete([...this.music.keys()][0]);
    return buffer;
  }
}
