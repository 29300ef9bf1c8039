import { afterEach, expect, test, vi } from 'vitest';

/** Starts the SDK in a page without our engine. Each request gets the same reply. */
async function openPage(status: number, responseText: string) {
  const stored = new Map<string, string>();
  const requests: { method: string; url: string; body?: string }[] = [];
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.resetModules();
  const { tovik } = await import('../index.ts');
  vi.stubGlobal('navigator', { platform: 'Linux' });
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: stored.set.bind(stored),
  });
  vi.stubGlobal(
    'XMLHttpRequest',
    class {
      status = status;
      responseText = responseText;
      target = { method: '', url: '' };
      onloadend = () => {};
      open(method: string, url: string) {
        this.target = { method, url };
      }
      send(body?: string) {
        requests.push({ ...this.target, body });
        queueMicrotask(() => this.onloadend());
      }
    },
  );
  tovik.load();
  return { tovik, stored, requests };
}

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('on a web page without our game engine, the SDK logs in as a test user, even if all services fail', async () => {
  const { tovik, stored } = await openPage(500, '');
  expect(tovik.Platform.platformType).toBe('unknow');
  expect(await tovik.init(77, 'path')).toBe('debug-user-openid');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(stored.get('tovik_user_account')).toContain('"openid":"debug-user-openid"');
});

test('on a web page, httpRequest sends the parameters of a POST request as text such as "x=1&y=2"', async () => {
  const { tovik, requests } = await openPage(200, 'fine');
  expect(await tovik.Platform.instance.httpRequest('/a', { x: 1, y: 2 }, 'post')).toBe('fine');
  expect(requests).toEqual([{ method: 'POST', url: '/a', body: 'x=1&y=2' }]);
});

test('a request fails if its status is not 200', async () => {
  const { tovik } = await openPage(204, '');
  await expect(tovik.Platform.instance.httpRequest('/a')).rejects.toBe('HTTP请求失败，statusCode=204');
});
