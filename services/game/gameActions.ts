import type { Actions } from '../action.ts';
import { arcadeActions } from './arcade.ts';
import { bargainActions } from './bargains.ts';
import { blessingActions } from './blessings.ts';
import { discipleActions } from './disciples.ts';
import { dividendActions } from './dividends.ts';
import { friendPacketActions } from './friendPackets.ts';
import { playerActions } from './login.ts';
import { newcomerActions } from './newcomer.ts';
import { quizActions } from './quiz.ts';
import { sectActions } from './sect.ts';
import { videoActions } from './videos.ts';
import { withdrawalActions } from './withdrawals.ts';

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
