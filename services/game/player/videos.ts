import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import type { Actions } from '../../action.ts';
import { countDeed } from '../activities/sect.ts';
import { countVideoForTiers } from '../cashOut/tiers.ts';
import { bargainVideos } from '../friends/bargains.ts';
import { arcadeVideos } from '../miniGames/arcade.ts';
import { quizVideos } from '../miniGames/quiz.ts';
import { fillPacket } from '../shared/payouts.ts';
import { todayOf } from '../shared/today.ts';
import { acceptVideo, type FeatureVideos } from '../shared/videoReport.ts';

const NO_FEATURE = 0;

const FEATURES: FeatureVideos = {
  ...arcadeVideos,
  ...quizVideos,
  ...bargainVideos,
  [NO_FEATURE]: ({ player }) => fillPacket(player.cashOut),
  [VideoParma.CashOutSign]: call => {
    const today = todayOf(call);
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
      FEATURES[Number(call.params.extId ?? NO_FEATURE)]?.(call);
      return { error: 0, RegisterUserSplitVideoCount: newcomer.videosSinceDraw };
    }),
};
