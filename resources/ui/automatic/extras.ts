import {
  anchor,
  type Box,
  type Child,
  group,
  loader,
  nothing,
  type Options,
  picture,
  put,
  shape,
  tapArea,
  title,
} from '../kit.ts';
import { kindOf, type ListedChild, standsFor } from '../names.ts';
import type { Sketch } from './Sketch.ts';
import { namesIn } from './tables/byName.ts';
import { MEMBERS } from './tables/pages.ts';
import { HIDDEN } from './tables/shapes.ts';
import { isUnread, pictureOf, wordsOf } from './wording.ts';

const NO_BOX: Box = [0, 0, 0, 0];
const SCENERY = /^(load[A-Z]|img(Spot|Mask)|boxRail|png_pointer|n[1-9]\d*$)/;

const isFinger = (child: ListedChild) => /finger|handAni/i.test(standsFor(child) ?? '');

/** Takes the children that need no room of their own. */
export function takeExtras(sketch: Sketch): ListedChild[] {
  return sketch.take((child, kind) => {
    if (['anchor', 'group', 'graph'].includes(kind) || isFinger(child) || sketch.isIn(HIDDEN, child.name))
      return true;
    if (kind === 'image' || kind === 'loader') return isUnread(child) || SCENERY.test(child.name);
    return kind.endsWith('text') && isUnread(child) && !wordsOf(child, sketch);
  });
}

/** Tap areas and empty holders, which must not cover what is placed after them. */
export function addBehind(extras: ListedChild[], sketch: Sketch): void {
  for (const child of extras) {
    const kind = kindOf(child);
    if (kind === 'graph' && /^(tap|a tap)/.test(child.note ?? '')) sketch.add(child.name, shape());
    else if (kind === 'loader' && !isUnread(child)) sketch.add(child.name, loader({ fit: 'cover' }));
  }
}

/** The other extras, over the rest; effects play in `focus`. */
export function addInFront(extras: ListedChild[], sketch: Sketch, focus: Options = {}): void {
  const groups = extras.filter(child => kindOf(child) === 'group' && !sketch.children[child.name]);
  for (const child of extras) {
    if (!sketch.children[child.name] && !groups.includes(child)) sketch.add(child.name, unseen(child, focus));
  }
  const last = groups.filter(({ name }) => name === 'g_All');
  for (const { name, note } of groups.filter(child => !last.includes(child))) {
    if (note?.startsWith('layout group')) {
      sketch.add(name, group({ stack: { direction: 'vertical', gap: 12 } }));
      continue;
    }
    const members = namesIn(MEMBERS[name] ?? '').filter(member => sketch.children[member]);
    sketch.add(name, members.length ? group(...members) : emptyGroup(name, sketch));
  }
  for (const { name } of last) sketch.add(name, dialogGroup(sketch));
}

/** A child of the listed kind that doesn't show, or not yet. */
export function unseen(child: ListedChild, focus: Options = {}): Child {
  const kind = kindOf(child);
  const component = standsFor(child);
  if (component) return put(component, { visible: false, ...(isFinger(child) && { touchable: false }) });
  if (kind === 'anchor') return anchor(focus);
  if (kind === 'button') return tapArea({ visible: false });
  if (kind === 'loader') return loader({ box: NO_BOX });
  if (kind === 'graph')
    return isUnread(child) ? nothing() : shape({ visible: false, blocking: /block/.test(child.note ?? '') });
  if (kind !== 'image') return title({ box: NO_BOX, alpha: 0, visible: false });
  const name = isUnread(child) ? undefined : pictureOf(child);
  return name ? picture(name, { size: 56, visible: false }) : picture('', { box: NO_BOX });
}

/** A group needs a member: without names it would take all before it. */
function emptyGroup(name: string, sketch: Sketch): Child {
  sketch.add(`${name}Member`, nothing());
  return group(`${name}Member`, { box: NO_BOX });
}

/** The game places an advertisement by this group's top, so what covers the stage stays out of it. */
function dialogGroup(sketch: Sketch): Child {
  const children = Object.entries(sketch.children);
  const grouped = new Set(children.flatMap(([, { members = [] }]) => members));
  const members = children.filter(([name, { kind, options }]) => {
    const isPlaced = (options.top ?? options.y ?? options.box?.[3]) || (kind === 'group' && !options.box);
    return isPlaced && !grouped.has(name);
  });
  return group(...members.map(([name]) => name));
}
