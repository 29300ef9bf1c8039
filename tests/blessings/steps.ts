import type { SaveFields } from '../../hosts/saves.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';

export const MAIN = 'winfiveblesscar';
export const GRANT = 'wingetfiveblesscar';

export const eachPart = (count: number) => ({
  chassis: count,
  engine: count,
  body: count,
  tyre: count,
  gear: count,
});

/**
 * Starts the game during a blessings period, with no prize left from the last one. Sets `fields` only after that, because the
 * game resets them when the period starts.
 */
export async function collector(fields: SaveFields = {}, options: PlayOptions = {}): Promise<HeadlessPlayer> {
  const player = await play({ save: { level: 8 }, ...options });
  const { GameMgr } = player.game;
  await player.waitFor(() => GameMgr.Inst.data.activeStatus);
  Object.assign(GameMgr.Inst.data, { lastActiveGet: true, ...fields });
  return player;
}

export async function enter(player: HeadlessPlayer): Promise<void> {
  await player.waitFor('lobbyscene.btn_bless');
  await player.tap('lobbyscene.btn_bless', 500);
}

/** Returns the page number of a ranking, and whether its two arrows are grey. */
export const pageAndButtons = (player: HeadlessPlayer, pane: string) =>
  [
    player.text(`${pane}.txt_page`),
    player.find(`${pane}.btn_left`).grayed,
    player.find(`${pane}.btn_right`).grayed,
  ].join(' ');
