import { component, group, picture, shape } from '../../kit.ts';

/** The clouds that close over the screen during a change of scenes. They are designed closed, and the game moves them apart. */
export const loadingComp = component('loadingComp', {
  children: {
    guard: shape({ blocking: true }),
    rightBank: picture('curtain-bank', { left: 3, top: 0, move: 0, flipX: true, pivot: [1, 0.5] }),
    leftBank: picture('curtain-bank', { left: -352, top: 0, move: 0, pivot: [0, 0.5] }),
    foot: picture('curtain-foot', { left: -155, bottom: 1280, move: 1 }),
    g_left: group('leftBank'),
    g_right: group('rightBank'),
    bottom: group('foot'),
  },
});
