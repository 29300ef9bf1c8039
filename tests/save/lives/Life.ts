import { recordAsText } from '../../../hosts/saves.ts';
import type { Order } from '../../../services/index.ts';
import type { GameDataVO } from '../../../src/game/model/datavo/GameDataVO.ts';
import { SAVE_KEY } from '../../player/play.ts';
import { DAY, HOUR, MINUTE } from '../../player/time.ts';
import { type Device, newDevice, World } from '../../player/World.ts';
import { putServerCopy, serverCopy, UPLOAD } from '../steps.ts';
import { App, type Network } from './App.ts';

/** A save record that also lists the ids of all changes that it contains. */
type RecordWithChanges = GameDataVO & { changes?: string[] };

interface Phone {
  name: string;
  device: Device;
  /** The running game. Undefined while the app is closed. */
  app?: App;
}

const COPY_REQUEST = 'getBigData.action';
const VERSION_REQUEST = 'getBigDataVersion.action';
/** In some sessions, the phone has one of these slow networks. */
const SLOW_NETWORKS: (Network & { orders?: Record<string, Order> })[] = [
  { uploadMs: 700 },
  { uploadMs: 4000 },
  { uploadMs: 700, orders: { [COPY_REQUEST]: { delay: 3000 }, [UPLOAD]: { status: 502 } } },
  { uploadMs: 700, orders: { [VERSION_REQUEST]: { delay: 9000 } } },
];
/** How long a player on a slow network looks around before they do anything. */
const LOOK_AROUND_MS = 30_000;

const DISTURBED_REQUESTS = [UPLOAD, UPLOAD, COPY_REQUEST, VERSION_REQUEST, 'save', 'save'];
const DISTURBANCES: Order[] = [
  { status: 502 },
  { error: 1 },
  'lost',
  'nothing',
  { delay: 2500 },
  { delay: 6000 },
];

const CHANGES_UPLOADED_AT_ONCE: Record<string, (record: RecordWithChanges) => void> = {
  level(record) {
    record.level++;
    record.currency.Coin -= 200;
  },
  withdrawal({ currency }) {
    currency.RedBag--;
    currency.RedBaged++;
  },
  part({ fiveBlessCarPart }) {
    fiveBlessCarPart.engine++;
  },
};
const CHANGES_UPLOADED_ON_LEAVING: typeof CHANGES_UPLOADED_AT_ONCE = {
  coins({ currency }) {
    currency.Coin += 500;
  },
  yuan({ currency }) {
    currency.RedBag++;
  },
  companion({ wifes }) {
    wifes.push({ id: wifes.length + 3, getLevel: 6 });
  },
};
const STEP_KINDS = [
  ...Object.keys(CHANGES_UPLOADED_AT_ONCE),
  ...Object.keys(CHANGES_UPLOADED_ON_LEAVING),
  'coins',
  'coins',
  'away',
];

const changesOf = (record?: RecordWithChanges): string[] => record?.changes ?? [];

function storedRecordOf({ device }: Phone): RecordWithChanges | undefined {
  const text = device.storage.get(SAVE_KEY);
  return text ? JSON.parse(text) : undefined;
}

/** Returns random numbers that depend only on the seed, so that a faulty run can be repeated. */
function createRandom(seed: number) {
  let state = 1 + ((seed * 16_807) % 0x7ffffffe);
  const below = (limit: number) => {
    state = (state * 48_271) % 0x7fffffff;
    return Math.floor((state / 0x7fffffff) * limit);
  };
  return {
    below,
    isOneIn: (limit: number) => below(limit) === 0,
    oneOf: <Item>(items: readonly Item[]) => items[below(items.length)],
  };
}

/**
 * Simulates a player who has several phones and does random things. Much goes wrong with the phones and with the save service.
 */
export class Life {
  readonly faults: string[] = [];
  readonly log: string[] = [];
  private readonly random: ReturnType<typeof createRandom>;
  private readonly world = new World();
  private readonly phones: Phone[];
  /** For each change of a save record, all earlier changes that the phone knew at that moment. */
  private readonly possiblePredecessors = new Map<string, string[]>();
  /**
   * The ids of all changes in the server's copy of the record at the start of the session. Empty if the phone that the player
   * uses doesn't know this copy.
   */
  private changesInKnownCopy: string[] = [];
  /** All changes that a phone or the save service had stored at the end of any session. */
  private readonly storedChanges = new Set<string>();
  private highestStoredLevel = 0;
  /**
   * True once customer support has changed the save record on the server. That record can have a lower level, so the test then
   * accepts a lost level.
   */
  private hasHelpFromSupport = false;
  private restartsInSession = 0;
  private readonly network: Network = { uploadMs: 0 };
  /** True if the player's network is slow in some sessions. Nothing else goes wrong for such a player. */
  private readonly hasSlowNetworks: boolean;

