/*
 * Lays out the loading screen, whose lower part serves two phases: first the hopping coins with a
 * line of text, then the login buttons. The buttons start hidden and lie over the coins and the
 * text, with the guest button and the text both at y 1120, so only one of the two sets should be
 * visible at a time.
 */
import {
  button,
  caption,
  component,
  floating,
  hopping,
  note,
  picture,
  piece,
  put,
  turning,
} from '../../kit.ts';

export const loading_loginbywx = component('loading_loginbywx', {
  like: button('微信登录', 'jade', { width: 420 }),
});

/**
 * Two lines, which must agree with `lines: 2` in the note that shows them.
 */
const ADVICE = [
  '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。',
  '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
].join('\n');

const waiting = piece(
  {
    width: 200,
    height: 56,
    children: {
      coin0: picture('coin', { center: 40, size: 46 }),
      coin1: picture('coin', { center: 100, size: 46 }),
      coin2: picture('coin', { center: 160, size: 46 }),
    },
    transitions: { hop: hopping(['coin0', 'coin1', 'coin2'], { endless: true }) },
  },
  { y: 1060, move: 1 },
);

export const loadingscene = component('loadingscene', {
  children: {
    landscape: picture('landscape', { bottom: 1280, move: 1 }),
    logo: picture('logo', { y: 206, size: 610, move: 0.5 }),
    rays: picture('halo', { y: 700, size: 900, move: 0.8 }),
    emblem: picture('emblem', { y: 730, move: 0.8 }),
    waiting,
    words: caption('正在进入仙境', { y: 1120, size: 32, move: 1 }),
    advice: note(ADVICE, { y: 1216, width: 680, lines: 2, size: 20, color: '#1d5560', move: 1 }),
    btn_loginbywx: put('loading_loginbywx', { y: 1010, move: 1, visible: false }),
    btn_loginbyguest: button('游客登录', 'gold', { width: 420, y: 1120, move: 1, visible: false }),
  },
  transitions: { turn: turning('rays', 30000), float: floating('logo', { endless: true }) },
});
