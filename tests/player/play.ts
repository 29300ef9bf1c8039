import { vi } from 'vitest';
import { recordAsText, type SaveFields } from '../../hosts/saves.ts';
import type { AdKind } from '../../hosts/shell/ShownAd.ts';
import { type BootOptions, createRun, type Run } from './boot.ts';
import type * as Game from './game.ts';
import { AFTER_TAP_MS, type Controls, Player } from './Player.ts';
import { skipTheGuide, withGuideNotDone } from './quietLobby.ts';

export interface PlayOptions extends BootOptions {
  /** The save record on the device when the game starts. The game fills in missing fields. */
  save?: SaveFields;
  /** Values of the switchboard, the service that turns features on and off. */
  switches?: Record<string, string | null>;
  /** Logs in without a messenger account. The first withdrawal then asks the player to bind one. */
  visitor?: boolean;
  /** Keeps the guide for new players, and the windows that open by themselves at the start. By default, tests skip both. */
  trueStart?: boolean;
  /** Runs before the game starts, for example to change the replies of the simulated services. */
  before?(run: Run, game: typeof Game): void;
  /** If false, `play` doesn't wait for the lobby, so that tests can watch the start. */
  toLobby?: boolean;
}

export const SAVE_KEY = 'GAMEDATA_KWB';
const VISITOR_LOGIN = 'tovik';
/** The approximate height of each kind of ad on a web page, in px of the stage. */
const AD_HEIGHTS: Partial<Record<AdKind, number>> = { banner: 180, express: 330 };

/** A simulated player who plays the whole game in Node. Tests can also reach the game's host and services through it. */
export class HeadlessPlayer extends Player {
  constructor(
    controls: Controls,
    public run: Run,
    public game: typeof Game,
  ) {
    super(controls);
  }

  get services() {
    return this.run.services;
  }

  /** The simulated phone's screen. It decides how ads end, and records toasts. */
  get screen() {
    return this.run.screen;
  }

  get openid(): string {
    return this.game.qj_common.tovik.openid!;
  }

  /** The save record on the device, as it would remain if the app ended now. */
  get stored(): typeof this.game.GameMgr.Inst.data {
    this.game.GameMgr.Inst.flushPendingSave();
    return JSON.parse(this.run.device.storage.get(SAVE_KEY) ?? 'null');
  }

  protected override isUnderAd(y: number): boolean {
    return this.screen.adsOnScreen.some(({ kind, top }) => {
      const height = AD_HEIGHTS[kind] ?? 0;
      const from = top || this.controls.engine.stage.height - height;
      return y >= from && y < from + height;
    });
  }

  /** The class names of the scene and of the open windows, from back to front. */
  get classesShown(): string[] {
    const shown = [this.game.ViewMgr.Inst.currentScene, ...this.controls.ui.uiRoot.windows];
    return shown.flatMap(screen => screen?.constructor.name ?? []);
  }

  /** Shows a window or a scene by the name of its class, without the taps that lead there. */
  async open(name: string, record?: unknown): Promise<void> {
    this.game.open(name, record);
    await this.advance(AFTER_TAP_MS);
  }

  /** The values of each analytics report with this id, joined by a space. */
  reports(id: number): string[] {
    return this.services
      .requests('log')
      .filter(({ params }) => params.eventid === String(id))
      .map(({ params }) =>
        [params.param1, params.param2].filter(value => value && value !== 'null').join(' '),
      );
  }

  /** Ends the run without warning, lets `awayMs` pass and starts the game again, by default on the same device. */
  async restart({ awayMs = 0, ...options }: PlayOptions & { awayMs?: number } = {}): Promise<void> {
    const { host, world, device, shell, messenger } = this.run;
    host.prepareNewStart?.();
    host.jumpWallTime(awayMs);
    const next = await play({
      host: messenger ? 'messenger' : (shell?.system ?? 'browser'),
      world,
      device,
      ...options,
    });
    this.controls = next.controls;
    this.run = next.run;
    this.game = next.game;
  }
}

/** Loads the game anew and waits until the lobby is shown. */
export async function play(options: PlayOptions = {}): Promise<HeadlessPlayer> {
  vi.resetModules();
  const { Main } = await import('../../src/Main.ts');
  const engine = await import('../../src/engine/index.ts');
  const ui = await import('../../src/ui/index.ts');
  const game = await import('./game.ts');
  const run = createRun(engine, options);
  if (options.save) run.device.storage.set(SAVE_KEY, recordAsText(options.save));
  const stored = run.device.storage.get(SAVE_KEY);
  const isQuiet = !options.trueStart && options.toLobby !== false;
  // Call the method of `Map` itself, because some tests make the storage's own `set` fail.
  if (stored && isQuiet) Map.prototype.set.call(run.device.storage, SAVE_KEY, withGuideNotDone(stored));
  if (options.switches) run.services.setSwitches(options.switches);
  options.before?.(run, game);

  Main(run.host, options.visitor ? VISITOR_LOGIN : undefined);
  const player = new HeadlessPlayer({ engine, ui, host: run.host }, run, game);
  if (options.toLobby ?? true) await player.waitFor('lobbyscene');
  if (isQuiet) await skipTheGuide(player, game);
  return player;
}
