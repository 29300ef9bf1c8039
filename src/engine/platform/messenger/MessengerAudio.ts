import type { AudioOutput, LoopPointsOf, SoundHandle, SoundPlayer, SoundRequest } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';
import { PackagedPlayer } from './PackagedPlayer.ts';
import type { Packages } from './Packages.ts';
import { SharedAudio } from './SharedAudio.ts';

export class MessengerAudio implements AudioOutput {
  private readonly sharedAudio: SharedAudio;

  constructor(host: MiniGameHost, packages: Packages) {
    this.sharedAudio = new SharedAudio(host, packages);
  }

  /** Plays a sound with a new player. The player is deleted after the sound, because the host allows only a few. */
  play({ url, loop, volume, loopPoints }: SoundRequest, ended: () => void): SoundHandle {
    const player = Object.assign(new PackagedPlayer(this.sharedAudio, () => loopPoints), {
      src: url,
      loop,
      volume,
    });
    player.onEnd = () => {
      player.destroy();
      ended();
    };
    player.play();
    return {
      setVolume: level => {
        player.volume = level;
      },
      stop: () => player.destroy(),
    };
  }

  resume(): void {
    this.sharedAudio.resume();
  }

  createPlayer(loopPointsOf: LoopPointsOf): SoundPlayer {
    return new PackagedPlayer(this.sharedAudio, loopPointsOf);
  }
}
