// The volume of a Web Audio gain node, in a page and on the mini-game host. A sudden change of it is heard as a click.

export interface Fader {
  /** Where it knows no curves, the change is sudden. */
  gain: { value: number; setTargetAtTime?(volume: number, when: number, pace: number): unknown };
}

/** How long a sound takes to die away when it is stopped. */
export const FADE_OUT_MS = 150;
const VOLUME_CHANGE_MS = 50;
/** The curve has come so close to its end after 5 of its time constants that the rest cannot be heard. */
const TIME_CONSTANTS_PER_FADE = 5;

/** `now` is the time of the node's context. */
export function fade({ gain }: Fader, volume: number, now: number, ms = VOLUME_CHANGE_MS): void {
  if (gain.setTargetAtTime) gain.setTargetAtTime(volume, now, ms / 1000 / TIME_CONSTANTS_PER_FADE);
  else gain.value = volume;
}
