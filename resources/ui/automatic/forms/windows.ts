import {
  type Box,
  CONTENT,
  caption,
  DIALOG_CORNER,
  detail,
  dialog,
  halo,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  type Options,
  picture,
  piece,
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

const DIALOG = { left: 72, width: 576, top: 272, room: 520, foot: 34 };
const WINDOW = { top: 160, bottom: 1256, aboveBanner: 1064, foot: 30 };
const HERO = { least: 110, most: 280 };
const PRIZES = /^(coin|packet|chest)/;

export function windowForm(sketch: Sketch, [heading, hero]: string[]): Body {
  const crosses = takeCrosses(sketch);
  const notices = sketch.take(({ name }) => name === 'txt_nodata');
  const extras = takeExtras(sketch);
  const children = sketch.take();
  const cellsIn = (setting: Setting) => [...ownCells(sketch, setting), ...cellsOf(children, sketch, setting)];
  addBehind(extras, sketch);
  const small = cellsIn({ width: DIALOG.width, ground: 'window' });
  const flow = new Flow(small, DIALOG.width, 14);
  const isSmall = !flow.stretches && flow.height <= DIALOG.room && hero;
  const { corner, focus } = isSmall
    ? asDialog(sketch, heading, hero, small)
    : asLargeWindow(sketch, heading, cellsIn);
  for (const child of notices) sketch.add(child.name, title(wordsOf(child, sketch), { y: 560 }));
  addCrosses(crosses, sketch, corner);
  addInFront(extras, sketch, focus);
  return { move: 1 / 3 };
}

export const takeCrosses = (sketch: Sketch): ListedChild[] =>
  sketch.take(child => labelOf(child, sketch)?.look === 'cross');

export function addCrosses(crosses: ListedChild[], sketch: Sketch, corner: Options): void {
  for (const child of crosses) {
    const component = standsFor(child);
    sketch.add(child.name, component ? put(component, corner) : control(child.name, '', 'cross', corner));
  }
}

/** What a window shows beside its listed children. */
function ownCells(sketch: Sketch, setting: Setting): Cell[] {
  const { name, controllers, children } = sketch.listed;
  const [words] = FIXED_WORDS.get(name) ?? [];
  const cells = words ? [fixedWordsCell(words, sketch, setting)] : [];
  if (/^alternative video/.test(controllers.c1?.[1] ?? '')) {
    const line = { section: SECTION.texts, width: setting.width, height: 28 };
    const hint = decoration(sketch, line, options =>
      detail('观看视频并体验产品，奖励更多', { align: 'center', ...options }),
    );
    cells.push({ ...hint, on: { c1: [1] } });
  }
  if (children.some(child => child.name === 'g_isShow')) cells.push(skipTodayCell(sketch));
  return cells;
}

function skipTodayCell(sketch: Sketch): Cell {
  return {
    section: SECTION.extra,
    width: 220,
    height: 48,
    place(box) {
      const [left, top] = box;
      sketch.decorate(
        picture('check-on', { left, y: top + 24, when: { c1: { 1: { picture: 'check-off' } } } }),
      );
      sketch.decorate(detail('今日不再提示', { left: left + 52, y: top + 24, width: 168, size: 24 }));
      sketch.add('g_isShow', piece({ width: 220, height: 48, tapped: true }, { box }));
    },
  };
}

function asDialog(sketch: Sketch, heading: string, hero: string, cells: Cell[]) {
  const side = Math.min(HERO.most, DIALOG.room - new Flow(cells, DIALOG.width, 14).height - 14);
  const isPrize = PRIZES.test(hero);
  const height = isPrize ? side : Math.min(side, 170);
  const heroCell = decoration(sketch, { section: SECTION.tabs, width: DIALOG.width, height }, ({ box }) => {
    const y = box[1] + height / 2;
    return isPrize
      ? halo(hero, { y, size: Math.round(height * 0.74) })
      : picture(hero, { y, size: height - 24 });
  });
  const flow = new Flow(side < HERO.least ? cells : [heroCell, ...cells], DIALOG.width, 14);
  sketch.decorate(dialog(heading, { height: DIALOG.top - 160 + flow.height + DIALOG.foot }));
  flow.place(DIALOG);
  const focus: Box = [260, DIALOG.top, 200, Math.max(HERO.least, height)];
  return { corner: DIALOG_CORNER, focus: { box: focus } };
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
    sketch.add(name, caption({ y: 800, size: 32, width: 440 }));
  sketch.add('n58', picture('seal', { y: 560, pivot: 'center' }));
  addInFront(sketch.take(), sketch, { box: [100, 210, 520, 700] });
  return { move: 1 / 3, blocking: true };
}
