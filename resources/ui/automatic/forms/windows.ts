import {
  type Box,
  type Child,
  CONTENT,
  caption,
  DIALOG_CORNER,
  detail,
  glory,
  halo,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  nothing,
  type Options,
  picture,
  prizeDialog,
  put,
  shape,
  title,
  WINDOW_CORNER,
} from '../../kit.ts';
import type { Body } from '../../language/types.ts';
import { type ListedChild, standsFor } from '../../names.ts';
import { cellsOf, decoration, fixedWordsCell, SECTION, type Setting } from '../cells.ts';
import { addBehind, addInFront, takeExtras } from '../extras.ts';
import { type Cell, Flow } from '../flow.ts';
import type { Sketch } from '../Sketch.ts';
import { FIXED_WORDS } from '../tables/headings.ts';
import { labelOf, wordsOf } from '../wording.ts';
import { control } from './controls.ts';
import { addTabs } from './items.ts';

const DIALOG = { left: 84, width: 552, top: 272, room: 514, foot: 40 };
const WINDOW = { top: 160, bottom: 1256, aboveBanner: 1064, foot: 30 };
const HERO = { least: 110, most: 280 };
const PRIZES = /^(coin|packet|chest)/;
/** Components that are a dialog's picture themselves. */
const OWN_HERO = /^(comp_one|five_car|headicon)/;

export function windowForm(sketch: Sketch, [heading, hero]: string[]): Body {
  const crosses = takeCrosses(sketch);
  const notices = sketch.take(({ name }) => name === 'txt_nodata');
  const extras = takeExtras(sketch);
  const tabs = sketch.take(child => labelOf(child, sketch)?.look === 'tab');
  const strips = sketch.take(({ name }) => name === 'extraRed');
  const children = sketch.take();
  const cellsIn = (setting: Setting, more: ListedChild[] = []) => [
    ...ownCells(tabs, sketch, setting),
    ...cellsOf([...children, ...more], sketch, setting),
  ];
  addBehind(extras, sketch);
  const small = cellsIn({ width: DIALOG.width, ground: 'window' });
  const flow = new Flow(small, DIALOG.width, 14);
  const isSmall = !flow.stretches && flow.height <= DIALOG.room && hero;
  const { corner, focus } = isSmall
    ? asDialog(sketch, heading, hero, small, strips)
    : asLargeWindow(sketch, heading, setting => cellsIn(setting, strips));
  for (const child of notices)
    sketch.add(child.name, title(wordsOf(child, sketch), { y: 560, visible: false }));
  addCrosses(crosses, sketch, corner);
  addInFront(extras, sketch, focus);
  return { move: 1 / 3 };
}

const takeCrosses = (sketch: Sketch): ListedChild[] =>
  sketch.take(child => labelOf(child, sketch)?.look === 'cross');

function addCrosses(crosses: ListedChild[], sketch: Sketch, corner: Options): void {
  for (const child of crosses) {
    const component = standsFor(child);
    sketch.add(child.name, component ? put(component, corner) : control('', 'cross', corner));
  }
}

/** What a window shows beside its listed children. */
function ownCells(tabs: ListedChild[], sketch: Sketch, setting: Setting): Cell[] {
  const { name, controllers } = sketch.listed;
  const [words] = FIXED_WORDS.get(name) ?? [];
  const cells = words ? [fixedWordsCell(words, sketch, setting)] : [];
  if (/^alternative video/.test(controllers.c1?.[1] ?? '')) {
    const line = { section: SECTION.texts, width: setting.width, height: 28 };
    const hint = decoration(sketch, line, options =>
      detail('观看视频并体验产品，奖励更多', { align: 'center', ...options }),
    );
    cells.push({ ...hint, on: { c1: [1] } });
  }
  if (tabs.length) {
    const place: Cell['place'] = ([left, top], follow) => addTabs(tabs, sketch, left, top, follow);
    cells.push({ section: SECTION.tabs, width: CONTENT.width, height: 68, place });
  }
  return cells;
}

