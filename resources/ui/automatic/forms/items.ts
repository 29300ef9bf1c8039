/*
 * Turns a sketch of a listed component into a finished body: table rows, strips, cards, panels,
 * tab bars and single pictures. A form claims children from the sketch in turn, most specific
 * first, and a last unfiltered take gathers what is left, so the order of the takes decides where
 * a child ends up. Rows, cards and panels measure their contents in a Flow before placing them,
 * because the height depends on the result. Things are then added from back to front: extras that
 * lie behind, the paper, the contents, and extras in front.
 */
import {
  type Box,
  CHOSEN_TAB,
  type Change,
  CONTENT,
  detail,
  fitted,
  iconTile,
  loader,
  type Options,
  type PaperLook,
  paper,
  picture,
  price,
  put,
  strip,
  tabGroove,
  tabPlace,
  title,
} from '../../kit.ts';
import type { Body } from '../../language/types.ts';
import { kindOf, type ListedChild, standsFor } from '../../names.ts';
import { cellsOf, decoration, fixedWordsCell, SECTION } from '../cells.ts';
import { addBehind, addInFront, takeExtras } from '../extras.ts';
import { Flow } from '../flow.ts';
import type { Sketch } from '../Sketch.ts';
import { FIXED_WORDS } from '../tables/headings.ts';
import { SCROLLING } from '../tables/shapes.ts';
import { labelOf, pictureOf, wordsOf } from '../wording.ts';
import { control } from './controls.ts';

const { width: WIDTH } = CONTENT;
const PADDING = 14;
/**
 * Room kept at the right of a row for its buttons or, if it has none, for an amount of money.
 */
const ACTION_WIDTH = 140;
/** At the end of a table row, for the picture of what it pays. */
const PRIZE_ROOM = 24;
/**
 * The first matching pattern wins, and the patterns are tied to the start of the meaning. A page
 * described as "today, taken" is therefore chosen, not done.
 */
