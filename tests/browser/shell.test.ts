import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { newUser } from '../../hosts/shell/phone.ts';
import { advance, type Opening, openLobby, openPage, waitForLobby, waitUntil } from './page.ts';
import { realShell } from './realShell.ts';
import { setHidden } from './visibility.ts';

const atLobby = async (query: string, opening?: Opening) => (await openLobby(query, opening)).page;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const readLogin = (page: Page) =>
  page.evaluate(() => {
    const { platform, tovik } = window.game.qj_common;
    const { isAndroid, isIOS, loginPlatformType } = platform;
    return { isAndroid, isIOS, loginPlatformType, openid: tovik.openid };
  });

test('the game reaches the lobby in the simulated Android and iOS apps and in a plain browser', async () => {
  const logins = [];
  for (const query of ['', 'host=ios', 'host=browser', 'login=visitor']) {
    const page = await atLobby(query);
    logins.push(await readLogin(page));
    await page.close();
  }
  expect(logins).toMatchObject([
    { isAndroid: true, isIOS: false, loginPlatformType: 'wx' },
    { isAndroid: false, isIOS: true, loginPlatformType: 'wx' },
    { isAndroid: false, isIOS: false, loginPlatformType: 'wx' },
    { isAndroid: true, isIOS: false, loginPlatformType: 'tovik' },
  ]);
  expect(new Set(logins.map(({ openid }) => openid)).size).toBe(4);
});

/** Opens the page with these parameters, and returns the cookies that the backend gets at the login. */
async function cookiesAtLogin(page: Page, query: string): Promise<string | undefined> {
  // Leave the last page first. Otherwise, its own login could come in between.
  const address = new URL(`/?half&${query}`, page.url()).href;
  await page.goto('about:blank');
  const login = page.waitForResponse('**/vrkLogin.action*');
  await page.goto(address);
  return (await (await login).request().allHeaders()).cookie;
}

test('services can recognize a simulated phone by its secret cookie, which the simulated messenger never sends', async () => {
  const { page } = await openPage('?half', { keepsNewFunctions: true });
  const cookie = await cookiesAtLogin(page, 'login=visitor');
  expect(cookie).toMatch(/^phone=\w{32}$/);
  expect(await cookiesAtLogin(page, 'host=ios')).toBe(cookie);
  expect(await cookiesAtLogin(page, 'host=messenger')).toBeUndefined();
});

/** Requests two restarts, because two parts of the game can do so independently. */
const requestRestartTwice = (page: Page) =>
  // Pass the code as text. In a function, Vitest would replace the `import()` by a call that the page doesn't know.
  page.evaluate(`import('/src/engine/index.ts').then(({ browser }) => {
    setTimeout(browser.startAnew);
    setTimeout(browser.startAnew, 50);
  })`);

async function restart(page: Page): Promise<void> {
  const isLoaded = page.waitForEvent('load');
  await requestRestartTwice(page);
  await isLoaded;
  await waitForLobby(page);
}

test.each([
  ['a player', 'android', ''],
  ['a player', 'ios', ''],
  ['a visitor who has linked an account', 'android', 'login=visitor'],
])(
  '%s is still logged in to the same account after the game restarts in a native %s app',
  async (_, system, query) => {
    const user = newUser();
    const known = query && `localStorage.tovik_user_account = ${JSON.stringify(JSON.stringify(user))};`;
    const { page, requested } = await openLobby(query, {
      prepare: opened => opened.addInitScript(known + realShell(system, user)),
    });
    const first = await readLogin(page);
    expect(first).toMatchObject({ openid: user.openid, isIOS: system === 'ios' });
    await restart(page);
    expect(await readLogin(page)).toEqual(first);
    const arrivals = () => requested.filter(path => path.endsWith('linkIn.action'));
    expect(arrivals()).toHaveLength(1);
    // Unlike a restart by the game, a reload by the native app counts as a new arrival of the player.
    await page.reload();
    await waitForLobby(page);
    await waitUntil(() => arrivals().length === 2);
  },
);

test.each(['ios', 'messenger'])(
  'when the game restarts on the simulated %s, the player keeps the level that they have just gained',
  async host => {
    // Keep the browser functions that old phones lack, because the simulated messenger needs them.
    const { page } = await openPage(`?half&host=${host}&user=${host}&save=settled`, {
      keepsNewFunctions: true,
    });
    await waitForLobby(page);
    await page.evaluate(() => window.game.GameMgr.Inst.LevelUp());

    await setHidden(page, true);
    const openedAt = await page.evaluate(() => performance.timeOrigin);
    await requestRestartTwice(page);
    await page.waitForTimeout(500);
    expect(await page.evaluate(() => performance.timeOrigin)).toBe(openedAt);
    await setHidden(page, false);

    await restart(page);
    expect(await page.evaluate(() => window.game.GameMgr.Inst.level)).toBe(15);
    const { searchParams } = new URL(page.url());
    expect(Object.fromEntries(searchParams)).toEqual({ half: '', host, user: host });
  },
);

