import { expect, test } from 'vitest';
import { play, SAVE_KEY } from '../player/play.ts';
import { newDevice, World } from '../player/World.ts';
import { putServerCopy, serverCopy, UPLOAD, versionKey } from './steps.ts';

const SERVER_PROGRESS = { level: 30, currency: { Coin: 777, RedBag: 12.5 } };

test('the first start creates and stores a save record, and the next start continues with it', async () => {
  const player = await play();
  expect(player.game.GameMgr.Inst.isNewUser).toBe(true);
  expect(player.stored).toMatchObject({ level: 1, lotteryCount: 0, currency: { Coin: 45_000, RedBag: 0 } });
  expect(player.stored).not.toHaveProperty('cashlist');
  expect(player.stored).not.toHaveProperty('isProvisional');

  player.game.GameDataMgr.Inst.AddCoin(0.75);
  await player.restart();
  const game = player.game.GameMgr.Inst;
  expect([game.isNewUser, game.data.currency.Coin, game.getLoginCountToday()]).toEqual([false, 45_000.75, 2]);
  expect(player.services.requests('checkUserData.action').at(-1)?.params.gameCoin).toBe('45000');
});

test('earned coins are only stored on the phone, but a level-up is uploaded and reaches a second phone', async () => {
  const player = await play({ save: { level: 3, currency: { Coin: 100 } } });
  const { world, device } = player.run;
  await player.advance(500);
  player.services.clearRequests();
  player.game.GameDataMgr.Inst.AddCoin(50);
  await player.advance(500);
  expect(player.services.requests(UPLOAD)).toEqual([]);

  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);
  await player.restart({ device: newDevice(device.phone.user) });
  expect(player.stored).toMatchObject({ level: 4, currency: { Coin: 150 } });

  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);
  await player.restart({ world, device });
  expect(player.stored.level).toBe(5);
});

test('coins that were earned after the last upload are still there after a restart', async () => {
  const player = await play({ save: { level: 3, currency: { Coin: 100 } } });
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);
  player.game.GameDataMgr.Inst.AddCoin(50);
  await player.restart();
  expect(player.stored).toMatchObject({ level: 4, currency: { Coin: 150 } });
});

test('a damaged save on the server does not replace the one on the phone, and the next upload overwrites it', async () => {
  const [world, device] = [new World(), newDevice()];
  putServerCopy(world, device, 9, { level: 'forty' });
  const player = await play({ world, device, save: { level: 7 } });
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);
  expect(player.stored.level).toBe(8);
  expect(serverCopy(world, device)?.record.level).toBe(8);
  expect(serverCopy(world, device)?.version).toBeGreaterThan(9);
});

test('two accounts on one phone each keep their own progress, on the phone and on the server', async () => {
  const player = await play({ save: { level: 20, currency: { Coin: 100 } } });
  const { world, device: first } = player.run;
  const second = { ...newDevice(), storage: first.storage };
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);
  player.game.GameDataMgr.Inst.AddCoin(50);

  await player.restart({ device: second });
  expect([player.game.GameMgr.Inst.isNewUser, player.stored.level]).toEqual([true, 1]);
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);

  await player.restart({ device: first });
  expect(player.stored).toMatchObject({ level: 21, currency: { Coin: 150 } });
  expect([first, second].map(device => serverCopy(world, device)?.record.level)).toEqual([21, 2]);
});

test('if the login shows that the stored save belongs to another account, the player gets a new game and the save is kept for its owner', async () => {
  const device = newDevice();
  device.storage.set(`${SAVE_KEY}_OWNER`, 'somebody');
  const player = await play({ device, save: { level: 20 }, toLobby: false });
  expect(player.game.GameMgr.Inst.level).toBe(20);
  await player.waitFor('lobbyscene');
  expect(player.stored.level).toBe(1);
  expect(JSON.parse(device.storage.get(`${SAVE_KEY}_somebody`)!).level).toBe(20);
});

/** Remembers each state of the stored save record. If the app is suddenly closed, the phone can be left with any of them. */
class StateLoggingStorage extends Map<string, string> {
  readonly states = new Map<string, Map<string, string>>();

  override set(key: string, text: string): this {
    super.set(key, text);
    this.logState();
    return this;
  }

  override delete(key: string): boolean {
    const wasThere = super.delete(key);
    this.logState();
    return wasThere;
  }

  private logState(): void {
    const outline = [...this]
      .filter(([key]) => key.startsWith(SAVE_KEY) || key.startsWith('qjSdVer'))
      .map(([key, text]) => `${key}=${text.slice(0, 12)}${text.includes('isProvisional')}`)
      .join();
    if (!this.states.has(outline)) this.states.set(outline, new Map(this));
  }
}

