import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import sharp from 'sharp';
import { expect, onTestFinished, test } from 'vitest';
import { openLobby } from './page.ts';

const blank = (side: number) =>
  sharp({ create: { width: side, height: side, channels: 3, background: '#fff' } })
    .png()
    .toBuffer();

const DRAWING = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path d="M0 0h9v9"/></svg>';

test('a player’s picture from another server is shown, but drawings in SVG format and huge pictures are refused', async () => {
  const heads: Record<string, [type: string, body: Buffer | string]> = {
    usual: ['image/jpeg', await blank(640)],
    drawn: ['image/svg+xml', DRAWING],
    disguised: ['image/png', DRAWING],
    wide: ['image/png', await blank(4000)],
    endless: ['image/png', await blank(9)],
  };
  const asked: string[] = [];
  const brokenOff: string[] = [];
  const server = createServer(({ url }, response) => {
    const name = url!.slice(1);
    const [type, body] = heads[name];
    asked.push(name);
    response.writeHead(200, { 'Content-Type': type, 'Access-Control-Allow-Origin': '*' });
    if (name !== 'endless') return response.end(body);
    const send = () => {
      while (response.write(Buffer.alloc(1e5)));
    };
    response.on('drain', send).on('close', () => brokenOff.push(name));
    response.write(body);
    return send();
  });
  await new Promise<void>(listening => server.listen(0, '127.0.0.1', listening));
  onTestFinished(() => void server.close());
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;

  const { page } = await openLobby('save=settled');
  // Pass the code as text. In a function, Vitest would replace the `import()` by a call that the page doesn't know.
  const show = (name: string) =>
    page.evaluate(`import('/src/engine/index.ts').then(async ({ loader }) => {
      let outcome;
      loader.image('${address}${name}').then(() => { outcome = 'shown'; }, () => { outcome = 'refused'; });
      await player.waitFor(() => outcome);
      return outcome;
    })`);
  const outcomes: unknown[] = [];
  for (const name of Object.keys(heads)) outcomes.push([name, await show(name)]);
  expect(outcomes).toEqual([
    ['usual', 'shown'],
    ['drawn', 'refused'],
    ['disguised', 'refused'],
    ['wide', 'refused'],
    ['endless', 'refused'],
  ]);
  // The page refuses the picture at once, but the server may notice a little later that the connection is closed.
  await expect.poll(() => brokenOff).toEqual(['endless']);
  // Refused pictures must not be loaded again, to save the player's mobile data.
  const before = asked.length;
  for (const name of ['drawn', 'wide', 'endless']) await show(name);
  expect(asked).toHaveLength(before);
});

test('if a player has chosen the address of a service for their picture, the request to it contains no cookies', async () => {
  const { page } = await openLobby('save=settled');
  const action = '/services/game/bindWX.action?openId=victim';
  for (const address of [action, new URL(action, page.url()).href]) {
    const request = page.waitForRequest(`**${action}`);
    await page.evaluate(
      `import('/src/engine/index.ts').then(({ loader }) => void loader.image('${address}').catch(() => {}))`,
    );
    expect((await (await request).allHeaders()).cookie).toBeUndefined();
  }
});
