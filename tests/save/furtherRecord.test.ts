import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import { play, SAVE_KEY } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { gainLevels, putServerCopy, SYNC_REQUEST, serverCopy, UPLOAD, versionKey } from './steps.ts';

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

test.each<[string, string, Order]>([
  ['uploads fail', UPLOAD, { status: 502 }],
  ['the save service refuses uploads', UPLOAD, { error: 1 }],
  ['the save service does not report its version', 'getBigDataVersion.action', { status: 502 }],
])('levels gained while %s are uploaded at the next start', async (_, action, order) => {
  const player = await play({ save: { level: 5 } });
  await gainLevels(player, 1);
  player.services.answer(action, order);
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
  expect([UPLOAD, SYNC_REQUEST].flatMap(needless => player.services.requests(needless))).toEqual([]);
});

type Progress = Partial<Record<'level' | 'RedBag' | 'RedBaged' | 'redBagSpent', number>>;

test.each<[string, string, { phone: Progress; server: Progress; version?: string; owed?: string }]>([
  [
    'more levels than the server’s',
    'phone',
    { phone: { level: 8, RedBag: 1 }, server: { level: 7, RedBag: 9 } },
  ],
  [
    'fewer levels than the server’s',
    'server',
    { phone: { level: 7, RedBag: 9 }, server: { level: 8, RedBag: 1 } },
  ],
  [
    'more money than the server’s',
    'phone',
    { phone: { RedBag: 1, RedBaged: 3, redBagSpent: 2 }, server: { RedBag: 5 } },
  ],
  [
    'the same money as the server’s',
    'server',
    { phone: { RedBag: 0.1, RedBaged: 0.2 }, server: { RedBag: 0.3 } },
  ],
  ['more money, but was never uploaded', 'phone', { phone: { RedBag: 2 }, server: { RedBag: 1 }, owed: '' }],
  [
    'more levels, but perhaps those of another player',
    'server',
    { phone: { level: 8 }, server: { level: 7 }, version: '0' },
  ],
])(
  'if the save on the phone has %s, the game continues with the save of the %s',
  async (_, winner, { phone, server, version = '2', owed = '1' }) => {
    const recordOf = (from: string, { level = 49, redBagSpent = 0, ...currency }: Progress) => ({
      from,
      level,
      redBagSpent,
      currency,
    });
    const [world, device] = [new World(), newDevice()];
    device.storage.set(SAVE_KEY, JSON.stringify(recordOf('phone', phone)));
    device.storage.set(versionKey(device), version);
    device.storage.set(`${versionKey(device)}_owed`, owed);
    putServerCopy(world, device, 5, recordOf('server', server));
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
