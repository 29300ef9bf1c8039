import { type Child, caption, type Options, picture, title } from '../../kit.ts';
import { drifting } from './drifting.ts';

export interface HeadBand {
  /** A picture of the vignettes, or any other of about that size. */
  figure: string;
  /** What the window holds, and a second line about it. */
  lead: string;
  hint: string;
}

const BAND = { top: 166, height: 156 };

/** Children to be spread at the top of a large window: a view, a figure on its cloud, and two lines beside it. */
export function headBand({ figure, lead, hint }: HeadBand, placing: Options = {}): Record<string, Child> {
  const words = { left: 260, width: 390, ...placing };
  return {
    band: picture('view-band', { ...BAND, ...placing }),
    figure: drifting(figure, { center: 152, bottom: BAND.top + BAND.height + 8, size: 186, ...placing }),
    lead: caption(lead, { ...words, y: 220, size: 36 }),
    hint: title(hint, { ...words, y: 276, size: 23 }),
  };
}
