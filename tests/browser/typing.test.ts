import { expect, test } from 'vitest';
import { pointOnPage, touchOn } from './fingers.ts';
import { advance, openLobby, SMALL_PHONE } from './page.ts';

/**
 * Runs in the page. Simulates the keyboard of a phone, which takes half of the page's height while a text field has the focus.
 */
function shrinkPageForKeyboard(): void {
  setInterval(() => {
    document.body.style.height = document.activeElement === document.body ? '' : '50%';
  }, 10);
}

test('with the keyboard open, the first tap on a button works, and uses text that the player has not confirmed yet', async () => {
  // Keep the browser functions that old phones lack, because the simulated text input needs them.
  const { page } = await openLobby('save=settled', {
    hasTouch: true,
    isMobile: true,
    keepsNewFunctions: true,
  });
  const finger = await touchOn(page);
  const keyboard = await page.context().newCDPSession(page);
  const tap = async (path: string) => {
    await finger.down(await pointOnPage(page, path));
    await page.waitForTimeout(100);
    await finger.up();
    await page.waitForTimeout(100);
    await advance(page, 300);
  };
  await page.evaluate(shrinkPageForKeyboard);

  for (const [name, field, button, text, answer] of [
    ['WinShortId', 'winShortId.txt_input', 'winShortId.btn_submit', 'abcd1234', '用户不存在'],
    [
      'WinAuthentication',
      'winAuthentication.t_Name',
      'winAuthentication.btn_sure',
      'zhangsan',
      '请输入正确的18位身份证号',
    ],
    ['WinBindPhone', 'winBindPhone.t_phone', 'winBindPhone.btn_getCode', '13812345678', '60s后获取'],
  ]) {
    await page.evaluate(async name => {
      window.player.closeWindows();
      window.game.open(name);
      await window.player.advance(1000);
    }, name);
    await tap(field);
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: 0, selectionEnd: 0 });
    await tap(button);
    expect(await page.evaluate(() => window.player.words)).toContain(answer);
  }

  // When the player taps another text field, the keyboard stays open, and the game must keep its size.
  await tap('winBindPhone.t_phone');
  await tap('winBindPhone.t_code');
  expect(await page.locator('canvas').boundingBox()).toMatchObject(SMALL_PHONE);
});
