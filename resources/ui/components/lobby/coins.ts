// The lobby's bowl, its coin counter, and the buttons with which players earn and spend coins.
import {
  anchor,
  bar,
  button,
  type Child,
  COLOR,
  caption,
  component,
  digits,
  entrance,
  ink,
  type Options,
  picture,
  piece,
  pill,
  progressBar,
  put,
  shape,
  through,
  transition,
} from '../../kit.ts';
import { fat } from './fat.ts';
import { swelling } from './swelling.ts';

/**
 * Spread last into the pointing hands, which lie on top of buttons. They start hidden, and they
 * don't take touches, so a tap on the hand still reaches the button.
 */
const HINT = { visible: false, touchable: false };
/**
 * The change for one page of `coinState`. The page `empty` has no entry and so keeps `bowl-0`.
 */
const heap = (fill: number) => ({ picture: `bowl-${fill}` });
/**
 * Shared by the two numbers on the bar. The bar runs from 66 to 282, so its middle is 174, where
 * the slash stands. The left number is aligned right and ends at 168, and the right one starts at
 * 180, so both grow away from the slash.
 */
const ON_BOWL_BAR = { y: 204, size: 21, shrinkTo: 18, changing: true };
/** Place of the clock that shows the time until the next coin. It stands beside the bar that shows how full the bowl is. */
const CLOCK = { center: 34, y: 190 };

/**
 * A round progress bar: the full ring is the track, and a jade ring of the same size lies over it
 * and is filled along the circle.
 */
const ring = (size: number, options: Options): Child =>
  piece(
    {
      kind: 'progress',
      width: size,
      height: size,
      progress: { fill: 'ring' },
      children: { track: picture('ring', { size }), bar: picture('ring-jade', { size }) },
    },
    options,
  );

/**
 * The pivot of the bowl is near its bottom, so `bounce` squashes it onto its base instead of
 * towards its middle. It gets wider (1.025) while it gets lower (0.96), and ends at scale 1. The
 * hand and the container for click effects share the point 196, 110, and have to be moved
 * together.
 */
export const TimeCoinComp = component('TimeCoinComp', {
  width: 296,
  height: 220,
  tapped: true,
  pressScale: 0.96,
  controllers: { coinState: ['empty', 'few', 'many', 'heaped'] },
  children: {
    bowl: picture('bowl-0', {
      top: -10,
      pivot: [0.5, 0.85],
      when: { coinState: { few: heap(1), many: heap(2), heaped: heap(3) } },
    }),
    img_coin: picture('coin', { size: 48, y: 76, visible: false }),
    bowlEffectContainer: anchor(),
    filling: progressBar('gold', { y: 204, left: 66, width: 216, height: 34 }),
    t_now: bar('0', { ...ON_BOWL_BAR, left: 74, right: 168, align: 'right' }),
    ttt: bar('/', { center: 174, y: 203, size: 21, width: 20 }),
    t_limit: bar('0', { ...ON_BOWL_BAR, left: 180, right: 274, align: 'left' }),
    dial: picture('pearl', { size: 52, ...CLOCK }),
    progress: ring(58, CLOCK),
    sandglass: picture('icon-hourglass-not-done', { size: 32, ...CLOCK }),
    effectContainer: anchor({ top: -10, width: 296, height: 200 }),
    clickEffectContainer: anchor({ center: 196, y: 110 }),
    finderComp: put('fingerAniComp', { left: 196, top: 110, ...HINT }),
  },
  transitions: {
    bounce: transition({
      bowl: { scaleX: through([1, 1.025, 0.995, 1], 300), scaleY: through([1, 0.96, 1.01, 1], 300) },
    }),
  },
});

/**
 * The halo is centred on the coin: the coin starts at -4 and is 54 wide, so its middle is 23. The
 * pivot of the counter is a fifth of the way from its left edge, so when it swells it grows mostly
 * to the right, away from the coin.
 */
export const MyCoinComp = component('MyCoinComp', {
  width: 360,
  height: 46,
  children: {
    face: pill('floating'),
    flare: picture('halo', { size: 220, center: 23, alpha: 0, pivot: 'center' }),
    png_money: picture('coin', { size: 54, left: -4, pivot: 'center' }),
    t_MyCoin: digits('0', { size: 29, left: 60, width: 136, pivot: [0.2, 0.5] }),
    priceLead: ink('升级需', { size: 19, left: 200, width: 62, color: COLOR.pale }),
    t_nextCoin: ink('0', { size: 20, left: 263, width: 84, color: COLOR.white, changing: true }),
  },
  transitions: {
    swell: swelling('png_money', 't_MyCoin'),
    shine: transition({ flare: { alpha: through([1, 0], 500), scale: through([0.6, 1.2], 500, 'quadOut') } }),
  },
});