/** `strips` hang below the frame. */
function asDialog(sketch: Sketch, heading: string, hero: string, cells: Cell[], strips: ListedChild[]) {
  const side = Math.min(HERO.most, DIALOG.room - new Flow(cells, DIALOG.width, 14).height - 14);
  const hasHero =
    side >= HERO.least && !sketch.listed.children.some(child => OWN_HERO.test(standsFor(child) ?? ''));
  const height = PRIZES.test(hero) ? side : Math.min(side, 170);
  const heroRoom = hasHero ? height + 14 : 0;
  const flow = new Flow(cells, DIALOG.width, 14);
  const bottom = DIALOG.top + heroRoom + flow.height + DIALOG.foot;
  const prize = hasHero ? heroPicture(hero, DIALOG.top + height / 2, height) : nothing();
  for (const part of Object.values(prizeDialog(heading, prize, { height: bottom - 160 })))
    sketch.decorate(part);
  flow.place({ left: DIALOG.left, top: DIALOG.top + heroRoom });
  for (const { name } of strips) sketch.add(name, put(name, { top: bottom + 20, on: sketch.pagesOf(name) }));
  const focus: Box = [260, DIALOG.top, 200, Math.max(HERO.least, height)];
  return { corner: DIALOG_CORNER, focus: { box: focus } };
}

function heroPicture(hero: string, y: number, height: number): Child {
  if (!PRIZES.test(hero)) return picture(hero, { y, size: height - 24 });
  return (hero === 'packet' ? glory : halo)(hero, { y, size: Math.round(height * 0.74) });
}

function asLargeWindow(sketch: Sketch, heading: string, cellsIn: (setting: Setting) => Cell[]) {
  const hasBanner = sketch.listed.facts?.some(fact => fact.startsWith('banner'));
  const flowOf = (dense: boolean) =>
    new Flow(cellsIn({ width: CONTENT.width, ground: 'window', dense }), CONTENT.width, dense ? 8 : 14);
  const lowest = hasBanner ? WINDOW.aboveBanner : WINDOW.bottom;
  const roomy = flowOf(false);
  const flow =
    WINDOW.top + roomy.height + WINDOW.foot + (roomy.stretches ? 200 : 0) <= lowest ? roomy : flowOf(true);
  const needed = WINDOW.top + flow.height + WINDOW.foot;
  const bottom = flow.stretches ? Math.max(needed, lowest) : needed;
  // A short window stands where the eye is.
  const lower = Math.max(0, Math.round((WINDOW.aboveBanner - bottom) / 3));
  const top = WINDOW.top + lower;
  sketch.decorate(
    largeWindow(heading, { top: 92 + lower, bottom: bottom + lower, ...(flow.stretches && LIST_BODY) }),
  );
  const follow = flow.stretches ? LIST_TOP : {};
  flow.place({ left: CONTENT.left, top, height: bottom - WINDOW.foot - WINDOW.top, move: follow.move });
  const corner = { ...WINDOW_CORNER, y: WINDOW_CORNER.y! + lower, ...follow };
  return { corner, focus: { box: [260, top, 200, 200] as Box, ...follow } };
}

/** A closed red packet; the whole panel takes the tap that opens it. */
export function packetForm(sketch: Sketch, [words]: string[]): Body {
  sketch.decorate(shape());
  sketch.decorate(picture('halo', { size: 900, y: 560, alpha: 0.45 }));
  sketch.add('envelope', picture('envelope', { y: 560 }));
  sketch.decorate(label(words, { y: 330, size: 64, edge: '#7d0d2e', width: 440 }));
  for (const { name } of sketch.take((_, kind) => kind === 'text'))
    sketch.add(name, caption({ y: 450, size: 32, width: 440 }));
  sketch.add('n58', picture('seal', { y: 680, pivot: 'center' }));
  addInFront(sketch.take(), sketch, { box: [100, 210, 520, 700] });
  return { move: 1 / 3, blocking: true };
}
