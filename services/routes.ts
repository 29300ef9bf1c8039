/*
 * Maps each service name to its table of actions and finds the action for a request. `findAction`
 * first picks the table by service, then tests its path patterns in the order in which they were
 * declared, and the first match wins. Where two tables are spread into one service, the later one
 * replaces an equal pattern of the earlier one.
 */
import type { Action, Actions } from './action.ts';
import { jackpotActions } from './campaign/jackpot.ts';
import { broadcastActions } from './game/activities/broadcast.ts';
import { gameActions } from './game/gameActions.ts';
import { accountActions, loginActions, sightingActions } from './outside/account.ts';
import { adTagActions, videoReportActions } from './outside/ads.ts';
import { catalogueActions } from './outside/catalogue.ts';
import { headActions } from './outside/heads.ts';
import { invitationActions } from './outside/invitations.ts';
import { remoteSaveActions } from './outside/remoteSave.ts';
import { reportActions } from './outside/reports.ts';
import { landingActions, shareTextActions } from './outside/sharing.ts';
import { switchboardActions } from './outside/switchboard.ts';
import { textMessageActions } from './outside/textMessages.ts';

/** The actions of every service, by the name that follows "/services/" in a request's path. */
export const routes: Record<string, Actions> = {
  game: gameActions,
  campaign: jackpotActions,
  broadcast: broadcastActions,
  'text-message': textMessageActions,
  login: loginActions,
  friend: { ...accountActions, ...invitationActions },
  'earliest-sighting': sightingActions,
  switchboard: switchboardActions,
  save: remoteSaveActions,
  'ad-tag': adTagActions,
  'video-time': videoReportActions,
  cdn: { ...catalogueActions, ...shareTextActions },
  landing: landingActions,
  pictures: headActions,
  log: reportActions,
  'promotion-log': reportActions,
};

function matches(pattern: string, path: string): boolean {
  return new RegExp(`^${pattern.replaceAll('.', '\\.').replaceAll('*', '[^/]*')}$`).test(path);
}

export function findAction(service: string, path: string): Action | undefined {
  // `Object.hasOwn` keeps names that all objects inherit, such as `constructor`, from counting as
  // services. An unknown service gets an empty table, so the result is undefined.
  const actions = Object.hasOwn(routes, service) ? routes[service] : {};
  return Object.entries(actions).find(([pattern]) => matches(pattern, path))?.[1];
}
