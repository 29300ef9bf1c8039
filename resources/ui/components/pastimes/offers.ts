// Dialogs that offer coins or red packets in the lobby.
import {
  anchor,
  BUTTON_Y,
  button,
  type Child,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  digits,
  floating,
  glory,
  group,
  halo,
  nothing,
  picture,
  piece,
  pill,
  prizeDialog,
  put,
  videoButton,
  vignette,
  word,
} from '../../kit.ts';
import { videoPacket } from '../common/videoPacket.ts';
import { calling } from '../reward/buttons.ts';
import { aboutTheVideo, coinSum, raisedOn, TRY_THE_AD } from '../reward/prize.ts';

const raised = raisedOn('c1', 'video');

export const winGetRedBagShake = component('winGetRedBagShake', videoPacket('摇到红包'));

export const btn_flygetMoney = component('btn_flygetMoney', { like: videoButton('领仙玉', { width: 264 }) });
export const btn_flygetRed = calling(
  'btn_flygetRed',
  button('领红包', 'red', { icon: 'clapper', width: 264, height: 104 }),
);

function gift(name: string, words: string, center: number): Child {
  const children = {
    light: picture('glow', { y: 112, size: 260, alpha: 0.8 }),
    prize: picture(name, { y: 108, size: 156 }),
    cloud: picture('gold-cloud', { center: 140, y: 190, width: 190 }),
    title: word(words, { size: 34, y: 260 }),
  };
  const transitions = { float: floating('prize', { endless: true }) };
  return piece({ width: 264, height: 284, children, transitions }, { center, top: 280 });
}

export const winFlyGetCoinOrRed = component('winFlyGetCoinOrRed', {
  controllers: { c1: ['plain', 'video'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('飞升贺礼', picture('view-tomorrow', { top: 276, width: 552, height: 296 })),
    t111111: gift('coins-3', '一堆仙玉', 218),
    t222222: gift('packet', '现金红包', 502),
    hint: detail('仙界新客，看一段视频任选一份', { y: 624, size: 26, on: { c1: 'plain' } }),
    t_descVideo: aboutTheVideo(TRY_THE_AD, '双倍奖励', { on: { c1: 'video' } }),
    btn_getCoin: put('btn_flygetMoney', { center: 218, y: BUTTON_Y }),
    btn_getRedBag: put('btn_flygetRed', { center: 502, y: BUTTON_Y }),
    btn_back: cross(DIALOG_CORNER),
    g_All: group(),
  },
});

export const btn_getRedBag = calling('btn_getRedBag', videoButton('领取红包', { width: 420 }));

export const winRandomRedBag = component('winRandomRedBag', {
  move: 1 / 3,
  children: {
    ...prizeDialog('随机红包', glory('packet', { y: 396 })),
    effectContainer: anchor({ y: 396, width: 300, height: 300, scale: 0.7, pivot: 'center' }),
    numComp: put('popupNum', { y: 570 }),
    hint: detail('看完视频即可领取，先关掉也会为你留着', { y: 650, size: 24, width: 552 }),
    btn_getRedBag: put('btn_getRedBag', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
  },
});

export const btn_ok = component('btn_ok', { like: button('知道了', 'gold', { width: 420 }) });

export const winWait = component('winWait', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: dialog('稍等片刻'),
    emblem: vignette('incense', { y: 408, size: 230 }),
    lead: word('仙玉正在凝聚', { y: 584, size: 42 }),
    t_count: detail('最多等30秒，就能接着免费领', { y: 638, size: 24 }),
    btn_ok: put('btn_ok', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
});

export const winWaitDouble = component('winWaitDouble', {
  controllers: { c1: ['plain', 'video'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('仙玉加倍', halo('coins-2', { y: 376, size: 190, when: raised(346, 0.8) })),
    t_money: coinSum({ y: 512, size: 76, when: raised(462) }),
    clock: pill('ink', { y: 584, width: 320, height: 46, when: raised(540) }),
    t_count: digits('奖励加倍倒计时: 30', { y: 584, width: 290, when: raised(540) }),
    hint: detail('看一段视频，刚才的仙玉再得一份', { y: 644, size: 24, on: { c1: 'plain' } }),
    aboutVideo: aboutTheVideo(TRY_THE_AD, '双倍奖励', { on: { c1: 'video' } }),
    btn_doubleGet: put('btn_getByVideo', '加倍领取', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
});
