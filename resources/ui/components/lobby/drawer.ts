// The panel with more features, for which the lobby has no room.
import {
  type Child,
  component,
  cross,
  group,
  nothing,
  type Options,
  picture,
  put,
  ribbon,
  shade,
  shaking,
  shape,
} from '../../kit.ts';
import { DOTTED, onPearl, redDot, secondLine, small } from './entrances.ts';

export const BtnRank = component('BtnRank', small('icon-1st-place-medal', '排行榜', {}));

export const BtnInvite = component('BtnInvite', small('icon-handshake', '好友红包', {}));

export const BtnSign = component(
  'BtnSign',
  small('icon-spiral-calendar', '签到', {
    controllers: { redpoint: DOTTED },
    children: { mark: redDot('redpoint') },
    transitions: { t0: shaking('png_icon') },
  }),
);

export const BtnHaggle = component(
  'BtnHaggle',
  small('icon-shopping-bags', '砍价', { behind: { effectAniContainer: onPearl() } }),
);

/**
 * The second line is empty at first but must be present here, because `small` makes the button
 * taller only if it finds a child with this name.
 */
export const BtnRedBagRain = component(
  'BtnRedBagRain',
  small('packets', '红包雨', { children: { png_cloud: nothing(), t_Desc: secondLine('', { width: 132 }) } }),
);

export const BtnWinPhone = component(
  'BtnWinPhone',
  small('icon-mobile-phone', '手机碎片', { controllers: { c1: DOTTED }, children: { mark: redDot('c1') } }),
);

/** Keeps the panel near the button that opens it, which moves down a little on a taller stage. */
const BESIDE = { move: 0.1 };
/**
 * For children that are shown only while the drawer is open.
 */
const OPEN: Options = { on: { state: 'open' } };
/**
 * Columns are 142 apart and rows 146. The four buttons of the first row have their middles from
 * 147 to 573, around the stage's middle, 360. The three of the second row use half columns (218,
 * 360, 502) to be centred too. The pivot is at the top, so buttons with different scales still
 * line up at their upper edges.
 */
const cell = (name: string, column: number, row: number, scale = 1.25): Child =>
  put(name, { center: 147 + column * 142, top: 338 + row * 146, scale, pivot: [0.5, 0], ...BESIDE });

/**
 * The group `btns` shows and hides the panel and its buttons together. A new button must also be
 * listed there, or it would stay visible when the drawer is closed. `touch_close` lies behind the
 * tray, and the tray blocks touches, so a tap between the buttons doesn't reach it. The level
 * reward is scaled by only 1.05, because its pearl is larger: 88 × 1.05 is about 92, close to 72 ×
 * 1.25 = 90.
 */
export const moreGameComp = component('moreGameComp', {
  controllers: { state: ['closed', 'open'] },
  children: {
    bg_black: shade({ blocking: false, ...OPEN }),
    touch_close: shape(OPEN),
    tray: picture('frame', { box: [40, 268, 640, 392], blocking: true, ...BESIDE }),
    heading: ribbon('更多玩法', { top: 228, height: 80, ...BESIDE }),
    btn_close: cross({ center: 656, y: 272, ...BESIDE }),
    btnSign: cell('BtnSign', 0, 0),
    btnRank: cell('BtnRank', 1, 0),
    btn_haggle: cell('BtnHaggle', 2, 0),
    btn_levelReward: cell('BtnLevelRewardInLobby', 3, 0, 1.05),
    btn_redBagRain: cell('BtnRedBagRain', 0.5, 1),
    btn_friendredbag: cell('BtnInvite', 1.5, 1),
    btn_winPhone: cell('BtnWinPhone', 2.5, 1),
    btns: group(
      'tray',
      'heading',
      'btn_close',
      'btnSign',
      'btnRank',
      'btn_haggle',
      'btn_levelReward',
      'btn_redBagRain',
      'btn_friendredbag',
      'btn_winPhone',
      { on: { state: 'open' } },
    ),
  },
});
