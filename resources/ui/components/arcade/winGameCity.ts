import type { Colour } from '../../../pictures/kit/palette.ts';
import {
  badge,
  blinking,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  edgeOf,
  label,
  largeWindow,
  nothing,
  paper,
  picture,
  put,
  scene,
  WINDOW_CORNER,
  word,
} from '../../kit.ts';

const poster = (name: string, game: string, colour: Colour, heading: string, line: string, prize: string) =>
  component(name, {
    kind: 'button',
    pressScale: 0.97,
    width: CONTENT.width,
    height: 280,
    children: {
      face: picture(`poster-${game}`),
      prize: badge(prize, { left: 34, top: 28 }),
      heading: label(heading, { left: 30, y: 102, size: 58, edge: edgeOf(colour) }),
      line: scene(line, { left: 34, y: 158, size: 22, edge: edgeOf(colour) }),
      go: button('去玩', 'jade', { left: 32, y: 222, width: 156, height: 64, touchable: false }),
    },
  });

export const posters = [
  poster('gameCity_hoodleCamp', 'pinball', 'violet', '幸运弹球', '拉动弹簧，落袋有奖', '落进现金槽可提现'),
  poster('gameCity_turtleCamp', 'turtle', 'blue', '叠乌龟', '看准大小，越叠越高', '叠满六层有机会得现金'),
  poster('gameCity_cattleCamp', 'cattle', 'red', '欢乐套牛', '甩出绳圈，用力拉住', '套中现金牛可提现'),
];

export const gameCity_whatCamp = component('gameCity_whatCamp', {
  kind: 'button',
  pressScale: 0.97,
  width: CONTENT.width,
  height: 112,
  children: {
    face: paper('done'),
    emblem: picture('icon-locked', { center: 216, size: 62 }),
    heading: word('更多游戏', { left: 264, y: 40, size: 30, color: COLOR.faint }),
    line: detail('敬请期待', { left: 266, y: 76, color: COLOR.faint }),
  },
});

export const btn_gameCity_close = component('btn_gameCity_close', { like: cross() });

export const winGameCity = component('winGameCity', {
  controllers: { guideState: ['none', 'guide'] },
  move: 1 / 2,
  children: {
    frame: largeWindow('电玩城', { bottom: 1204 }),
    btn_hoodle: put('gameCity_hoodleCamp', { top: 164 }),
    btn_turtle: put('gameCity_turtleCamp', { top: 460 }),
    btn_cattle: put('gameCity_cattleCamp', { top: 756 }),
    btn_whatGame: put('gameCity_whatCamp', { top: 1054 }),
    btn_close: put('btn_gameCity_close', WINDOW_CORNER),
    finger: put('lobbyscene_finger', { touchable: false, on: { guideState: 'guide' } }),
    y_an: nothing(),
    y_liang: nothing(),
    g_liang: nothing(),
    g_an: nothing(),
  },
  transitions: { light: blinking('finger') },
});
