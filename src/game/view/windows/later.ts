// What stands in the file of a window or a scene that is still to come, and says what happens instead.
import type { Later } from '../../control/screens.ts';
import { Notice } from '../component/Notice.ts';

/** For what a player's tap asks for. */
export const comingSoon = (): Later => ({ instead: () => Notice.show('暂未开放，敬请期待') });

/** For what the game opens by itself. */
export const nothing = (): Later => ({ instead() {} });

/** For a step that others wait for. */
export const callsBack = (): Later => ({
  instead: record => (record as { callBack?: () => void }).callBack?.(),
});

/** What the turtle game's manager tells of its extra red packet, and does after a video that helps to fill it. */
export const turtlePot = { read: (_show: (money: number) => void) => {}, afterVideo() {} };

/** The cash-out windows and the guides that follow the coins of certain levels. */
export const afterLevelReward = nothing();
