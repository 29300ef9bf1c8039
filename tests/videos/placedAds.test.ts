// A simulated player taps at random and pauses to read. Every banner and native ad that a window requests must appear, unless
// the player leaves that window at once. MINUTES=60 plays for an hour on each host and prints the figures.
import { expect, test } from 'vitest';
import { atLobby } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { fillsScreen } from './steps.ts';

const HOSTS = ['android', 'ios', 'messenger'] as const;
const { MINUTES = 4 } = process.env;
const LEFT_AT_ONCE_MS = 1500;
const CHECK_EVERY_MS = 100;
const GRID = 60;
const UNITS = JSON.stringify(['first', 'second'].map(code => ({ code, channel: 'csj' })));

interface RequestedAd {
  kind: 'banner' | 'express';
  window: string;
  at: number;
}

/** Follows each requested ad until it is shown, or until its window is no longer on top. */
async function followAds(player: HeadlessPlayer) {
  const { qj_common } = player.game;
  const { clock, timers } = player.run.engine;
  const { uiRoot } = await import('../../src/ui/index.ts');
  const topWindow = () => uiRoot.windows.at(-1)?.constructor.name ?? '';
  const found = { shown: 0, left: 0, missed: [] as string[], seconds: 0 };
  let open: RequestedAd[] = [];
  for (const [rule, kind] of [
    [qj_common.rule_banner, 'banner'],
    [qj_common.rule_express, 'express'],
  ] as const) {
    const show = rule.show.bind(rule);
    rule.show = request => {
      open.push({ kind, window: topWindow(), at: clock.now });
      show(request);
    };
  }
  const look = () => {
    const placed = player.screen.adsOnScreen.filter(ad => !fillsScreen(ad));
    if (placed.length) found.seconds += CHECK_EVERY_MS / 1000;
    open = open.filter(({ kind, window, at }) => {
      const isShown = placed.some(ad => player.run.messenger || ad.kind === kind);
      if (isShown) found.shown++;
      else if (topWindow() === window) return true;
      else if (clock.now - at < LEFT_AT_ONCE_MS) found.left++;
      else found.missed.push(`${kind} of ${window}`);
      return false;
    });
  };
  timers.loop(CHECK_EVERY_MS, look, found);
  return found;
}

/** Taps a random control, and lets the player read for a while. Sometimes returns to the lobby first. */
async function tapAndRead(player: HeadlessPlayer): Promise<void> {
  const { hitTest, stage } = player.run.engine;
  await player.waitFor(() => !player.screen.adsOnScreen.some(fillsScreen));
  if (Math.random() < 0.05) {
    player.closeWindows();
    if (player.classesShown[0] !== 'LobbyScene') await player.open('LobbyScene');
  }
  const points = new Map<unknown, [x: number, y: number]>();
  for (let y = Math.random() * GRID; y < stage.height; y += GRID)
    for (let x = Math.random() * GRID; x < stage.width; x += GRID) points.set(hitTest(x, y), [x, y]);
  const [x, y] = [...points.values()][Math.floor(Math.random() * points.size)];
  player.run.host.tap(x, y);
  await player.advance(700 + 2800 * Math.random());
}

test.each(HOSTS)(
  'on %s, a player who reads every window sees all ads that the windows request',
  async host => {
    const { player } = await atLobby({
      host,
      frameRate: 20,
      save: { level: 14, sect_belong: 1 },
      switches: { bannerads: UNITS, expressads: UNITS },
    });
    // Sometimes let the first ad network have no ad. On iOS, do this only for native ads (`express`), because the shell there
    // doesn't report missing banners.
    const outcome = (code: string) => (code === 'first' && Math.random() < 0.2 ? 'none' : 'watched');
    player.screen.adOutcomes.express = outcome;
    if (host !== 'ios') player.screen.adOutcomes.banner = outcome;
    const found = await followAds(player);
    const { clock } = player.run.engine;
    while (clock.now < Number(MINUTES) * MINUTE) await tapAndRead(player);
    if (process.env.MINUTES) console.log(host, found);
    expect(found.missed).toEqual([]);
    expect(found.shown).toBeGreaterThan(0);
  },
);
