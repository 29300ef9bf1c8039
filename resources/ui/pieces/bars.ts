import type { ProgressData } from '../../../src/ui/package/format.ts';
import type { Colour } from '../../pictures/kit/palette.ts';
import { picture, sizeIn, type TextOptions } from '../language/children.ts';
import { piece } from '../language/component.ts';
import type { Child, Options } from '../language/types.ts';
import { bar, COLOR, ink, widthOf } from './letters.ts';

export type PillLook = 'ink' | 'floating' | 'red' | 'jade';

export const pill = (look: PillLook = 'ink', options?: Options): Child => picture(`pill-${look}`, options);

/** The top of the highest controls in a scene. The game's version number stands above them. */
export const SCENE_TOP = 32;
/** The middle of a `hudBar` or a `tool` that begins at `SCENE_TOP`. */
export const TOP_ROW = SCENE_TOP + 32;

/** The dark bar at the top of a mini-game. Each has only one. */
export const hudBar = (options?: Options): Child => pill('ink', { height: 64, alpha: 0.82, ...options });

/** A dark field with an icon at its left end, for something that the player owns. Put the amount on it as an `ink` text. */
export function pillBar(icon: string, options: Options = {}): Child {
  const size = sizeIn(options, { width: 208, height: 54 });
  const children = {
    face: pill('floating'),
    emblem: picture(icon, { size: size.height * 1.16, left: -4 }),
  };
  return piece({ ...size, children }, options);
}

/** A dark field with an alarm clock and a few words. Put the time at its right end as `digits`. */
export function timerChip(lead = '', options: Options = {}): Child {
  const { height } = sizeIn(options, { width: 0, height: 42 });
  const { width } = sizeIn(options, { width: height + (lead ? widthOf(lead, 20) + 8 : 0) + 123, height });
  const children = {
    face: pill(),
    emblem: picture('icon-alarm-clock', { size: height - 6, left: 4 }),
    title: ink(lead, { size: 20, left: height + 2, color: COLOR.pale }),
  };
  return piece({ width, height, children }, options);
}

/**
 * A time or count that changes while it shows, on a dark field. All digits of its font have the same width, so the text doesn't
 * jump.
 */
export const digits = (words: string, options?: TextOptions): Child =>
  ink(words, { size: 24, color: COLOR.amber, changing: true, ...options });

const TITLE_TYPES = { percent: 0, fraction: 1, value: 2, 'fine percent': 4 } as const;

export interface BarOptions extends Options {
  /** Which text the bar shows in its child `title`. Without this, it has no `title`. */
  writes?: keyof typeof TITLE_TYPES;
}

/** A progress bar. Its children are `track`, `bar`, and `title` if it shows a text. */
export function progressBar(colour: Colour, { writes, ...options }: BarOptions = {}): Child {
  const { width, height } = sizeIn(options, { width: 260, height: 28 });
  const inset = Math.round(height / 10);
  const children: Record<string, Child> = {
    track: picture('bar'),
    bar: picture(`bar-${colour}`, { left: inset, right: width - inset, top: inset, bottom: height - inset }),
  };
  if (writes) children.title = bar({ size: Math.max(22, Math.round(height * 0.7)), changing: true });
  const progress: ProgressData | undefined = writes && { titleType: TITLE_TYPES[writes] };
  return piece({ kind: 'progress', width, height, progress, children }, options);
}
