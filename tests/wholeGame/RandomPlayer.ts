import { simulatedPlayers } from '../../services/game/shared/simulatedPlayers.ts';
import { ExtraRedType } from '../../src/game/def/ExtraRedType.ts';
import type * as UI from '../../src/ui/index.ts';
import { SCENES, TRIES } from '../arcade/steps.ts';
import { LEVEL_UP } from '../lobby/steps.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { newDevice } from '../player/World.ts';
import { watchVideo } from '../videos/steps.ts';
import { Announcements } from './Announcements.ts';
import { oneOf, sometimes } from './chance.ts';
import { findFault, findLeftover, findMissingPayout } from './faults.ts';
import { describeChange, totalEarnings } from './fortune.ts';
import { Mishaps } from './Mishaps.ts';
import { grantWindfalls } from './windfalls.ts';

interface Target {
  name: string;
  object: UI.UIObject | undefined;
  x: number;
  y: number;
}

const SECOND = 1000;
const GRID = 40;
const GESTURES = [...Array<'tap'>(14).fill('tap'), 'twice', 'twice', 'drag', 'drag', 'hold', 'drum'] as const;
const PHONE = '13812345678';
const ODD_TEXTS = ['', '0', '-1', '123456', '[color=#f00]<b>&openId=1'];
const WAY_OUT = /close|back|return|exit|leave|giveup|noNeed|cancel|sure/i;
/** Buttons that withdraw money. The random player keeps tapping them, because most taps come before a payment is possible. */
const WITHDRAW_BUTTONS = /btn_(cash|cashout|getcash|welfare)$|winCashLottery\.red/i;
/** Controls of the quiz and the cash games. They are tapped often, because one round takes many taps. */
const GAME_CONTROLS =
  /judgescene\.(btn_start|click_)|TurtleScene\.(btn_start|FoldTurtle)|CattleGame\.clickMask|\.progForce/;
/**
 * The random player prefers controls with a high value of `lureOf`. A control that leads to them gets this share of their
 * value.
 */
const LURE_SHARE_PASSED_ON = 0.6;
/** If the player doesn't reach a goal within this time, the test fails. The game never makes a player wait that long. */
const LOCKED_AFTER_MS = 300 * SECOND;
const IDLE_CHECK_MINUTES = 10;
const MAX_REQUESTS_A_MINUTE = 6;
const STEPS_BETWEEN_WAYS_HOME = 80;
const STEPS_IN_REPORT = 25;
/** The pinball's spring. The test pulls it on purpose to finish a game, because random gestures hardly ever do. */
const SPRING = 'hoodleScene.hoodleView.progForce';
const CASH_GAMES = [
  ['cattle', ExtraRedType.Cattle],
  ['pinball', ExtraRedType.Tanqiu],
  ['turtle', ExtraRedType.Diewugui],
] as const;

/**
 * Taps, drags, waits and leaves at random, while `Mishaps` lets things fail. Throws at the first fault that `faults.ts` finds.
 * To get through the whole game, prefers controls that were tapped least, and those that lead to them.
 */
export class RandomPlayer {
  /** The class names of all windows and scenes seen so far. */
  readonly seen = new Set<string>();
  private readonly taps = new Map<string, number>();
  /** For each control, how interesting the controls were that appeared after the last tap on it. See `lureOf`. */
  private readonly luresBehind = new Map<string, number>();
  private readonly steps: string[] = [];
  /** While this is set, the random player taps this control in each step in which it is there. */
  private habit?: string;
  private playedMs = 0;
  /** The rewards, requests, tries and videos that were pending after the last step, as JSON text. */
  private pending = '';
  private announcements: Announcements;

  private constructor(
    private readonly player: HeadlessPlayer,
    private ui: typeof UI,
    private readonly options: PlayOptions,
    private readonly mishaps: Mishaps,
  ) {
    this.announcements = new Announcements(player);
  }

  static async start(options: PlayOptions): Promise<RandomPlayer> {
    const mishaps = new Mishaps();
    const device = { ...newDevice(), clockAhead: mishaps.manner.clockAhead };
    const before: PlayOptions['before'] = (run, game) => {
      options.before?.(run, game);
      mishaps.begin(run);
    };
    const player = await play({ ...options, device, before });
    return new RandomPlayer(player, await import('../../src/ui/index.ts'), options, mishaps);
  }

