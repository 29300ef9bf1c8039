import type { Messenger } from '../../hosts/messenger/Messenger.ts';
import { newPhone, newUser } from '../../hosts/shell/phone.ts';
import { ScriptedScreen } from '../../hosts/shell/ScriptedScreen.ts';
import type { Later } from '../../hosts/shell/Shell.ts';
import { createServices } from '../../services/index.ts';
import type { NativeRuntime, NativeSystem } from '../../src/engine/index.ts';
import { freshEngine } from '../../src/engine/platform/headless/startHeadless.ts';
import { installMessenger } from './installMessenger.ts';

export const OPENID = 'oPlayer0123456789abcdefgWXYZ';
export const GAME_ID = 77;
export const GAME_PATH = 'xiuxian';

/**
 * Creates a simulated native app. `answers` has a reply or an error for each call, by the call's name. To answer only calls
 * with a certain parameter, add a space and the parameter to the name.
 */
export function tableShell(system: NativeSystem, answers: Record<string, string | Error> = {}) {
  const calls: string[] = [];
  const call = (name: string, text?: string) => {
    const whole = text ? `${name} ${text}` : name;
    calls.push(whole);
    const answer = answers[whole] ?? answers[name] ?? '';
    if (answer instanceof Error) throw answer;
    return answer;
  };
  const ownClass = system === 'android' ? 'com.raz.game.tovik.utils.TovikNativeUtils' : 'TovikNativeUtils';
  const createBridge = (className: string) => (className === ownClass ? { call } : undefined);
  return { system, calls, createBridge, attach() {}, exit() {} };
}

interface RunOptions {
  native?: NativeRuntime;
  storage?: Map<string, string>;
  wallTime?: number;
}

async function start(options: RunOptions = {}) {
  const { host, engine } = await freshEngine({
    ...options,
    frameRate: 20,
    serve: request => services.handle(request) ?? 'silence',
  });
  const services = createServices({ now: () => host.wallTime() });
  const { tovik } = await import('../../src/libs/other/tovik/index.ts');
  const { control } = services;

  /** Lets time pass, then returns the result of `work`, or throws its error. Also throws if `work` isn't finished by then. */
  async function finish<T>(work: Promise<T>, ms = 500): Promise<T> {
    work.catch(() => {});
    await host.advance(ms);
    return Promise.race([work, Promise.resolve().then(() => Promise.reject(new Error('still pending')))]);
  }

  return {
    host,
    engine,
    services,
    control,
    tovik,
    finish,
    /** The query strings of all requests for this action, as they were sent. */
    sent: (action: string) => control.requests(action).map(({ url }) => url.split('?')[1]),
    params: (action: string) => control.requests(action).map(({ params }) => params),
    logged: () => host.logs.map(line => line.text).join('\n'),
    logIn: () => finish(tovik.initWithAccount(GAME_ID, GAME_PATH, { openid: OPENID })),
  };
}

/** Loads the SDK anew on the headless engine, with new services. */
export async function runSdk(options?: RunOptions) {
  const run = await start(options);
  run.tovik.load();
  return run;
}

/** Like `runSdk`, but in the simulated messenger. */
export async function runSdkInMessenger(prepare?: (wx: Messenger) => void) {
  const run = await start();
  const later: Later = (ms, step) => run.engine.clock.setTimeout(step, ms);
  const screen = new ScriptedScreen(later);
  const phone = newPhone({ ...newUser(), openid: OPENID });
  const wx = installMessenger(run.host, run.services, { phone, screen, later });
  prepare?.(wx);
  run.tovik.load();
  const logIn = (isNeedUnionid = false) =>
    run.finish(run.tovik.init(GAME_ID, GAME_PATH, undefined, isNeedUnionid));
  return { ...run, wx, screen, logIn };
}
