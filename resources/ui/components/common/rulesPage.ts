import { breakLines } from '../../../../src/engine/text/lineBreaks.ts';
import {
  button,
  type Child,
  CONTENT,
  component,
  cross,
  type Draft,
  detail,
  iconTile,
  largeWindow,
  paper,
  piece,
  put,
  type Size,
  WINDOW_CORNER,
  word,
} from '../../kit.ts';

/** The text can contain markup. */
export type Rule = [heading: string, text: string, picture: string];

export interface RulesOptions {
  /** Name of the button below the rules. */
  confirm?: string;
  /** Shows the progress of the extra packet (the component `extraRed`) below the rules. */
  extraRed?: boolean;
  /**
   * If the game reads the rules from the window: the names of the child and of the component that contain them. The rules are
   * the component's child `n0`.
   */
  holder?: [child: string, component: string];
}

const SIZE = 22;
const LINE = 29;
const TEXT = { left: 118, top: 50, width: 22 * SIZE + 6 };
const GAP = 10;
const EXTRA_RED = 204;
/** Largest height of the window's frame that fits on the stage. */
const LARGEST = 1164;
/** The last line of a text must have at least this many characters, including the full stop. */
const FEWEST_LETTERS = 4;

/**
 * Returns the number of lines that a text needs, and its width. If the last line is too short, makes the text narrower until
 * more characters move there.
 */
function wrapped(words: string) {
  const letters = [...words.replace(/\[.*?\]/g, '')].map(letter => ({
    letter,
    advance: letter > '\u2000' ? SIZE : SIZE * 0.56,
  }));
  let { width } = TEXT;
  let lines = breakLines(letters, width, 0);
  while (lines.length > 1 && lines.at(-1)!.length < FEWEST_LETTERS) {
    width -= SIZE;
    lines = breakLines(letters, width, 0);
  }
  return { width, lines: lines.length };
}

/** Returns cards with the rules, one below the other, as wide as the content of a window. */
function ruleCards(rules: Rule[]): Draft & Size {
  const children: Record<string, Child> = {};
  let top = 0;
  rules.forEach(([heading, words, emblem], index) => {
    const { width, lines } = wrapped(words);
    const height = Math.max(108, TEXT.top + lines * LINE + 12);
    const text = { ...TEXT, width, height: lines * LINE, size: SIZE, lines, rich: true };
    const lift = lines === 1 ? 6 : 0;
    const card = {
      face: paper(),
      tile: iconTile(emblem, { left: 14 }),
      heading: word(heading, { left: TEXT.left, y: 29 + lift, size: 28 }),
      rule: detail(words, { ...text, top: TEXT.top + lift, valign: 'top' }),
    };
    children[`rule${index}`] = piece({ width: CONTENT.width, height, children: card }, { top });
    top += height + GAP;
  });
  return { width: CONTENT.width, height: top - GAP, children };
}

/** A window with rules. Its height depends on the length of the rules. */
export function rulesPage(name: string, heading: string, rules: Rule[], options: RulesOptions = {}) {
  const { confirm = 'btn_iknow', extraRed, holder } = options;
  const cards = ruleCards(rules);
  const height = 72 + cards.height + (extraRed ? 144 + EXTRA_RED + 34 : 164);
  if (height > LARGEST)
    throw new Error(`The rules of ${name} are ${height - LARGEST} px too long for the stage`);
  const top = Math.max(92, Math.round((1280 - height) * 0.46));
  const room = { top: top + 72 };
  const foot = room.top + cards.height;
  const body: Draft = { ...cards, children: { n0: piece(cards) } };
  const page = component(name, {
    move: 0.46,
    children: {
      frame: largeWindow(heading, { top, bottom: top + height }),
      ...(holder ? { [holder[0]]: put(holder[1], room) } : { rules: piece(cards, room) }),
      [confirm]: button('我知道了', 'gold', { width: 420, y: foot + 74 }),
      ...(extraRed && { extraRed: put('extraRed', { top: foot + 144 }) }),
      btn_back: cross({ ...WINDOW_CORNER, y: top + 2 }),
    },
  });
  return holder ? [page, component(holder[1], body)] : [page];
}
