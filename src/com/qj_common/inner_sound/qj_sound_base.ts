/** Base class of the sound players. `bgmState` and `soundState` are 1 for on and 0 for off. Both are on at every start. */
export abstract class qj_sound_base {
  bgmState = 1;
  soundState = 1;

  abstract playMusic(url: string, loop: boolean, volume: number): void;
  abstract stopMusic(): void;
  abstract playSound(url: string, loop: boolean, volume: number): void;
  abstract stopSound(url: string): void;
  abstract setMusicVolume(volume: number): void;
  abstract setSoundVolume(volume: number): void;
}
