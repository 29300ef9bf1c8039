// Gifts that fly or fall through the lobby.
import {
  anchor,
  type Child,
  component,
  floating,
  picture,
  piece,
  shaking,
  shape,
  tapArea,
  turning,
} from '../../kit.ts';

/**
 * The touch area, and an outline that shows it to developers. It covers only the gift. Otherwise, players would hit the gift
 * when they want to press a button below it.
 */
const grip = (box: [number, number, number, number]): Record<'grip' | 'outline', Child> => ({
  grip: tapArea({ box }),
  outline: shape({ box, line: { color: '#ff0000', width: 3 }, visible: false }),
});
const costsVideo = (center: number, y: number) =>
  piece(
    {
      width: 48,
      height: 48,
      children: { face: picture('pearl', { size: 48 }), emblem: picture('clapper', { size: 34 }) },
    },
    { center, y },
  );

export const Airdrop = component('Airdrop', {
  width: 130,
  height: 230,
  children: {
    png_icon: picture('icon-wrapped-gift', { size: 88 }),
    effectContainer: anchor(),
    clapper: costsVideo(108, 176),
    ...grip([15, 90, 100, 110]),
  },
});

export const Crane = component('Crane', {
  width: 240,
  height: 190,
  children: {
    glow: picture('glow', { center: 118, y: 150, size: 190, color: '#ffd66b' }),
    packet: picture('packet', { center: 118, y: 150, size: 84, pivot: [0.5, 0] }),
    effectContainer: anchor({ center: 120, y: 70, scale: 0.8 }),
    clapper: costsVideo(160, 176),
    ...grip([68, 96, 100, 108]),
  },
  transitions: { dangle: shaking('packet', { endless: true }) },
});

export const btnBox = component('btnBox', {
  width: 120,
  height: 120,
  tapped: true,
  children: {
    rays: picture('halo', { size: 230 }),
    ride: picture('cloud', { width: 170, y: 104 }),
    chest: picture('chest-gold', { size: 116, y: 52 }),
  },
  transitions: { turn: turning('rays', 12000), bob: floating('chest', { endless: true }) },
});
