import { type SoundPlayer, sound } from '../../../engine/index.ts';
import type { MessengerApi } from '../../../libs/other/tovik/index.ts';
import { qj_adapter } from '../../qj_adapter/qj_adapter.ts';
import { Dictionary } from '../../qj_utils/Dictionary.ts';
import { qj_sound_base } from './qj_sound_base.ts';

/** Plays through the messenger host's audio contexts: one for the music, and one kept for each effect. */
export class qj_sound_wx extends qj_sound_base {
  private musicUrl = '';
  private music?: SoundPlayer;
  private readonly effects = new Dictionary<string, SoundPlayer>();

  constructor(private readonly host: MessengerApi) {
    super();
  }

  playMusic(url: string, loop: boolean, volume: number): void {
    if (this.music && url === this.musicUrl) {
      Object.assign(this.music, { loop, volume }).play();
      return;
    }
    this.musicUrl = url;
    this.music?.destroy();
    this.music = Object.assign(this.createContext(), {
      autoplay: true,
      loop,
      volume,
      src: url,
    });
  }

  stopMusic(): void {
    this.music?.stop();
  }

  playSound(url: string, loop: boolean, volume: number): void {
    let effect = this.effects.getValue(url);
    if (!effect) {
      effect = Object.assign(this.createContext(), { src: url, volume, loop });
      this.effects.setValue(url, effect);
    } else if (qj_adapter.inst.onIOS()) effect.seek(0);
    else effect.stop();
    effect.play();
  }

  stopSound(url: string): void {
    this.effects.getValue(url)?.stop();
  }

  setMusicVolume(volume: number): void {
    if (this.music) this.music.volume = volume;
  }

  setSoundVolume(volume: number): void {
    for (const effect of this.effects.values) effect.volume = volume;
  }

  /** The host's bare contexts know neither our subpackages nor where our music loops. */
  private createContext(): SoundPlayer {
    return sound.createPlayer() ?? this.host.createInnerAudioContext();
  }
}
