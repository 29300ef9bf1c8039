import type { AudioOutput, LoopPointsOf, SoundPlayer, SoundRequest, Voice } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';
import { PackagedPlayer } from './PackagedPlayer.ts';
import type { Packages } from './Packages.ts';
import { Studio } from './Studio.ts';

export class MessengerAudio implements AudioOutput {
  private readonly studio: Studio;

  constructor(host: MiniGameHost, packages: Packages) {
    this.studio = new Studio(host, packages);
  }

  /** The host has few players to give, so each sound returns its own. */
  play({ url, loop, volume, loopPoints }: SoundRequest, ended: () => void): Voice {
    const player = Object.assign(new PackagedPlayer(this.studio, () => loopPoints), {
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

  createPlayer(loopPointsOf: LoopPointsOf): SoundPlayer {
    return new PackagedPlayer(this.studio, loopPointsOf);
  }
}
