import {
  type Child,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  listWell,
  type Options,
  wellHills,
} from '../../kit.ts';
import { type HeadBand, headBand } from './headBand.ts';

export interface RecordPage extends HeadBand {
  heading: string;
  /** Of the list. */
  bottom?: number;
}

/** Where the rows of a `recordPage` lie: `scrollList(item, recordRows())`. */
export const recordRows = (bottom = 1222): Options => ({ top: 340, bottom, ...LIST_BODY });

/** Children to be spread behind a list of records: the frame, a band with a figure, and a well with faint hills. */
export function recordPage({ heading, bottom, ...band }: RecordPage): Record<string, Child> {
  const rows = recordRows(bottom);
  return {
    frame: largeWindow(heading, LIST_BODY),
    ...headBand(band, LIST_TOP),
    listWell: listWell(rows),
    hills: wellHills(rows.bottom),
  };
}
