/*
 * Merges the actions of the separate features into one table, keyed by action name, such as
 * 'redBagDraw.action'.
 */
import type { Actions } from '../action.ts';
import { blessingActions } from './activities/blessings.ts';
import { dividendActions } from './activities/dividends.ts';
import { sectActions } from './activities/sect.ts';
import { newcomerActions } from './cashOut/newcomer.ts';
import { withdrawalActions } from './cashOut/withdrawals.ts';
import { bargainActions } from './friends/bargains.ts';
import { discipleActions } from './friends/disciples.ts';
import { friendPacketActions } from './friends/friendPackets.ts';
import { arcadeActions } from './miniGames/arcade.ts';
import { quizActions } from './miniGames/quiz.ts';
import { playerActions } from './player/login.ts';
import { videoActions } from './player/videos.ts';

/**
 * Action names must be unique across these tables: if two share a name, the later spread silently
 * replaces the earlier handler.
 */
export const gameActions: Actions = {
  ...playerActions,
  ...videoActions,
  ...discipleActions,
  ...newcomerActions,
  ...blessingActions,
  ...dividendActions,
  ...bargainActions,
  ...friendPacketActions,
  ...sectActions,
  ...withdrawalActions,
  ...arcadeActions,
  ...quizActions,
};