  constructor(readonly seed: number) {
    this.random = createRandom(seed);
    this.hasSlowNetworks = seed % 4 === 0;
    const first = newDevice();
    first.storage.set(SAVE_KEY, recordAsText({ level: 5, currency: { Coin: 20_000, RedBag: 50 } }));
    const devices = [first, newDevice(first.phone.user), newDevice(first.phone.user)];
    this.phones = devices
      .slice(0, this.random.oneOf([1, 2, 2, 2, 2, 3]))
      .map((device, at) => ({ name: `phone ${at}`, device }));
  }

  async play(): Promise<void> {
    const { below, isOneIn } = this.random;
    // Choose only a few kinds of trouble for each simulated player. That reveals more faults than all kinds at once.
    const [staysOpen, losesWrites, isCopied, isRenewed, isClockWrong] = [2, 4, 5, 5, 6].map(isOneIn);
    const troubles: Record<string, boolean> = this.hasSlowNetworks
      ? { staysOpen: true }
      : { staysOpen, losesWrites, isCopied, isRenewed, isClockWrong };
    try {
      for (let at = 0, sessions = 3 + below(6); at < sessions; at++) await this.playSession(at, troubles);
      await this.checkEnd();
    } catch (error) {
      this.faults.push(String(error));
    }
  }

  private async playSession(at: number, troubles: Record<string, boolean>): Promise<void> {
    const { below, isOneIn, oneOf } = this.random;
    const { control } = this.world.services;
    const phone = at ? oneOf(this.phones) : this.phones[0];
    const { device } = phone;
    const other = oneOf(this.phones);
    if (troubles.isCopied && isOneIn(3) && other !== phone) {
      this.replaceStorage(phone, other.device.storage);
      this.log.push(`${phone.name} gets a copy of the storage of ${other.name}`);
    }
    if (troubles.isRenewed && isOneIn(3) && phone !== this.phones[0]) {
      this.replaceStorage(phone);
      this.log.push(`${phone.name} is replaced by a new phone`);
    }
    if (troubles.isClockWrong && isOneIn(2)) device.clockAhead = oneOf([0, DAY, -DAY, 400 * DAY, -400 * DAY]);
    const gift = isOneIn(20) && !this.hasSlowNetworks ? this.giveCoinsAsSupport(`${at}.gift`) : undefined;

    const [action, order, liftedAt] = [oneOf(DISTURBED_REQUESTS), oneOf(DISTURBANCES), below(12)];
    // Disturb the service only if the phone has a save record. A first start without one would wait until the service works
    // again.
    const isTroubled = isOneIn(2) && at > 0 && device.storage.has(SAVE_KEY);
    let trouble = '';
    this.restartsInSession = 0;
    if (isTroubled && this.hasSlowNetworks) {
      trouble = `, ${this.slowRequestsDown()}`;
    } else if (isTroubled) {
      control.answer(action, order);
      trouble = `, until step ${liftedAt} the service answers ${action} with ${JSON.stringify(order)}`;
    }
    const clock = device.clockAhead ? `, its clock ${device.clockAhead / DAY} days ahead` : '';
    let app = await this.open(phone);
    if (this.hasSlowNetworks) {
      await app.advance(LOOK_AROUND_MS);
      app = await this.restartIfAsked(phone);
    }
    this.changesInKnownCopy = app.isCopyKnown ? changesOf(this.readServerCopy()?.record) : [];
    this.logRecord(`${at}: ${phone.name}${clock}${trouble}`, app.owner.data);
    if (gift && !isTroubled && app.isCopyKnown && !changesOf(app.owner.data).includes(gift))
      this.faults.push('Coins from support are not played');
    if (isOneIn(3)) await this.plunder(app);

    const writes = [new Map(device.storage)];
    for (let step = 0, steps = at ? below(6) : 1 + below(5); step < steps; step++) {
      if (step === liftedAt && !this.hasSlowNetworks) control.lift();
      // Begin the first session with a level-up. The game then uploads the record, so the server has a copy, as for every real
      // player.
      const kind = at + step ? oneOf(STEP_KINDS) : 'level';
      const pause = oneOf([200, 1000, 1000, 4000, 15_000]);
      if (kind === 'away' && this.hasSlowNetworks) {
        await app.leaveBriefly();
        this.log.push('  is away for less than a second');
      } else if (kind === 'away') {
        await app.leave();
        await app.comeBack();
        this.log.push('  is away for a moment');
      } else this.changeRecord(app, kind, `${at}.${step}`);
      await app.advance(pause);
      writes.push(new Map(device.storage));
      app = await this.restartIfAsked(phone);
    }

    const isKilled = isOneIn(6);
    if (isKilled) this.log.push('  the app is killed');
    else await this.leave(phone);
    const [lost, isLeftOpen] = [1 + below(3), below(3) > 0];
    if (isKilled || !troubles.staysOpen || !isLeftOpen) {
      phone.app = undefined;
      if (troubles.losesWrites && isOneIn(3)) {
        device.storage = writes.at(-1 - lost) ?? writes[0];
        this.log.push(`  the writes of its last ${lost} steps are lost`);
      }
    }
    control.lift();
    this.network.uploadMs = 0;
    const copy = this.readServerCopy();
    if (copy) this.logRecord(`  the service has version ${copy.version}`, copy.record);
    for (const change of this.allRecords().flatMap(changesOf)) this.storedChanges.add(change);
    this.highestStoredLevel = Math.max(this.highestStoredLevel, this.findHighestLevel());
    this.stayAway(oneOf([MINUTE, 10 * MINUTE, HOUR, 4 * HOUR, 11 * HOUR]));
  }

