import type { HeadlessPlayer } from '../player/play.ts';

/** The seal has turned, and a request that it sent has been answered or given up. */
export const OPENED_MS = 1275 + 2300;

/** What the backend has sent to the player's wallet. */
export const wallet = (player: HeadlessPlayer): number[] =>
  player.services.player(player.openid).payouts.map(({ yuan }) => yuan);

/** Opens one of the five packets and waits for the button beneath them. */
export async function pickPacket(player: HeadlessPlayer, packet = 'red1'): Promise<void> {
  await player.tapWhenThere(`winCashLottery.${packet}`);
  await player.waitFor('winCashLottery.btn_cash');
  await player.advance(400);
}

/** The backend sees the next of these requests only after that time. */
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
