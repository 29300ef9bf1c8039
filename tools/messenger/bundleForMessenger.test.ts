import { join } from 'node:path';
import { GlobalFonts } from '@napi-rs/canvas';
import { expect, test } from 'vitest';
import { ROOT } from '../../resources/build/cache.ts';
import { FACES } from '../../resources/fonts/faces.ts';
import { cutFont } from '../../resources/fonts/index.ts';
import { findUnreachableAddresses } from '../addresses.ts';
import { bundleForMessenger } from './bundleForMessenger.ts';
import { pack } from './packing.ts';
import { renameFont } from './renameFont.ts';

test('if a setting lacks the https address that the messenger app needs, the build fails and names the setting', async () => {
  const building = bundleForMessenger(join(ROOT, '.cache/never-built'), join(ROOT, 'settings.json'));
  await expect(building).rejects.toThrow(
    /game\.serverURL, .*sdk\.servers\.loginServer, .*complaint\.iconUrl/,
  );
  const addresses = {
    openUrl: 'http://game.example.com/',
    closedUrl: 'https://game.example.com/',
    ownUrl: 'http://127.0.0.1:80/',
  };
  expect(findUnreachableAddresses(addresses)).toEqual(['openUrl']);
});

test('files are grouped into subpackages by when the game needs them, and get endings that fit their content', () => {
  const file = (url: string, kB = 1, start = '') => ({ url, content: Buffer.from(start.padEnd(kB * 1024)) });
  expect(
    pack([
      file('res/fonts/GameSans.woff2'),
      file('res/fui/game.obj'),
      file('res/sound/click.ogg', 1, 'RIFF'),
      { ...file('res/sound/rain.wav', 1, 'ID3'), isMusic: true },
      file('res/ani/role/a2.png', 700),
      file('res/ani/role/a2.sk', 100),
      file('res/ani/role/a10.png'),
    ]),
  ).toEqual({
    'res/fonts/GameSans.woff2': { name: 'res/fonts/GameSans.ttf' },
    'res/fui/game.obj': { subpackage: 'lobby' },
    'res/sound/click.ogg': { subpackage: 'lobby', name: 'res/sound/click.ogg.wav' },
    'res/sound/rain.wav': { subpackage: 'sound-1', name: 'res/sound/rain.wav.mp3' },
    'res/ani/role/a2.png': { subpackage: 'ani-role-1' },
    'res/ani/role/a2.sk': { subpackage: 'ani-role-1' },
    'res/ani/role/a10.png': { subpackage: 'ani-role-2' },
  });
});

test('after renaming the family inside a font file, the font is found under its new name', async () => {
  GlobalFonts.register(renameFont(await cutFont(FACES.GameSans.file, 'sfnt'), 'Game2'));
  expect(GlobalFonts.has('Game2')).toBe(true);
});
