import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ROOT } from '../resources/build/cache.ts';
import { Workshop } from '../resources/build/Workshop.ts';
import { addressOf, startServer } from './server.ts';

test.each([
  ['without', false],
  ['with', true],
])(
  'the development server %s automatic reload refuses to send private files, such as the stored players',
  async (_with, watch) => {
    const kept = join(ROOT, '.players/server-test.json');
    mkdirSync(join(kept, '..'), { recursive: true });
    writeFileSync(kept, '{"secret":1}');
    const server = await startServer({ watch });
    onTestFinished(async () => {
      rmSync(kept);
      await server.close();
    });
    const ask = (path: string, init?: RequestInit) => fetch(addressOf(server) + path, init);

    expect((await ask('res//')).status).toBe(404);
    expect((await ask('.players/server-test.json')).status).toBe(403);
    expect((await ask('services/log/x', { method: 'POST', body: 'x'.repeat(2_000_000) })).status).toBe(413);
    const foreign = await ask('services/control/state', { headers: { Origin: 'http://localhost:1234' } });
    expect([foreign.status, foreign.headers.get('Access-Control-Allow-Origin')]).toEqual([200, null]);
  },
);

test('a server for commands does not start if the resources contain a mistake', async () => {
  const workshop = await Workshop.open();
  onTestFinished(() => workshop.close());
  workshop.failures.push('reward.ts:51: there is no picture "coinz"');
  vi.spyOn(Workshop, 'open').mockResolvedValueOnce(workshop);
  await expect(startServer({ watch: false })).rejects.toThrow('reward.ts:51');
});
