import { expect, test } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { BOWL, closeWindows, FREE_COINS, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { HOUR, MINUTE } from '../player/time.ts';
import { COMPANION, ENTRANCES, type Entrance, NEW_CASH } from './entrances.ts';

const START_OPTIONS = { trueStart: true, frameRate: 20 };
const HOSTS = ['android', 'messenger'] as const;
const SESSION_MS = 10 * MINUTE;
const [FIRST_CASH_LEVEL, LAST_LEVEL] = [4, 14];
const DRAWER = 'lobbyscene.moreGameComp';

/** Buttons that an eager player taps whenever possible: they all give more for a video. */
const VIDEO_OFFERS = [
  'winGetCoinDouble.btn_doubleGet',
  'winGetCoinDoubleCommon.btn_doubleGet',
  'winGetCoinByNoCoinNew.btn_videoGet',
  'winWaitDouble.btn_doubleGet',
];
const LOBBY_CONTROLS = [BOWL, LEVEL_UP, PACKET, FREE_COINS];

const now = (player: HeadlessPlayer) => player.run.world.now();

/**
 * Follows the guide, empties the bowl of coins, buys levels and opens their red packets, for one session at most. Returns
 * whether `isDone` holds.
 */
async function playUntil(player: HeadlessPlayer, isDone: () => boolean): Promise<boolean> {
  const end = now(player) + SESSION_MS;
  for (let turn = 0; !isDone() && now(player) < end; turn++) {
    const offer = VIDEO_OFFERS.find(path => player.canTap(path));
    const wish = LOBBY_CONTROLS[turn % LOBBY_CONTROLS.length];
    if (offer) await player.tap(offer, VIDEO_OVER_MS);
    else if (player.windows.length) await closeWindows(player, VIDEO_OFFERS);
    else await (player.canTap(wish) ? player.tap(wish, 1500) : player.advance(1500));
  }
  await closeWindows(player);
  return isDone();
}

async function comeBack(player: HeadlessPlayer): Promise<void> {
  await player.restart({ ...START_OPTIONS, awayMs: 12 * HOUR });
  await player.advance(5000);
  await closeWindows(player);
}

/** Waits until the condition holds. Fails if that takes longer than the random red packet ever needs to appear. */
async function waitUntil(player: HeadlessPlayer, holds: () => boolean, what: string): Promise<void> {
  for (let seconds = 0; !holds(); seconds++) {
    expect(seconds, `Waiting for ${what} under [${player.windows}]`).toBeLessThan(200);
    await player.advance(1000);
  }
}

async function follow(player: HeadlessPlayer, way: string[]): Promise<void> {
  for (const path of way) {
    await waitUntil(player, () => player.canTap(path), path);
    await player.tap(path, 500);
  }
}

async function visit(
  player: HeadlessPlayer,
  { way, leadsTo, play, back = [], isDue }: Entrance,
): Promise<void> {
  if (isDue) await waitUntil(player, () => isDue(player), way[0]);
  await follow(player, way);
  await waitUntil(player, () => player.classesShown.includes(leadsTo), leadsTo);
  await player.advance(1500);
  await play?.(player);
  if (back.length) await closeWindows(player);
  // Wait for the prize of a cash game. The player can't leave the game before it is shown.
  if (play) await player.advance(3000);
  await follow(player, back);
  await closeWindows(player);
  if (player.canTap(`${DRAWER}.touch_close`)) await player.tap(`${DRAWER}.touch_close`);
  expect(player.classesShown).toEqual(['LobbyScene']);
}

async function expectLocked(
  player: HeadlessPlayer,
  { way: [path], leadsTo, isHiddenBefore }: Entrance,
  level: number,
) {
  if (isHiddenBefore) return expect(player.sees(path), path).toBe(false);
  await follow(player, [path]);
  expect(player.words.join()).toContain(`等级达到${level}级`);
  expect(player.classesShown).not.toContain(leadsTo);
  // Close the window of the red packet that videos fill. It opens by itself when the packet is full.
  await closeWindows(player);
}

async function drawFirstCash(player: HeadlessPlayer): Promise<void> {
  const offer = 'newCashMainOne.first_list.0';
  while (player.stored.LevelRedBagCache.length) {
    await player.tap(PACKET);
    await closeWindows(player);
  }
  await player.tap(NEW_CASH, 1000);
  while (player.canTap(`${offer}.btn_goto`)) await player.tap(`${offer}.btn_goto`, VIDEO_OVER_MS);
  await player.tap(`${offer}.btn_cashout`, 1000);
  await closeWindows(player);
}

/** Returns the buttons of the lobby and its drawer that this test never taps. Leaves out close buttons. */
function untappedButtons(player: HeadlessPlayer): string[] {
  const tapped = [
    ...LOBBY_CONTROLS,
    ...Object.values(ENTRANCES).flatMap(all => all!.flatMap(({ way }) => way)),
  ];
  return ['lobbyscene', DRAWER]
    .flatMap(parent => player.find<Component>(parent).children.map(({ name }) => `${parent}.${name}`))
    .filter(path => /\.btn(?!s$|_close)/.test(path) && !tapped.some(way => `${way}.`.startsWith(`${path}.`)));
}

function losePackage({ messenger }: HeadlessPlayer['run']): void {
  if (messenger) messenger.packageFailures = 1;
}

test.each(HOSTS)(
  'on %s, a new player gets the first money within ten minutes, and can use each feature when its level is reached',
  async host => {
    const player = await play({ ...START_OPTIONS, host, before: losePackage });
    const entrancesAt = (level: number) =>
      (ENTRANCES[level] ?? []).filter(({ needsShell }) => player.run.shell || !needsShell);
    const began = now(player);
    expect(await playUntil(player, () => !player.game.GameMgr.Inst.isGuide)).toBe(true);
    expect(player.stored.level).toBe(2);

    for (let level = 2; level <= LAST_LEVEL; level++) {
      while (!(await playUntil(player, () => player.stored.level === level))) await comeBack(player);
      if (level === FIRST_CASH_LEVEL) {
        await drawFirstCash(player);
        expect(wallet(player)).toEqual([0.3]);
        expect(now(player) - began).toBeLessThan(10 * MINUTE);
      }
      losePackage(player.run);
      expect(player.sees('lobbyscene.btn_outGame')).toBe(player.run.shell !== undefined);
      for (const entrance of entrancesAt(level)) await visit(player, entrance);
      for (const entrance of entrancesAt(level + 1)) await expectLocked(player, entrance, level + 1);
    }
    expect(now(player) - began).toBeLessThan(72 * HOUR);

    await comeBack(player);
    await comeBack(player);
    await visit(player, { way: [COMPANION], leadsTo: 'WinWifeDrama' });
    await visit(player, {
      way: [NEW_CASH, 'newCashMainTwo.cash_list.0.btn_cashout'],
      leadsTo: 'WinGetCashSuccess',
    });
    expect(player.services.player(player.openid).payouts.at(-1)).toMatchObject({ reason: 'second day 1' });

    // The first button is hidden in the lobby's design, and the second is shown only in a developer's build.
    expect(untappedButtons(player)).toEqual(['lobbyscene.btn_cashReserve', 'lobbyscene.btn_GM']);
    expect(player.run.files.missed).toEqual([]);
  },
);
