/*
 * Turns listed children into cells for a flow: a cell states its section, size and pages, and its
 * place function adds the child to the sketch once the flow has found a box. Texts and inputs
 * write their own place function because they may add several pieces, while the other kinds return
 * a shape and a function that makes one child. Sizes must be settled before placing, since the
 * flow computes its rows and heights from them.
 */
import {
  type Box,
  type Child,
  COLOR,
  detail,
  inputField,
  loader,
  type Options,
  picture,
  price,
  put,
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
import { FIXED_WORDS } from './tables/headings.ts';
import { LIST_ROWS, LISTS_ACROSS, SCROLLING } from './tables/shapes.ts';
import { captionOf, labelOf, pictureOf, sideOf, wordsOf } from './wording.ts';

/**
 * The numbers are the order from top to bottom, as the flow sorts by them. buttonCell also
 * compares them with Math.min, so moving a section past cards changes where the buttons of
 * scrolling screens go.
 */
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
  ground: 'window' | 'item';
  /** Many things must fit: short texts stand two in a row and buttons are low. */
  dense?: boolean;
}

type Shape = Pick<Cell, 'section' | 'width' | 'height' | 'stretches'>;
/**
 * Floor for a list without a fixed number of rows; on a screen in SCROLLING the floor is three
 * times as much, 600.
 */
const LEAST_LIST_HEIGHT = 200;
const MAIN_LOOKS = /^(gold|video)$/;

