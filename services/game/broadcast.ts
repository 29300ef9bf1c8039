import type { Actions } from '../action.ts';

export const broadcastActions: Actions = {};
