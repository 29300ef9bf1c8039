import type { Actions } from '../action.ts';
import { Answer } from '../http.ts';

const DRAWN_HEADS = 12;

/** Reports are not kept beyond the list of received requests. */
export const logActions: Actions = {
  'MiniGameLog/log/*': () => ({}),
};

export const headActions: Actions = {
  'aratar_*.jpg': ({ path }) => {
    const number = Number(/\d{1,9}/.exec(path)?.[0] ?? 0);
    return Answer.redirect(`/res/rankicon/${(number % DRAWN_HEADS) + 1}.jpg`);
  },
};
