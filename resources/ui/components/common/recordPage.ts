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
  /** Lower end of the list. */
  bottom?: number;
}

/** The place of the list on a `recordPage`: `scrollList(item, recordRows())`. */
export const recordRows = (bottom = 1222): Options => ({ top: 340, bottom, ...LIST_BODY });

/** Returns the children behind a list of records: the window's frame, the header with a figure, and the field for the list. */
export function recordPage({ heading, bottom, ...band }: RecordPage): Record<string, Child> {
  const rows = recordRows(bottom);
  return {
    frame: largeWindow(heading, LIST_BODY),
    ...headBand(band, LIST_TOP),
    listWell: listWell(rows),
    hills: wellHills(rows.bottom),
  };
}
