import { device } from '../host/device.ts';
import { loader } from '../load/loader.ts';
import { platform } from '../platform/current.ts';
import type { LoopPoints, SoundPlayer, SoundRequest } from '../platform/Platform.ts';
import { clock } from '../time/clock.ts';
import { SoundChannel } from './SoundChannel.ts';

export interface PlayOptions {
  loop?: boolean;
  /** Runs when the sound has ended by itself or can't be played, but not after it was stopped. */
  done?: () => void;
}

/** Plays one piece of music at a time, and any number of effects. Volumes go from 0 to 1. */
class Sound {
  /** The part of each music file that can be looped without a gap, by the file's address. */
  loopPoints: Readonly<Record<string, LoopPoints>> = {};
  /** If true, the music is silent while the game is in the background. */
  autoStopMusic = false;
  /** The engine time at which the game was last muted. */
  mutedAt = -Infinity;

  private readonly channels = new Set<SoundChannel>();
  /** Why the game is silent, for example the id of an ad that covers it. The game is heard while this is empty. */
  private readonly muteReasons = new Set<string>();
  private readonly volumes = { music: 1, effect: 1 };
  private music?: SoundChannel;

  get musicVolume(): number {
    return this.volumes.music;
  }

  set musicVolume(value: number) {
    this.volumes.music = value;
    this.applyVolumes();
  }

  get effectVolume(): number {
    return this.volumes.effect;
  }

  set effectVolume(value: number) {
    this.volumes.effect = value;
    this.applyVolumes();
  }

  /** Replaces the current music. If the same file is already playing in a loop, lets it go on. Loops by default. */
  playMusic(url: string, { loop = true, done }: PlayOptions = {}): SoundChannel {
    const { music } = this;
    if (loop && music?.playing && music.request.loop && music.request.url === loader.resolveUrl(url))
      return music;
    this.stopMusic();
    this.music = this.play('music', url, loop, done);
    return this.music;
  }

  stopMusic(): void {
    this.music?.stop();
  }

  playEffect(url: string, { loop = false, done }: PlayOptions = {}): SoundChannel {
    return this.play('effect', url, loop, done);
  }

  stopEffect(url: string): void {
    const address = loader.resolveUrl(url);
    for (const channel of this.channels) {
      if (channel.request.kind === 'effect' && channel.request.url === address) channel.stop();
    }
  }

  /** Silences music and effects until `unmute` is called with the same reason, or `unmuteAll`. */
  mute(reason: string): void {
    this.muteReasons.add(reason);
    this.mutedAt = clock.now;
    this.applyVolumes();
  }

  unmute(reason: string): void {
    if (!this.muteReasons.delete(reason)) return;
    this.applyVolumes();
    if (this.muteReasons.size === 0) platform().audio.resume?.();
  }

  unmuteAll(): void {
    for (const reason of this.muteReasons) this.unmute(reason);
  }

  /** Creates a separate sound player, which ignores the volumes of this class. Only the mini-game host has such players. */
  createPlayer(): SoundPlayer | undefined {
    return platform().audio.createPlayer?.(url => this.loopPoints[url]);
  }

  applyVolumes(): void {
    for (const channel of this.channels) channel.applyVolume();
  }

  private play(kind: SoundRequest['kind'], url: string, loop: boolean, done?: () => void): SoundChannel {
    const address = loader.resolveUrl(url);
    const loopPoints = Object.entries(this.loopPoints).find(
      ([key]) => loader.resolveUrl(key) === address,
    )?.[1];
    const channel = new SoundChannel(
      { url: address, kind, loop, loopPoints },
      () => this.masterVolume(kind),
      natural => {
        this.channels.delete(channel);
        if (natural) done?.();
      },
    );
    this.channels.add(channel);
    return channel;
  }

  private masterVolume(kind: SoundRequest['kind']): number {
    const isInBackground = kind === 'music' && this.autoStopMusic && !device.inForeground;
    return isInBackground || this.muteReasons.size > 0 ? 0 : this.volumes[kind];
  }
}

export const sound = new Sound();
