import {
  anchor,
  button,
  COLOR,
  component,
  detail,
  dialog,
  group,
  halo,
  note,
  nothing,
  put,
  sum,
} from '../../kit.ts';

export const btn_sure = component('btn_sure', {
  like: button('确定', 'gold', { width: 420 }),
  children: { effectContainer: anchor() },
});

const ABOUT_THE_VIDEO = { y: 636, size: 22, height: 76, lines: 2 };
/** The two lines about the video take their room from the prize. */
const raised = (y: number, scale = 1) => ({ state: { video: { y, scale }, tapped: { y, scale } } });

export const winGetCoin = component('winGetCoin', {
  controllers: { state: ['plain', 'video', 'tapped'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    n70: dialog('恭喜获得'),
    n71: halo('coin', { y: 416, when: raised(374, 0.82) }),
    t_count: sum('0', { y: 572, size: 84, color: COLOR.coins, when: raised(516) }),
    t_decwords: detail('仙玉已存入，可用于提升修为', { y: 640, size: 24, when: raised(582) }),
    n76: note({ ...ABOUT_THE_VIDEO, on: { state: 'video' } }),
    t_descVideo: note({ ...ABOUT_THE_VIDEO, on: { state: 'tapped' } }),
    btn_sure: put('btn_sure', '收下', { y: 734 }),
    g_All: group(),
  },
});
