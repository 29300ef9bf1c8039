import { expect, test } from 'vitest';
import { boot } from '../player/boot.ts';
import { Player } from '../player/Player.ts';
import { playSampler } from './playSampler.ts';

test("a small test scene with the game's UI components can be played from start to end without a browser", async () => {
  const { engine, host, files } = await boot({ host: 'browser' });
  const player = new Player({ engine, ui: await import('../../src/ui/index.ts'), host });
  const started = (await import('./startSampler.ts')).startSampler();

  await playSampler({
    tap: path => player.tap(path),
    drag: (path, by) => player.drag(path, by),
    type: (path, text) => player.type(path, text),
    ask: question => Promise.resolve(question(player)),
    sounds: () => host.sounds.map(({ url }) => url),
  });

  await started;
  expect(files.missed).toEqual([]);
  expect(host.logs).toEqual([]);
});
