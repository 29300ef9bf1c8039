/*
 * Checks when timers, loops and time-outs run, using a headless host whose time moves only as far
 * as each test advances it. Callbacks are mocks or write to a list, so the tests can compare how
 * often, in what order and with which arguments they ran. Unless a test sets another frame rate,
 * the expected counts rest on sixty frames per second.
 */
import { expect, test, vi } from 'vitest';
import { freshEngine } from '../platform/headless/startHeadless.ts';

// A loop runs at most once per frame, but keeps its average pace otherwise. At 60 Hz, 16 ms would
// be due 625 times, but there are only 600 frames. At 90 Hz, all 625 runs find a frame.
test.each([
  [60, 16, 600],
  [90, 16, 625],
  [120, 16, 625],
  [60, 17, 588],
  [90, 17, 588],
  [120, 17, 588],
  [60, 40, 250],
  [90, 40, 250],
  [60, 1000, 10],
  [60, 1, 600],
])('at %i Hz a %i ms loop runs %i times in ten seconds', async (frameRate, interval, runs) => {
  const { host, engine } = await freshEngine({ frameRate });
  const tick = vi.fn();
  engine.timers.loop(interval, tick, null);
  await host.advance(10_000);
  expect(tick).toHaveBeenCalledTimes(runs);
});

test('loops pause in the background and do not catch up later, but time-outs and the wall time go on', async () => {
  const { host, engine } = await freshEngine();
  const { timers, clock } = engine;
  const [tick, timeout] = [vi.fn(), vi.fn()];
  const before = clock.wallTime;
  timers.loop(1000, tick, null);
  clock.setTimeout(timeout, 5000);
  host.setForeground(false);
  await host.advance(60_000);
  expect([tick.mock.calls.length, timeout.mock.calls.length, clock.wallTime - before]).toEqual([
    0, 1, 60_000,
  ]);
  host.setForeground(true);
  await host.advance(900);
  expect(tick).toHaveBeenCalledOnce();
  // The single run receives the whole time since the start: 60,000 ms in the background and one
  // frame of about 17 ms.
  expect(tick.mock.calls[0][0]).toBeCloseTo(60_017, -1);
});

test('a new timer replaces the one with the same method and owner, but not the one of another owner', async () => {
  const { host, engine } = await freshEngine();
  const heard: string[] = [];
  function ring(this: string, word: string) {
    heard.push(`${this} ${word} ${Math.round(engine.clock.now)}`);
  }
  engine.timers.loop(100, ring, 'a', 'old');
  engine.timers.once(100, ring, 'b', 'other');
  await host.advance(50);
  // Replaces the loop although this is a different kind of timer. The delay counts from now, so it
  // rings at 50 + 100 = 150.
  engine.timers.once(100, ring, 'a', 'new');
  await host.advance(1000);
  expect(heard).toEqual(['b other 100', 'a new 150']);
});

test('a timer with a delay of 0 runs in the next frame, even if its own callback starts it again', async () => {
  const { host, engine } = await freshEngine();
  const again = vi.fn((): void => engine.timers.once(0, again, null));
  engine.timers.once(0, again, null);
  expect(again).not.toHaveBeenCalled();
  await host.advance(50);
  // 50 ms are three frames. If the restarted timer ran in the same frame, this would never end.
  expect(again).toHaveBeenCalledTimes(3);
});

test('a timer does not run if another timer clears it earlier in the same frame', async () => {
  const { host, engine } = await freshEngine();
  const { timers, clock } = engine;
  const late = vi.fn();
  timers.loop(10, late, 'scene');
  // The arrow function makes this a different method. Passing `late` itself would replace the loop
  // above, which has the same owner.
  timers.frameLoop(1, () => late(), 'scene');
  timers.once(5, () => timers.clearAll('scene'), null);
  const handle = clock.setTimeout(late, 10);
  // Both time-outs fall into the first frame. This one is due earlier, so it runs first although
  // it was set later.
  clock.setTimeout(() => clock.clearTimeout(handle), 5);
  await host.advance(100);
  expect(late).not.toHaveBeenCalled();
});

test('a loop that runs in every second frame receives the duration of both frames', async () => {
  const { host, engine } = await freshEngine({ frameRate: 50 });
  const tick = vi.fn();
  engine.timers.frameLoop(2, tick, null);
  await host.advance(100);
  // 100 ms are five frames of 20 ms. The loop runs in the second and the fourth.
  expect(tick.mock.calls).toEqual([[40], [40]]);
});

test('an exception in a callback is reported, and the other callbacks still run', async () => {
  const { host, engine } = await freshEngine();
  const { timers, tweens, clock, stage } = engine;
  const failing = (name: string) => () => {
    throw name;
  };
  const [tick, heard] = [vi.fn(), vi.fn()];
  clock.setTimeout(failing('time-out'));
  timers.once(0, failing('timer'), null);
  timers.loop(0, tick, null);
  tweens.to({ x: 0 }, { x: 1 }, 500, { step: failing('tween') });
  stage.on('tap', failing('listener')).on('tap', heard);
  await host.advance(100);
  host.tap(1, 1);
  // The tween would last for all six frames, but its failure is reported only once.
  expect(host.errors.splice(0)).toEqual(['time-out', 'timer', 'tween', 'listener']);
  expect([tick.mock.calls.length, heard.mock.calls.length]).toEqual([6, 1]);
});
