import { clock } from '../../../engine/index.ts';
import { messenger } from '../../../libs/other/tovik/index.ts';
import { traceError } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import type { qj_sound_base } from './qj_sound_base.ts';
import { qj_sound_web } from './qj_sound_web.ts';
import { qj_sound_wx } from './qj_sound_wx.ts';

/**
 * The same sound isn't played again within this time. For example, a button and the window that it closes play the same sound.
 */
const MIN_REPEAT_MS = 30;

/** Plays music and sound effects, if the player has switched them on in the settings. */
export class qj_common_sound {
  private readonly _player: qj_sound_base;
  private readonly _startedAt = new Map<string, number>();

  constructor(common: Framework) {
    this._player = common.platform.iswxgame ? new qj_sound_wx(messenger()!) : new qj_sound_web();
  }

  get bgmState(): number {
    return this._player.bgmState;
  }

  set bgmState(state: number) {
    this._player.bgmState = state;
  }

  get soundState(): number {
    return this._player.soundState;
  }

  set soundState(state: number) {
    this._player.soundState = state;
  }

  playMusic(url: string, loop = true, volume = 1): void {
    if (this.bgmState) playOrLogFailure('playMusic', () => this._player.playMusic(url, loop, volume));
  }

  stopMusic(): void {
    this._player.stopMusic();
  }

  playSound(url: string, loop = false, volume = 1): void {
    if (!this.soundState || clock.now - (this._startedAt.get(url) ?? -MIN_REPEAT_MS) < MIN_REPEAT_MS) return;
    this._startedAt.set(url, clock.now);
    playOrLogFailure('playSound', () => this._player.playSound(url, loop, volume));
  }

  stopSound(url: string): void {
    this._startedAt.delete(url);
    this._player.stopSound(url);
  }

  setMusicVolume(volume: number): void {
    this._player.setMusicVolume(volume);
  }

  setSoundVolume(volume: number): void {
    this._player.setSoundVolume(volume);
  }
}

/** Catches errors of the sound player. Otherwise the tap that caused the sound would do nothing. */
function playOrLogFailure(method: string, play: () => void): void {
  try {
    play();
  } catch (error) {
    traceError('qj_common_sound::', method, '->', error);
  }
}
