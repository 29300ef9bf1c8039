import { expect, test } from 'vitest';
import { freshEngine } from '../../../engine/platform/headless/startHeadless.ts';

const SERVER_TIME = 1_700_000_000_000;

async function startServerTime() {
  const { host } = await freshEngine();
  const { qj_common } = await import('../../index.ts');
  return { host, servertime: qj_common.servertime };
}

test.each([SERVER_TIME, String(SERVER_TIME)])(
  'after it is set to %j, the server clock keeps running, even while the game is paused',
  async time => {
    const { host, servertime } = await startServerTime();
    servertime.setServertime(time);
    await host.advance(1000);
    host.jumpWallTime(4000);
    expect(servertime.now).toBe(SERVER_TIME + 5000);
  },
);

test.each([undefined, null, '', 'soon', 0, -1, Number.NaN, true])(
  'the server clock ignores the invalid time %o',
  async time => {
    const { host, servertime } = await startServerTime();
    servertime.setServertime(time);
    expect([servertime.now, servertime.loginTime]).toEqual([host.wallTime(), undefined]);
    servertime.setServertime(SERVER_TIME);
    servertime.setServertime(time);
    expect(servertime.now).toBe(SERVER_TIME);
  },
);

test('setting the server clock again replaces the earlier time', async () => {
  const { host, servertime } = await startServerTime();
  servertime.setServertime(SERVER_TIME);
  host.jumpWallTime(3000);
  servertime.setServertime(SERVER_TIME + 60_000);
  host.jumpWallTime(1000);
  expect(servertime.now).toBe(SERVER_TIME + 61_000);
});
