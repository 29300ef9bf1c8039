import { type Child, edgeOf, ink, label, numbered, type Options, picture } from '../../kit.ts';
import { banner } from '../common/banner.ts';

const GODS = ['engine', 'gear', 'chassis', 'tyre', 'body'];

/** A banner that shows the five blessings and the god that they become together. */
export const recipe = (hint: string, options?: Options): Child =>
  banner(
    {
      ...numbered('god', GODS.length, index =>
        picture(`wufu_${GODS[index]}`, { center: 66 + index * 83, y: 58, size: 78 }),
      ),
      equals: label('=', { center: 462, y: 56, size: 48, edge: edgeOf('red') }),
      light: picture('halo', { center: 540, y: 74, size: 170 }),
      whole: picture('wufu-god', { center: 540, y: 72, size: 136 }),
      hint: ink(hint, { center: 244, width: 430, y: 121, color: '#fff3c4' }),
    },
    options,
  );
