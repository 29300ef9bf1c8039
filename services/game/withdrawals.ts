/*
 * Exports an empty action table, so it contributes no actions.
 */
import type { Actions } from '../action.ts';

export const withdrawalActions: Actions = {};
