import { COLOR, component, ink, picture, popping, scene } from '../../kit.ts';

const WORDS = { size: 30, lines: 8, align: 'center' } as const;

export const Tips = component('Tips', {
  width: 720,
  height: 80,
  children: {
    imgNotice: picture('toast', { width: 200, height: 80 }),
    txtNotice: ink({ ...WORDS, width: 620 }),
  },
});

export const Tips2 = component('Tips2', {
  width: 240,
  height: 56,
  children: {
    png_Money: picture('dollar', { left: 40, width: 52 }),
    txtNotice: scene('+0', { left: 92, size: 30, width: 320, color: COLOR.amber }),
  },
  transitions: { t0: popping('png_Money') },
});

export const Tips3 = component('Tips3', {
  width: 720,
  height: 120,
  children: {
    imgNotice: picture('toast', { width: 620, height: 120 }),
    txtNotice: ink({ ...WORDS, width: 564, rich: true }),
  },
  transitions: { t0: popping('txtNotice') },
});
