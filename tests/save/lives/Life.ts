import { storedRecord } from '../../../hosts/saves.ts';
import type { Order } from '../../../services/index.ts';
import type { GameDataVO } from '../../../src/game/model/datavo/GameDataVO.ts';
import { SAVE_KEY } from '../../player/play.ts';
import { DAY, HOUR, MINUTE } from '../../player/time.ts';
import { type Device, newDevice, World } from '../../player/World.ts';
import { putServerCopy, serverCopy, UPLOAD } from '../steps.ts';
import { App, type Network } from './App.ts';

/** Knows all deeds that it has come from. */
type Progress = GameDataVO & { deeds?: string[] };

interface Phone {
  name: string;
  device: Device;
  /** The game stands open on it. */
  app?: App;
}

const COPY = 'getBigData.action';
const VERSION = 'getBigDataVersion.action';
/** Each lasts for a whole session. `uploadMs` is an upload's way to the service. */
const SLOW_NETWORKS: (Network & { orders?: Record<string, Order> })[] = [
  { uploadMs: 700 },
  { uploadMs: 4000 },
  { uploadMs: 700, orders: { [COPY]: { delay: 3000 }, [UPLOAD]: { status: 502 } } },
  { uploadMs: 700, orders: { [VERSION]: { delay: 9000 } } },
];
/** How long a player on a slow network looks around before they do anything. */
const LOOK_MS = 30_000;

const ACTIONS = [UPLOAD, UPLOAD, COPY, VERSION, 'save', 'save'];
const ORDERS: Order[] = [
  { status: 502 },
  { status: 502 },
  'lost',
  'nothing',
  { delay: 2500 },
  { delay: 6000 },
];

