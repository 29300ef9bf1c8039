/*
 * Checks the helpers of `EngineUtility`: random numbers, assertions, text encoding, the counter
 * for configuration tables and the timing log. Each test starts a fresh engine and imports the
 * module after that, then sets the debug mode that it needs.
 */
import { expect, test, vi } from 'vitest';
import { freshEngine } from '../../engine/platform/headless/startHeadless.ts';

async function startEngineUtility(bIsDebug = false) {
  // At 20 frames a second, one frame lasts 50 ms, which is the step that the timing test uses.
  const { host, engine } = await freshEngine({ frameRate: 20 });
  const { EngineUtility } = await import('./EngineUtility.ts');
  EngineUtility.Initilaize();
  EngineUtility.bIsDebug = bIsDebug;
  return { host, engine, EngineUtility };
}

test('the same seed gives the same random numbers', async () => {
  const { EngineUtility } = await startEngineUtility();
  const five = (draw: () => number) => {
    // Seeding again restarts the sequence, so both lists below are drawn from the same starting
    // point.
    EngineUtility.setRandomSeed(1);
    return Array.from({ length: 5 }, draw);
  };
  expect(five(() => EngineUtility.getRandomNumber())).toEqual([41, 18467, 6334, 26500, 19169]);
  expect(five(() => EngineUtility.GetRandRange(1, 6))).toEqual([1, 4, 2, 5, 4]);
});

test('failed assertions and failed downloads throw only in debug mode', async () => {
  const { host, engine, EngineUtility } = await startEngineUtility();
  const loadMissingFile = async () => {
    // Handles the loader's own rejection here, so that it doesn't count among the host's errors.
    engine.loader.bytes('res/missing.sk').catch(() => {});
    await host.advance(5000);
    // Empties the list while reading it, so the second call sees only its own errors.
    return host.errors.splice(0).map(String);
  };
  EngineUtility.assert(false, 'level %d', 3);
  expect(await loadMissingFile()).toEqual([]);

  EngineUtility.bIsDebug = true;
  expect(() => EngineUtility.assert(false, 'level %d', 3)).toThrow('level 3');
  expect(await loadMissingFile()).toEqual(['Error: Load file res/missing.sk failed!']);
});

test('text stays the same after encoding to base64 and decoding', async () => {
  const { EngineUtility } = await startEngineUtility();
  // `atob` gives one character per byte. `_utf8_decode` must join them again, for example three
  // bytes for '红'.
  expect(EngineUtility._utf8_decode(atob(EngineUtility.EncodeBase64('¥5 红包')))).toBe('¥5 红包');
});

test('the callback for the configuration runs when the last table has loaded', async () => {
  const { EngineUtility } = await startEngineUtility();
  const run = vi.fn();
  EngineUtility.SetConfigLoadFinishCallback({ run });
  EngineUtility.unfinishedConfigDataCounter = 2;
  // Goes from 2 to 1, which must not run the callback yet. Only the step to 0 does.
  EngineUtility.unfinishedConfigDataCounter--;
  expect(run).not.toHaveBeenCalled();
  EngineUtility.unfinishedConfigDataCounter--;
  expect(run).toHaveBeenCalledOnce();
});

test('after a slow frame, the log lists the steps that took time', async () => {
  const { host, EngineUtility } = await startEngineUtility(true);
  EngineUtility.enablePerformDetect = true;
  EngineUtility.PerformMark('input');
  EngineUtility.PerformMark('rules');
  // Time passes only between 'rules' and 'drawn'. The step from 'input' to 'rules' takes 0 ms and
  // so must be absent from the log.
  await host.advance(50);
  EngineUtility.PerformMark('drawn');
  expect(EngineUtility.PeformDuration('input', 'drawn')).toBe(50);
  EngineUtility.PerformReset();
  expect(host.logs.map(line => line.text).filter(text => text.includes('from'))).toEqual([
    '[50]: from rules to drawn: 50',
  ]);
  // The reset also forgets the marks, so the next frame starts without old ones.
  expect(EngineUtility.FindPerformMark('input')).toBeUndefined();
});
