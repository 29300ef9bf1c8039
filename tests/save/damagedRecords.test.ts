import { expect, test } from 'vitest';
import { type HeadlessPlayer, play, SAVE_KEY } from '../player/play.ts';
import { DAY } from '../player/time.ts';
import { newDevice } from '../player/World.ts';

const WRONG_VALUES = [null, 'text', '', -1, 1e21, true, [], [null], [{}], {}];
const OPTIONAL_FIELDS = [
  'cashlist',
  'dailyShakeValue',
  'sect_showMessageList',
  'sect_dailyMessageCache',
  'realName',
];

/**
 * Returns the record of a player with a sect and a companion, who last logged in yesterday. The next start must update many of
 * its fields.
 */
async function createPlayedRecord() {
  const player = await play({ save: { level: 20, sect_belong: 1, wifes: [{ getLevel: 7, id: 1 }] } });
  const record = { ...player.stored, loginTime: player.stored.loginTime - DAY };
  return { player, record };
}

/** For each event emitter of the game, the listeners that `play` has added. */
const firstListeners = new WeakMap<object, unknown>();

/** Removes the event listeners that earlier calls of `startWithRecord` have added. */
function dropLaterListeners({ game }: HeadlessPlayer): void {
  const bus = Reflect.get(game.EventMgr.Inst, '_emitter');
  const first = firstListeners.get(bus) ?? bus.listenersByType;
  firstListeners.set(bus, first);
  bus.listenersByType = new Map(first);
}

/** Repeats those steps of the game's start that read the save record. */
function startWithRecord(player: HeadlessPlayer, text: string, serverCopy: unknown = null) {
  const { game, run } = player;
  dropLaterListeners(player);
  for (const owner of [game.RecordOwner, game.GameMgr]) Reflect.set(owner, '_inst', undefined);
  run.device.storage.set(SAVE_KEY, text);
  game.GameMgr.Inst.init(serverCopy, {});
  game.MissionMgr.Inst.init();
  game.NewPlayerWelfareMgr.Inst.init();
  game.WifeMgr.Inst.init();
  game.LevelMgr.Inst.Init();
  game.GameMgr.Inst.initOther();
  game.SectMgr.Inst.Init();
  game.OnlineMgr.Inst.init();
  game.GameMgr.Inst.CheckByTime();
  return game.GameMgr.Inst;
}

test.each(WRONG_VALUES.map(value => [value]))(
  'if any field of the save record holds %j, the player keeps the level and can still receive money',
  async value => {
    const { player, record } = await createPlayedRecord();
    const numbers = Object.keys(record).filter(name => typeof Reflect.get(record, name) === 'number');
    const names = new Set([...Object.keys(record), ...OPTIONAL_FIELDS]);
    names.delete('level');
    names.delete('currency');
    const damages = [
      ...[...names].map(name => ({ [name]: value })),
      ...Object.keys(record.currency).map(name => ({ currency: { ...record.currency, [name]: value } })),
    ];
    const failures = damages.flatMap(damage => {
      try {
        const { data } = startWithRecord(player, JSON.stringify({ ...record, ...damage }));
        player.game.GameDataMgr.Inst.AddRedBag(0.3);
        expect(player.stored.level).toBe(20);
        expect(Object.values(data.currency).every(Number.isFinite)).toBe(true);
        expect(numbers.filter(name => !Number.isFinite(Reflect.get(data, name) ?? 0))).toEqual([]);
        expect(player.run.host.errors.splice(0)).toEqual([]);
        return [];
      } catch (error) {
        return [`${JSON.stringify(damage)}: ${error}`];
      }
    });
    expect(failures).toEqual([]);
  },
);

test('if an old save record lacks some fields, the game adds them when it starts', async () => {
  const { player, record } = await createPlayedRecord();
  const complete = Object.keys(startWithRecord(player, '{"level":20,"currency":{}}').data);
  for (let round = 0; round < 200; round++) {
    const kept = Object.entries(record).filter(() => Math.random() < round / 200);
    const old = { ...Object.fromEntries(kept), level: 20, currency: record.currency };
    const { data } =
      round % 2
        ? startWithRecord(player, JSON.stringify(old))
        : startWithRecord(player, '', structuredClone(old));
    expect(data.level).toBe(20);
    expect(complete.filter(name => !(name in data))).toEqual([]);
  }
});

test('if the stored save record is incomplete or not from this game, it is set aside and a new game begins', async () => {
  const { player, record } = await createPlayedRecord();
  const whole = JSON.stringify(record);
  const halves = Array.from({ length: 200 }, (_, index) => whole.slice(0, 1 + (index * whole.length) / 200));
  const foreign = [
    'null',
    '0',
    '"text"',
    '[]',
    '{}',
    '{"level":3}',
    '{"score":9,"currency":{}}',
    '<html>',
    '\0\0',
  ];
  for (const text of [...halves, ...foreign]) {
    const game = startWithRecord(player, text);
    expect([game.isNewUser, player.stored.level, player.stored.currency.Coin]).toEqual([true, 1, 45_000]);
    expect(player.run.device.storage.get(`${SAVE_KEY}_BAD`)).toBe(text);
  }
});

test.each([
  { text: '{"level":12,"currency":{"Coin":5', level: 1 },
  { text: '{"hero":"someone else’s game"}', level: 1 },
  { text: '{"level":12,"currency":{}}', level: 12 },
  { text: '{"level":999,"bgLevel":99,"currency":{"Coin":"12"},"LevelRedBagCache":[1,998]}', level: 999 },
  {
    text: '{"level":9,"currency":{},"wifes":[null],"guidelist":4,"sect_belong":77,"loginTime":"x"}',
    level: 9,
  },
])('the game starts and keeps running if the stored save record is $text', async ({ text, level }) => {
  const device = newDevice();
  device.storage.set(SAVE_KEY, text);
  const player = await play({ device });
  await player.advance(6000);
  expect(player.stored.level).toBe(level);
});
