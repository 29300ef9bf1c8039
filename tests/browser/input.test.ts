import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { List } from '../../src/ui/index.ts';
import { playSampler, type SamplerControls } from '../sampler/playSampler.ts';
import { type Finger, mouseOn, pointOnPage, touchOn } from './fingers.ts';
import { advance, type OpenPage } from './page.ts';
import { openSampler, openSamplerLobby } from './sampler.ts';

const readScrollPosition = (page: Page) =>
  page.evaluate(() => window.player.find<List>('winNewMission.dailyMission').scrollPane!.position);

async function swipe(page: Page, finger: Finger, path: string, distance: number): Promise<void> {
  const from = await pointOnPage(page, path);
  const to = await pointOnPage(page, path, distance);
  await finger.down(from);
  for (const share of [0.25, 0.5, 0.75, 1]) {
    await advance(page, 20);
    await finger.move({ x: from.x, y: from.y + (to.y - from.y) * share });
  }
}

async function createHands({ page, requested }: OpenPage, finger: Finger): Promise<SamplerControls> {
  const player = await page.evaluateHandle(() => window.player);
  const tap = async (path: string) => {
    await finger.down(await pointOnPage(page, path));
    await finger.up();
    await advance(page, 200);
  };
  return {
    tap,
    async drag(path, { y }) {
      await swipe(page, finger, path, y);
      await advance(page, 300);
      await finger.up();
      await advance(page, 200);
    },
    async type(path, text) {
      await tap(path);
      await page.keyboard.type(text);
    },
    ask: question => player.evaluate(question) as never,
    sounds: () => requested,
  };
}

test.each([
  // A desktop window is wider than a phone, so the canvas doesn't start at the left edge of the page.
  ['a mouse', mouseOn, { viewport: { width: 900, height: 640 } }],
  ['touches', touchOn, { hasTouch: true, isMobile: true }],
])('a player can tap, drag and type in a small test scene with %s', async (_, fingerOn, device) => {
  const opened = await openSampler(device);
  await playSampler(await createHands(opened, await fingerOn(opened.page)));
});

test('a list scrolls with the mouse wheel, keeps moving after a flick, and stays in place if the finger rests before it lifts', async () => {
  const { page } = await openSamplerLobby();
  const mouse = await mouseOn(page);
  await page.evaluate(() => window.player.tap('lobbyscene.btn_mission'));

  await mouse.move(await pointOnPage(page, 'winNewMission.dailyMission'));
  await page.mouse.wheel(0, 150);
  // Expect 300, because one px of the page is two px of the stage. Poll, because the browser reports the wheel some frames
  // later.
  await expect.poll(() => advance(page, 400).then(() => readScrollPosition(page))).toBe(300);

  await page.evaluate(() => window.player.drag('winNewMission.dailyMission', { y: -214 }));
  expect(await readScrollPosition(page)).toBeCloseTo(500);

  await swipe(page, mouse, 'winNewMission.dailyMission', -214);
  await mouse.up();
  await advance(page, 3000);
  expect(await readScrollPosition(page)).toBeGreaterThan(1400);
});
