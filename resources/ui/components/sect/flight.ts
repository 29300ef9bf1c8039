// The avatar flies to the island of another sect.
import { component, type Moves, picture, put, shape, through, transition } from '../../kit.ts';

/** The avatar rises from below, and sinks a little just before the flight begins. */
const DIP: Moves = {
  dy: [
    [0, 70],
    [350, 0, 'backOut'],
    [650, 0],
    [950, 36, 'sineInOut'],
    [1250, -24, 'quadOut'],
    [2500, 0],
  ],
};

export const flyRole = component('flyRole', {
  width: 360,
  height: 400,
  children: {
    rays: picture('halo', { size: 620, alpha: 0.8 }),
    ride: picture('cloud-travelling', { left: -14, y: 372, width: 540 }),
    roleComp: put('comp_onerole2', { bottom: 372, scale: 0.76, pivot: [0.5, 1] }),
  },
  transitions: {
    setOut: transition({
      self: { alpha: through([0, 1], 200) },
      rays: { rotation: through([0, 50], 2500, 'linear') },
      ride: DIP,
      roleComp: DIP,
    }),
  },
});

export const SectFlyComp = component('SectFlyComp', {
  children: {
    guard: shape({ blocking: true }),
    flyComp: put('flyRole', { pivot: 'center', anchored: true }),
  },
});
