import { atLobby } from '../player/atLobby.ts';
import type { PlayOptions } from '../player/play.ts';

export const SCENES = { cattle: 'CattleScene', pinball: 'HoodleScene', turtle: 'TurtleScene' };
export const STATES = { cattle: 'cattle.action', pinball: 'pelletNew.action', turtle: 'tortoise.action' };
/** The tries that the player sees. */
export const TRIES = {
  cattle: 'CattleGame.cattle_top.t_remainCount',
  pinball: 'hoodleScene.t_remainCount',
  turtle: 'TurtleScene.topCamp.t_remainCount',
};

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
