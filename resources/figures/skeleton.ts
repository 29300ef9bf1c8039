// A figure consists of bones (`BONES`) and a list of pictures from back to front. Each picture belongs to one bone.
import type { Side } from '../pictures/kit/bands.ts';
import { group } from '../pictures/kit/soft.ts';
import type { Box } from '../skeletons/rig/rig.ts';
import { arm, hands, orb, POSES } from './arms.ts';
import { face } from './face.ts';
import { CUTS, type Cut, HAIR } from './hair.ts';
import type { Person } from './person.ts';
import { body, mantle, sash, shirt } from './robe.ts';

/** Size of the sheet on which figures are drawn. `ground` is the y of every seat's lower edge. */
export const SHEET = { width: 480, height: 520, ground: 512 };
const bone = (pivot: readonly [x: number, y: number], box: Box, parent?: string) => ({ pivot, box, parent });
/**
 * Each bone turns around its pivot and moves with its parent. x counts from the middle of the sheet, and y from its top. The
 * bone's picture must fit into its box.
 */
export const BONES = {
  aura: bone([0, 190], [-244, -54, 488, 548]),
  seat: bone([0, 500], [0, 0, 0, 0]),
  beast: bone([0, 400], [-268, 0, 536, 490], 'seat'),
  seatBack: bone([0, 500], [-244, 274, 488, 256], 'seat'),
  seatFront: bone([0, 500], [-244, 420, 488, 110], 'seat'),
  emblem: bone([-168, 300], [-250, 60, 164, 380], 'seat'),
  body: bone([0, 450], [-186, 196, 372, 272], 'seat'),
  sashLeft: bone([-90, 340], [-244, 30, 252, 462], 'body'),
  sashRight: bone([90, 340], [-8, 30, 252, 462], 'body'),
  sleeveLeft: bone([-62, 256], [0, 0, 0, 0], 'body'),
  sleeveRight: bone([62, 256], [0, 0, 0, 0], 'body'),
  mantle: bone([0, 256], [-140, 232, 280, 104], 'body'),
  hands: bone([0, 412], [-52, 378, 104, 52], 'body'),
  orb: bone([0, 364], [-48, 316, 96, 96], 'body'),
  head: bone([0, 238], [-76, 90, 152, 148], 'body'),
  hairBack: bone([0, 120], [-152, -10, 304, 410], 'head'),
  eyes: bone([0, 174], [-56, 146, 112, 46], 'head'),
  lids: bone([0, 174], [-56, 146, 112, 46], 'head'),
  lockLeft: bone([-62, 148], [-92, 136, 48, 206], 'head'),
  lockRight: bone([62, 148], [44, 136, 48, 206], 'head'),
  hairFront: bone([0, 165], [-124, -4, 248, 346], 'head'),
};
export type Bone = keyof typeof BONES;
export interface Layer {
  name: Bone;
  art: string;
  /** `box` and `pivot` replace those of the bone where they depend on the pose of the arms. */
  box?: Box;
  pivot?: readonly [x: number, y: number];
}

const onNeck = (art = '') => art && group(art, 'translate(0 165) scale(.88)');

/** Returns all pictures of a figure, from back to front. The layer `lids` shows the closed eyes of a blink. */
export function layersOf(who: Person): Layer[] {
  const { seat, sash: shawl } = who;
  const hair: Cut = CUTS[who.cut](HAIR[who.hair]);
  const head = face(who);
  const lock = (side: Side) => onNeck(hair.locks?.(side));
  const [left, right] = [arm(-1, who), arm(1, who)];
  const [x, y, size] = POSES[who.pose ?? 'lap'].orb;
  const posed: Partial<Record<Bone, Partial<Layer>>> = {
    sleeveLeft: { box: left.box },
    sleeveRight: { box: right.box },
    orb: { pivot: [x, y], box: [x - 48 * size, y - 48 * size, 96 * size, 96 * size] },
  };
  const pictures: Partial<Record<Bone, string>> = {
    aura: who.aura,
    beast: who.beast,
    seatBack: seat?.back,
    sashLeft: shawl && sash(-1, shawl),
    sashRight: shawl && sash(1, shawl),
    hairBack: onNeck((who.behindHead ?? '') + hair.back),
    body: body(who),
    sleeveLeft: left.art,
    sleeveRight: right.art,
    hands: hands(who),
    mantle: who.mantle && mantle(who.mantle),
    head: onNeck(head.face),
    eyes: onNeck(head.eyes),
    lids: head.eyes === head.closed ? '' : onNeck(head.closed),
    lockLeft: lock(-1),
    lockRight: lock(1),
    hairFront: onNeck(hair.front + (who.crown ?? '')),
    orb: who.orb && group(orb(who.orb), `translate(${x} ${y}) scale(${size})`),
    emblem: who.emblem && group(who.emblem, `translate(${BONES.emblem.pivot.join(' ')})`),
    seatFront: seat?.front,
  };
  const layers = Object.entries(pictures) as [Bone, string | undefined][];
  return layers.flatMap(([name, art]) => (art ? [{ name, art, ...posed[name] }] : []));
}

const centred = (art: string) => group(art, `translate(${SHEET.width / 2} 0)`);
/** Draws the figure without movement, on its sheet. `shown` selects the layers. */
export const figure = (who: Person, shown: (name: Bone) => boolean = () => true) =>
  centred(
    layersOf(who)
      .filter(({ name }) => name !== 'lids' && shown(name))
      .map(layer => layer.art)
      .join(''),
  );
const BELOW_SHOULDERS: Bone[] = [
  'aura',
  'beast',
  'seatBack',
  'seatFront',
  'sashLeft',
  'sashRight',
  'hands',
  'orb',
  'emblem',
];
/** Draws the figure's head and shoulders, for portraits. */
export const bust = (who: Person) => figure({ ...who, pose: 'lap' }, name => !BELOW_SHOULDERS.includes(name));

/** Draws the head and shoulders of another player, in modern clothes. */
export function playerBust(who: Person) {
  const hair = CUTS[who.cut](HAIR[who.hair]);
  const head = face(who);
  return centred(
    onNeck(hair.back) + shirt(who) + onNeck(head.face + head.eyes + hair.front + (who.crown ?? '')),
  );
}
