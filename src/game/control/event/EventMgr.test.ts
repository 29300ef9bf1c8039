import { expect, test, vi } from 'vitest';
import { EventDef } from '../../def/EventDef.ts';
import { EventMgr } from './EventMgr.ts';

const { GAME_LEVELUP } = EventDef;

test.each([
  { data: undefined, heard: [] },
  { data: false, heard: [false] },
  { data: { id: 1 }, heard: [{ id: 1 }] },
  { data: ['a', 'b'], heard: ['a', 'b'] },
  { data: [['a', 'b']], heard: [['a', 'b']] },
])('the data $data arrives as the arguments $heard', ({ data, heard }) => {
  const bus = new EventMgr();
  const listener = vi.fn();
  bus.AddListener(GAME_LEVELUP, listener, null);
  bus.SendEvent(GAME_LEVELUP, data);
  expect(listener.mock.calls).toEqual([heard]);
});

test('both sets of names reach one bus, whose listeners run on their owners in the order of registration', () => {
  const bus = new EventMgr();
  const heard: string[] = [];
  function listen(this: { name: string }) {
    heard.push(this.name);
  }
  const [a, b, c, d] = [...'abcd'].map(name => ({ name }));
  bus.on(GAME_LEVELUP, a, listen);
  bus.Once(GAME_LEVELUP, listen, b);
  bus.AddListener(GAME_LEVELUP, listen, c);
  bus.AddListener(GAME_LEVELUP, listen, c);
  bus.once(GAME_LEVELUP, d, listen);
  bus.SendEvent(GAME_LEVELUP);
  bus.RemoveListener(GAME_LEVELUP, listen, a);
  bus.event(GAME_LEVELUP);
  bus.off(GAME_LEVELUP, c, listen);
  bus.event(GAME_LEVELUP);
  expect(heard.join('')).toBe('abcdc');
});

test('no two events have one value, which would make them one event', () => {
  const values = Object.values(EventDef);
  expect(values.filter((value, index) => values.indexOf(value) !== index)).toEqual([]);
});