  /**
   * Starts the game twice on each phone while nothing goes wrong. Then all phones must have the same record, and nothing may
   * have been lost or uploaded needlessly.
   */
  private async checkEnd(): Promise<void> {
    const { phones, faults } = this;
    const { control } = this.world.services;
    for (const phone of phones) await this.lookInto(phone);
    control.clearRequests();
    const ends: string[][] = [];
    for (const phone of phones) ends.push(await this.lookInto(phone, this.random.isOneIn(2)));
    if (control.requests(UPLOAD).length) faults.push('Opening a phone without playing uploads');
    if (new Set(ends.map(String)).size > 1) faults.push('The phones differ in the end');
    // Two phones can change the record without knowing each other's changes. The game then keeps only one phone's changes, so
    // don't report those of the other phone as lost.
    const isLostWithoutNeed = (change: string) =>
      ends[0].every(kept => this.possiblePredecessors.get(change)!.includes(kept));
    const lost = [...this.storedChanges].filter(
      change => !ends[0].includes(change) && isLostWithoutNeed(change),
    );
    if (lost.length) faults.push(`Lost without need: ${lost.join(', ')}`);
    if (!this.hasHelpFromSupport && this.findHighestLevel() < this.highestStoredLevel)
      faults.push(`Level ${this.highestStoredLevel} is lost`);

    const last = phones.at(-1)!;
    const app = await this.open(last);
    this.changeRecord(app, 'coins', 'end');
    await this.leave(last);
    last.app = undefined;
    if (!(await this.lookInto(phones[0])).includes('end.coins'))
      faults.push('Coins that are earned last do not reach the other phone');
  }

  /** Starts the game on a phone without playing, and returns the changes that its record contains. */
  private async lookInto(phone: Phone, isPlundered = false): Promise<string[]> {
    phone.app = undefined;
    const app = await this.open(phone);
    this.logRecord(`${phone.name} is opened`, app.owner.data);
    if (isPlundered) await this.plunder(app);
    await this.leave(phone);
    phone.app = undefined;
    this.stayAway(HOUR);
    return changesOf(app.owner.data);
  }

  private async open(phone: Phone): Promise<App> {
    await phone.app?.comeBack();
    return this.restartIfAsked(phone);
  }

  private async restartIfAsked(phone: Phone): Promise<App> {
    if (phone.app?.isRestartRequested) {
      this.log.push('  the game restarts');
      phone.app.prepareRestart();
      phone.app = undefined;
      // During a session, only this phone is used. So one restart must be enough to load what other phones have uploaded
      // before.
      if (++this.restartsInSession === 2) this.faults.push('The game restarts twice for the same copy');
      if (this.hasSlowNetworks && this.phones.length === 1 && !this.hasHelpFromSupport)
        this.faults.push('The only phone restarts');
    }
    phone.app ??= await App.start(this.world, phone.device, this.network);
    return phone.app;
  }

