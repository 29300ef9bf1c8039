import { expect, test, vi } from 'vitest';
import { freshEngine } from '../platform/headless/startHeadless.ts';
import type { NativeRuntime, NativeScript } from '../platform/NativeRuntime.ts';

test('a reply of the shell arrives after the call has returned, and goes to the callback that was set last', async () => {
  let script: NativeScript;
  const shell: NativeRuntime = {
    system: 'android',
    attach: given => {
      script = given;
    },
    createBridge: () => ({
      call(name, text) {
        script.invoke(`${name}back`, text);
        return '';
      },
    }),
    exit: () => {},
  };
  const { host, engine } = await freshEngine({ native: shell });
  const [replaced, answered] = [vi.fn(), vi.fn()];
  engine.native.setCallback('loginback', replaced);
  engine.native.createBridge('Bridge')?.call('login', 'me');
  engine.native.setCallback('loginback', answered);
  await host.advance(20);
  expect([replaced.mock.calls, answered.mock.calls]).toEqual([[], [['me']]]);
});

test('if the shell throws in a call, the game continues, and learns of the failure in the next frame', async () => {
  const call = () => {
    throw new Error('Unknown function');
  };
  const shell: NativeRuntime = {
    system: 'android',
    attach: () => {},
    createBridge: () => ({ call }),
    exit: () => {},
  };
  const { engine, host } = await freshEngine({ native: shell });
  const fail = vi.fn();
  expect(engine.native.createBridge('Bridge')?.call('login', 'me', fail)).toBe('');
  expect(fail).not.toHaveBeenCalled();
  await host.advance(20);
  expect(fail).toHaveBeenCalledOnce();
});
