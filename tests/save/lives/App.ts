import { createRequire } from 'node:module';
import { join } from 'node:path';
import { build, type Rolldown } from 'vite';
import { ROOT } from '../../../resources/build/cache.ts';
import { HeadlessPlatform } from '../../../src/engine/platform/headless/HeadlessPlatform.ts';
import type { EngineDriver } from '../../../src/engine/platform/Platform.ts';
import type { Device, World } from '../../player/World.ts';
import { UPLOAD } from '../steps.ts';

type Parts = typeof import('./parts.ts');

const PARTS_FILE = join(import.meta.dirname, 'parts.ts');
/** The modules that `parts.ts` replaces by small versions of its own. */
const REPLACED_MODULES = /\/(qj_common|tovik\/index)\.ts$/;
export interface Network {
  /** The time that an upload needs to reach the service. */
  uploadMs: number;
}

/** If the game is still loading after this time, the test fails. The game never waits that long for the save service. */
const START_TIMEOUT_MS = 120_000;

/** Bundles the tested parts into one script, and returns a function that runs it. */
async function bundleParts(): Promise<() => Parts> {
  const { output } = (await build({
    configFile: false,
    root: ROOT,
    logLevel: 'error',
    plugins: [
      {
        name: 'parts',
        enforce: 'pre',
        resolveId: source => (REPLACED_MODULES.test(source) ? PARTS_FILE : undefined),
      },
    ],
    build: {
      ssr: PARTS_FILE,
      write: false,
      minify: false,
      // Compiled for this target, the code creates the record's two hundred fields ten times as fast.
      target: 'es2017',
      rolldownOptions: { treeshake: { moduleSideEffects: false }, output: { format: 'cjs' } },
    },
  })) as Rolldown.RolldownOutput;
  const run = new Function('require', 'exports', output[0].code);
  const require = createRequire(import.meta.url);
  return () => {
    const parts = {} as Parts;
    run(require, parts);
    return parts;
  };
}

const loadNewParts = await bundleParts();

/** One run of the game on a phone, reduced to the parts that store, upload and choose the save record. */
export class App {
  private readonly parts = loadNewParts();
  private readonly host: HeadlessPlatform;

  private constructor(
    private readonly world: World,
    private readonly device: Device,
    private readonly network: Network,
  ) {
    this.host = new HeadlessPlatform({
      storage: device.storage,
      wallTime: world.now() + device.clockAhead,
      frameRate: 5,
      serve: request => world.services.handle(request) ?? 'silence',
    });
    this.useOwnClockAsWorldTime();
    const { clock, device: engineDevice, usePlatform } = this.parts;
    const send = this.host.request.bind(this.host);
    this.host.request = (request, answer) => {
      if (request.url.includes(UPLOAD)) clock.setTimeout(() => send(request, answer), network.uploadMs);
      else send(request, answer);
      return () => {};
    };
    usePlatform(this.host);
    const engine: Partial<EngineDriver> = {
      frame: ms => clock.beginFrame(ms),
      idle: ms => clock.pass(ms),
      resize() {},
      setForeground: foreground => engineDevice.setForeground(foreground),
    };
    this.host.start(engine as EngineDriver);
  }

  /** Starts the game. Calls the parts in the same order as `ProcessMgr` and `Session`. */
  static async start(world: World, device: Device, network: Network): Promise<App> {
    const app = new App(world, device, network);
    const { owner, parts } = app;
    const { event, serverdata, servertime, tovik } = parts.qj_common;
    const { EVT_SD_SERVERDATA_OK, EVT_TOVIK_ACCOUNT_OK } = parts.qj_common_def_event;
    let isAnswered = false;
    event.once(EVT_SD_SERVERDATA_OK, app, () => {
      isAnswered = true;
    });
    serverdata.setLocalRecordTest(openid => owner.hasUsableRecordOf(openid));
    serverdata._init();
    servertime._init();
    Object.assign(tovik, { openid: device.phone.user.openid });
    event.event(EVT_TOVIK_ACCOUNT_OK);
    await app.advance(400);
    if (!servertime.loginTime) servertime.setServertime(world.now());
    serverdata.noteAwaited();
    for (let waited = 0; !isAnswered; waited += 200) {
      if (waited > START_TIMEOUT_MS) throw new Error('The game does not finish loading');
      await app.advance(200);
    }
    owner.loadRecord();
    await app.advance(1000);
    owner.chooseRecord(serverdata.copy);
    await app.advance(400);
    owner.settleRecord(serverdata.copy);
    parts.device.on('hide', owner.uploadEarnings, owner);
    owner.SaveData();
    await app.advance(400);
    return app;
  }

  get owner() {
    return this.parts.RecordOwner.Inst;
  }

  get isCopyKnown(): boolean {
    return this.parts.qj_common.serverdata.isKnown;
  }

  get isRestartRequested(): boolean {
    return this.host.isToStartAnew;
  }

  prepareRestart(): void {
    this.host.prepareNewStart?.();
  }

  get errors(): unknown[] {
    return this.host.errors;
  }

  advance(ms: number): Promise<void> {
    return this.host.advance(ms);
  }

  async leave(): Promise<void> {
    this.host.setForeground(false);
    await this.advance(1000 + this.network.uploadMs);
  }

  /** Leaves the game for less than a second, so that an upload can still be under way when the player comes back. */
  async leaveBriefly(): Promise<void> {
    this.host.setForeground(false);
    await this.advance(400);
    this.host.setForeground(true);
    await this.advance(1400);
  }

  /** Comes back to the game after the phone has slept. */
  async comeBack(): Promise<void> {
    this.host.jumpWallTime(this.world.now() + this.device.clockAhead - this.host.wallTime());
    this.useOwnClockAsWorldTime();
    this.host.setForeground(true);
    await this.advance(1400);
  }

  private useOwnClockAsWorldTime(): void {
    const { clockAhead } = this.device;
    this.world.now = () => this.host.wallTime() - clockAhead;
  }
}
