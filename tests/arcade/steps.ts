import { atLobby } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { START } from '../turtle/steps.ts';

export const SCENES = { cattle: 'CattleScene', pinball: 'HoodleScene', turtle: 'TurtleScene' };
export const STATES = { cattle: 'cattle.action', pinball: 'pelletNew.action', turtle: 'tortoise.action' };
/** The tries that the player sees. */
export const TRIES = {
  cattle: 'CattleGame.cattle_top.t_remainCount',
  pinball: 'hoodleScene.t_remainCount',
  turtle: 'TurtleScene.topCamp.t_remainCount',
};

/** What opens the offer of more, and the packet of the video milestone. */
export const MORE = {
  cattle: 'CattleGame.cattle_top.btn_addGameCount',
  pinball: 'hoodleScene.btn_addGameCount',
  turtle: 'TurtleScene.topCamp.btn_addGameCount',
};
export const PACKETS = {
  cattle: 'CattleGame.cattle_top.btn_redbagTouch',
  pinball: 'hoodleScene.btn_redbagTouch',
  turtle: 'TurtleScene.topCamp.btn_redbagTouch',
};

/** Takes a try, where there is one. */
export const BEGIN = {
  cattle: (player: HeadlessPlayer) => player.tap('CattleGame.clickMask'),
  pinball: (player: HeadlessPlayer) => player.drag('hoodleScene.hoodleView.progForce', { y: 100 }),
  turtle: (player: HeadlessPlayer) => player.tap(START),
};

/** How often the pinball's spring has sent a ball up. */
export const launches = (player: HeadlessPlayer): number =>
  player.run.host.audio.played.filter(({ url }) => url.includes('springloaded')).length;

/** In the scene of a cash game, of which the backend has this record. No blessing interrupts. */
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
