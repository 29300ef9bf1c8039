import {
  button,
  type Child,
  CONTENT,
  component,
  cross,
  type Draft,
  detail,
  edgeOf,
  label,
  largeWindow,
  picture,
  piece,
  pill,
  put,
  WINDOW_CORNER,
  well,
  widthOf,
  word,
} from '../../kit.ts';

/** A numbered paragraph, or one with a heading and maybe a picture in place of the number. Texts may hold markup. */
export type Rule = string | [heading: string, text: string, icon?: string];

export interface RulesOptions {
  /** The name of the cross, or false for none. */
  cross?: string | false;
  /** The name of the button at the foot, or false for none. */
  confirm?: string | false;
  /** With the bar of the extra red packet, `extraRed`. */
  extraRed?: boolean;
  /** For a window that reads the rules: the names of the child and of the component that hold them, as `n0`. */
  holder?: [child: string, component: string];
}

const SIZE = 24;
const LINE = SIZE * 1.3;
const MARGIN = 24;
const GAP = 22;
const HEADING = 42;
const EXTRA_RED = 204;
/** From the ribbon's top to the frame's foot, the stage has this much. */
const LARGEST = 1164;

/** The paragraphs one beneath the other, as wide as a window's content. */
function rulesText(rules: Rule[]): Draft & { height: number } {
  const children: Record<string, Child> = {};
  let top = MARGIN;
  rules.forEach((rule, index) => {
    const [heading, words, icon] = typeof rule === 'string' ? ['', rule] : rule;
    const left = icon ? 108 : 72;
    const width = CONTENT.width - left - MARGIN;
    const linesOf = (part: string) => Math.ceil(widthOf(part.replace(/\[.*?\]/g, ''), SIZE) / (width - SIZE));
    const lines = words.split('<br/>').reduce((total, part) => total + linesOf(part), 0);
    const number = { face: pill('jade'), title: label(`${index + 1}`, { size: 22, edge: edgeOf('jade') }) };
    children[`mark${index}`] = icon
      ? picture(icon, { center: 58, y: top + 36, size: 68 })
      : piece({ width: 34, height: 34, children: number }, { left: MARGIN, top });
    if (heading) children[`heading${index}`] = word(heading, { left, y: top + 17, width });
    if (heading) top += HEADING;
    const height = Math.ceil(lines * LINE);
    children[`rule${index}`] = detail(words, {
      left,
      top,
      width,
      height,
      size: SIZE,
      lines,
      valign: 'top',
      rich: true,
    });
    top += height + GAP;
  });
  return { width: CONTENT.width, height: top - GAP + MARGIN, children };
}

/** A window of rules, as high as they need; what the stage has no room for is scrolled. */
export function rulesPage(name: string, heading: string, rules: Rule[], options: RulesOptions = {}) {
  const { cross: crossName = 'btn_back', confirm = 'btn_iknow', extraRed, holder } = options;
  const text = rulesText(rules);
  const around = 72 + (extraRed ? EXTRA_RED + 20 : 0) + (confirm ? 164 : 36);
  const height = Math.min(text.height, LARGEST - around);
  const top = Math.max(92, Math.round((1280 - height - around) * 0.46));
  const room = { top: top + 72, height };
  const bottom = top + height + around;
  const scrolled = { width: CONTENT.width, height, scroll: 'vertical' as const };
  const paragraphs = piece(text, { top: 0, move: 0 });
  const body: Draft =
    height < text.height
      ? { ...scrolled, children: { n0: paragraphs } }
      : { ...text, children: { n0: paragraphs } };
  const page = component(name, {
    move: 0.46,
    children: {
      frame: largeWindow(heading, { top, bottom }),
      field: well({ ...CONTENT, ...room }),
      ...(holder ? { [holder[0]]: put(holder[1], room) } : { rules: piece(body, room) }),
      ...(extraRed && { extraRed: put('extraRed', { top: room.top + height + 20 }) }),
      ...(confirm && { [confirm]: button('我知道了', 'gold', { width: 420, y: bottom - 88 }) }),
      ...(crossName && { [crossName]: cross({ ...WINDOW_CORNER, y: top + 2 }) }),
    },
  });
  return holder ? [page, component(holder[1], body)] : [page];
}
