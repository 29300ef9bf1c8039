import { expect, test } from 'vitest';
import { mouseOn, pointOnPage, touchOn } from './fingers.ts';
import { advance, openLobby, SMALL_PHONE, TALL_PHONE } from './page.ts';

test.each([
  ['mouse', mouseOn, SMALL_PHONE],
  ['touch', touchOn, TALL_PHONE],
] as const)(
  'the lasso, the turtle tower and the quiz can be opened from the lobby and played by %s',
  async (kind, fingerOn, viewport) => {
    const { page } = await openLobby('save={"level":30}', { viewport, hasTouch: kind === 'touch' });
    const finger = await fingerOn(page);
    const waitFor = (path: string) =>
      page.evaluate(awaited => window.player.waitFor(() => window.player.canTap(awaited)), path);
    const text = (path: string) => page.evaluate(read => window.player.text(read), path);
    async function tap(path: string, thenMs = 600): Promise<void> {
      await waitFor(path);
      await finger.down(await pointOnPage(page, path));
      await finger.up();
      await advance(page, thenMs);
    }

    await tap('lobbyscene.btn_gameCity');
    await tap('winGameCity.btn_cattle', 3000);
    await tap('CattleGame.clickMask');
    expect(await text('CattleGame.cattle_top.t_remainCount')).toBe('4次');
    await page.evaluate(() => window.player.advance(7000).then(() => window.player.closeWindows()));
    await tap('CattleGame.cattle_top.btn_close');

    await tap('winGameCity.btn_turtle', 1500);
    await tap('TurtleScene.btn_start');
    const isWaitingForADrop = () => page.evaluate(() => window.player.sees('TurtleScene.t_countdown'));
    expect(await isWaitingForADrop()).toBe(true);
    await tap('FoldTurtle', 100);
    expect(await isWaitingForADrop()).toBe(false);

    // A game that the player leaves early still pays coins.
    await page.evaluate(() => window.game.open('LobbyScene'));
    await tap('winGetCoinDoubleCommon.btn_get');
    await tap('winGetCoin.btn_sure');
    await tap('lobbyscene.btn_judge', 1500);
    await tap('judgescene.btn_start');
    await tap('judgescene.click_l', 300);
    expect(await page.evaluate(() => window.player.canTap('judgescene.click_l'))).toBe(false);
  },
);
