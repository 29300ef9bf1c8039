// Changes the volume of a Web Audio gain node gradually, because a sudden change causes a click.

export interface Fader {
  /** Some hosts lack `setTargetAtTime`. The volume changes suddenly there. */
  gain: { value: number; setTargetAtTime?(volume: number, when: number, pace: number): unknown };
}

export const FADE_OUT_MS = 150;
const VOLUME_CHANGE_MS = 50;
/** The volume approaches its target exponentially. After this many time constants, the remaining difference can't be heard. */
const TIME_CONSTANTS_PER_FADE = 5;

/** Changes the volume within `ms`. `now` is the current time of the node's audio context. */
export function fade({ gain }: Fader, volume: number, now: number, ms = VOLUME_CHANGE_MS): void {
  if (gain.setTargetAtTime) gain.setTargetAtTime(volume, now, ms / 1000 / TIME_CONSTANTS_PER_FADE);
  else gain.value = volume;
}
