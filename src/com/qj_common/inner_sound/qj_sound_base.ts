/** A sound player. Its two switches are 0 for off and 1 for on, and are on at every start. */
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
