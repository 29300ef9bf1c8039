import { insist } from '../../load/insist.ts';
import { StallTimeout } from '../../load/StallTimeout.ts';
import { FADE_OUT_MS, fade } from '../fader.ts';
import type { AudioOutput, SoundHandle, SoundRequest } from '../Platform.ts';
import { fetchBytes } from './webFiles.ts';

/**
 * Music has no finer sound. In a context that has, a piece takes twice the memory, and a frame waits twice as long until it
 * is handed over.
 */
const MUSIC_SAMPLE_RATE = 24_000;
/** Of 17 MB each: that of the scene, and that of the lobby, to which the player returns. */
const MAX_DECODED_MUSIC = 2;
/** A browser waits for ever for a download that has stalled. */
const STALL_TIMEOUT_MS = 20_000;

const SILENT_SOUND: SoundHandle = { setVolume: () => {}, stop: () => {} };

/** For a browser that has no sound to give. */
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

/** Nothing where the browser knows one rate only, or has no second context to give. */
function openMusicContext(): AudioContext | undefined {
  try {
    return new AudioContext({ sampleRate: MUSIC_SAMPLE_RATE });
  } catch {
    return undefined;
  }
}

/** Sound through Web Audio. Before the first touch a browser is silent: music and loops wait, effects are dropped. */
class WebAudio implements AudioOutput {
  private readonly effects = new Map<string, Promise<AudioBuffer>>();
  /** The last one used is the last. */
  private readonly music = new Map<string, Promise<AudioBuffer>>();
  private wasTouched = false;

  constructor(private readonly contexts: Record<SoundRequest['kind'], AudioContext>) {
    // Not only once: a phone call suspends the context again.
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
        // The first notes sound at the volume that was asked for, and not on the way to it.
        if (source) fade(gain, volume, context.currentTime);
        else gain.gain.value = volume;
      },
      stop: () => {
        stopped = true;
        const { currentTime, state } = context;
        fade(gain, 0, currentTime, FADE_OUT_MS);
        // What still waits for the first touch must not be heard when it comes.
        source?.stop(state === 'running' ? currentTime + FADE_OUT_MS / 1000 : 0);
      },
    };
  }

  /** A file that can't be read is fetched only once more: it may have been cut short, and the cache would keep it so. */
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
