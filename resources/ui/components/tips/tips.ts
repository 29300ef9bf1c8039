import {
  ACCEPTING,
  BUTTON_Y,
  button,
  component,
  DECLINING,
  detail,
  dialog,
  glory,
  prizeDialog,
  put,
  quietButton,
  shape,
  title,
  vignette,
  word,
} from '../../kit.ts';
import { coinsHopping, waitingCoins } from '../common/waitingSign.ts';

export const winTipCommon = component('winTipCommon', {
  move: 1 / 3,
  children: {
    ...prizeDialog('好消息', glory('herald', { y: 404, size: 260 })),
    t_desc: title({ y: 606, size: 28, width: 540, lines: 3 }),
    btn_sure: put('btn_sure', '知道了', { y: BUTTON_Y }),
  },
});

export const btn_goonGet = component('btn_goonGet', {
  like: button('继续领取', 'gold', { width: ACCEPTING.width }),
});
export const btn_giveup = component('btn_giveup', {
  like: quietButton('离开', { width: DECLINING.width, height: DECLINING.height }),
});

export const winTipAbandonRedBag = component('winTipAbandonRedBag', {
  move: 1 / 3,
  children: {
    frame: dialog('温馨提示'),
    emblem: vignette('attendant', { y: 408, size: 240 }),
    question: word('红包还没领，确定离开吗？', { y: 584, size: 42 }),
    hint: detail('看完视频，红包就是你的了', { y: 638, size: 24 }),
    btn_giveup: put('btn_giveup', DECLINING),
    btn_goonGet: put('btn_goonGet', ACCEPTING),
  },
});

export const winloading = component('winloading', {
  move: 1 / 2,
  children: {
    shade: shape({ color: '#000000', fillAlpha: 0.35 }),
    ...waitingCoins(360, 640),
  },
  transitions: { t0: coinsHopping() },
});
