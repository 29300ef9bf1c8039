import type { Actions } from '../action.ts';

/** Accepts all analytics reports, and ignores their content. */
export const reportActions: Actions = {
  'MiniGameLog/log/*': () => ({}),
};
