import { expect, test, vi } from 'vitest';
import { openLobby } from './page.ts';
import { setHidden } from './visibility.ts';

test('an app that was left open shows what he has gained with another phone since', async () => {
  const { page, peek } = await openLobby('user=twin');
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
  const level = 'window.game?.GameMgr.Inst.level';
  const there = await other.peek<number>(level);
  await setHidden(page, false);
  await page.evaluate(() => void window.host.advance(3000)).catch(() => {});
  await vi.waitUntil(async () => (await peek(level).catch(() => 0)) === there, 60_000);
  expect(there).toBeGreaterThan(3);
});
