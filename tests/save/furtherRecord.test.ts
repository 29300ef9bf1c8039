import { expect, test } from 'vitest';
import { play, SAVE_KEY } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { gainLevels, putServerCopy, serverCopy, UPLOAD, versionKey } from './steps.ts';

test('if a player gains many levels on one phone during an outage and one level on another, both phones end up with the many levels', async () => {
  const player = await play({ save: { level: 5 } });
  await gainLevels(player, 1);
  const { device } = player.run;
  const other = newDevice(device.phone.user);
  player.services.answer('save', { error: 1 });
  for (let evening = 0; evening < 3; evening++) {
    await player.restart({ toLobby: false });
    await player.waitFor('lobbyscene', MINUTE);
    await gainLevels(player, 5);
  }
  player.services.lift();
  await player.restart({ device: other });
  await gainLevels(player, 1);
  expect(player.stored.level).toBe(7);

  player.services.answer(UPLOAD, { status: 500 });
  await player.restart({ device });
  player.services.lift();
  await player.restart({ device });
  expect(player.stored.level).toBe(21);
  await gainLevels(player, 1);
  await player.restart({ device: other });
  expect(player.stored.level).toBe(22);
});

test.each([
  ['uploads fail', UPLOAD],
  ['the save service does not report its version', 'getBigDataVersion.action'],
])('levels gained while %s are uploaded at the next start', async (_, action) => {
  const player = await play({ save: { level: 5 } });
  await gainLevels(player, 1);
  player.services.answer(action, { status: 502 });
  await player.restart({ toLobby: false });
  await player.waitFor('lobbyscene', MINUTE);
  await gainLevels(player, 3);
  player.services.lift();
  await player.restart();
  await player.advance(1000);
  expect(serverCopy(player.run.world, player.run.device)?.record.level).toBe(9);
  player.services.clearRequests();
  await player.restart();
  await player.advance(1000);
  expect(player.services.requests(UPLOAD)).toEqual([]);
});

test.each([
  ['more levels than the server’s', 'phone', { level: 8, RedBag: 1 }, { level: 7, RedBag: 9 }],
  ['fewer levels than the server’s', 'server', { level: 7, RedBag: 9 }, { level: 8, RedBag: 1 }],
  ['more money than the server’s', 'phone', { RedBag: 1, RedBaged: 3, redBagSpent: 2 }, { RedBag: 5 }],
  ['the same money as the server’s', 'server', { RedBag: 0.1, RedBaged: 0.2 }, { RedBag: 0.3 }],
  ['more money, but was never uploaded', 'phone', { RedBag: 2 }, { RedBag: 1 }, { owed: '' }],
  [
    'more levels, but perhaps those of another player',
    'server',
    { level: 8 },
    { level: 7 },
    { version: '0' },
  ],
])(
  'if the save on the phone has %s, the game continues with the save of the %s',
  async (_, winner, mine, copy, has?: { version?: string; owed?: string }) => {
    const recordOf = (from: string, { level = 49, redBagSpent = 0, ...currency }) => ({
      from,
      level,
      redBagSpent,
      currency,
    });
    const [world, device] = [new World(), newDevice()];
    device.storage.set(SAVE_KEY, JSON.stringify(recordOf('phone', mine)));
    device.storage.set(versionKey(device), has?.version ?? '2');
    device.storage.set(`${versionKey(device)}_owed`, has?.owed ?? '1');
    putServerCopy(world, device, 5, recordOf('server', copy));
    const player = await play({ world, device });
    for (let start = 0; start < 2; start++) {
      await player.advance(500);
      expect([player.stored, serverCopy(world, device)?.record]).toMatchObject(
        Array(2).fill({ from: winner }),
      );
      await player.restart();
    }
  },
);
