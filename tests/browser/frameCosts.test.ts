import { expect, test } from 'vitest';
import { MEASURED_SAVE, measureScene } from '../bench/counts.ts';
import { enterScene, SCENES, watchGraphicsCard } from '../bench/tour.ts';
import { seedRandom } from '../seedRandom.ts';
import { openLobby } from './page.ts';

test('the lobby and every scene stay within the set limits for draw calls and other work of the graphics card', async () => {
  const { page } = await openLobby(`save=${MEASURED_SAVE}`, {
    prepare: async opened => {
      // Give each run the same random numbers, because they decide what a scene shows.
      await opened.addInitScript(seedRandom, Number(process.env.SEED ?? 1));
      await opened.addInitScript(watchGraphicsCard);
    },
  });
  const figures = await measureScene(page, 'lobby');
  for (const scene of SCENES) {
    await page.evaluate(enterScene, scene);
    figures.push(...(await measureScene(page, scene[0])));
  }
  expect(figures.filter(({ value, budget }) => value > budget)).toEqual([]);
  // A count of 0 would mean that the frames weren't counted at all.
  const drawCalls = figures.filter(({ what }) => what.includes('draw calls'));
  expect(Math.min(...drawCalls.map(({ value }) => value))).toBeGreaterThan(0);
});