test('a player who starts with a prepared save record keeps the level that they have gained when they reload the page', async () => {
  const page = await atLobby('save=settled');
  await page.evaluate(() => window.game.GameMgr.Inst.LevelUp());
  await advance(page, 500);
  await page.reload();
  await waitForLobby(page);
  expect(await page.evaluate(() => window.game.GameMgr.Inst.level)).toBe(15);
});

test('a link with a user name loads this user’s save in any browser, and without a name the browser’s own user is back', async () => {
  const first = await atLobby('user=阿青&save=settled');
  await first.evaluate(() => window.game.GameMgr.Inst.SaveData(true));
  await advance(first, 500);
  await first.close();

  const second = await atLobby('host=browser');
  const own = await readLogin(second);
  const reopen = async (query: string) => {
    await second.goto(new URL(`?half&host=browser&${query}`, second.url()).href);
    await waitForLobby(second);
    return second.evaluate(() => window.game.GameMgr.Inst.data.level);
  };
  expect(await reopen('user=阿青')).toBe(14);
  expect(await reopen('')).toBe(1);
  expect(await readLogin(second)).toEqual(own);
});

test('in a wide browser window, a native ad is directly below the dialog that it belongs to', async () => {
  const page = await atLobby('save=settled', { viewport: { width: 900, height: 500 } });
  const gap = await page.evaluate(async () => {
    const { game, player, host } = window;
    game.open('WinGetCoin', { value: 1 });
    await player.advance(1500);
    const dialog = player.find('winGetCoin.g_All').stageBounds();
    const canvas = host.canvas.getBoundingClientRect();
    const ad = document.querySelector('.express')!.getBoundingClientRect();
    return (720 * (ad.top - canvas.top)) / canvas.width - dialog.y - dialog.height;
  });
  expect(Math.abs(gap - 10)).toBeLessThan(3);
});

test('in a wide browser window, a video ad covers exactly the area of the game', async () => {
  const page = await atLobby('save=settled', { viewport: { width: 900, height: 500 } });
  const heard = await page.evaluateHandle(() => [] as string[]);

  async function video(...labels: string[]): Promise<string[]> {
    await heard.evaluate(list => {
      const names = ['click', 'success', 'skip', 'error'];
      window.game.qj_common.rule_rewardad.show(
        Object.fromEntries(names.map(name => [name, () => list.push(name)])),
      );
    });
    await advance(page, 200);
    expect(await page.locator('.video').boundingBox()).toEqual(await page.locator('canvas').boundingBox());
    expect(await button(page, '看完了').isDisabled()).toBe(true);
    for (const label of labels) {
      if (label === '看完了') await advance(page, 3000);
      await button(page, label).click();
    }
    await advance(page, 500);
    expect(await page.locator('.video').count()).toBe(0);
    return heard.evaluate(list => list.splice(0));
  }

  expect(await video('看完了')).toEqual(['success']);
  expect(await video('去看看', '提前关闭')).toEqual(['click', 'skip']);
  expect(await video('没有广告')).toEqual(['error']);
});

test('the Escape key works as the phone’s back key, except while an ad covers the game', async () => {
  const page = await atLobby('save=settled');
  // Pass the code as text. In a function, Vitest would replace the `import()` by a call that the page doesn't know.
  await page.evaluate(`import('/src/engine/index.ts').then(({ native }) => {
    window.presses = 0;
    native.on('back', () => presses++);
    game.qj_common.rule_interstitial.show();
  })`);
  const pressEscape = async () => {
    await page.keyboard.press('Escape');
    await advance(page, 100);
    return page.evaluate('presses');
  };
  expect(await pressEscape()).toBe(0);
  await page.locator('.interstitial .cross').click();
  expect(await pressEscape()).toBe(1);
});

test('if the save service sends empty replies, the simulated iOS app shows an error message whose button ends the game', async () => {
  const { page } = await openPage('?half&host=ios', {
    prepare: page => page.route('**/getBigDataVersion.action*', route => route.fulfill({ body: '' })),
  });
  await page.getByText('网络连接失败，请重试').waitFor();
  await button(page, '确定').click();
  await page.getByText('游戏已退出').waitFor();
});