  async playFor(ms: number): Promise<void> {
    let targets = this.targets();
    for (let step = 1; this.playedMs < ms; step++) {
      this.mishaps.spoilStep(this.player.run);
      if (sometimes(0.05)) this.habit = sometimes(0.5) ? oneOf(targets)?.name : undefined;
      const plays = sometimes(0.7) ? targets.filter(({ name }) => GAME_CONTROLS.test(name)) : [];
      const target =
        targets.find(({ name }) => name === this.habit) ?? oneOf(plays) ?? this.mostLuring(targets);
      await this.act(target);
      await this.lookForLeftovers();
      targets = this.targets();
      if (target) this.luresBehind.set(target.name, Math.max(0, ...targets.map(next => this.lureOf(next))));
      if (await this.interruptSometimes(step)) targets = this.targets();
    }
  }

  /** Sometimes interrupts the play, for example by a restart of the app. Returns whether it did. */
  private async interruptSometimes(step: number): Promise<boolean> {
    const isPaying = this.data.openDraws.some(({ yuan }) => yuan > 0);
    const endsApp = sometimes(this.hasPendingChanged() ? (isPaying ? 0.5 : 0.05) : 0.002);
    if (step % STEPS_BETWEEN_WAYS_HOME === 0 && sometimes(0.5)) await this.findTheWayHome();
    else if (endsApp) await this.restartAnywhere();
    else if (sometimes(0.01)) await this.spendTimeInBackground();
    else if (sometimes(0.005)) await this.pressBack();
    else return false;
    return true;
  }

  private async act(target: Target | undefined): Promise<void> {
    if (!target || sometimes(0.03)) return this.wait(sometimes(0.1) ? 20 * SECOND : SECOND);
    const gesture = oneOf(GESTURES);
    this.taps.set(target.name, (this.taps.get(target.name) ?? 0) + 1);
    this.note(`${gesture} ${target.name}`);
    await this[gesture](target);
    await this.wait(oneOf([30, 250, 250, 600, 1500, 3500]));
  }

  private tap({ x, y, object }: Target): void {
    const { host } = this.player.run;
    host.tap(x, y);
    if (object instanceof this.ui.InputField && host.textField) host.type(this.textFor(object.name));
  }

  /** Taps twice before the game can react. The second tap must not bring the same reward again. */
  private twice(target: Target): void {
    const [first, second] = [0, 1].map(() => {
      const before = this.wealth();
      this.tap(target);
      return this.wealth().map((amount, index) => amount - before[index]);
    });
    if (first.some((gain, index) => gain > 0 && gain === second[index])) this.fail('A double tap pays twice');
  }

  private async drum(target: Target): Promise<void> {
    for (let beats = oneOf([12, 12, 12, 60]); beats > 0; beats--) {
      this.tap(target);
      await this.player.advance(80);
      this.playedMs += 80;
    }
  }

  private async hold({ x, y }: Target): Promise<void> {
    this.player.run.host.press(x, y);
    await this.wait(oneOf([400, 1200]));
    this.player.run.host.release(x, y);
  }

  private async drag({ x, y }: Target): Promise<void> {
    const { host } = this.player.run;
    const [across, down] = [oneOf([0, 0, -200]), oneOf([-300, -300, 150])];
    host.press(x, y);
    for (const share of [0.3, 0.6, 1]) {
      host.move(x + across * share, y + down * share);
      await this.wait(50);
    }
    host.release(x + across, y + down);
  }

  private textFor(field: string): string {
    const fitting: Record<string, string | undefined> = {
      t_phone: PHONE,
      t_code: this.player.services.textMessages.get(PHONE)?.code,
      t_Name: '张三',
      t_Number: '11010519491231002X',
      txt_input: this.player.game.GameMgr.Inst.getInviteCode(simulatedPlayers()[0].openid),
    };
    return (sometimes(0.8) && fitting[field]) || oneOf(ODD_TEXTS);
  }

  private get data() {
    return this.player.game.GameMgr.Inst.data;
  }

  private wealth(): number[] {
    const { Coin, RedBag } = this.data.currency;
    return [Coin, RedBag];
  }

  /** Makes services and ads work again. Then the player must be able to get back to a lobby that accepts taps. */
  private async findTheWayHome(): Promise<void> {
    const isHome = () => this.player.canTap(LEVEL_UP) && !this.player.windows.length;
    this.mishaps.mend(this.player.run);
    this.note('looks for the way home');
    await this.actUntil(isHome, 'The player is locked in');
  }

