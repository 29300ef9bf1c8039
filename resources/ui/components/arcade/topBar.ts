// The bar at the top of the three cash games: back, tries left, progress to the milestone, rules.
import {
  anchor,
  type Child,
  COLOR,
  component,
  digits,
  hudBar,
  ink,
  type Options,
  picture,
  pill,
  plus,
  progressBar,
  put,
  shaking,
  tapArea,
  tool,
} from '../../kit.ts';

const milestoneBar = (name: string) =>
  component(name, {
    controllers: { state: ['filling', 'full'] },
    like: progressBar('red', {
      width: 290,
      height: 30,
      writes: 'fraction',
      when: { state: { full: { inner: { bar: { picture: 'bar-gold' } } } } },
    }),
  });

export const hoodleRedBag_Prog = milestoneBar('hoodleRedBag_Prog');
export const cattleRedBag_Prog = milestoneBar('cattleRedBag_Prog');

export const btn_cattle_close = component('btn_cattle_close', { like: tool('back') });
export const btn_cattle_info = component('btn_cattle_info', { like: tool('?') });
export const btn_cattle_add = component('btn_cattle_add', { like: plus(), transitions: { t0: shaking() } });

/** The names of children that differ from game to game. */
interface Names {
  rules?: string;
  caption?: string;
  /** Where the game shows an animated red packet. Only some games have one. */
  packetAnchor?: string;
  bar?: string;
}

/** Returns two children: a dark label that hangs below the bar, and the text on it. */
export function hangingLine(name: string, top: number, left: number, right: number): Record<string, Child> {
  const row = { left, right, y: top + 85, move: 0 };
  return {
    [`${name}Tab`]: pill('ink', { ...row, height: 36, alpha: 0.82 }),
    [name]: ink({ ...row, left: left + 12, right: right - 12, size: 22, color: COLOR.amber }),
  };
}

/** Returns the hand that points at the red packet in the bar. */
export const handAtPacket = (top: number, options: Options): Child =>
  put('lobbyscene_finger', { left: 594, top: top - 10, move: 0, touchable: false, ...options });

/**
 * Returns all children of the bar, for a component as wide as the stage. The bar is 64 px high and begins at `top`. Its caption
 * hangs below.
 */
export function topBarChildren(names: Names, top = 0): Record<string, Child> {
  const { rules = 'btn_info', caption = 't_topGetCashDesc', packetAnchor, bar = 'cattleRedBag_Prog' } = names;
  const row = { y: top + 32, move: 0 };
  const packet = { ...row, center: 590 };
  return {
    hud: hudBar({ ...row, left: 12, right: 708 }),
    ...hangingLine(caption, top, 252, 616),
    btn_close: put('btn_cattle_close', { ...row, center: 45 }),
    triesWord: ink('次数', { ...row, left: 86, size: 21, color: COLOR.pale }),
    t_remainCount: digits('0次', { ...row, center: 174, size: 29, width: 80 }),
    prog_count: put(bar, { ...row, left: 284 }),
    btn_addGameCount: put('btn_cattle_add', { ...row, center: 240 }),
    png_redbag: picture('packet', { ...packet, size: 58, rotation: 6 }),
    ...(packetAnchor && { [packetAnchor]: anchor({ ...packet, size: 58 }) }),
    btn_redbagTouch: tapArea(packet),
    [rules]: put('btn_cattle_info', { ...row, center: 675 }),
    guide_finger: handAtPacket(top, { visible: false }),
  };
}
