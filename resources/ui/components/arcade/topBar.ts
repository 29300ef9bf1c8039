// The bar above each of the three cash games: back, tries, the video milestone, rules.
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
  plus,
  progressBar,
  put,
  scene,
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

/** What the games call their children differently. */
interface Names {
  rules?: string;
  caption?: string;
  /** The place of the living packet, where there is one. */
  packetAnchor?: string;
  bar?: string;
}

/** The bar's children, for a component as wide as the stage. The bar is 64 high from `top`, and its caption hangs below. */
export function topBarChildren(names: Names, { top = 0, move = 0 }: Options = {}): Record<string, Child> {
  const { rules = 'btn_info', caption = 't_topGetCashDesc', packetAnchor, bar = 'cattleRedBag_Prog' } = names;
  const row = { y: top + 32, move };
  const packet = { ...row, center: 590 };
  return {
    hud: hudBar({ ...row, left: 12, right: 708 }),
    btn_close: put('btn_cattle_close', { ...row, center: 45 }),
    triesWord: ink('次数', { ...row, left: 86, size: 21, color: COLOR.pale }),
    t_remainCount: digits('0次', { ...row, center: 174, size: 29, width: 80 }),
    prog_count: put(bar, { ...row, left: 284 }),
    btn_addGameCount: put('btn_cattle_add', { ...row, center: 240 }),
    png_redbag: picture('packet', { ...packet, size: 58, rotation: 6 }),
    ...(packetAnchor && { [packetAnchor]: anchor({ ...packet, size: 58 }) }),
    btn_redbagTouch: tapArea(packet),
    [rules]: put('btn_cattle_info', { ...row, center: 675 }),
    [caption]: scene('', { center: 450, y: top + 82, size: 20, width: 370, move }),
    guide_finger: put('lobbyscene_finger', {
      left: 596,
      top: top + 44,
      move,
      touchable: false,
      visible: false,
    }),
  };
}