/** Moves a child down together with the button while the button is pressed. */
const sinking = (y: number) => ({ y, pressed: { y: y + 8 } });

/**
 * The button's own title is empty, because `c2` chooses between two contents: a single title on
 * `offer`, or a clapper with a shorter title on `video`. Everything on the face uses `sinking`,
 * for example from y 38 to 46 while pressed. A new child without it would seem to float above the
 * pressed button.
 */
export const BtnLevelUp = component('BtnLevelUp', {
  like: button('', 'gold', { width: 388, height: 124 }),
  controllers: { c1: ['normal', 'review'], c2: ['offer', 'video'] },
  children: {
    title: fat('提升修为', { size: 46, width: 240, ...sinking(38), on: { c2: 'offer' } }),
    clapper: picture('clapper', { size: 48, center: 84, ...sinking(38), on: { c2: 'video' } }),
    videoTitle: fat('领取仙玉', { size: 46, center: 222, width: 230, ...sinking(38), on: { c2: 'video' } }),
    pb_level: progressBar('jade', { width: 312, height: 34, ...sinking(87) }),
    txt_pb: bar({ size: 18, width: 290, changing: true, ...sinking(87) }),
    effectContainer: anchor(),
    clickEffectContainer: anchor({ center: 340, y: 44 }),
    hand: put('handAniComp', { left: 340, top: 44, ...HINT }),
  },
});

const CORNER = { width: 140, height: 150 };
/**
 * The middle of the round part, shared by the pearl, the icon, the ring and the effects. A pearl
 * of 96 reaches from y 6 to 102, which leaves room for the name at y 127.
 */
const IN_CORNER = { y: 54 };
const cornerName = (words: string) => caption(words, { size: 25, y: 127, width: 140 });

/**
 * The mask darkens the pearl on the page `cooling`. Its pivot is at the bottom, so scaling its
 * height makes it sink towards the lower edge of the pearl.
 */
export const GetCoinComp = component('GetCoinComp', {
  kind: 'button',
  ...CORNER,
  controllers: { c1: ['ready', 'cooling'] },
  children: {
    progress: ring(116, IN_CORNER),
    face: picture('pearl', { size: 96, ...IN_CORNER }),
    emblem: picture('coin', { size: 73, ...IN_CORNER }),
    btn_mask: shape({
      shape: 'ellipse',
      size: 96,
      color: COLOR.ink,
      fillAlpha: 0.55,
      pivot: [0.5, 1],
      on: { c1: 'cooling' },
      ...IN_CORNER,
    }),
    title: cornerName('免费仙玉'),
  },
});

/**
 * Wraps the button, so that the effects and the pointing hand are siblings of the button and not
 * parts of it. The wrapper has the same size, so positions in both are equal.
 */
export const GetCoinComp2 = component('GetCoinComp2', {
  ...CORNER,
  children: {
    btn_GetCoin: put('GetCoinComp'),
    effectContainer: anchor({ size: 96, ...IN_CORNER }),
    clickEffectContainer: anchor({ center: 80, y: 60 }),
    finderComp: put('fingerAniComp', { left: 80, top: 60, ...HINT }),
  },
});

/**
 * Starts from an entrance without a name and then places its own pearl, icon and title with the
 * measures of `GetCoinComp`, so that the two corner buttons look alike. The effects lie over the
 * icon but under the title.
 */
export const BtnShake = component('BtnShake', {
  like: entrance('phone', '', CORNER),
  children: {
    face: picture('pearl', { size: 96, ...IN_CORNER }),
    png_icon: picture('phone', { size: 73, ...IN_CORNER }),
    effectContainer: anchor({ size: 96, ...IN_CORNER }),
    title: cornerName('摇一摇'),
    clickEffectContainer: anchor({ center: 74, y: 60 }),
    hand: put('handAniComp', { left: 74, top: 60, ...HINT }),
  },
});

export const dropBase = component('dropBase', {
  width: 56,
  height: 56,
  children: { img_png: picture('coin', { size: 56 }) },
});