  /** Acts at random until `isDone`, and fails with the text `fault` if that takes too long. `help` runs before each action. */
  private async actUntil(isDone: () => boolean, fault: string, help?: () => Promise<void>): Promise<void> {
    for (const since = this.playedMs; !isDone(); ) {
      if (this.playedMs - since > LOCKED_AFTER_MS) this.fail(fault);
      await help?.();
      const targets = this.targets();
      const waysOut = help ? [] : targets.filter(({ name }) => WAY_OUT.test(name));
      await this.act(oneOf(waysOut.length && sometimes(0.7) ? waysOut : targets));
    }
  }

  /**
   * Makes services and ads work again. Then nothing may stay owed or pending, and each cash game must show the same number of
   * tries as the backend.
   */
  async checkAllSettled(): Promise<void> {
    const { save: _first, launchQuery: _link, ...options } = this.options;
    this.note('settles up');
    this.mishaps.mend(this.player.run);
    await this.restart(options);
    await this.findTheWayHome();
    for (const game of CASH_GAMES) await this.checkGameSettled(...game);
    const isSettled = () => !this.data.owed.length && !this.data.openDraws.length;
    await this.actUntil(isSettled, 'What is owed or withdrawn stays open');
    const missing = findMissingPayout(this.player);
    if (missing) this.fail(missing);
    await this.findTheWayHome();
    await this.checkVideoCounts();
    await this.checkIdleRequests();
  }

  private async checkVideoCounts(): Promise<void> {
    const { player } = this;
    const counted = () => player.services.player(player.openid).newcomer.videos;
    const before = counted();
    await watchVideo(player);
    await player.advance(10 * SECOND);
    // Accept a count that has risen by two. Reports have no id, so the backend counts a report twice if the game has sent it
    // again.
    if (counted() === before) this.fail("A video doesn't count");
  }

  /** While the player does nothing, the game must send only few requests, and none for a payment. */
  private async checkIdleRequests(): Promise<void> {
    const { player } = this;
    player.services.clearRequests();
    await player.advance(IDLE_CHECK_MINUTES * MINUTE);
    const { length } = player.services.requests('game');
    const [draw] = player.services.requests().filter(({ path }) => path.includes('Draw'));
    if (draw) this.fail(`${draw.url} is asked for by itself`);
    if (length > IDLE_CHECK_MINUTES * MAX_REQUESTS_A_MINUTE)
      this.fail(`A resting phone has sent ${length} requests`);
  }

  private async checkGameSettled(...[game, ownKind]: (typeof CASH_GAMES)[number]): Promise<void> {
    const { player } = this;
    await player.open(SCENES[game]);
    await this.wait(3 * SECOND);
    await player.waitFor(() => /\d/.test(player.text(TRIES[game])), MINUTE);
    const { tries } = player.services.player(player.openid).arcade[game];
    const shown = player.text(TRIES[game]);
    if (shown !== `${tries}次`) this.fail(`The ${game} shows ${shown}, but the backend has ${tries} tries`);
    const isOpen = (entries: { kind: ExtraRedType }[]) => entries.some(({ kind }) => kind === ownKind);
    const isDone = () => !isOpen(this.data.openTries) && !isOpen(this.data.cashPrizes);
    await this.actUntil(isDone, `A try or a prize of the ${game} stays open`, async () => {
      // Enter the game again if it still owes a prize, because it offers a postponed prize only when the player enters.
      const isThere = player.classesShown.includes(SCENES[game]);
      if (!isThere || (isOpen(this.data.cashPrizes) && !player.windows.length))
        await player.open(SCENES[game]);
      else if (isOpen(this.data.openTries) && player.canTap(SPRING)) await player.drag(SPRING, { y: 100 });
    });
    await this.findTheWayHome();
  }

  private async lookForLeftovers(): Promise<void> {
    const { player } = this;
    const isQuiet = () => player.classesShown.join() === 'LobbyScene' && !this.data.owed.length;
    const leftover = () => isQuiet() && (findLeftover(player) || this.announcements.fault(true));
    if (leftover()) await this.wait(10 * SECOND);
    const lasting = leftover();
    if (lasting) this.fail(lasting);
  }

  /** Whether the last step has started or ended something that the game could lose or pay twice if the app restarted now. */
  private hasPendingChanged(): boolean {
    const { owed, openDraws, openTries, cashPrizes } = this.data;
    const videos = this.player.screen.adsOnScreen.filter(ad => ad.isVideo).length;
    const last = this.pending;
    this.pending = JSON.stringify([owed, openDraws, openTries, cashPrizes, videos]);
    return this.pending !== last;
  }

