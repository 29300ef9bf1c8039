import type { HeadlessPlayer } from '../player/play.ts';

/** After this time, a red packet's seal has opened, and its request was answered or has timed out. */
export const OPENED_MS = 1275 + 2300;

/** All payments that the backend has sent to the player's wallet, in yuan. */
export const wallet = (player: HeadlessPlayer): number[] =>
  player.services.player(player.openid).payouts.map(({ yuan }) => yuan);

/** Opens one of the five packets, and waits for the button below them. */
export async function pickPacket(player: HeadlessPlayer, packet = 'red1'): Promise<void> {
  await player.tapWhenThere(`winCashLottery.${packet}`);
  await player.waitFor('winCashLottery.btn_cash');
  await player.advance(400);
}

/** Delays the next request for this action: the backend receives it after this time, and its reply is lost. */
export function holdUp({ run }: HeadlessPlayer, action: string, ms: number): void {
  const { services } = run.world;
  const { handle } = services;
  services.handle = request => {
    if (!request.url?.includes(action)) return handle(request);
    services.handle = handle;
    run.engine.clock.setTimeout(() => handle(request), ms);
    return undefined;
  };
}
