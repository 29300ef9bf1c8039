import { expect, test, vi } from 'vitest';
import { freshEngine } from '../../engine/platform/headless/startHeadless.ts';

test('adding a timer replaces the earlier timer that has the same method and owner', async () => {
  const { host } = await freshEngine();
  const { TimeMgr, TimeBindType } = await import('./TimeMgr.ts');
  const [tick, first, second] = [vi.fn(), {}, {}];
  TimeMgr.Inst.addNativeTimer(300, TimeBindType.Delay, tick, first);
  TimeMgr.Inst.addNativeTimer(1000, TimeBindType.Loop, tick, first);
  TimeMgr.Inst.addNativeTimer(1500, TimeBindType.Delay, tick, second);
  await host.advance(3100);
  expect(tick.mock.contexts.map(owner => owner === first)).toEqual([true, false, true, true]);
  expect(tick).toHaveBeenLastCalledWith(expect.closeTo(1000, -2));

  TimeMgr.Inst.removeNativeTimer(tick, first);
  await host.advance(3000);
  expect(tick).toHaveBeenCalledTimes(4);
});