  /** Makes requests slow until the end of the session. Returns a description for the log. */
  private slowRequestsDown(): string {
    const { uploadMs, orders = {} } = this.random.oneOf(SLOW_NETWORKS);
    this.network.uploadMs = uploadMs;
    for (const [action, order] of Object.entries(orders)) this.world.services.control.answer(action, order);
    return `uploads take ${uploadMs} ms, and the service answers ${JSON.stringify(orders)}`;
  }

  private async leave({ app }: Phone): Promise<void> {
    await app!.leave();
    this.faults.push(...app!.errors.map(String));
  }

  private stayAway(ms: number): void {
    const time = this.world.now() + ms;
    this.world.now = () => time;
  }

  private changeRecord({ owner }: App, kind: string, when: string): void {
    const record = owner.data;
    this.addChange(`${when}.${kind}`, record);
    (CHANGES_UPLOADED_AT_ONCE[kind] ?? CHANGES_UPLOADED_ON_LEAVING[kind])(record);
    owner.SaveData(kind in CHANGES_UPLOADED_AT_ONCE);
    this.logRecord(`  ${kind}`, record);
  }

  /** Simulates another sect that takes some of the player's coins. */
  private async plunder(app: App): Promise<void> {
    const { owner } = app;
    // Plunder only when all changes are uploaded. Otherwise, if the app is killed next, this test can't know how many coins
    // must be left.
    if (!changesOf(this.readServerCopy()?.record).includes(changesOf(owner.data).at(-1)!)) return;
    const { currency, uploaded } = owner.data;
    const loss = currency.Coin * 0.05;
    currency.Coin -= loss;
    // The game uploads the record if it has more or fewer coins than `uploaded` says. Subtract the loss there too, as
    // `MoneyFields` does, because a plunder must cause no upload.
    if (uploaded) uploaded.coins -= loss;
    owner.SaveData();
    this.logRecord('  another sect plunders the player', owner.data);
    await app.advance(200);
  }

  /** Simulates customer support, which adds coins to the player's save record on the server. Returns the id of this change. */
  private giveCoinsAsSupport(gift: string): string | undefined {
    const copy = this.readServerCopy();
    if (!copy) return undefined;
    this.changesInKnownCopy = [];
    this.addChange(gift, copy.record);
    copy.record.currency.Coin += 100_000;
    this.hasHelpFromSupport = true;
    putServerCopy(this.world, this.phones[0].device, copy.version + 100, copy.record);
    this.log.push('support adds 100000 coins to the server copy');
    return gift;
  }

  private replaceStorage(phone: Phone, storage = new Map<string, string>()): void {
    const gone = changesOf(storedRecordOf(phone));
    phone.app = undefined;
    phone.device.storage = new Map(storage);
    // Changes that were stored on this phone alone are gone for good. Don't count them as lost by the game.
    const left = this.allRecords().flatMap(changesOf);
    for (const change of gone) if (!left.includes(change)) this.storedChanges.delete(change);
    this.highestStoredLevel = Math.min(this.highestStoredLevel, this.findHighestLevel());
  }

  private addChange(change: string, record: RecordWithChanges): void {
    this.possiblePredecessors.set(change, [...changesOf(record), ...this.changesInKnownCopy]);
    record.changes = [...changesOf(record), change];
  }

  private readServerCopy() {
    return serverCopy(this.world, this.phones[0].device);
  }

  private allRecords(): RecordWithChanges[] {
    const stored = this.phones.map(storedRecordOf);
    return [this.readServerCopy()?.record, ...stored].filter(record => record !== undefined);
  }

  private findHighestLevel(): number {
    return Math.max(0, ...this.allRecords().map(({ level }) => level));
  }

  private logRecord(what: string, { level, currency, changes }: RecordWithChanges): void {
    const { Coin, RedBag, RedBaged } = currency;
    const money = `${Math.round(Coin)} coins, ${RedBag} + ${RedBaged} yuan`;
    this.log.push(`${what}: level ${level}, ${money}, last change ${changes?.at(-1) ?? 'none'}`);
  }
}
