import {
  type Box,
  button,
  type Child,
  COLOR,
  detail,
  inputField,
  loader,
  type Options,
  picture,
  price,
  put,
  scene,
  scrollList,
  sum,
  type TextOptions,
  title,
  widthOf,
} from '../kit.ts';
import { kindOf, type ListedChild, standsFor } from '../names.ts';
import type { Cell } from './flow.ts';
import { control, controlSize } from './forms/controls.ts';
import type { Sketch } from './Sketch.ts';
import { LISTS_ACROSS, SCROLLING } from './tables/shapes.ts';
import { captionOf, labelOf, pictureOf, wordsOf } from './wording.ts';

export const SECTION = {
  tabs: 0,
  pictures: 1,
  sum: 2,
  texts: 3,
  bars: 4,
  fields: 5,
  cards: 6,
  lists: 7,
  own: 8,
  pager: 9,
  buttons: 10,
  ways: 11,
  extra: 12,
};

/** Where cells stand. */
export interface Setting {
  width: number;
  ground: 'window' | 'item' | 'landscape';
  /** Many things must fit: short texts stand two in a row and buttons are low. */
  dense?: boolean;
}

type Shape = Pick<Cell, 'section' | 'width' | 'height' | 'stretches'>;
const LEAST_LIST_HEIGHT = 200;

/** One cell for each child; placing it adds the child to the sketch. */
export function cellsOf(children: ListedChild[], sketch: Sketch, setting: Setting): Cell[] {
  const firstText = children.find(child => kindOf(child).endsWith('text'));
  const ordered = children.toSorted((a, b) => placeInRow(a, sketch) - placeInRow(b, sketch));
  return ordered.map(child => {
    const kind = kindOf(child);
    const on = sketch.pagesOf(child.name);
    if (kind.endsWith('text')) return { on, ...textCell(child, sketch, setting, child === firstText) };
    if (kind === 'input') return { on, ...inputCell(child, sketch, setting) };
    const [shape, make] =
      kind === 'list' ? listCell(child, sketch, setting) : plainCell(child, sketch, setting);
    return { on, ...shape, place: (box, options) => sketch.add(child.name, make({ box, ...options })) };
  });
}

/** The main button comes last, the page number between its arrows, a code after its phone number. */
function placeInRow(child: ListedChild, sketch: Sketch): number {
  return Number(
    /^(t_code|btn_getCode)$/.test(child.name) ||
      /^(gold|video|right)$/.test(labelOf(child, sketch)?.look ?? ''),
  );
}

export function decoration(
  sketch: Sketch,
  shape: Shape,
  make: (options: Options & { box: Box }) => Child,
): Cell {
  return { ...shape, place: (box, options) => sketch.decorate(make({ box, ...options })) };
}

export function fixedWordsCell(words: string, sketch: Sketch, { width, ground }: Setting): Cell {
  const lines = Math.ceil(widthOf(words, 26) / (width - 72));
  const look: TextOptions = {
    align: ground === 'item' ? 'left' : 'center',
    lines: lines > 1 ? lines : undefined,
  };
  const shape = {
    section: SECTION.sum,
    width: width - 48,
    height: lines * 34 + (ground === 'item' ? 0 : 12),
  };
  return decoration(sketch, shape, options => title(words, { ...look, ...options }));
}

function textCell(child: ListedChild, sketch: Sketch, setting: Setting, isFirst: boolean): Cell {
  const { name, note = '' } = child;
  const { ground, dense } = setting;
  const caption = captionOf(child, sketch);
  const isAmount =
    !caption &&
    /^(t_count|t_number|t_money|t_num|txt_money|money|moneyNum)$/.test(name) &&
    !/:|：/.test(note);
  const isSum = isAmount && ground === 'window' && !dense;
  const lines = /wrap|<br|two lines|introduction|quotation|caller's (message|notice)|column tips/.test(note)
    ? 2
    : undefined;
  const isPage = name === 'txt_page';
  const isHalf =
    (dense || (caption && ground !== 'item')) && setting.width > 400 && !lines && kindOf(child) === 'text';
  const width = isPage ? 136 : isHalf ? (setting.width - 12) / 2 : setting.width;
  const isLeft = ground === 'item' && setting.width > 220;
  const plain = ground === 'window' || (isFirst && isLeft) ? title : detail;
  const role = ground === 'landscape' ? scene : isSum ? sum : isAmount ? price : plain;
  const size = isSum ? 72 : role === price ? 32 : role === title && !dense ? 26 : 21;
  const look: TextOptions = { size, lines, align: isLeft ? 'left' : 'center' };
  if (isSum && /coins/.test(note)) look.color = COLOR.coins;
  return {
    section: isPage ? SECTION.pager : isSum ? SECTION.sum : SECTION.texts,
    width,
    height: Math.ceil(size * 1.3 * (lines ?? 1)),
    place([left, top, , height], options) {
      const lead = !caption ? 0 : isLeft ? widthOf(caption, size) + 4 : width / 2;
      if (caption)
        sketch.decorate(role(caption, { size, align: 'right', box: [left, top, lead, height], ...options }));
      const box: Box = [left + lead, top, width - lead, height];
      sketch.add(
        name,
        role(wordsOf(child, sketch), { ...look, ...(caption && { align: 'left' }), box, ...options }),
      );
    },
  };
}

