/*
 * Checks which pieces of music the host is given, and in which order, while the player buys levels
 * and changes scenes.
 */
import { basename } from 'node:path';
import { expect, test } from 'vitest';
import { play } from '../player/play.ts';
import { buyLevel } from './steps.ts';

test('the music plays on at a new level, changes with a higher realm, and is the same after a return from another game', async () => {
  const player = await play({ save: { level: 12, currency: { Coin: 1e12 } } });
  // This returns the whole history, so an unchanged list after the first purchase means that
  // nothing was restarted.
  const pieces = () =>
    player.run.host.sounds.filter(({ kind }) => kind === 'music').map(({ url }) => basename(url));
  await buyLevel(player);
  expect(pieces()).toEqual(['bgm.mp3']);
  await buyLevel(player);
  await buyLevel(player);
  expect(pieces()).toEqual(['bgm.mp3', 'bgm2.mp3']);
  await player.open('HoodleScene');
  await player.open('LobbyScene');
  expect(pieces().slice(2)).toEqual(['HoodleBGM.mp3', 'bgm2.mp3']);
});