test.each<[string, Record<string, string>, number]>([
  ['a new device', {}, 0],
  ['a device whose record is damaged', { [SAVE_KEY]: '{"level":30,"curr' }, 5],
  ['a device with an older record', { [SAVE_KEY]: '{"level":8,"currency":{}}' }, 2],
  [
    'another account’s device',
    { [SAVE_KEY]: '{"level":8,"currency":{}}', [`${SAVE_KEY}_OWNER`]: 'other' },
    5,
  ],
])(
  'on %s, the progress on the server is not lost if the app is closed at any moment while loading it',
  async (_, entries, version) => {
    const storage = new StateLoggingStorage();
    const device = { ...newDevice(), storage };
    for (const [key, text] of Object.entries(entries)) storage.set(key, text);
    if (version) storage.set(versionKey(device), String(version));
    storage.states.clear();
    const worldWithCopy = () => {
      const world = new World();
      putServerCopy(world, device, 5, SERVER_PROGRESS);
      return world;
    };
    await play({ world: worldWithCopy(), device });
    expect(storage.states.size).toBeGreaterThan(2);

    for (const left of storage.states.values()) {
      const world = worldWithCopy();
      const player = await play({ world, device: { ...device, storage: left } });
      player.game.GameMgr.Inst.LevelUp();
      await player.advance(300);
      expect(serverCopy(world, device)?.record).toMatchObject({ ...SERVER_PROGRESS, level: 31 });
    }
  },
);

test('if the phone cannot store the newer save from the server, the next start loads that save again', async () => {
  class FullStorage extends Map<string, string> {
    override set(key: string, text: string): this {
      if (text.startsWith('{"level":30')) throw new Error('full');
      return super.set(key, text);
    }
  }
  const [world, device] = [new World(), { ...newDevice(), storage: new FullStorage() }];
  putServerCopy(world, device, 5, SERVER_PROGRESS);
  const player = await play({ world, device, save: { level: 8 } });
  await player.restart({ device: { ...device, storage: new Map(device.storage) } });
  expect(player.stored.level).toBe(30);
});

test('while saving is switched off, nothing is stored on the phone or uploaded', async () => {
  const player = await play();
  await player.advance(500);
  player.game.GameMgr.Inst.canSave = false;
  player.run.device.storage.clear();
  player.services.clearRequests();
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(2000);
  expect(player.stored).toBeNull();
  expect(player.services.requests(UPLOAD)).toEqual([]);
});

test('the real name and identity number are masked in everything that is stored, uploaded, requested or logged', async () => {
  const player = await play();
  const { world, device, host } = player.run;
  player.game.GameDataMgr.Inst.saveRealUserInfo('欧阳修远', '11010519491231002X');
  player.game.GameMgr.Inst.SaveData(true);
  await player.advance(3000);
  expect(serverCopy(world, device)?.record).toMatchObject({
    realName: '欧***',
    realCode: '****************2X',
  });
  expect(JSON.stringify([[...device.storage], host.logs, host.requests])).not.toMatch(/修远|19491231/);
});

test('the phone number is masked in the log as soon as the player has entered it, and also after a restart', async () => {
  const player = await play();
  const logged = async (text: string) => {
    player.services.answer('redTowerRank.action', { reply: { note: text } }, 1);
    player.game.GameMgr.Inst.refreshRedTowerData();
    await player.advance(100);
    return player.run.host.logs.findLast(line => line.text.includes('"note"'))?.text;
  };
  player.game.GameDataMgr.Inst.saveUserPhone('13912345678');
  expect(await logged('13912345678')).toContain('"1391***"');
  await player.restart();
  expect(await logged('13912345678')).toContain('"1391***"');
});

test('storing the save record of a long-time player takes less than 0.3 ms', async () => {
  const many = <Entry>(count: number, entry: Entry) => Array.from({ length: count }, () => entry);
  const time = 1_749_600_000_000;
  const message = {
    time,
    sectId: 1,
    type: 1,
    value: 1234.567,
    name: '云游的道友',
    clickCount: 0,
    headIcon: 'x'.repeat(60),
  };
  const player = await play({ save: { level: 49 } });
  const game = player.game.GameMgr.Inst;
  Object.assign(game.data, {
    redBagChangeRecord: many(20, { type: 1, value: 0.35, time }),
    sect_showMessageList: many(20, message),
    sect_VisitPlunderMessageList: many(20, {
      time,
      sectId: 1,
      type: 1,
      name: '云游的道友',
      contributionValue: 1,
    }),
    wifes: many(32, { getLevel: 7, id: 12 }),
    hoodleCashList: many(50, { money: 0.3, timestamp: time }),
  });
  const costs = many(301, 0).map(() => {
    const start = performance.now();
    game.SaveData();
    return performance.now() - start;
  });
  expect(costs.sort((a, b) => a - b)[150]).toBeLessThan(0.3);
});
