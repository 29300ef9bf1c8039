import { type SoundPlayer, sound } from '../../../engine/index.ts';
import type { MessengerApi } from '../../../libs/other/tovik/index.ts';
import { qj_adapter } from '../../qj_adapter/qj_adapter.ts';
import { Dictionary } from '../../qj_utils/Dictionary.ts';
import { qj_sound_base } from './qj_sound_base.ts';

/** Plays sounds through the messenger. The music has one audio player, and each sound effect has its own. */
export class qj_sound_wx extends qj_sound_base {
  private _musicUrl = '';
  private _music?: SoundPlayer;
  private readonly _effects = new Dictionary<string, SoundPlayer>();

  constructor(private readonly _host: MessengerApi) {
    super();
  }

  playMusic(url: string, loop: boolean, volume: number): void {
    if (this._music && url === this._musicUrl) {
      Object.assign(this._music, { loop, volume }).play();
      return;
    }
    this._musicUrl = url;
    this._music?.destroy();
    this._music = Object.assign(this._createContext(), {
      autoplay: true,
      loop,
      volume,
      src: url,
    });
  }

  stopMusic(): void {
    this._music?.stop();
  }

  playSound(url: string, loop: boolean, volume: number): void {
    let effect = this._effects.getValue(url);
    if (!effect) {
      effect = Object.assign(this._createContext(), { src: url, volume, loop });
      this._effects.setValue(url, effect);
    } else if (qj_adapter.inst.onIOS()) effect.seek(0);
    else effect.stop();
    effect.play();
  }

  stopSound(url: string): void {
    this._effects.getValue(url)?.stop();
  }

  setMusicVolume(volume: number): void {
    if (this._music) this._music.volume = volume;
  }

  setSoundVolume(volume: number): void {
    for (const effect of this._effects.values) effect.volume = volume;
  }

  /** Prefers the engine's player, which knows the loop points of our music and finds files in subpackages. */
  private _createContext(): SoundPlayer {
    return sound.createPlayer() ?? this._host.createInnerAudioContext();
  }
}
