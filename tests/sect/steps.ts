import type { newSect } from '../../services/game/activities/sect.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { levelRow, withoutBlessings } from '../player/steps.ts';

export const OPERATE = 'SectInteractionScene.btn_operate';
export const STORY = 'winSectInteraction';
/** Numbers of other sects. Members of sect 1 can visit the friendly sect 3, and plunder the hostile sect 2. */
export const FRIEND = 3;
export const FOE = 2;
const LEVEL = 11;
export const VIDEO_COINS = levelRow(LEVEL).gold_video;

interface HallOptions extends PlayOptions {
  /** What the backend stores about the player's sect: the rank (post), the points and the cash. */
  post?: Partial<ReturnType<typeof newSect>>;
}

/** Opens the sect's scene as a member of sect 1, or of the sect that the save record names. */
export async function inHall({ post, ...options }: HallOptions = {}): Promise<HeadlessPlayer> {
  const player = await play({ ...options, save: { level: LEVEL, sect_belong: 1, ...options.save } });
  player.game.GameMgr.Inst.data.sect_dailyMessageCache!.list.length = 0;
  withoutBlessings(player);
  if (post) player.services.setPlayer(player.openid, { sect: post });
  await player.open('SectScene', true);
  return player;
}

export const onTerrace = (player: HeadlessPlayer) => player.waitFor(() => player.canTap(OPERATE));

export async function travelTo(player: HeadlessPlayer, sectId: number): Promise<void> {
  await player.tap(`SectScene.btn_sect${sectId}`);
  await player.tap('winSect.btn_operate');
  await onTerrace(player);
}

/** Visits or plunders the other sect, and waits for the window that tells how it went. */
export async function doDeed(player: HeadlessPlayer): Promise<void> {
  await player.tap(OPERATE);
  await player.waitFor(STORY);
  await player.advance(300);
}