/** Those that the game uploads at once, and those that it uploads when he leaves. */
const UPLOADED: Record<string, (record: Progress) => void> = {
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
const KEPT: typeof UPLOADED = {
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
const DEEDS = [...Object.keys(UPLOADED), ...Object.keys(KEPT), 'coins', 'coins', 'away'];

const deedsOf = (record?: Progress): string[] => record?.deeds ?? [];

function storedOn({ device }: Phone): Progress | undefined {
  const text = device.storage.get(SAVE_KEY);
  return text ? JSON.parse(text) : undefined;
}

/** The seed alone settles them: a life stays the same when the game changes. */
function lotsOf(seed: number) {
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

/** A random life of one player, in which much goes wrong with his phones and with the save service. */
export class Life {
  readonly faults: string[] = [];
  readonly log: string[] = [];
  private readonly lots: ReturnType<typeof lotsOf>;
  private readonly world = new World();
  private readonly phones: Phone[];
  /** By deed, those that his record had come from then, or could have. */
  private readonly before = new Map<string, string[]>();
  /** Deeds in the copy that the phone knew when he began to play. */
  private offered: string[] = [];
  /** Deeds, and the highest level, that a phone or the service held after a session. */
  private readonly held = new Set<string>();
  private level = 0;
  /** Support's copy may have a lower level. */
  private isHelped = false;
  private restartsInSession = 0;
  private readonly network: Network = { uploadMs: 0 };
  /** Separate from `lots`, so that all other lives stay as they were before there were slow networks. */
  private readonly networkLots: ReturnType<typeof lotsOf>;
  /** The player's networks are slow now and then. Nothing else goes wrong in such a life. */
  private readonly isSlow: boolean;

  constructor(readonly seed: number) {
    this.lots = lotsOf(seed);
    this.networkLots = lotsOf(seed + 1_000_000);
    this.isSlow = this.networkLots.isOneIn(4);
    const first = newDevice();
    first.storage.set(SAVE_KEY, storedRecord({ level: 5, currency: { Coin: 20_000, RedBag: 50 } }));
    const devices = [first, newDevice(first.phone.user), newDevice(first.phone.user)];
    this.phones = devices
      .slice(0, this.lots.oneOf([1, 2, 2, 2, 2, 3]))
      .map((device, at) => ({ name: `phone ${at}`, device }));
  }

  async play(): Promise<void> {
    const { below, isOneIn } = this.lots;
    // A few kinds of trouble show more than all at once.
    const [staysOpen, losesWrites, isCopied, isRenewed, isClockWrong] = [2, 4, 5, 5, 6].map(isOneIn);
    const kinds: Record<string, boolean> = this.isSlow
      ? { staysOpen: true }
      : { staysOpen, losesWrites, isCopied, isRenewed, isClockWrong };
    try {
      for (let at = 0, sessions = 3 + below(6); at < sessions; at++) await this.playSession(at, kinds);
      await this.checkEnd();
    } catch (error) {
      this.faults.push(String(error));
    }
  }

  private async playSession(at: number, kinds: Record<string, boolean>): Promise<void> {
    const { below, isOneIn, oneOf } = this.lots;
    const { control } = this.world.services;
    const phone = at ? oneOf(this.phones) : this.phones[0];
    const { device } = phone;
    const other = oneOf(this.phones);
    if (kinds.isCopied && isOneIn(3) && other !== phone) {
      this.replaceStorage(phone, other.device.storage);
      this.log.push(`${phone.name} gets all that ${other.name} has stored`);
    }
    if (kinds.isRenewed && isOneIn(3) && phone !== this.phones[0]) {
      this.replaceStorage(phone);
      this.log.push(`${phone.name} is a new one`);
    }
    if (kinds.isClockWrong && isOneIn(2)) device.clockAhead = oneOf([0, DAY, -DAY, 400 * DAY, -400 * DAY]);
    const gift = isOneIn(20) ? this.giveCoins(`${at}.gift`) : undefined;

    const [action, order, liftedAt] = [oneOf(ACTIONS), oneOf(ORDERS), below(12)];
    // A new player's first start waits for the end of an outage.
    const isTroubled = isOneIn(2) && at > 0 && device.storage.has(SAVE_KEY);
    let trouble = '';
    this.restartsInSession = 0;
    if (isTroubled && this.isSlow) {
      trouble = `, ${this.slowDown()}`;
    } else if (isTroubled) {
      control.answer(action, order);
      trouble = `, until step ${liftedAt} ${action} meets ${JSON.stringify(order)}`;
    }
    const clock = device.clockAhead ? `, its clock ${device.clockAhead / DAY} days ahead` : '';
    let app = await this.open(phone);
    if (this.isSlow) {
      await app.advance(LOOK_MS);
      app = await this.restartIfAsked(phone);
    }
    this.offered = app.isCopyKnown ? deedsOf(this.copy()?.record) : [];
    this.tell(`${at}: ${phone.name}${clock}${trouble}`, app.owner.data);
    if (gift && !isTroubled && app.isCopyKnown && !deedsOf(app.owner.data).includes(gift))
      this.faults.push('What support gives him is refused');
    if (isOneIn(3)) await this.plunder(app);

    const writes = [new Map(device.storage)];
    // At first he has something to upload, as every player of an earlier release.
    for (let step = 0, steps = at ? below(6) : 1 + below(5); step < steps; step++) {
      if (step === liftedAt && !this.isSlow) control.lift();
      const deed = at + step ? oneOf(DEEDS) : 'level';
      const pause = oneOf([200, 1000, 1000, 4000, 15_000]);
      if (deed === 'away' && this.isSlow) {
        await app.leaveBriefly();
        this.log.push('  is away for less than a second');
      } else if (deed === 'away') {
        await app.leave();
        await app.comeBack();
        this.log.push('  is away for a moment');
      } else this.act(app, deed, `${at}.${step}`);
      await app.advance(pause);
      writes.push(new Map(device.storage));
      app = await this.restartIfAsked(phone);
    }

    const isKilled = isOneIn(6);
    if (isKilled) this.log.push('  the app is killed');
    else await this.leave(phone);
    const [lost, isLeftOpen] = [1 + below(3), below(3) > 0];
    if (isKilled || !kinds.staysOpen || !isLeftOpen) {
      phone.app = undefined;
      if (kinds.losesWrites && isOneIn(3)) {
        device.storage = writes.at(-1 - lost) ?? writes[0];
        this.log.push(`  the writes of its last ${lost} steps are lost`);
      }
    }
    control.lift();
    this.network.uploadMs = 0;
    const copy = this.copy();
    if (copy) this.tell(`  the service has version ${copy.version}`, copy.record);
    for (const deed of this.records().flatMap(deedsOf)) this.held.add(deed);
    this.level = Math.max(this.level, this.highestLevel());
    this.stayAway(oneOf([MINUTE, 10 * MINUTE, HOUR, 4 * HOUR, 11 * HOUR]));
  }

  /** All is well from here on: when he has looked into each phone, all have the same, and nothing is left to upload. */
  private async checkEnd(): Promise<void> {
    const { phones, faults } = this;
    const { control } = this.world.services;
    for (const phone of phones) await this.look(phone);
    control.clearRequests();
    const ends: string[][] = [];
    for (const phone of phones) ends.push(await this.look(phone, this.lots.isOneIn(2)));
    if (control.requests(UPLOAD).length) faults.push('A mere look uploads');
    if (new Set(ends.map(String)).size > 1) faults.push('The phones differ in the end');
    // What else is missing had to give way to something that was done without it.
    const isForNothing = (deed: string) => ends[0].every(kept => this.before.get(deed)!.includes(kept));
    const lost = [...this.held].filter(deed => !ends[0].includes(deed) && isForNothing(deed));
    if (lost.length) faults.push(`Lost for nothing: ${lost.join(', ')}`);
    if (!this.isHelped && this.highestLevel() < this.level) faults.push(`Level ${this.level} is lost`);

    const last = phones.at(-1)!;
    const app = await this.open(last);
    this.act(app, 'coins', 'end');
    await this.leave(last);
    last.app = undefined;
    if (!(await this.look(phones[0])).includes('end.coins'))
      faults.push('What he earns does not reach the other phone');
  }

  /** Gives the deeds that he finds there. */
  private async look(phone: Phone, isPlundered = false): Promise<string[]> {
    phone.app = undefined;
    const app = await this.open(phone);
    this.tell(`a look into ${phone.name}`, app.owner.data);
    if (isPlundered) await this.plunder(app);
    await this.leave(phone);
    phone.app = undefined;
    this.stayAway(HOUR);
    return deedsOf(app.owner.data);
  }

  private async open(phone: Phone): Promise<App> {
    await phone.app?.comeBack();
    return this.restartIfAsked(phone);
  }

  private async restartIfAsked(phone: Phone): Promise<App> {
    if (phone.app?.isToStartAnew) {
      this.log.push('  the game starts anew');
      phone.app.prepareNewStart();
      phone.app = undefined;
      // No other phone is used during a session, so the first restart has to bring all that others have uploaded.
      if (++this.restartsInSession === 2) this.faults.push('The game restarts twice for the same copy');
      if (this.isSlow && this.phones.length === 1 && !this.isHelped)
        this.faults.push('The only phone restarts');
    }
    phone.app ??= await App.start(this.world, phone.device, this.network);
    return phone.app;
  }

  /** Makes requests slow until the end of the session. */
  private slowDown(): string {
    const { uploadMs, orders = {} } = this.networkLots.oneOf(SLOW_NETWORKS);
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

  private act({ owner }: App, deed: string, when: string): void {
    const record = owner.data;
    this.note(`${when}.${deed}`, record);
    (UPLOADED[deed] ?? KEPT[deed])(record);
    owner.SaveData(deed in UPLOADED);
    this.tell(`  ${deed}`, record);
  }

  /** Another sect takes some of his coins, whatever he does. */
  private async plunder(app: App): Promise<void> {
    const { owner } = app;
    // Of coins that were earned before the app was killed, nobody could tell whether they are among those.
    if (!deedsOf(this.copy()?.record).includes(deedsOf(owner.data).at(-1)!)) return;
    const { currency, uploaded } = owner.data;
    const loss = currency.Coin * 0.05;
    currency.Coin -= loss;
    // As `Ledger` does: a loss is nothing to upload.
    if (uploaded) uploaded.coins -= loss;
    owner.SaveData();
    this.tell('  he is plundered', owner.data);
    await app.advance(200);
  }

  /** Support puts a copy there that has more. */
  private giveCoins(gift: string): string | undefined {
    const copy = this.copy();
    if (!copy) return undefined;
    this.offered = [];
    this.note(gift, copy.record);
    copy.record.currency.Coin += 100_000;
    this.isHelped = true;
    putServerCopy(this.world, this.phones[0].device, copy.version + 100, copy.record);
    this.log.push('support gives him 100000 coins');
    return gift;
  }

  private replaceStorage(phone: Phone, storage = new Map<string, string>()): void {
    const gone = deedsOf(storedOn(phone));
    phone.app = undefined;
    phone.device.storage = new Map(storage);
    // Nobody can bring back what only this phone had.
    const left = this.records().flatMap(deedsOf);
    for (const deed of gone) if (!left.includes(deed)) this.held.delete(deed);
    this.level = Math.min(this.level, this.highestLevel());
  }

  private note(deed: string, record: Progress): void {
    this.before.set(deed, [...deedsOf(record), ...this.offered]);
    record.deeds = [...deedsOf(record), deed];
  }

  private copy() {
    return serverCopy(this.world, this.phones[0].device);
  }

  /** All that service and phones hold now. */
  private records(): Progress[] {
    const stored = this.phones.map(storedOn);
    return [this.copy()?.record, ...stored].filter(record => record !== undefined);
  }

  private highestLevel(): number {
    return Math.max(0, ...this.records().map(({ level }) => level));
  }

  private tell(what: string, { level, currency, deeds }: Progress): void {
    const { Coin, RedBag, RedBaged } = currency;
    const money = `${Math.round(Coin)} coins, ${RedBag} + ${RedBaged} yuan`;
    this.log.push(`${what}: level ${level}, ${money}, last deed ${deeds?.at(-1) ?? 'none'}`);
  }
}
