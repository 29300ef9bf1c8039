import type { Actions } from '../action.ts';

/** Reports are not kept beyond the list of received requests. */
export const reportActions: Actions = {
  'MiniGameLog/log/*': () => ({}),
};
