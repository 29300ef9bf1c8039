// Formats the names and portraits of other players for lists. Before you put a name into a text with markup, also pass it
// through `plainName`, which replaces markup characters.
import type { Loader } from '../../../../ui/index.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { builtInPortraitPath } from '../../../utils/builtInPortraitPath.ts';

const MAX_UNCUT_LENGTH = 6;
const MAX_NAME_WIDTH = 12;
const FIRST_LETTERS_COUNT = 7;

/** Cuts a name after 6 Chinese characters, or after 12 letters and digits. */
export function shortName(name: string): string {
  if (name.length <= MAX_UNCUT_LENGTH) return name;
  let kept = '';
  let width = 0;
  for (const sign of name) {
    if (width >= MAX_NAME_WIDTH) break;
    kept += sign;
    width += /[a-z\d]/i.test(sign) ? 1 : 2 * sign.length;
  }
  return kept;
}

/** Returns the first 7 characters. Drops the last one if it is half an emoji. */
export const firstLetters = (name: string): string =>
  name.slice(0, FIRST_LETTERS_COUNT).replace(/[\ud800-\udbff]$/, '');

/**
 * Shows a player's portrait. `head` is the number of a built-in portrait or a picture's URL, which can be URI-encoded. Anything
 * else shows the default portrait.
 */
export function showHead(loader: Loader, head: unknown): void {
  const address = numberOf(head) === undefined ? decodedAddress(head) : builtInPortraitPath(head);
  loader.url = address || `${GameDef.PACKAGENAME}defaultHead`;
}

function decodedAddress(head: unknown): string | undefined {
  if (typeof head !== 'string') return undefined;
  try {
    return head.includes('/') ? head : decodeURIComponent(head);
  } catch {
    return undefined;
  }
}
