// The line below the top bars. It shows news about other players, or tips if there is no news.
import { type Child, component, ink, type Options, passing, picture, piece, pill } from '../../kit.ts';

const SIZE = { width: 496, height: 38 };
const WORDS = { size: 20, left: 44, right: 480, align: 'center' } as const;
const LONGEST_NEWS = 760;

const face = () => pill('ink', { alpha: 0.62 });
const emblem = (icon: string) => picture(icon, { size: 30, left: 10 });

export const tip = (icon: string, words: string, options?: Options): Child =>
  piece({ ...SIZE, children: { face: face(), emblem: emblem(icon), title: ink(words, WORDS) } }, options);

export const newcashTips = component('newcashTips', {
  ...SIZE,
  children: {
    face: face(),
    emblem: emblem('icon-wrapped-gift'),
    newcashLabel: ink({ ...WORDS, rich: true }),
  },
});

export const Broadcast = component('Broadcast', {
  ...SIZE,
  clip: true,
  children: {
    // The news contains dark red and dark blue words, which would be hard to read on a paler band.
    face: pill('ink', { color: '#6f6a8c' }),
    n2: ink({ size: 20, left: SIZE.width, width: LONGEST_NEWS, rich: true }),
    cap: pill('ink', { color: '#6f6a8c', left: 0, width: 52, height: SIZE.height }),
    emblem: emblem('icon-loudspeaker'),
  },
  transitions: { t0: passing('n2', SIZE.width + LONGEST_NEWS) },
});
