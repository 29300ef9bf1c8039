import { expect, test } from 'vitest';
import { type HeadlessPlayer, play, SAVE_KEY } from '../player/play.ts';
import { newDevice, World } from '../player/World.ts';
import { putServerCopy, serverCopy } from './steps.ts';

const RECORD_ONLY = (key: string) => key === SAVE_KEY;
const EVERYTHING = () => true;
const NOTHING = () => false;

/** A storage that can refuse to store keys. Like a browser, it names the key in its error. */
class RefusingStorage extends Map<string, string> {
  refuses: (key: string) => boolean = NOTHING;

  override set(key: string, text: string): this {
    if (this.refuses(key)) throw new Error(`Setting the value of '${key}' exceeded the quota.`);
    return super.set(key, text);
  }
}

async function levelUp(player: HeadlessPlayer): Promise<void> {
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(500);
}

async function startAtLevel15() {
  const storage = new RefusingStorage();
  const [world, device] = [new World(), { ...newDevice(), storage }];
  const player = await play({ world, device, save: { level: 14 } });
  await levelUp(player);
  return { player, storage, device, onServer: () => serverCopy(world, device)?.record.level };
}

test.each([
  ['the save record', RECORD_ONLY],
  ['anything at all', EVERYTHING],
])(
  'levels gained while the phone cannot store %s are loaded from the server at the next start',
  async (_, refuses) => {
    const { player, storage, onServer } = await startAtLevel15();
    storage.refuses = refuses;
    await levelUp(player);
    await levelUp(player);
    await player.restart();
    expect(player.game.GameMgr.Inst.level).toBe(17);
    await levelUp(player);
    expect(onServer()).toBe(18);
  },
);

test('once the phone can store the save record again, the next change also stores the levels gained before', async () => {
  const { player, storage } = await startAtLevel15();
  storage.refuses = RECORD_ONLY;
  await levelUp(player);
  storage.refuses = NOTHING;
  player.game.GameDataMgr.Inst.AddCoin(50);
  const { Coin } = player.stored.currency;
  await player.restart();
  expect(player.stored).toMatchObject({ level: 16, currency: { Coin } });
});

test('changing the account while the phone’s storage is full loses no progress of either account', async () => {
  const { player, storage, device: first, onServer } = await startAtLevel15();
  const second = { ...newDevice(), storage };
  await player.restart({ device: second });
  await levelUp(player);

  storage.refuses = EVERYTHING;
  await player.restart({ device: first });
  await levelUp(player);
  expect(onServer()).toBe(16);

  storage.refuses = NOTHING;
  await player.restart({ device: second });
  expect([player.game.GameMgr.Inst.isNewUser, player.stored.level]).toEqual([false, 2]);
  await player.restart({ device: first });
  expect(player.stored.level).toBe(16);
});

test('a new player whose phone storage is full is warned, and their progress is saved on the server', async () => {
  const storage = Object.assign(new RefusingStorage(), { refuses: EVERYTHING });
  const [world, device] = [new World(), { ...newDevice(), storage }];
  const player = await play({ world, device });
  await player.waitFor(() => player.words.includes('本机无法保存进度，退出游戏后可能丢失'));
  await levelUp(player);
  await levelUp(player);
  expect(serverCopy(world, device)?.record.level).toBe(3);
  const log = JSON.stringify(player.run.host.logs);
  expect(log).toContain('could not store');
  expect(log).not.toContain(player.openid);
});

test('a save on the server that cannot be unpacked is overwritten, and the next start does not request it again', async () => {
  const [world, device] = [new World(), newDevice()];
  putServerCopy(world, device, 9, {});
  const { control } = world.services;
  control.answer('getBigData.action', { reply: { data: 'bm8gemlw' } });
  const player = await play({ world, device, save: { level: 7 } });
  await levelUp(player);
  expect(serverCopy(world, device)?.record.level).toBe(8);
  control.clearRequests();
  await player.restart();
  expect(control.requests('getBigData.action')).toEqual([]);
});
