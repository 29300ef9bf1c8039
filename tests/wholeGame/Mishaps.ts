import type { AdOutcome } from '../../hosts/shell/ScriptedScreen.ts';
import type { Order } from '../../services/index.ts';
import type { Run } from '../player/boot.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { oneOf, sometimes } from './chance.ts';

const ADS: AdOutcome[] = ['watched', 'watched', 'slow', 'slow', 'tapped', 'skipped', 'none'];
const REPLIES: Order[] = [
  'nothing',
  'lost',
  'empty',
  'nonsense',
  { error: 1 },
  { status: 500 },
  { gateway: 504 },
  { delay: 1800 },
  { delay: 4000 },
];
/**
 * A reply that reports success, but lacks all other fields. Not used for payments, because it would confirm one that was never
 * made.
 */
const BARE_SUCCESS: Order = { reply: { error: 0 } };
const PAYMENT_ACTIONS = /Draw|^game$/;
const FLAKY_SERVICES = ['game', 'campaign', 'broadcast', 'text-message'];
const SERVICES_ASKED_AT_START = ['switchboard', 'save', 'friend', 'login', 'ad-tag', 'earliest-sighting'];
const ORDERS_AT_A_TIME = 4;
const OUTAGES: Order[] = [
  'nothing',
  'nothing',
  'lost',
  'nonsense',
  { error: 1 },
  { status: 500 },
  { gateway: 504 },
  { delay: 3000 },
];

const LOGIN_REQUEST = 'vrkLogin.action';
const CLOCKS_AHEAD = [-30 * DAY, -HOUR, 20 * MINUTE, DAY];

const randomReplyTo = (action: string) =>
  oneOf(PAYMENT_ACTIONS.test(action) ? REPLIES : [...REPLIES, BARE_SUCCESS]);
const someOf = (names: Set<string>) => [...names].filter(() => sometimes(0.15));

/** Makes ads, replies and files fail at random. */
export class Mishaps {
  /** How the backend and the phone misbehave during the whole test, for example by slow replies or a wrong clock. */
  readonly manner = {
    services: {
      numbersAsTexts: sometimes(0.4),
      emptyIfUnread: sometimes(0.4),
      countsLateMs: sometimes(0.4) ? 3000 : 0,
      slowMs: sometimes(0.4) ? 3000 : 0,
    },
    refusesLogins: sometimes(0.4),
    clockAhead: sometimes(0.4) ? oneOf(CLOCKS_AHEAD) : 0,
  };
  private readonly actions = new Set<string>();
  private readonly files = new Set<string>();
  /** The current outage. As long as it lasts, all requests to the service fail in the same way. */
  private outage?: { service: string; order: Order; end: number };

  /**
   * Remembers which requests and files the game has asked for. Clears the run's lists of them, which would otherwise grow for
   * hours.
   */
  learn({ services, files }: Run): void {
    for (const { service, path } of services.requests())
      if (FLAKY_SERVICES.includes(service)) this.actions.add(path);
    for (const url of files.asked.splice(0)) this.files.add(url);
    services.clearRequests();
  }

  /** Call this before the first start of the game. */
  begin({ services }: Run): void {
    services.setManner(this.manner.services);
    this.refuseLogin(services);
  }

  spoilStep({ services, screen }: Run): void {
    screen.adOutcomes.rewarded = sometimes(0.02) ? 'silent' : oneOf(ADS);
    screen.adOutcomes.fullScreen = sometimes(0.1) ? 'silent' : oneOf(ADS);
    screen.adOutcomes.interstitial = oneOf(ADS);
    screen.loginEnding = sometimes(0.7) ? 'complete' : 'cancel';
    screen.shareEnding = sometimes(0.7) ? 'complete' : 'cancel';
    if (this.isServiceDown(services) || !sometimes(0.1)) return;
    if (sometimes(0.1)) this.refuseLogin(services);
    const orders = services.orders();
    if (orders.length >= ORDERS_AT_A_TIME) services.lift(orders[0].action);
    const actions = [...this.actions];
    // Let payments fail more often than other requests, because faults in the game are worst there.
    const worst = [...FLAKY_SERVICES, ...actions.filter(action => PAYMENT_ACTIONS.test(action))];
    const action = oneOf(sometimes(0.5) ? worst : actions);
    services.answer(action, randomReplyTo(action), 1);
  }

  /** Starts outages at random, and ends them after some minutes. Returns true during an outage. */
  private isServiceDown(services: Run['services']): boolean {
    const now = services.now();
    if (this.outage && now >= this.outage.end) {
      this.outage = undefined;
      services.lift();
    }
    if (!this.outage && sometimes(0.002))
      this.outage = {
        service: oneOf(['*', 'game', 'game', 'campaign']),
        order: oneOf(OUTAGES),
        end: now + oneOf([1, 3, 10]) * MINUTE,
      };
    if (!this.outage) return false;
    const { service, order } = this.outage;
    services.lift();
    services.answer(service, order);
    return true;
  }

  /** Makes some requests fail at the next start of the game. */
  spoilStart({ services }: Run): void {
    services.lift();
    this.refuseLogin(services);
    if (sometimes(0.5)) services.answer(oneOf(SERVICES_ASKED_AT_START), oneOf(REPLIES), 1);
    if (sometimes(0.5))
      for (const action of someOf(this.actions)) services.answer(action, randomReplyTo(action), 1);
  }

  private refuseLogin(services: Run['services']): void {
    if (this.manner.refusesLogins) services.answer(LOGIN_REQUEST, { error: 1 }, 1);
  }

  /** Call this only when the lobby is shown, because the game can't start without its files. */
  spoilFiles({ files }: Run): void {
    if (sometimes(0.5)) return;
    for (const url of someOf(this.files)) files.broken.add(url);
    for (const url of someOf(this.files)) files.late.set(url, oneOf([500, 5000]));
  }

  /** Makes services and ads work again. Files stay broken, because the game must do without them. */
  mend({ services, screen }: Run): void {
    this.outage = undefined;
    services.lift();
    screen.adOutcomes.rewarded = screen.adOutcomes.fullScreen = 'watched';
  }
}
