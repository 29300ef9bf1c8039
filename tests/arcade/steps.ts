import { atLobby } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { START } from '../turtle/steps.ts';

export const CASH_GAMES = ['cattle', 'pinball', 'turtle'] as const;
export const SCENES = { cattle: 'CattleScene', pinball: 'HoodleScene', turtle: 'TurtleScene' };
/** For each game, the request with which the game reads the tries left, starts a try and reports the end of a try. */
export const STATES = { cattle: 'cattle.action', pinball: 'pelletNew.action', turtle: 'tortoise.action' };
/** Where each game shows the tries left. */
export const TRIES = {
  cattle: 'CattleGame.cattle_top.t_remainCount',
  pinball: 'hoodleScene.t_remainCount',
  turtle: 'TurtleScene.topCamp.t_remainCount',
};

/** Each game's button for more tries. */
export const MORE = {
  cattle: 'CattleGame.cattle_top.btn_addGameCount',
  pinball: 'hoodleScene.btn_addGameCount',
  turtle: 'TurtleScene.topCamp.btn_addGameCount',
};
/** Each game's button for the milestone, the cash prize after a number of videos. */
export const PACKETS = {
  cattle: 'CattleGame.cattle_top.btn_redbagTouch',
  pinball: 'hoodleScene.btn_redbagTouch',
  turtle: 'TurtleScene.topCamp.btn_redbagTouch',
};

/** Starts a game as the player does. That uses up a try, if there is one. */
export const BEGIN = {
  cattle: (player: HeadlessPlayer) => player.tap('CattleGame.clickMask'),
  pinball: (player: HeadlessPlayer) => player.drag('hoodleScene.hoodleView.progForce', { y: 100 }),
  turtle: (player: HeadlessPlayer) => player.tap(START),
};

/** How many balls the pinball's spring has shot. */
export const launches = (player: HeadlessPlayer): number =>
  player.run.host.audio.played.filter(({ url }) => url.includes('springloaded')).length;

/** Opens the scene of a cash game. `record` is what the backend knows about this game. */
export async function atGame(name: keyof typeof SCENES, record: object = {}, options: PlayOptions = {}) {
  const lobby = await atLobby({
    switches: { active: '0' },
    ...options,
    save: { level: 12, ...options.save },
  });
  const { player } = lobby;
  player.services.setPlayer(player.openid, { arcade: { [name]: record } });
  await player.open(SCENES[name]);
  await player.advance(3000);
  return { ...lobby, onBackend: () => player.services.player(player.openid).arcade[name] };
}