function inputCell(child: ListedChild, sketch: Sketch, { dense }: Setting): Cell {
  return {
    section: SECTION.fields,
    width: dense ? 300 : 520,
    height: 80,
    place([left, top, width, height], options) {
      const placing = { center: left + width / 2, y: top + height / 2, width, height, ...options };
      const parts = inputField(child.name, wordsOf(child, sketch), placing);
      for (const [name, part] of Object.entries(parts)) sketch.add(name, part);
    },
  };
}

type Made = [Shape, (options: Options & { box: Box }) => Child];

function listCell(child: ListedChild, sketch: Sketch, { width }: Setting): Made {
  const item = standsFor(child)!;
  const size = sketch.sizeOf(item);
  const isAcross = sketch.isIn(LISTS_ACROSS, child.name);
  const least = SCROLLING.has(sketch.listed.name) ? 3 * LEAST_LIST_HEIGHT : LEAST_LIST_HEIGHT;
  const layout = isAcross ? 'row' : size.width * 2 < width ? 'grid' : 'column';
  const height = isAcross ? size.height + 14 : Math.max(least, size.height + 14);
  const gapY = size.height < 70 ? 6 : 12;
  return [
    { section: isAcross ? SECTION.cards : SECTION.lists, width, height, stretches: !isAcross },
    ({ box: [left, top, , height], ...options }) =>
      scrollList(item, {
        layout,
        gapY,
        align: 'center',
        left: left - 8,
        top,
        width: width + 16,
        height,
        ...options,
      }),
  ];
}

function plainCell(child: ListedChild, sketch: Sketch, setting: Setting): Made {
  const kind = kindOf(child);
  const component = standsFor(child);
  if (labelOf(child, sketch) || kind === 'button') return buttonCell(child, sketch, setting);
  if (component) return componentCell(child, component, sketch, setting);
  const side = Math.min(setting.width, kind === 'loader' ? 96 : 56);
  const shape = { section: SECTION.pictures, width: side, height: side };
  if (kind === 'graph')
    return [
      { ...shape, section: SECTION.buttons, width: 240, height: 92 },
      options => button('选这个', 'blue', options),
    ];
  if (kind === 'loader') return [shape, options => loader({ picture: pictureOf(child), ...options })];
  return [shape, options => picture(pictureOf(child) ?? 'icon-sparkles', options)];
}

function buttonCell(child: ListedChild, sketch: Sketch, setting: Setting): Made {
  const component = standsFor(child);
  const { words, look } = labelOf(child, sketch) ?? { words: undefined, look: 'entrance' };
  const own = component ? sketch.sizeOf(component) : controlSize(control(child.name, words, look));
  const sections: Record<string, number> = {
    tab: SECTION.tabs,
    left: SECTION.pager,
    right: SECTION.pager,
    quiet: SECTION.ways,
    help: SECTION.ways,
    cross: SECTION.ways,
    plus: SECTION.ways,
    entrance: SECTION.cards,
  };
  const section = child.name === 'btn_getCode' ? SECTION.fields : (sections[look] ?? SECTION.buttons);
  const isFace = section === SECTION.buttons || look === 'quiet';
  const height = !isFace
    ? own.height
    : Math.min(own.height, setting.ground === 'item' ? 64 : setting.dense ? 80 : 104);
  const width = Math.min(setting.width, Math.round((own.width * height) / own.height));
  const hasOwnWords = words?.includes('/') || !(isFace || look === 'tab');
  const told = component && sketch.hasTitle(component) && !hasOwnWords ? words : undefined;
  return [
    { section, width, height },
    options => (component ? put(component, told, options) : control(child.name, words, look, options)),
  ];
}

function componentCell({ name }: ListedChild, component: string, sketch: Sketch, setting: Setting): Made {
  const own = sketch.sizeOf(component);
  const stretches = SCROLLING.has(component) && !SCROLLING.has(sketch.listed.name);
  const sections: [boolean, number][] = [
    [/PageBtn|pageBtn|Switch/.test(component), SECTION.tabs],
    [name === 'extraRed', SECTION.extra],
    [/^(me|n84|myself|last_myself)$/.test(name), SECTION.own],
    [stretches, SECTION.lists],
    [/^(head|comp_one)/.test(component), SECTION.pictures],
    [own.height < 40 && own.width > 100, SECTION.bars],
  ];
  const section = sections.find(([holds]) => holds)?.[1] ?? SECTION.cards;
  const width = Math.min(
    section === SECTION.bars && setting.ground === 'item' ? 260 : own.width,
    setting.width,
  );
  const height = stretches ? LEAST_LIST_HEIGHT : own.height;
  return [{ section, width, height, stretches }, options => put(component, options)];
}
