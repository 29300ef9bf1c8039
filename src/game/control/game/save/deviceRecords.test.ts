import { expect, test } from 'vitest';
import { freshEngine } from '../../../../engine/platform/headless/startHeadless.ts';

const MAIN = 'GAMEDATA_KWB';

const atLevel = (level: number) => JSON.stringify({ level, currency: {} });

/** Writes are ignored after `writesLeft` reaches 0. This simulates an app that ends between two writes. */
class DyingStorage extends Map<string, string> {
  writesLeft = Number.POSITIVE_INFINITY;

  override set(key: string, text: string): this {
    return this.writesLeft-- > 0 ? super.set(key, text) : this;
  }

  override delete(key: string): boolean {
    return this.writesLeft-- > 0 && super.delete(key);
  }
}

async function deviceWith(entries: Record<string, string>, storage = new DyingStorage()) {
  for (const [key, text] of Object.entries(entries)) storage.set(key, text);
  await freshEngine({ storage });
  return { storage, ...(await import('./deviceRecords.ts')) };
}

test.each([0, 1, 2, 3, 4, 5].flatMap(writes => ['ann', 'bob'].map(next => [writes, next] as const)))(
  'if the app is killed during an account change, no save record is lost: %i writes done, next login by %s',
  async (writes, next) => {
    const device = await deviceWith({
      [MAIN]: atLevel(5),
      [`${MAIN}_OWNER`]: 'ann',
      [`${MAIN}_bob`]: atLevel(9),
    });
    device.storage.writesLeft = writes;
    device.switchToRecordOf('bob');
    device.storage.writesLeft = Number.POSITIVE_INFINITY;

    for (const openid of [next, 'ann', 'bob']) {
      const level = openid === 'ann' ? 5 : 9;
      expect(device.peekRecordOf(openid)?.level).toBe(level);
      device.switchToRecordOf(openid);
      expect(device.readRecordOrSetAside()?.level).toBe(level);
    }
  },
);

test('a change of account loses no save record on a device without room for a second copy', async () => {
  class FullStorage extends DyingStorage {
    override set(key: string, text: string): this {
      if (text === atLevel(5) && [...this.values()].includes(text)) throw new Error('full');
      return super.set(key, text);
    }
  }
  const device = await deviceWith({ [MAIN]: atLevel(5), [`${MAIN}_OWNER`]: 'ann' }, new FullStorage());
  device.switchToRecordOf('bob');
  expect([device.readRecordOrSetAside(), device.peekRecordOf('ann')?.level]).toEqual([undefined, 5]);
});

test('a save record without an owner goes to the first account that plays, and to no other', async () => {
  const device = await deviceWith({ [MAIN]: atLevel(5) });
  device.switchToRecordOf('ann');
  expect(device.readRecordOrSetAside()?.level).toBe(5);
  expect(device.peekRecordOf('bob')).toBeUndefined();
});

test('a damaged save record is kept for support, with the name and the identity number masked', async () => {
  const device = await deviceWith({ [MAIN]: '{"level":5,"realName":"张小明","realCode":"1101051949' });
  expect(device.readRecordOrSetAside()).toBeUndefined();
  expect([...device.storage]).toEqual([
    [`${MAIN}_BAD`, '{"level":5,"realName":"张**","realCode":"********49'],
  ]);
});