/** One cell for each child; placing it adds the child to the sketch. */
export function cellsOf(children: ListedChild[], sketch: Sketch, setting: Setting): Cell[] {
  // The key is 0 or 1 and the sort is stable, so children outside the pattern keep their listed
  // order and the chosen ones follow them. The caller's array stays as it was.
  const ordered = children.toSorted(
    (a, b) => placeInRow(a, sketch, setting) - placeInRow(b, sketch, setting),
  );
  // When fixed words already serve as the heading, no text counts as the first one, and so none in
  // an item is raised to the title style.
  const hasHeading = FIXED_WORDS.has(sketch.listed.name);
  const firstText = hasHeading ? undefined : ordered.find(child => kindOf(child).endsWith('text'));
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

/** The main button comes last, the page number between its arrows, a code after its phone number, a date after its event. */
function placeInRow(child: ListedChild, sketch: Sketch, { ground }: Setting): number {
  const last = ground === 'item' ? /^(t|txt)_time$/ : /^(t_code|btn_getCode)$/;
  return Number(last.test(child.name) || /^(gold|video|right)$/.test(labelOf(child, sketch)?.look ?? ''));
}

export function decoration(
  sketch: Sketch,
  shape: Shape,
  make: (options: Options & { box: Box }) => Child,
): Cell {
  return { ...shape, place: (box, options) => sketch.decorate(make({ box, ...options })) };
}

export function fixedWordsCell(words: string, sketch: Sketch, { width, ground }: Setting): Cell {
  // Words that measure 1000 at size 26 in a width of 720 have 648 to a line, which gives 2 lines
  // and, in a window, a height of 2 * 34 + 12 = 80.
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

/**
 * Name and note decide the style. An amount has neither a caption nor a colon in its note; it
 * becomes the large sum in a window that isn't dense and a price elsewhere. Being a sum implies
 * being an amount, so the sum must be tested first when the role is chosen.
 */
function textCell(child: ListedChild, sketch: Sketch, setting: Setting, isFirst: boolean): Cell {
  const { name, note = '' } = child;
  const { ground, dense } = setting;
  const caption = captionOf(child, sketch);
  const isAmount =
    !caption &&
    /^(t_count|t_number|t_money|t_num|txt_money|txt_hasnum|money|moneyNum)$/.test(name) &&
    !/:|：/.test(note);
  const isSum = isAmount && ground === 'window' && !dense;
  const lines = /wrap|<br|two lines|introduction|quotation|caller's (message|notice)|column tips/.test(note)
    ? 2
    : undefined;
  const isPage = name === 'txt_page';
  const words = wordsOf(child, sketch);
  const isShort = setting.width > 400 && !lines && kindOf(child) === 'text' && words.length < 14;
  const isHalf = isShort && (dense || (caption && ground !== 'item'));
  // In a width of 640 a half is (640 - 12) / 2 = 314, so two halves and the flow's gap of 12 fill
  // a row exactly. Changing the gap there without this 12 could push the second half into the next
  // row.
  const width = isPage ? 136 : isHalf ? (setting.width - 12) / 2 : setting.width;
  const isLeft = ground === 'item' && setting.width > 300;
  const plain = ground === 'window' || (isFirst && isLeft) ? title : detail;
  const role = isSum ? sum : isAmount ? price : plain;
  // The cell's height follows from this size: 26 needs ceil(33.8) = 34 on one line and ceil(67.6)
  // = 68 on two.
  const size = isSum ? 72 : role === price ? 32 : role === title && !dense ? 26 : 21;
  const look: TextOptions = { size, lines, align: isLeft ? 'left' : 'center' };
  if (isSum && /coins/.test(note)) look.color = COLOR.coins;
  return {
    section: isPage ? SECTION.pager : isSum ? SECTION.sum : SECTION.texts,
    width,
    height: Math.ceil(size * 1.3 * (lines ?? 1)),
    place([left, top, , height], options) {
      // The caption takes the front part of the box and the text the rest. In a left-aligned item
      // the caption gets the width of its words plus 4, otherwise half the box, so that both meet
      // in the middle.
      const lead = !caption ? 0 : isLeft ? widthOf(caption, size) + 4 : width / 2;
      if (caption)
        sketch.decorate(role(caption, { size, align: 'right', box: [left, top, lead, height], ...options }));
      const box: Box = [left + lead, top, width - lead, height];
      // The left alignment is spread after the look and overrides it, so a text behind a caption
      // starts right at the caption instead of being centred in its part.
      sketch.add(name, role(words, { ...look, ...(caption && { align: 'left' }), box, ...options }));
    },
  };
}

function inputCell(child: ListedChild, sketch: Sketch, { dense }: Setting): Cell {
  return {
    section: SECTION.fields,
    width: dense ? 300 : 520,
    height: 80,
    // The field may consist of several named parts, placed around one centre, hence the change
    // from the box's corner to its middle. The parts are added under their own names, not under
    // one name for the whole.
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
  // A grid needs room for more than two bare items: in a width of 640, items of 300 give a grid,
  // but items of 320 give a column because the comparison is strict.
  const layout = isAcross ? 'row' : size.width * 2 < width ? 'grid' : 'column';
  const gapY = size.height < 70 ? 6 : 12;
  const rows = isAcross ? 1 : sketch.entry(LIST_ROWS, child.name);
  // With 3 rows of items 100 high the list is 3 * (100 + 12) + 2 = 338 and keeps that height.
  // Without a row count it starts at the floor, or at one item plus 14 if that is higher, and
  // stretches.
  const height = rows ? rows * (size.height + gapY) + 2 : Math.max(least, size.height + 14);
  return [
    { section: isAcross ? SECTION.cards : SECTION.lists, width, height, stretches: !rows },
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

/**
 * Labels are asked first, so a labelled child becomes a button whatever its kind, and a component
 * without a label is placed as it is. What is left is a loader or a picture in a square no wider
 * than the setting, except that names ending in Name get a height of 64.
 */
function plainCell(child: ListedChild, sketch: Sketch, setting: Setting): Made {
  const kind = kindOf(child);
  const component = standsFor(child);
  if (labelOf(child, sketch) || kind === 'button') return buttonCell(child, sketch, setting);
  if (component) return componentCell(child, component, sketch, setting);
  const side = Math.min(setting.width, sideOf(child) ?? (kind === 'loader' ? 96 : 56));
  const shape = { section: SECTION.pictures, width: side, height: /Name$/.test(child.name) ? 64 : side };
  if (kind === 'loader') return [shape, options => loader({ picture: pictureOf(child), ...options })];
  return [shape, options => picture(pictureOf(child) ?? 'icon-sparkles', options)];
}

/** A main button and a lesser one share a row. */
function hasPair(sketch: Sketch): boolean {
  const looks = sketch.listed.children.map(child => labelOf(child, sketch)?.look ?? '');
  return (
    looks.some(look => MAIN_LOOKS.test(look)) && looks.some(look => /^(jade|blue|red|violet)$/.test(look))
  );
}

function buttonCell(child: ListedChild, sketch: Sketch, setting: Setting): Made {
  const component = standsFor(child);
  // Without a label a component keeps its own look and anything else becomes a gold button. The
  // size comes from the component, or from a trial control that is made here just to be measured.
  const { words, look } = labelOf(child, sketch) ?? { words: undefined, look: component ? 'own' : 'gold' };
  const own = component ? sketch.sizeOf(component) : controlSize(control(words, look));
  const sections: Record<string, number> = {
    left: SECTION.pager,
    right: SECTION.pager,
    quiet: SECTION.ways,
    help: SECTION.ways,
    cross: SECTION.ways,
    plus: SECTION.ways,
    own: SECTION.cards,
  };
  // The look decides the section, save that btn_getCode stays with the input fields. A look that
  // the table lacks counts as an ordinary button.
  const usual = child.name === 'btn_getCode' ? SECTION.fields : (sections[look] ?? SECTION.buttons);
  const isFace = usual === SECTION.buttons || look === 'quiet';
  // Below a list that scrolls with it nobody would find it.
  const section = SCROLLING.has(sketch.listed.name) ? Math.min(usual, SECTION.cards) : usual;
  // Faces are lowered to the height that the ground allows, and the width shrinks in proportion: a
  // button of 400 by 104 in an item becomes 64 high and 246 wide. Signs such as arrows and crosses
  // keep their height.
  const tallest = setting.ground === 'item' ? 64 : setting.dense ? 80 : 104;
  const height = isFace ? Math.min(own.height, tallest) : own.height;
  // In a pair the main button gets up to 336 and the lesser one up to 204, which makes 552 with
  // the gap, so both fit in one row where the setting is at least that wide.
  const widest =
    usual === SECTION.buttons && hasPair(sketch) ? (MAIN_LOOKS.test(look) ? 336 : 204) : setting.width;
  const width = Math.min(setting.width, widest, Math.round((own.width * height) / own.height));
  // Words with a slash hold one text per page and are left to the component itself. A single text
  // is passed on if the component has a title and is treated as a face.
  const hasOwnWords = words?.includes('/') || !isFace;
  const told = component && sketch.hasTitle(component) && !hasOwnWords ? words : undefined;
  return [
    { section, width, height },
    options => (component ? put(component, told, options) : control(words, look, options)),
  ];
}

function componentCell({ name }: ListedChild, component: string, sketch: Sketch, setting: Setting): Made {
  const own = sketch.sizeOf(component);
  // A scrolling component inside a screen that isn't in SCROLLING itself takes spare height,
  // starting from the least list height instead of its own.
  const stretches = SCROLLING.has(component) && !SCROLLING.has(sketch.listed.name);
  // The first pair that holds wins, so the order is the priority; a component that matches none
  // goes to the cards.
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
  // The plinth is added while the component is still being made, so it comes before the component
  // among the sketch's children.
  const make = (options: Options & { box: Box }) => {
    // The game adds the figure; until it has loaded, its place is no hole.
    if (component.startsWith('comp_one')) sketch.decorate(plinthIn(options));
    return put(component, options);
  };
  return [{ section, width, height, stretches }, make];
}

/**
 * The square is 12 smaller than the shorter side and centred in the box: 200 by 160 gives a plinth
 * of 148.
 */
function plinthIn({ box: [left, top, width, height], ...options }: Options & { box: Box }): Child {
  const size = Math.min(width, height) - 12;
  return picture('plinth', { ...options, size, center: left + width / 2, y: top + height / 2 });
}
