import type { Rect } from '../../../../engine/index.ts';
import { print } from '../log.ts';
import type { GifImage } from './GifImage.ts';
import { GifReader } from './GifReader.ts';
import { DAMAGED_GIF } from './gifWorker.ts';

const SHORTEST_DELAY_MS = 20;
const DEFAULT_DELAY_MS = 100;
const MAX_TITLE_LETTERS = 5;

interface AtlasEntry {
  /** The frame's number, followed by the file type, such as "3.png". */
  filename: string;
  frame: Record<'x' | 'y' | 'w' | 'h', number>;
}

export const readGif = (file: ArrayBuffer) => new GifReader(file, error => print(DAMAGED_GIF, error));

export const delayOf = ({ delay }: GifImage) => (delay < SHORTEST_DELAY_MS ? DEFAULT_DELAY_MS : delay);

/**
 * Returns the rectangles of all frames in an atlas file. Sorts them by frame number, unless `order` is 'listed'. Throws if the
 * file has another format.
 */
export function rectanglesIn(description: unknown, order: 'numbered' | 'listed' = 'numbered'): Rect[] {
  const entries = [...(description as { frames: AtlasEntry[] }).frames];
  const numberOf = ({ filename }: AtlasEntry) => Number.parseInt(filename, 10);
  if (order === 'numbered') entries.sort((a, b) => numberOf(a) - numberOf(b));
  return entries.map(({ frame: { x, y, w, h } }) => ({ x, y, width: w, height: h }));
}

/** Shortens the title so that it fits under an icon. */
export function shortTitle(title: string): string {
  const letters = [...title];
  return letters.length > MAX_TITLE_LETTERS
    ? `${letters.slice(0, MAX_TITLE_LETTERS - 1).join('')}...`
    : title;
}
