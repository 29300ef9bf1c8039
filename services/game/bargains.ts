import type { Actions } from '../action.ts';
import type { FeatureVideos } from './videoReport.ts';

/** News of a friend who has helped with a bargain. Amounts are yuan. */
export interface HelpNotice {
  openId: string;
  nickName: string;
  avatarUrl: string;
  barginId: number;
  cutAmount: number;
  helpState: number;
  newBalance: number;
  barginHelpNum: number;
  barginCutAmount: number;
}

export function newBargains() {
  return { notices: [] as HelpNotice[] };
}

export const bargainActions: Actions = {
  // The game shows whatever it is sent, so each notice goes out once.
  'vrkBarginHelpTip.action': ({ player }) => ({ error: 0, list: player.bargains.notices.splice(0) }),
};

export const bargainVideos: FeatureVideos = {};
