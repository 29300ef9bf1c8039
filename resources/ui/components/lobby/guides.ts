import { anchor, component, finger, put, shade, shape } from '../../kit.ts';

export const fingerAniComp = component('fingerAniComp', { like: finger() });

export const lobbyscene_finger = component('lobbyscene_finger', { like: finger() });

export const handAniComp = component('handAniComp', {
  like: finger(),
  behind: { effectContainer: anchor({ center: 0, y: 0 }) },
});

/** The game moves the opening and the finger to the control that it asks for. */
export const lobby_guide = component('lobby_guide', {
  children: {
    dim: shade({ hole: 'maskrect' }),
    maskrect: shape({ box: [18, 862, 296, 220], radius: 28 }),
    finger: put('lobbyscene_finger', { left: 166, top: 862, touchable: false }),
  },
});
