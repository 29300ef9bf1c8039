/*
 * Plays a companion's chat from its first line to its reward. A reply draws the reward by chance:
 * coins, or a red packet for a video. The chat is over when `wifeDramaID` is 0; until then it can
 * be opened again. `reply` goes through the lines and controls the draw, while `withLateAd` and
 * `endAd` belong together: the first leaves a video unstarted, and the second plays it to its end
 * after other events.
 */
import { expect, test, vi } from 'vitest';
import type { List } from '../../src/ui/index.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { openPacket } from '../player/steps.ts';
import { VIDEO_COINS } from '../sect/steps.ts';
import { ids, owning, start, takeCoins } from './steps.ts';

const CHAT = 'WinWifeDrama.btn_mask';
/**
 * The two values lie just on either side of the border between the rewards: a draw of 0.69 brings
 * coins, and 0.71 a red packet.
 */
const [LUCK_FOR_COINS, LUCK_FOR_PACKET] = [0.69, 0.71];
const linesOf = (player: HeadlessPlayer) => player.find<List>('WinWifeDrama.list').numItems;
const begin = (player: HeadlessPlayer) => player.open('WinWifeDrama', ids('yutu')[0]);
/** Starts the game with a companion's chat (a "drama") waiting, which ends with a reward. Chat 2 has five lines. */
const withDrama = (wifeDramaID = 2) => start({ save: { ...owning('yutu'), wifeDramaID } });

async function reply(player: HeadlessPlayer, button: string, luck: number): Promise<void> {
  await begin(player);
  // The mask takes the taps for further lines and disappears when the replies can be tapped. The
  // loop therefore suits a chat of any length, but it wouldn't end if the mask stayed.
  while (player.sees(CHAT)) await player.tap(CHAT, 20);
  // Chance is replaced for this one tap only. The tap lets no time pass, so the reward has to be
  // drawn within the tap itself, before the real `Math.random` returns.
  const random = vi.spyOn(Math, 'random').mockReturnValue(luck);
  await player.tap(`WinWifeDrama.${button}`, 0);
  random.mockRestore();
}

/**
 * Plays a companion's chat twice. The first chat offers a red packet for a video that doesn't start yet. The second brings
 * coins.
 */
async function withLateAd(): Promise<HeadlessPlayer> {
  const player = await withDrama();
  player.screen.adOutcomes.rewarded = 'waiting';
  await reply(player, 'btnGold', LUCK_FOR_PACKET);
  // The second gives the game time to ask for the video before the window closes. The request then
  // outlives its window.
  await player.advance(1000);
  await player.tap('WinWifeDrama.btn_close');
  await reply(player, 'btnGold', LUCK_FOR_COINS);
  return player;
}

async function endAd(player: HeadlessPlayer): Promise<void> {
  // The newest rewarded video is the one that is still waiting. It has to start before it can
  // finish.
  const ad = player.screen.ads.findLast(({ kind }) => kind === 'rewarded')!;
  ad.start();
  ad.finish();
  await player.advance(1000);
}

test("the lines of a companion's chat appear by taps, or by themselves if the player waits for five seconds", async () => {
  const player = await withDrama();
  await begin(player);
  // The chat begins with one line, and the tap after 4 seconds adds the second. The tap also
  // restarts the wait: 4900 ms later there are still 2 lines, and at 5100 ms there are 3. From
  // then on, a line follows every 800 ms, which gives 4 and 5.
  await player.advance(4000);
  await player.tap(CHAT, 0);
  const lines = [];
  for (const ms of [4900, 200, 800, 800]) {
    await player.advance(ms);
    lines.push(linesOf(player));
  }
  expect([lines, player.sees('WinWifeDrama.btnGold')]).toEqual([[2, 3, 4, 5], true]);
});

test("chance decides the reward of a companion's chat, whichever reply is tapped, and taking coins ends the chat", async () => {
  const player = await withDrama();
  await reply(player, 'btnRed', LUCK_FOR_COINS);
  // The five lines of the chat have the indexes 0 to 4, so index 5 is the player's reply.
  expect(player.text('WinWifeDrama.list.5')).toBe('开那个玉匣子');
  await player.advance(1200);
  expect(await takeCoins(player)).toBe(0.8 * VIDEO_COINS);
  expect([player.windows, player.stored.wifeDramaID]).toEqual([[], 0]);
});

test("a companion's chat can be repeated after it was closed early or its video was skipped, until its red packet is opened", async () => {
  const player = await withDrama();
  await reply(player, 'btnGold', LUCK_FOR_COINS);
  // The reply had already drawn coins, but closing the window cancels them: after 2 seconds no
  // reward window is there.
  await player.tap('WinWifeDrama.btn_close', 2000);
  expect(player.windows).toEqual([]);

  player.screen.adOutcomes.rewarded = 'skipped';
  await reply(player, 'btnGold', LUCK_FOR_PACKET);
  await player.advance(800 + VIDEO_OVER_MS);
  // A skipped video leaves no reply to tap in this window, but the stored ID stays 2. That is what
  // lets the chat be opened once more below.
  expect([player.sees('WinWifeDrama.btnGold'), player.stored.wifeDramaID]).toEqual([false, 2]);
  await player.tap('WinWifeDrama.btn_close');

  player.screen.adOutcomes.rewarded = 'watched';
  await reply(player, 'btnGold', LUCK_FOR_PACKET);
  await player.advance(800 + VIDEO_OVER_MS);
  await openPacket(player);
  expect([player.windows, player.stored.wifeDramaID, player.reports(5504)]).toEqual([
    [],
    0,
    ['0', '2', '0', '1'],
  ]);
});

test("a companion's chat pays only once, even if the player repeats it while the video for its reward is loading", async () => {
  const player = await withLateAd();
  await endAd(player);
  // The first chat's red packet must be the only reward owed, although the second chat had drawn
  // coins.
  expect(player.stored.owed.map(({ window }) => window)).toEqual(['WinGetRedBag']);
});

test('after a repeated chat with a companion has paid coins, a late video from the first chat pays nothing', async () => {
  const player = await withLateAd();
  // Here the coins arrive before the video ends. Taking them ends the chat, so the video must
  // neither open a window nor add to `owed`.
  await player.advance(1200);
  await takeCoins(player);
  await endAd(player);
  expect([player.windows, player.stored.owed]).toEqual([[], []]);
});

test("a companion's chat that is missing in the table ends at once", async () => {
  // The table has no chat 999. Setting the ID back to 0 matters because a waiting chat keeps new
  // ones from coming.
  const player = await withDrama(999);
  await begin(player);
  expect([player.windows, player.stored.wifeDramaID]).toEqual([[], 0]);
});
