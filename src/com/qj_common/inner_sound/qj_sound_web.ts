import { sound } from '../../../engine/index.ts';
import { qj_sound_base } from './qj_sound_base.ts';

/** Plays sounds through the engine, in the native shells and in the browser. */
export class qj_sound_web extends qj_sound_base {
  playMusic(url: string, loop: boolean, volume: number): void {
    sound.playMusic(url, { loop }).volume = volume;
  }

  stopMusic(): void {
    sound.stopMusic();
  }

  playSound(url: string, loop: boolean, volume: number, done?: () => void): void {
    sound.playEffect(url, { loop, done }).volume = volume;
  }

  stopSound(url: string): void {
    sound.stopEffect(url);
  }

  setMusicVolume(volume: number): void {
    sound.musicVolume = volume;
  }

  setSoundVolume(volume: number): void {
    sound.effectVolume = volume;
  }
}
