import {
  type Child,
  caption,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  listWell,
  type Options,
  picture,
  title,
  wellHills,
} from '../../kit.ts';
import { drifting } from './drifting.ts';

export interface RecordPage {
  heading: string;
  /** A picture of the vignettes, or any other of about that size. */
  figure: string;
  /** What the records are, and a second line about them. */
  lead: string;
  hint: string;
  /** Of the list. */
  bottom?: number;
}

const BAND = { top: 166, height: 156 };
/** Where the rows of a `recordPage` lie: `scrollList(item, recordRows())`. */
export const recordRows = (bottom = 1222): Options => ({ top: 340, bottom, ...LIST_BODY });

/** Children to be spread behind a list of records: the frame, a band with a figure, and a well with faint hills. */
export function recordPage({ heading, figure, lead, hint, bottom }: RecordPage): Record<string, Child> {
  const rows = recordRows(bottom);
  const words = { left: 260, width: 390, ...LIST_TOP };
  return {
    frame: largeWindow(heading, LIST_BODY),
    band: picture('view-band', { ...BAND, ...LIST_TOP }),
    figure: drifting(figure, { center: 152, bottom: BAND.top + BAND.height + 8, size: 186, ...LIST_TOP }),
    lead: caption(lead, { ...words, y: 220, size: 36 }),
    hint: title(hint, { ...words, y: 276, size: 23 }),
    listWell: listWell(rows),
    hills: wellHills(rows.bottom),
  };
}
