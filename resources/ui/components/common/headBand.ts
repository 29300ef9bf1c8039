import { type Child, caption, type Options, picture, title } from '../../kit.ts';
import { drifting } from './drifting.ts';

export interface HeadBand {
  /** The name of a picture. It should have about the size of those for `vignette`. */
  figure: string;
  /**
   * `lead` is the large line, which says what the window is for. `hint` is the small line below it, which gives an explanation.
   */
  lead: string;
  hint: string;
}

const BAND = { top: 166, height: 156 };

/**
 * Returns the children for the top of a large window: a strip of landscape, a floating figure, and two lines of text beside it.
 */
export function headBand({ figure, lead, hint }: HeadBand, placing: Options = {}): Record<string, Child> {
  const words = { left: 260, width: 390, ...placing };
  return {
    band: picture('view-band', { ...BAND, ...placing }),
    figure: drifting(figure, { center: 152, bottom: BAND.top + BAND.height + 8, size: 186, ...placing }),
    lead: caption(lead, { ...words, y: 220, size: 36 }),
    hint: title(hint, { ...words, y: 276, size: 23 }),
  };
}