  /** Restarts the app, whatever is going on. All that the player had must be there again. */
  private async restartAnywhere(): Promise<void> {
    const { save: _first, launchQuery: _link, ...options } = this.options;
    const awayMs = oneOf([0, 3, 9, 9, 24, 7 * 24]) * HOUR;
    const fortune = totalEarnings(this.player);
    this.note(`starts again after ${awayMs / HOUR} h`);
    grantWindfalls(this.player);
    const before: PlayOptions['before'] = (run, game) => {
      options.before?.(run, game);
      this.mishaps.spoilStart(run);
    };
    // Sometimes end the app while it is still starting.
    if (sometimes(0.2)) {
      await this.player.restart({ ...options, before, toLobby: false });
      await this.player.advance(oneOf([300, 1000, 3000]));
    }
    await this.restart({ ...options, awayMs, before });
    this.mishaps.spoilFiles(this.player.run);
    const change = describeChange(fortune, totalEarnings(this.player));
    if (change) this.fail(change);
  }

  private async restart(options: Parameters<HeadlessPlayer['restart']>[0]): Promise<void> {
    await this.player.restart(options);
    this.ui = await import('../../src/ui/index.ts');
    this.announcements = new Announcements(this.player);
  }

  /**
   * Puts the game into the background for a moment, for hours, or until shortly before an event such as the draw of the
   * jackpot.
   */
  private async spendTimeInBackground(): Promise<void> {
    const { host, shell, messenger, world } = this.player.run;
    const now = world.now();
    const until = (hour: number) => (new Date(now).setHours(hour, 0, -15) - now + DAY) % DAY;
    const awayMs = sometimes(0.7)
      ? 0
      : oneOf([2 * HOUR, 9 * HOUR, until(24), until(oneOf([6, 14, 15, 20, 23]))]);
    this.note(`looks away until ${new Date(now + awayMs).toString().slice(0, 24)}`);
    shell?.toBackground();
    messenger?.hide();
    host.setForeground(false);
    await this.wait(oneOf([SECOND, 8 * SECOND]));
    host.jumpWallTime(awayMs);
    host.setForeground(true);
    messenger?.show();
    shell?.toForeground();
    await this.wait(250);
  }

  private async pressBack(): Promise<void> {
    this.note('presses the back key twice');
    for (const pause of [300, 250]) {
      this.player.run.shell?.pressBack();
      await this.wait(pause);
    }
  }

  /** Returns one point on each object that accepts taps. */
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

  /**
   * Returns how interesting a control is for the random player. Controls that were seldom tapped, or that lead to such
   * controls, get the highest values.
   */
  private lureOf({ name }: Target): number {
    const own = Math.max(1 / (1 + (this.taps.get(name) ?? 0)), WITHDRAW_BUTTONS.test(name) ? 0.3 : 0);
    const lure = Math.max(own, LURE_SHARE_PASSED_ON * (this.luresBehind.get(name) ?? 0));
    return WAY_OUT.test(name) ? lure / 3 : lure;
  }

  private mostLuring(targets: Target[]): Target | undefined {
    const drawn = targets.map(target => ({
      target,
      lot: -Math.log(Math.random()) / this.lureOf(target) ** 2,
    }));
    return drawn.sort((a, b) => a.lot - b.lot)[0]?.target;
  }

  private async wait(ms: number): Promise<void> {
    const { player } = this;
    await player.advance(ms);
    this.playedMs += ms;
    for (const name of player.classesShown) this.seen.add(name);
    const fault = findFault(player) || this.announcements.fault(false);
    if (fault) this.fail(fault);
    this.mishaps.learn(player.run);
  }

  private note(step: string): void {
    this.steps.push(`${(this.playedMs / SECOND).toFixed(1)} s  ${step}`);
    this.steps.splice(0, this.steps.length - STEPS_IN_REPORT);
  }

  private fail(what: string): never {
    const { windows, words } = this.player;
    const manner = `Manner: ${JSON.stringify(this.mishaps.manner)}`;
    const state = [`Windows: ${windows}`, `Words: ${words.join(' | ')}`, manner];
    throw new Error([what, ...state, ...this.steps].join('\n'));
  }
}

function pathOf(object: UI.UIObject): string {
  const name = object.name || (object as UI.Component).componentName || '';
  return [object.parent && pathOf(object.parent), name].filter(Boolean).join('.');
}
