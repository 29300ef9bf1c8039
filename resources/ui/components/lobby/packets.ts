// The red packet for a new level, the entrance to the first withdrawal, and the red packets that fly through the lobby.
import {
  anchor,
  type Child,
  COLOR,
  component,
  edgeOf,
  ink,
  label,
  picture,
  pill,
  put,
  scene,
  shaking,
} from '../../kit.ts';

const ON_PLATE = { y: 113 };

export const GetRedBagComp = component('GetRedBagComp', {
  kind: 'button',
  width: 156,
  height: 130,
  controllers: { state: ['waiting', 'ready'] },
  children: {
    rays: picture('halo', { size: 210, y: 48, on: { state: 'ready' } }),
    png_icon: picture('packet', { size: 108, y: 48, rotation: 6 }),
    effectContainer: anchor({ size: 108, y: 48 }),
    plate: pill('ink', {
      width: 144,
      height: 32,
      ...ON_PLATE,
      when: { state: { ready: { picture: 'pill-red' } } },
    }),
    t_nextDesc: ink({ size: 20, width: 128, color: COLOR.amber, ...ON_PLATE, on: { state: 'waiting' } }),
    tttt: label('点击领取', {
      size: 23,
      width: 128,
      edge: edgeOf('red'),
      ...ON_PLATE,
      on: { state: 'ready' },
    }),
    clickEffectContainer: anchor({ center: 84, y: 52 }),
    finderComp: put('fingerAniComp', { left: 84, top: 52, visible: false, touchable: false }),
  },
});

const BESIDE_PACKET = { left: 88, right: 314, align: 'center' } as const;
const condition = (page: string, words = ''): Child =>
  ink(words, { ...BESIDE_PACKET, y: 62, size: 18, rich: true, on: { c1: page } });

export const newCashEnter = component('newCashEnter', {
  width: 324,
  height: 84,
  tapped: true,
  pressScale: 0.96,
  controllers: { c1: ['videos', 'countdown', 'tomorrow', 'ready', 'videosForTomorrow', 'condition'] },
  children: {
    face: picture('plaque-red'),
    png_icon: picture('packet', { size: 92, center: 42, y: 40, rotation: -8 }),
    effectContainer: anchor({ center: 42, y: 40 }),
    moneyNum: scene({ ...BESIDE_PACKET, y: 28, size: 32, color: '#fff3b0', edge: '#8f1030' }),
    videoCountLabel: condition('videos'),
    countDownLabel: condition('countdown'),
    red_moneyLabel: condition('tomorrow', '明日登录即可提现'),
    readyLabel: condition('ready', '[color=#FFFF00]可立即提现[/color]'),
    second_videoCountLabel: condition('videosForTomorrow'),
    mainCashOutLabel: condition('condition'),
  },
  transitions: { t0: shaking('png_icon') },
});

/**
 * A flying red packet. The component is only a point in the middle of the picture, so that x and y are the position of the
 * packet's middle.
 */
export const flyRedBag = component('flyRedBag', {
  width: 1,
  height: 1,
  children: { img_png: picture('redBag', { size: 58 }) },
});