const LOOKS: [RegExp, PaperLook][] = [
  [/^(chosen|selected|lit|own entry|today|first row|the player's post)/, 'chosen'],
  [/^(reward ready|can be|\w+(-\w+)? box ready|finished)/, 'ready'],
  [/^(taken|withdrawn|signed|locked|not owned|earlier day|.* box taken)/, 'done'],
];

/** Paper that follows the first controller whose pages say chosen, ready or done. */
function addPaper(sketch: Sketch): void {
  // Pages without a matching meaning keep the plain paper. The search stops at the first
  // controller with at least one match, so two controllers can't both set the picture of the face.
  sketch.add('face', paper());
  for (const controller of Object.keys(sketch.controllers)) {
    const pages = sketch.listed.controllers[controller].flatMap((meaning, page): [number, Change][] => {
      const look = LOOKS.find(([pattern]) => pattern.test(meaning))?.[1];
      return look ? [[page, { picture: `row-${look}` }]] : [];
    });
    if (!pages.length) continue;
    sketch.change('face', { when: { [controller]: Object.fromEntries(pages) } });
    return;
  }
}

/** Picture at the left, texts and bar in the middle, action at the right. */
export function rowForm(sketch: Sketch): Body {
  // Extras have to leave the sketch before the other takes, or they would be laid out as ordinary
  // pictures, buttons or texts.
  const extras = takeExtras(sketch);
  const pictures = sketch.take(
    (child, kind) => kind === 'loader' || (/head|icon/i.test(standsFor(child) ?? '') && kind !== 'list'),
  );
  const actions = sketch.take((_, kind) => kind === 'button');
  // Money shares the right-hand room with the buttons, so it goes there only when there are none.
  // Beside a button it stays in the sketch and flows into the middle with the other texts.
  const amounts = actions.length ? [] : sketch.take(({ name }) => /^(txt_money|money)$/.test(name));
  const heads = pictures.flatMap(child => standsFor(child) ?? []).map(head => sketch.sizeOf(head));
  // The picture column is at least 88 wide and grows with the widest head. Without heads the
  // centre is 14 + 44 = 58 and the texts start at 118, which is 16 past the picture's edge at 102.
  // A head 120 wide moves these to 74 and 150.
  const center = PADDING + Math.max(88, ...heads.map(head => head.width)) / 2;
  const left = 2 * center + 2;
  const width = WIDTH - left - PADDING - (actions.length || amounts.length ? ACTION_WIDTH + 12 : 0);
  const setting = { width, ground: 'item' } as const;
  const fixed = (FIXED_WORDS.get(sketch.listed.name) ?? []).map(words =>
    fixedWordsCell(words, sketch, setting),
  );
  const middle = new Flow([...fixed, ...cellsOf(sketch.take(), sketch, setting)], width, 4);
  const actionCells = cellsOf(actions, sketch, { width: ACTION_WIDTH, ground: 'item' });
  // Buttons are put into one section and given the full width of the column, whatever their cells
  // asked for, so they stack in a single column.
  const right = new Flow(
    actionCells.map(cell => ({ ...cell, section: 0, width: ACTION_WIDTH })),
    ACTION_WIDTH,
  );
  // The tallest of picture, texts and buttons sets the height. With nothing above 88 the row is
  // 116 high, and the shorter columns are centred in it.
  const height = Math.max(88, middle.height, right.height, ...heads.map(head => head.height)) + 2 * PADDING;
  addBehind(extras, sketch);
  addPaper(sketch);
  const tile: Box = [center - 44, (height - 88) / 2, 88, 88];
  sketch.decorate(iconTile(pictures.length ? '' : rowIcon(sketch.listed.name), { box: tile }));
  for (const child of pictures) {
    // A component keeps its own size and takes just the centre and pages. A loader is fitted to
    // 72, which leaves 8 of the tile showing on every side.
    const options = { center, width: 72, height: 72, on: sketch.pagesOf(child.name) };
    const component = standsFor(child);
    const head = component && put(component, { center, on: options.on });
    sketch.add(child.name, head || loader({ ...options, picture: pictureOf(child) }));
  }
  for (const { name } of amounts)
    sketch.add(name, price({ right: WIDTH - 24, width: ACTION_WIDTH, size: 30 }));
  middle.place({ left, top: (height - middle.height) / 2, align: 'left' });
  right.place({ left: WIDTH - PADDING - ACTION_WIDTH, top: (height - right.height) / 2 });
  addInFront(extras, sketch, { box: tile });
  return { width: WIDTH, height };
}

const rowIcon = (name: string) => (/cash|red/i.test(name) ? 'packet' : 'icon-scroll');

export function stripForm(sketch: Sketch, columns: string[]): Body {
  // Collects the player's own page from every controller that has one, the first match in each. A
  // controller without such a page gives -1 and adds nothing.
  const own = Object.keys(sketch.controllers).flatMap(controller => {
    const page = sketch.listed.controllers[controller].findIndex(meaning =>
      /^(own entry|the player's)/.test(meaning),
    );
    return page < 0 ? [] : [[controller, { [page]: { picture: 'strip-gold' } }]];
  });
  sketch.add('face', strip('odd', { when: Object.fromEntries(own) }));
  // A column's share of the width: names get 1.8, columns with alternatives 0.8, others 1. For
  // rank, name, a/b and money the sum is 4.6, so name takes 1.8 / 4.6 of the room left after the
  // padding and the prize. The test for a name comes first and wins over a slash.
  const weights = columns.map(column => (/name/.test(column) ? 1.8 : column.includes('/') ? 0.8 : 1));
  const unit = (WIDTH - 2 * PADDING - PRIZE_ROOM) / weights.reduce((sum, weight) => sum + weight, 0);
  let left = PADDING;
  columns.forEach((column, index) => {
    const width = weights[index] * unit;
    // A slash separates names of children that share one column; all that are found go to the same
    // place.
    for (const child of sketch.take(({ name }) => column.split('/').includes(name))) {
      const options = { center: left + width / 2, width: width - 6, on: sketch.pagesOf(child.name) };
      // The last column is tested first, so a lone column is set as a price. Otherwise the first
      // two are titles and those between are details in smaller type.
      const role = index === columns.length - 1 ? price : index > 1 ? detail : title;
      const words = role(wordsOf(child, sketch), { ...options, ...fitted(role === detail ? 21 : 24) });
      sketch.add(
        child.name,
        kindOf(child) === 'loader' ? loader({ ...options, height: 54, picture: pictureOf(child) }) : words,
      );
    }
    // Moves on even if the column had no child, so the later ones keep their places from strip to
    // strip.
    left += width;
  });
  addInFront(sketch.take(), sketch);
  return { width: WIDTH, height: 62 };
}

/** A small upright card with everything in one column. */
export function cardForm(sketch: Sketch, [cardWidth, emblem]: string[]): Body {
  const width = Number(cardWidth);
  const extras = takeExtras(sketch);
  const cells = cellsOf(sketch.take(), sketch, { width: width - 12, ground: 'item' });
  const shape = { section: SECTION.pictures, width: 56, height: 56 };
  // Added to the cells before the flow is made, so the emblem counts towards the card's height.
  if (emblem) cells.push(decoration(sketch, shape, options => picture(emblem, options)));
  const flow = new Flow(cells, width - 12, 4);
  const height = Math.max(80, flow.height + 20);
  addBehind(extras, sketch);
  addPaper(sketch);
  flow.place({ left: 6, top: (height - flow.height) / 2 });
  addInFront(extras, sketch);
  return { width, height, pivot: 'center' };
}

/** Part of a window, without a ground of its own unless it lies over other things. */
export function panelForm(sketch: Sketch): Body {
  // Scrolling is looked up by name, floating is read from the role, and a panel can be both.
  const { name, role } = sketch.listed;
  const scrolls = SCROLLING.has(name);
  const floats = /pop-up|tipComp|detail page|reveal|car_Info|essageComp|carMessage|top bar/.test(role);
  const padding = floats ? 20 : scrolls ? 6 : 0;
  // Only a floating panel that doesn't scroll is narrowed, by 20 a side; a scrolling one keeps the
  // full width whatever its padding.
  const width = WIDTH - (floats && !scrolls ? 2 * padding : 0);
  const extras = takeExtras(sketch);
  const children = sketch.take();
  const dense = children.filter(child => kindOf(child) === 'text').length > 2;
  const flow = new Flow(cellsOf(children, sketch, { width, ground: 'window', dense }), width);
  const height = Math.max(40, flow.height + 2 * padding);
  addBehind(extras, sketch);
  if (floats) sketch.add('face', paper('plain', { top: 0, height, blocking: true }));
  flow.place({ left: (WIDTH - width) / 2, top: padding });
  addInFront(extras, sketch);
  // The scrolling view stops at 900 while its contents keep their full height. With contents of
  // 1200 and padding of 6 the inner height is 1212, and the rest is reached by scrolling.
  return scrolls
    ? { width: WIDTH, height: Math.min(height, 900), scroll: 'vertical', move: 0 }
    : { width: WIDTH, height };
}

export function tabBarForm(sketch: Sketch): Body {
  addTabs(sketch.take(), sketch, 0, 0);
  return { width: WIDTH, height: 68 };
}

/** Side by side in their groove, the first one chosen. */
export function addTabs(
  tabs: ListedChild[],
  sketch: Sketch,
  left: number,
  top: number,
  follow?: Options,
): void {
  sketch.decorate(tabGroove({ left, top, width: WIDTH, ...follow }));
  // Tabs with "normal" in their name come first; the sort is stable, so the others keep their
  // order, and it works on a copy. The position after sorting, not the listed one, decides both
  // the place and which tab starts chosen.
  const dailyFirst = tabs.toSorted((a, b) => Number(/normal/.test(b.name)) - Number(/normal/.test(a.name)));
  dailyFirst.forEach((child, index) => {
    const component = standsFor(child);
    const place = { ...tabPlace(index, tabs.length, left, top), ...follow };
    const words = labelOf(child, sketch)?.words;
    // A tab with a component of its own is set to its chosen or unchosen page once. A drawn one
    // changes its look whenever state equals its index, so the controller's pages have to follow
    // the sorted order.
    const tab = component
      ? put(component, words, { ...place, page: sketch.pageOfTab(component, index === 0) })
      : control(words, 'tab', { ...place, when: { state: { [index]: CHOSEN_TAB } } });
    sketch.add(child.name, tab);
  });
}

/** One picture, or an empty holder. */
export function thingForm(sketch: Sketch, [name, width, height]: string[]): Body {
  const [own] = sketch.take((_, kind) => kind === 'loader' || (kind === 'image' && name !== '-'));
  // The shorter side limits the picture, so a 120 by 80 holder gets one of size 80 that doesn't
  // stick out.
  const size = Math.min(Number(width), Number(height));
  if (own && kindOf(own) === 'loader') sketch.add(own.name, loader({ picture: name }));
  else if (name !== '-') sketch.add(own?.name ?? 'face', picture(name, { size }));
  for (const child of sketch.take(child => /^comp_one/.test(standsFor(child) ?? '')))
    sketch.add(child.name, put(standsFor(child)!));
  addInFront(sketch.take(), sketch);
  return { width: Number(width), height: Number(height), pivot: 'center' };
}
