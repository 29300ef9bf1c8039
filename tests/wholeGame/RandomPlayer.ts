import type { AdOutcome } from '../../hosts/shell/ScriptedScreen.ts';
import type { Order } from '../../services/index.ts';
import { findAction } from '../../services/routes.ts';
import type * as UI from '../../src/ui/index.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';

interface Target {
  name: string;
  object: UI.UIObject | undefined;
  x: number;
  y: number;
}

const HOUR = 3_600_000;
const GRID = 40;
const FLAKY_SERVICES = ['game', 'game', 'game', 'campaign', 'broadcast', 'text-message'];
const FAULTS: Order[] = [
  'nothing',
  'lost',
  'empty',
  'nonsense',
  { error: 1 },
  { reply: { error: 0 } },
  { delay: 1800 },
];
const ADS: AdOutcome[] = ['watched', 'watched', 'watched', 'tapped', 'skipped', 'none', 'silent'];
const TYPED = ['13812345678', '123456', '张三', '11010519491231002X', '[color=#f00]<b>&openId=1'];
const NONSENSE = /undefined|NaN|null|Infinity|\[object/;
const WAY_OUT = /close|back|return|exit|leave|giveup|noNeed|cancel|sure/i;
/** Longer than any wait of the game, a silent video's 90 s too. */
const LOCKED_AFTER_MS = 300_000;
const STEPS_BETWEEN_WAYS_HOME = 60;
const STEPS_TOLD = 25;

const oneOf = <Item>(items: Item[]) => items[Math.floor(Math.random() * items.length)];
const sometimes = (chance: number) => Math.random() < chance;

/**
 * Taps, drags and waits at random while ads and replies fail at random, and throws at the first thing that no player
 * may meet. He prefers what he has tapped least, which takes him through the whole game.
 */
export class RandomPlayer {
  /** The panels and scenes that he has seen. */
  readonly seen = new Set<string>();
  private readonly taps = new Map<string, number>();
  private readonly steps: string[] = [];
  private playedMs = 0;

  private constructor(
    private readonly player: HeadlessPlayer,
    private ui: typeof UI,
    private readonly options: PlayOptions,
  ) {}

  static async start(options: PlayOptions): Promise<RandomPlayer> {
    const player = await play(options);
    return new RandomPlayer(player, await import('../../src/ui/index.ts'), options);
  }

  async playFor(ms: number): Promise<void> {
    for (let step = 1; this.playedMs < ms; step++) {
      this.spoilSomething();
      await this.act(this.leastTapped(this.targets()));
      if (step % STEPS_BETWEEN_WAYS_HOME === 0 && sometimes(0.5)) await this.findTheWayHome();
      if (sometimes(0.001)) await this.comeBackLater();
    }
  }

  private spoilSomething(): void {
    const { services, screen } = this.player;
    screen.adOutcomes.rewarded = sometimes(0.9) ? oneOf(ADS.slice(0, -1)) : oneOf(ADS);
    screen.adOutcomes.fullScreen = oneOf(ADS);
    screen.loginEnding = sometimes(0.7) ? 'complete' : 'cancel';
    if (sometimes(0.05) && services.orders().length < 2)
      services.answer(oneOf(FLAKY_SERVICES), oneOf(FAULTS), 1);
  }

  private async act(target: Target | undefined): Promise<void> {
    const { input } = this.player.run.engine;
    if (!target || sometimes(0.03)) return this.wait(sometimes(0.1) ? 20_000 : 1000);
    const { name, object, x, y } = target;
    this.taps.set(name, (this.taps.get(name) ?? 0) + 1);
    const gesture = oneOf(['tap', 'tap', 'tap', 'tap', 'tap', 'double tap', 'drag']);
    this.note(`${gesture} ${name}`);
    input.feed('down', x, y);
    const far = gesture === 'drag' ? { x: oneOf([0, 0, -200]), y: oneOf([-300, 150]) } : { x: 0, y: 0 };
    for (const share of gesture === 'drag' ? [0.3, 0.6, 1] : []) {
      input.feed('move', x + far.x * share, y + far.y * share);
      await this.wait(50);
    }
    input.feed('up', x + far.x, y + far.y);
    if (gesture === 'double tap') for (const phase of ['down', 'up'] as const) input.feed(phase, x, y);
    if (gesture === 'tap' && object instanceof this.ui.InputField) this.player.run.host.type(oneOf(TYPED));
    await this.wait(oneOf([30, 250, 250, 600, 1500, 3500]));
  }

  /** With everything working again, there must be a way to a lobby that takes taps. */
  private async findTheWayHome(): Promise<void> {
    const { services, screen } = this.player;
    services.lift();
    screen.adOutcomes.rewarded = screen.adOutcomes.fullScreen = 'watched';
    this.note('looks for the way home');
    for (const since = this.playedMs; !this.player.canTap('lobbyscene.btn_LevelUp'); ) {
      if (this.playedMs - since > LOCKED_AFTER_MS) this.fail('The player is locked in');
      const targets = this.targets();
      const waysOut = targets.filter(({ name }) => WAY_OUT.test(name));
      await this.act(oneOf(waysOut.length && sometimes(0.7) ? waysOut : targets));
    }
  }

  private async comeBackLater(): Promise<void> {
    const { save: _first, ...options } = this.options;
    const awayMs = oneOf([0, 3 * HOUR, 24 * HOUR]);
    this.note(`comes back after ${awayMs} ms`);
    await this.player.restart({ ...options, awayMs, before: ({ services }) => services.lift() });
    this.ui = await import('../../src/ui/index.ts');
  }

  /** One point of everything that would take a finger. */
  private targets(): Target[] {
    const { hitTest, stage } = this.player.run.engine;
    const found = new Map<unknown, Target>();
    const [left, top] = [Math.random() * GRID, Math.random() * GRID];
    for (let y = top; y < stage.height; y += GRID) {
      for (let x = left; x < stage.width; x += GRID) {
        const node = hitTest(x, y);
        if (found.has(node) || node === stage) continue;
        const object = this.ui.objectOf(node);
        found.set(node, { name: object ? pathOf(object) : 'a sprite', object, x, y });
      }
    }
    return [...found.values()];
  }

  private leastTapped(targets: Target[]): Target | undefined {
    const cost = ({ name }: Target) => ((this.taps.get(name) ?? 0) + 1) * (WAY_OUT.test(name) ? 4 : 1);
    const drawn = targets.map(target => ({ target, lot: cost(target) * -Math.log(Math.random()) }));
    return drawn.sort((a, b) => a.lot - b.lot)[0]?.target;
  }

  private async wait(ms: number): Promise<void> {
    await this.player.advance(ms);
    this.playedMs += ms;
    this.inspect();
  }

  private inspect(): void {
    const { run, game, services, words, windows } = this.player;
    for (const name of [...windows, game.ViewMgr.Inst.currentScene?.view.componentName ?? ''])
      this.seen.add(name);
    const [error] = run.host.errors.splice(0);
    if (error) this.fail((error as Error).stack ?? String(error));
    const nonsense = words.find(text => NONSENSE.test(text));
    if (nonsense) this.fail(`The screen says "${nonsense}"`);
    const { Coin, RedBag, TimeCoin } = game.GameMgr.Inst.data.currency;
    if (![Coin, RedBag, TimeCoin].every(amount => amount >= 0))
      this.fail(`The balances are ${Coin}, ${RedBag}, ${TimeCoin}`);
    const unknown = services.requests().find(({ service, path }) => !findAction(service, path));
    if (unknown) this.fail(`Nobody answers ${unknown.url}`);
    services.clearRequests();
    const missed = run.files.missed[0];
    if (missed) this.fail(`Nobody makes ${missed}`);
  }

  private note(step: string): void {
    this.steps.push(`${(this.playedMs / 1000).toFixed(1)} s  ${step}`);
    this.steps.splice(0, this.steps.length - STEPS_TOLD);
  }

  private fail(what: string): never {
    const { windows, words } = this.player;
    throw new Error([what, `Windows: ${windows}`, `Words: ${words.join(' | ')}`, ...this.steps].join('\n'));
  }
}

function pathOf(object: UI.UIObject): string {
  const name = object.name || (object as UI.Component).componentName || '';
  return [object.parent && pathOf(object.parent), name].filter(Boolean).join('.');
}
