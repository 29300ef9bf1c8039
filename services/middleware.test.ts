/*
 * Tests the middleware of the services, mostly through real HTTP requests. `serve` starts a server
 * whose fallback answers 418 if the middleware passes a request on and 500 if it reports an error,
 * so these cases differ from the services' own answers. Commands posted to the control service
 * prepare a behaviour, which the next requests then show. The last test needs no server, because
 * it compares two middlewares directly.
 */
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { servicesMiddleware } from './middleware.ts';

async function serve(folder?: string) {
  const middleware = servicesMiddleware({ folder });
  const server = createServer((request, response) =>
    middleware(request, response, error => response.writeHead(error ? 500 : 418).end(String(error))),
  );
  // Port 0 lets the system choose a free port, which is known only after the server is listening.
  await once(server.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => {
    server.close();
    // `close` alone would wait for connections that are still in use.
    server.closeAllConnections();
  });
  const { port } = server.address() as AddressInfo;
  const ask = (path: string, init?: RequestInit) => fetch(`http://127.0.0.1:${port}${path}`, init);
  const command = (fields: object, type = 'application/json') =>
    ask('/services/control/state', {
      method: 'POST',
      headers: { 'Content-Type': type },
      body: JSON.stringify(fields),
    });
  return { ask, command };
}

test('the simulated services store player records only in their own folder, even if a player id contains "../"', async () => {
  const parent = mkdtempSync(join(tmpdir(), 'players-'));
  onTestFinished(() => rmSync(parent, { recursive: true }));
  const folder = join(parent, 'players');
  const body = JSON.stringify({ gameId: '7', openId: '../escaped', version: '1', data: 'zip', dataKey: 'a' });
  await (await serve(folder)).ask('/services/save/MiniFriend/data/saveBigData.action', {
    method: 'POST',
    body,
  });

  // This second server shares only the folder with the first one, so the record must come from the
  // disk.
  const state = await (await (await serve(folder)).ask('/services/control/state')).json();
  expect(state.players['../escaped'].saves).toEqual({ '7/a': { version: 1, data: 'zip' } });
  // A file written to "../escaped" would appear here, next to "players".
  expect(readdirSync(parent)).toEqual(['players']);
});

test('the simulated services carry out a valid command, but refuse an invalid one or one from another website', async () => {
  const { ask, command } = await serve();
  const order = { do: 'answer', action: 'switchboard', order: { error: 7 }, times: 1 };
  expect((await command({ ...order, order: { status: 5 } })).status).toBe(400);
  expect((await command(order, 'text/plain')).status).toBe(415);
  // Exactly one order shows that the two refused commands left nothing behind.
  expect((await (await command(order)).json()).orders).toHaveLength(1);

  const answer = await ask('/services/switchboard/MiniGame/data/getIp.action');
  expect(await answer.json()).toEqual({ error: 7 });
  expect(answer.headers.get('Access-Control-Allow-Origin')).toBe('*');
});

test('the simulated services deliver the pictures of all promoted apps, and the web page that controls the services', async () => {
  const { ask } = await serve();
  const list = async (name: string) => (await ask(`/services/cdn/ad/game/${name}`)).json();
  // The name of the list contains a hash of its content, so ask for the name first.
  const apps: { icon: string; banner: string }[] = await list((await list('version.json')).ver);
  // The set removes repeated names. The list has 10 entries with 20 names, but the shop and the
  // categories share the pictures of three apps, so 6 remain.
  const pictures = new Set(
    apps.flatMap(({ icon, banner }) => [icon, banner]).map(name => `/services/cdn/ad/images/${name}`),
  );
  const [{ image }] = await list('share.json');
  for (const path of [...pictures, image, '/services/control', '/services/control/page.js']) {
    expect((await ask(path)).status, path).toBe(200);
  }
  expect((await ask('/index.html')).status).toBe(418);
});

test('if a test makes the simulated log service silent, a request to this service fails with status 504', async () => {
  const { ask, command } = await serve();
  await command({ do: 'answer', action: 'log', order: 'nothing' });
  // Other silent services leave the request open, but the log service is always answered.
  expect((await ask('/services/log/MiniGameLog/log/event.action')).status).toBe(504);
});

test('when the code of the simulated services is reloaded, they keep their clock, settings and prepared answers', () => {
  const former = servicesMiddleware({});
  former.control.setClock(Date.UTC(2040, 0));
  former.control.setSwitches({ status: '0' });
  former.control.setRegion({ city: '广州' });
  former.control.answer('switchboard', 'nothing', 2);

  const { control } = servicesMiddleware({ previous: former });
  // Compare only the year, because the clock keeps running.
  expect(new Date(control.now()).getUTCFullYear()).toBe(2040);
  expect(control.operations).toMatchObject({ switches: { status: '0' }, region: { city: '广州' } });
  expect(control.orders()).toEqual([{ action: 'switchboard', order: 'nothing', times: 2 }]);
});
