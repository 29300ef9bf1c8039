import { expect, test, vi } from 'vitest';
import { EventDef } from '../../def/EventDef.ts';
import { EventMgr, type GameEvent } from './EventMgr.ts';

const { GAME_LEVELUP, UI_ACTIVE_CHANGE, Turtle_Fold_Result, Game_AllServerAwardBroadcast } = EventDef;

test('listeners get the values of a list as separate arguments, and a list inside a list as one argument', () => {
  const bus = new EventMgr();
  const listener = vi.fn();
  const hear = (...events: GameEvent[]) => {
    for (const event of events) bus.AddListener(event, listener, null);
  };
  hear(GAME_LEVELUP, UI_ACTIVE_CHANGE, Turtle_Fold_Result, Game_AllServerAwardBroadcast);
  bus.SendEvent(GAME_LEVELUP);
  bus.SendEvent(UI_ACTIVE_CHANGE, false);
  bus.SendEvent(Turtle_Fold_Result, [true, 1]);
  bus.SendEvent(Game_AllServerAwardBroadcast, [['a', 'b']]);
  expect(listener.mock.calls).toEqual([[], [false], [true, 1], [['a', 'b']]]);
});

test('an event reaches all listeners in the order in which they were added, whether by `on` or by `AddListener`', () => {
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

test('all constants in EventDef have different values', () => {
  const values = Object.values(EventDef);
  expect(values.filter((value, index) => values.indexOf(value) !== index)).toEqual([]);
});
