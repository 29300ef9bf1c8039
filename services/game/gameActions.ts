import type { Actions } from '../action.ts';
import { bargainActions } from './bargains.ts';
import { blessingActions } from './blessings.ts';
import { discipleActions } from './disciples.ts';
import { dividendActions } from './dividends.ts';
import { playerActions } from './login.ts';
import { newcomerActions } from './newcomer.ts';
import { sectActions } from './sect.ts';
import { videoActions } from './videos.ts';

export const gameActions: Actions = {
  ...playerActions,
  ...videoActions,
  ...discipleActions,
  ...newcomerActions,
  ...blessingActions,
  ...dividendActions,
  ...bargainActions,
  ...sectActions,
};
