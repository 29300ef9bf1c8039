import type { Params, ParsedRequest, ServiceRequest } from '../http.ts';
import { DEFAULT_MANNER, type Manner } from '../manner.ts';
import { defaultOperations, type Operations, type Region, type Switches } from '../outside/switchboard.ts';
import type { TextMessage } from '../outside/textMessages.ts';
import type { Patch, Players } from '../Players.ts';
import type { PlayerRecord } from '../playerRecord.ts';

const MAX_REQUESTS_KEPT = 2000;

/** What to answer instead. Only an action whose reply is delayed, lost or replaced by a gateway's status does its work. */
export type Order =
  | 'nothing'
  | 'lost'
  | 'empty'
  | 'nonsense'
  | { error: number }
  | { reply: unknown }
  | { status: number }
  | { gateway: number }
  | { delay: number };

interface ActiveOrder {
  action: string;
  order: Order;
  /** How many more requests it meets; without it, all until it is lifted. */
  times?: number;
}

export interface ReceivedRequest {
  time: number;
  method: string;
  url: string;
  body: string;
  service: string;
  path: string;
  params: Params;
}

/** An action is named by the end of its address, a whole service by its name, everything by "*". */
function matchesAction(action: string, { service, path }: { service: string; path: string }): boolean {
  return action === '*' || action === service || `/${service}/${path}`.endsWith(`/${action}`);
}

/** The levers that tests and the control page pull. */
export class Control {
  readonly operations: Operations = defaultOperations();
  /** The last text message to each mobile number. */
  readonly textMessages = new Map<string, TextMessage>();
  manner: Readonly<Manner> = DEFAULT_MANNER;
  private clockOffset = 0;
  private activeOrders: ActiveOrder[] = [];
  private receivedRequests: ReceivedRequest[] = [];

  constructor(
    private readonly machineTime: () => number,
    private readonly records: Players,
  ) {}

  /** Goes on with the settings of one whose sources have changed. */
  takeSettingsFrom({ machineTime, records, ...settings }: Control): void {
    Object.assign(this, settings);
  }

  now(): number {
    return Math.floor(this.machineTime() + this.clockOffset);
  }

  /** The clock runs on from there. */
  setClock(time: number): void {
    this.clockOffset = time - this.machineTime();
  }

  resetClock(): void {
    this.clockOffset = 0;
  }

  players(): string[] {
    return this.records.openids();
  }

  player(openid: string): PlayerRecord {
    return this.records.read(openid);
  }

  /** Changes the given fields and no others. An unknown player is created. */
  setPlayer(openid: string, fields: Patch<PlayerRecord>): void {
    this.records.patch(openid, fields);
  }

  removePlayer(openid: string): void {
    this.records.remove(openid);
  }

  switches(): Switches | null {
    return this.operations.switches && { ...this.operations.switches };
  }

  /** Sets keys of the operations configuration. Null removes a key or, in place of all, the configuration. */
  setSwitches(changes: Record<string, string | null> | null): void {
    const entries = Object.entries({ ...this.operations.switches, ...changes });
    const kept = entries.filter((entry): entry is [string, string] => entry[1] !== null);
    this.operations.switches = changes && Object.fromEntries(kept);
  }

  setRegion(changes: Partial<Region>): void {
    Object.assign(this.operations.region, changes);
  }

  /** How all answers are worded and timed that no order changes. */
  setManner(changes: Partial<Manner>): void {
    this.manner = { ...this.manner, ...changes };
  }

  /** Orders an action's next answers. Of several orders that fit a request, the oldest is followed. */
  answer(action: string, order: Order, times?: number): void {
    if (times === undefined || times > 0) this.activeOrders.push({ action, order, times });
  }

  /** Ends the orders given under that name, or all. */
  lift(action?: string): void {
    this.activeOrders = this.activeOrders.filter(
      standing => action !== undefined && standing.action !== action,
    );
  }

  orders(): ActiveOrder[] {
    return this.activeOrders.map(standing => ({ ...standing }));
  }

  /** The latest requests, oldest first. */
  requests(action = '*'): ReceivedRequest[] {
    return this.receivedRequests.filter(request => matchesAction(action, request));
  }

  clearRequests(): void {
    this.receivedRequests = [];
  }

  /** Notes a request and uses up the order that it meets. */
  logRequestAndTakeOrder(
    { method, url, body = '' }: ServiceRequest,
    { service, path, params }: ParsedRequest,
  ): Order | undefined {
    this.receivedRequests.push({ time: this.now(), method, url, body, service, path, params });
    if (this.receivedRequests.length > MAX_REQUESTS_KEPT) this.receivedRequests.shift();

    const met = this.activeOrders.find(({ action }) => matchesAction(action, { service, path }));
    if (met?.times !== undefined && --met.times <= 0)
      this.activeOrders.splice(this.activeOrders.indexOf(met), 1);
    return met?.order;
  }
}
