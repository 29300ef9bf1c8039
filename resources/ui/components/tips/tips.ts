import {
  button,
  component,
  detail,
  glory,
  hopping,
  ink,
  numbered,
  picture,
  prizeDialog,
  put,
  quietButton,
  shape,
  title,
} from '../../kit.ts';

export const winTipCommon = component('winTipCommon', {
  move: 1 / 3,
  children: {
    ...prizeDialog('好消息', glory('icon-party-popper', { y: 492, size: 168 }), { top: 260 }),
    t_desc: title({ y: 684, size: 31, width: 520, lines: 4 }),
    btn_sure: put('btn_sure', '知道了', { y: 834 }),
  },
});

export const btn_goonGet = component('btn_goonGet', { like: button('继续领取', 'gold', { width: 312 }) });
export const btn_giveup = component('btn_giveup', { like: quietButton('放弃', { width: 212, height: 92 }) });

export const winTipAbandonRedBag = component('winTipAbandonRedBag', {
  move: 1 / 3,
  children: {
    ...prizeDialog('温馨提示', glory('packet', { y: 496, size: 176 }), { top: 280, height: 600 }),
    question: title('真的要放弃这个红包吗？', { y: 640, size: 36 }),
    hint: detail('看完视频，红包就是你的了', { y: 694, size: 24 }),
    btn_giveup: put('btn_giveup', { left: 84, y: 796 }),
    btn_goonGet: put('btn_goonGet', { right: 636, y: 794 }),
  },
});

export const winloading = component('winloading', {
  move: 1 / 2,
  children: {
    shade: shape({ color: '#000000', fillAlpha: 0.35 }),
    back: picture('toast', { width: 340, height: 200 }),
    ...numbered('coin', 3, index => picture('coin', { center: 290 + index * 70, y: 618, size: 56 })),
    t_desc: ink({ y: 690, size: 26, width: 300 }),
  },
  transitions: { t0: hopping(['coin0', 'coin1', 'coin2']) },
});
