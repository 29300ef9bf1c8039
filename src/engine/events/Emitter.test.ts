import { expect, test, vi } from 'vitest';
import { Emitter } from './Emitter.ts';

test('adding a method and owner twice adds only one listener, and off needs the same method and owner', () => {
  const emitter = new Emitter();
  const listener = vi.fn();
  emitter.on('ring', listener, 'a').on('ring', listener, 'a').on('ring', listener, 'b');
  emitter.off('ring', listener, 'c').emit('ring');
  emitter.off('ring', listener, 'a').emit('ring');
  expect(listener.mock.contexts).toEqual(['a', 'b', 'b']);
});

test('listeners can be added and removed while an event is being sent', () => {
  const emitter = new Emitter();
  const [removed, added] = [vi.fn(), vi.fn()];
  const first = vi.fn(() => emitter.off('ring', removed).emit('ring') && emitter.on('ring', added));
  const second = vi.fn();
  emitter.once('ring', first).on('ring', removed).once('ring', second).emit('ring');
  expect([first, removed, second, added].map(listener => listener.mock.calls.length)).toEqual([1, 0, 1, 0]);
});
