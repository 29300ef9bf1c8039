import { expect, test } from 'vitest';
import type { Landing } from '../hoodle/fireEveryForce.ts';
import { expectAllInTheirSlots, FRAME_RATES, LONGEST_FLIGHT_MS } from '../hoodle/landings.ts';
import { mouseOn, pointOnPage, touchOn } from './fingers.ts';
import { type Opening, openLobby, SMALL_PHONE, TALL_PHONE } from './page.ts';

const openSettledLobby = (opening?: Opening) => openLobby('save=settled', opening);

test('with each force in the list, the pinball falls into the slot that the list names, at any frame rate', async () => {
  const { peek } = await openSettledLobby();
  for (const frameRate of FRAME_RATES) {
    const landings = await peek<Landing[]>(`import('/tests/hoodle/fireEveryForce.ts').then(async module => {
      const landings = module.fireEveryForce();
      await host.advance(${LONGEST_FLIGHT_MS}, ${frameRate});
      return landings;
    })`);
    expectAllInTheirSlots(landings);
  }
});

test.each([
  ['mouse', mouseOn, SMALL_PHONE],
  ['touch', touchOn, TALL_PHONE],
] as const)(
  'pulling the pinball’s plunger by %s shoots the ball and uses up one try',
  async (kind, fingerOn, viewport) => {
    const { page } = await openSettledLobby({ viewport, hasTouch: kind === 'touch' });
    const finger = await fingerOn(page);
    const head = 'hoodleScene.hoodleView.progForce';
    await page.evaluate(async () => {
      window.game.open('HoodleScene');
      await window.player.waitFor(() => window.player.words.includes('5次'));
    });
    const [from, to] = [await pointOnPage(page, head), await pointOnPage(page, head, 100)];
    await finger.down(from);
    await finger.move(to);
    await finger.up();
    await page.evaluate(() =>
      window.player.waitFor(() => window.game.GameMgr.Inst.data.HoodleAllCount === 1),
    );
    expect(await page.evaluate(() => window.player.text('hoodleScene.t_remainCount'))).toBe('4次');
  },
);

test('if the pinball’s physics script is broken, a pull costs no try and loads the script again, despite the broken file in the cache', async () => {
  let isRepaired = false;
  let cutFile = '';
  const { page } = await openSettledLobby({
    prepare: opened =>
      opened.route(/\/Flight-/, route => {
        const url = route.request().url();
        cutFile ||= url;
        const isCut = isRepaired ? url === cutFile : url.startsWith(cutFile);
        return isCut ? route.fulfill({ contentType: 'text/javascript', body: 'export' }) : route.continue();
      }),
  });
  await page.evaluate(async () => {
    window.game.open('HoodleScene');
    await window.player.waitFor(() => window.player.words.includes('5次'));
  });
  isRepaired = true;
  const pull = () => page.evaluate(() => window.player.drag('hoodleScene.hoodleView.progForce', { y: 100 }));
  await pull();
  expect(await page.evaluate(() => window.player.words)).toContain('网络异常，请重试');
  await pull();
  await page.evaluate(() => window.player.waitFor(() => window.game.GameMgr.Inst.data.HoodleAllCount === 1));
  expect(await page.evaluate(() => window.player.text('hoodleScene.t_remainCount'))).toBe('4次');
});
