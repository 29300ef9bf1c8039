/*
 * Handles the reports of started and finished videos. An accepted video first raises the player's
 * counters, then runs the one effect that `extId` selects from a table, which joins the effects of
 * other features with those defined here.
 */
import { VideoParma } from '../../src/game/def/VideoParma.ts';
import type { Actions } from '../action.ts';
import { arcadeVideos } from './arcade.ts';
import { bargainVideos } from './bargains.ts';
import { fillPacket } from './payouts.ts';
import { quizVideos } from './quiz.ts';
import { countDeed } from './sect.ts';
import { countVideoForTiers } from './tiers.ts';
import { todayOf } from './today.ts';
import { acceptVideo, type FeatureVideos } from './videoReport.ts';

const NO_FEATURE = 0;

const FEATURES: FeatureVideos = {
  ...arcadeVideos,
  ...quizVideos,
  ...bargainVideos,
  [NO_FEATURE]: ({ player }) => fillPacket(player.cashOut),
  [VideoParma.CashOutSign]: call => {
    const today = todayOf(call);
    // Check the flag before setting it, so that a second video on the same day adds no sign-in.
    if (!today.isSigned) call.player.cashOut.signIns++;
    today.isSigned = true;
  },
  [VideoParma.Visit]: call => {
    countDeed(call, 'visits');
    fillPacket(call.player.sect);
  },
  [VideoParma.Plunder]: call => {
    countDeed(call, 'plunders');
    fillPacket(call.player.sect);
  },
  [VideoParma.Work]: ({ player }) => fillPacket(player.sect),
};

export const videoActions: Actions = {
  'vrkstartVideo.action': () => ({ error: 0 }),

  'vrkendVideo2.action': call =>
    acceptVideo(call, () => {
      const { newcomer } = call.player;
      newcomer.videos++;
      newcomer.videosSinceDraw++;
      countVideoForTiers(call.player);
      // A missing `extId` counts as 0. An id without an effect does nothing more, but the video
      // stays counted.
      FEATURES[Number(call.params.extId ?? NO_FEATURE)]?.(call);
      return { error: 0, RegisterUserSplitVideoCount: newcomer.videosSinceDraw };
    }),
};
