import type { AudioOutput, SoundHandle, SoundRequest } from '../Platform.ts';
import type { DelayedResults } from './DelayedResults.ts';
import type { FileLookup, HeadlessFile } from './HeadlessFiles.ts';

export interface PlayedSound extends SoundRequest {
  /** Milliseconds since the start of the run. */
  startedAt: number;
  playing: boolean;
}

/** Records which sounds are played, and ends each sound after its duration. */
export class HeadlessAudio implements AudioOutput {
  readonly played: PlayedSound[] = [];

  constructor(
    private readonly lookUp: FileLookup,
    private readonly results: DelayedResults,
  ) {}

  play(request: SoundRequest, ended: () => void): SoundHandle {
    const sound: PlayedSound = { ...request, startedAt: this.results.now, playing: true };
    this.played.push(sound);
    const lengthOf = (file: HeadlessFile) => {
      if (file && request.loop) return Infinity;
      return file && 'duration' in file ? file.duration : 0;
    };
    const end = () => {
      if (sound.playing) ended();
      sound.playing = false;
    };
    this.results.request(() => this.lookUp(request.url), end, lengthOf);
    return {
      setVolume: volume => {
        sound.volume = volume;
      },
      stop: () => {
        sound.playing = false;
      },
    };
  }
}
