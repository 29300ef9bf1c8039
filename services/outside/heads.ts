import type { Actions } from '../action.ts';
import { HEAD_PICTURE_COUNT } from '../game/shared/simulatedPlayers.ts';
import { Answer } from '../http.ts';

/** Redirects every numbered profile picture to one of the game's own pictures. */
export const headActions: Actions = {
  'aratar_*.jpg': ({ path }) => {
    const number = Number(/\d{1,9}/.exec(path)?.[0] ?? 0);
    return Answer.redirect(`/res/rankicon/${(number % HEAD_PICTURE_COUNT) + 1}.jpg`);
  },
};
