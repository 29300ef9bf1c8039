import { expect, test } from 'vitest';
import { openLobby, waitForLobby, waitUntil } from './page.ts';
import { setHidden } from './visibility.ts';

const LEVEL = 'window.game?.GameMgr.Inst.level';

test("if the app reloads itself to use another phone's newer save and the reload fails, the next start still has that save", async () => {
  const { page, errors } = await openLobby('user=twin');
  const save = () => {
    window.game.GameMgr.Inst.SaveData(true);
    return window.host.advance(1000);
  };
  await page.evaluate(save);
  await setHidden(page, true);
  const other = await openLobby('user=twin');
  await other.page.evaluate(async () => {
    for (let gained = 0; gained < 3; gained++) {
      window.game.GameMgr.Inst.LevelUp();
      await window.host.advance(1500);
    }
  });
  const there = await other.peek<number>(LEVEL);
  expect(there).toBeGreaterThan(3);

  const address = page.url();
  let loads = 0;
  await page.route('**', async route => {
    if (!route.request().isNavigationRequest()) return route.fallback();
    loads++;
    await page.route('**/getBigData*', request => request.abort());
    return loads === 1 ? route.abort('failed') : route.fallback();
  });
  await setHidden(page, false);
  await page.evaluate(() => void window.host.advance(3000)).catch(() => {});
  await waitUntil(() => loads === 1);
  // Reload the page, as the player or the native app would do.
  await waitUntil(() => page.url().startsWith('chrome-error'));
  await page.goto(address);
  await waitForLobby(page);
  expect(await page.evaluate(LEVEL)).toBe(there);
  // Let the save service work again, and wait for its first answer. The service has no newer save, so the page must not reload.
  const answered = page.waitForResponse('**/getBigData*');
  await page.unroute('**/getBigData*');
  await answered;
  await page.waitForTimeout(2000);
  expect([loads, await page.evaluate(LEVEL)]).toEqual([2, there]);
  // Ignore the errors of the requests that this test has blocked.
  errors.length = 0;
});
