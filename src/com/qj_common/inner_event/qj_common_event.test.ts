import { expect, test } from 'vitest';
import { startHeadless } from '../../../engine/platform/headless/startHeadless.ts';
import { qj_common_event } from './qj_common_event.ts';

const EVENT = 'EVT_DOWNLOADAPP_FAIL';

function createBusWithListeners() {
  const heard: string[] = [];
  const owner = (name: string) => ({
    hear(data: string) {
      heard.push(`${this.name}${data}`);
    },
    name,
  });
  return { bus: new qj_common_event(), heard, a: owner('a'), b: owner('b'), c: owner('c') };
}

test('the newest listener of an event is called first, and a listener added with `once` is called only once', () => {
  const { bus, heard, a, b, c } = createBusWithListeners();
  expect(bus.event(EVENT, '0')).toBe(false);
  bus.on(EVENT, a, a.hear).once(EVENT, b, b.hear).on(EVENT, c, c.hear);
  expect([bus.event(EVENT, '1'), bus.event(EVENT, '2')]).toEqual([true, true]);
  expect(heard).toEqual(['c1', 'b1', 'a1', 'c2', 'a2']);
});

test('listeners can be removed by caller and function, by caller, or all at once for an event', () => {
  const { bus, heard, a, b, c } = createBusWithListeners();
  bus.on(EVENT, a, a.hear).on(EVENT, b, a.hear).on(EVENT, c, c.hear);
  bus.off(EVENT, a, b.hear).off(EVENT, b, a.hear).offAllCaller(c).event(EVENT, '1');
  expect(heard).toEqual(['a1']);
  expect(bus.offAll(EVENT).hasListener(EVENT)).toBe(false);
});

test('listeners that are added or removed while an event is being sent do not receive it', () => {
  const { bus, heard, a, b, c } = createBusWithListeners();
  bus.on(EVENT, a, a.hear).on(EVENT, b, b.hear);
  bus.once(EVENT, null, () => bus.on(EVENT, c, c.hear).off(EVENT, b, b.hear));
  bus.event(EVENT, '1');
  expect(heard).toEqual(['a1']);
});

test('a once-listener that sends its own event is not called a second time', () => {
  const { bus, heard, a } = createBusWithListeners();
  bus.on(EVENT, a, a.hear).once(EVENT, null, () => bus.event(EVENT, '2'));
  bus.event(EVENT, '1');
  expect(heard).toEqual(['a2', 'a1']);
});

test('if a listener throws, the error is reported and the other listeners still run', () => {
  const host = startHeadless();
  const { bus, heard, a } = createBusWithListeners();
  bus.on(EVENT, a, a.hear).on(EVENT, null, () => JSON.parse('{'));
  bus.event(EVENT, '1');
  expect(heard).toEqual(['a1']);
  expect(host.errors.splice(0)).toHaveLength(1);
});
