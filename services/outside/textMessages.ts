import type { Actions } from '../action.ts';

export function newTextMessages() {
  return {};
}

export const textMessageActions: Actions = {};
