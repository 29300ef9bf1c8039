import type { Actions } from '../action.ts';

/** Accepts analytics reports without storing them. The control page shows the latest. */
export const reportActions: Actions = {
  'MiniGameLog/log/*': () => ({}),
};
