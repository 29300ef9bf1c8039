/*
 * Counts the videos that a player has watched and gives each one its effect. `countValidVideo`
 * decides whether a report counts. If so, the callback raises the general counters and then looks
 * up the feature's effect in `VIDEO_EFFECTS` by the code in `extId`.
 */
import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import type { Actions } from '../../action.ts';
import { countErrand } from '../activities/sect.ts';
import { countVideoForTiers } from '../cashOut/tiers.ts';
import { bargainVideoEffects } from '../friends/bargains.ts';
import { arcadeVideoEffects } from '../miniGames/arcade.ts';
import { quizVideoEffects } from '../miniGames/quiz.ts';
import { addVideoToPacket } from '../shared/payouts.ts';
import { todayOf } from '../shared/today.ts';
import { countValidVideo, type VideoEffects } from '../shared/videoReport.ts';

/**
 * Stands for a report without `extId`, whose video fills the packet in `cashOut`.
 */
const NO_FEATURE_CODE = 0;

const VIDEO_EFFECTS: VideoEffects = {
  ...arcadeVideoEffects,
  ...quizVideoEffects,
  ...bargainVideoEffects,
  [NO_FEATURE_CODE]: ({ player }) => addVideoToPacket(player.cashOut),
  [VideoParma.CashOutSign]: call => {
    const today = todayOf(call);
    // The mark must be read before it is set, or no sign-in would ever count.
    if (!today.isSigned) call.player.cashOut.signIns++;
    today.isSigned = true;
  },
  [VideoParma.Visit]: call => {
    countErrand(call, 'visits');
    addVideoToPacket(call.player.sect);
  },
  [VideoParma.Plunder]: call => {
    countErrand(call, 'plunders');
    addVideoToPacket(call.player.sect);
  },
  [VideoParma.Work]: ({ player }) => addVideoToPacket(player.sect),
};

export const videoActions: Actions = {
  'vrkstartVideo.action': () => ({ error: 0 }),

  'vrkendVideo2.action': call =>
    countValidVideo(call, () => {
      const { newcomer } = call.player;
      newcomer.videos++;
      // Unlike `videos`, this is the count that the reply returns.
      newcomer.videosSinceDraw++;
      countVideoForTiers(call.player);
      // A code without an entry has no effect of its own, but the video has already counted above.
      VIDEO_EFFECTS[Number(call.params.extId ?? NO_FEATURE_CODE)]?.(call);
      return { error: 0, RegisterUserSplitVideoCount: newcomer.videosSinceDraw };
    }),
};
