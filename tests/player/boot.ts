import { readFileSync } from 'node:fs';
import { inject, vi } from 'vitest';
import settings from '#settings';
import { ScriptedScreen } from '../../hosts/shell/ScriptedScreen.ts';
import { type Later, Shell } from '../../hosts/shell/Shell.ts';
import type * as Engine from '../../src/engine/index.ts';
import { watchedPlatform } from '../../src/engine/platform/headless/startHeadless.ts';
import { Packages } from '../../src/engine/platform/messenger/Packages.ts';
import { installMessenger, packingList } from '../doubles/installMessenger.ts';
import { type Device, newDevice, World } from './World.ts';

export interface BootOptions {
  /**
   * Where the game runs. By default, in our native app for Android, or in the host that the environment variable `HOST` names.
   */
  host?: Engine.NativeSystem | 'browser' | 'messenger';
  world?: World;
  device?: Device;
  stageHeight?: number;
  frameRate?: number;
  /** The query of the link that opened the game. */
  launchQuery?: string;
}

export type Run = ReturnType<typeof createRun>;

const resources = new Map(inject('resources').map(entry => [entry.path, entry]));

/** Pictures that only the development server delivers: those of promoted apps, and other players' portraits. */
const SERVED_PICTURE = /^\/services\/(cdn\/ad\/images|pictures)\//;

function resourceAt(url: string) {
  if (SERVED_PICTURE.test(url)) return { width: 200, height: 200 };
  const entry = resources.get(url.replace(/^\/|\?.*/g, ''));
  if (!entry) return undefined;
  if (entry.duration !== undefined) return { duration: entry.duration };
  return entry.size ?? readFileSync(entry.file);
}

/** Starts a new engine without the game. Import the game's modules only after this call, because it resets all modules. */
export async function boot(options: BootOptions = {}): Promise<Run> {
  vi.resetModules();
  const run = createRun(await import('../../src/engine/index.ts'), options);
  run.engine.startEngine(run.host);
  return run;
}

/** Creates a headless host with the real resources, a simulated native app and the simulated services. */
export function createRun(engine: typeof Engine, options: BootOptions) {
  const {
    host: system = (process.env.HOST as BootOptions['host']) ?? 'android',
    world = new World(),
    device = newDevice(),
    launchQuery,
  } = options;
  const later: Later = (ms, step) => engine.clock.setTimeout(step, ms);
  const screen = new ScriptedScreen(later);
  const game = { gameid: settings.game.gameId, gamepath: settings.game.gamePath };
  const shell =
    system === 'browser' || system === 'messenger'
      ? undefined
      : new Shell({ system, phone: device.phone, screen, later, game, launchQuery });
  const calls: { name: string; text: string }[] = [];
  if (shell) shell.onCall = (name, text) => calls.push({ name, text });
  const files = {
    broken: new Set<string>(),
    replaced: new Map<string, Uint8Array>(),
    late: new Map<string, number>(),
    asked: [] as string[],
    missed: [] as string[],
  };

  const host = watchedPlatform({
    storage: device.storage,
    wallTime: world.now() + device.clockAhead,
    stageHeight: options.stageHeight,
    frameRate: options.frameRate,
    native: shell,
    launchQuery,
    device: { desktop: system === 'browser', ios: system === 'ios' },
    serve: request => world.services.handle(request) ?? 'silence',
    fileDelay: url => files.late.get(url) ?? 0,
    async files(url) {
      files.asked.push(url);
      if (files.broken.has(url)) return undefined;
      if (packages && !(await packages.open(url).catch(() => false))) return undefined;
      const found = files.replaced.get(url) ?? resourceAt(url);
      if (!found) files.missed.push(url);
      return found;
    },
  });
  world.now = () => host.wallTime() - device.clockAhead;
  const setup = { phone: device.phone, screen, later, launchQuery };
  const messenger =
    system === 'messenger' ? installMessenger(host, world.services, setup, options.stageHeight) : undefined;
  const packages = messenger && new Packages(messenger.api, packingList);
  // Remove the messenger's API, which an earlier run of the same test may have installed.
  if (!messenger) Reflect.deleteProperty(globalThis, 'wx');

  return {
    engine,
    /** The headless platform: it controls time and touches, and records sounds, requests, log lines and exceptions. */
    host,
    shell,
    messenger,
    /** Decides how ads, logins and shares end, and records what the native app has shown. */
    screen,
    /** Every call that the game has sent to the native app. */
    calls,
    /**
     * Requests for files in `broken` fail, those in `replaced` return other content, and those in `late` take the given ms.
     * `asked` lists all requested addresses, and `missed` those that don't exist.
     */
    files,
    services: world.services.control,
    world,
    device,
  };
}
