// The player can close a window while it waits for a reply.
import { expect, test } from 'vitest';
import { oldPlayer } from '../cashOut/steps.ts';
import { wallet } from '../payout/steps.ts';
import type { HeadlessPlayer } from '../player/play.ts';

/** The backend's record of a player who can withdraw money, and has won a prize in the jackpot. */
const FIELDS = { profile: { loginDays: 3 }, cashOut: { videos: { 1: 1 } }, jackpot: { prizeCents: 150 } };

/** Taps a button that asks visitors to bind an account, and agrees. The game then waits for the backend. */
const askForMoney = (button: string) => async (player: HeadlessPlayer) => {
  await player.advance(500);
  await player.tap(button);
  await player.tap('winBindWx.btn_go', 0);
};

test.each([
  ['WinCash', askForMoney('wincash.btn_GetCash')],
  ['WinGetAllServerAwardRedBag', askForMoney('winGetAllServerAwardRedBag'), { value: 1.5, type: 2 }],
  // This window sends a request as soon as it opens.
  ['WinAllServerAwardActive', () => {}],
])(
  'if the player closes %s while it waits for a reply, no other window opens and nothing is withdrawn',
  async (window, ask, record?: unknown) => {
    const player = await oldPlayer(FIELDS, { visitor: true, save: { level: 30, phoneNum: '13812345678' } });
    player.game.open(window, record);
    await ask(player);
    player.closeWindows();
    await player.advance(9000);
    expect([player.windows, wallet(player)]).toEqual([[], []]);
  },
);
