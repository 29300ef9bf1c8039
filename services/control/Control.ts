import type { Params, ParsedRequest, ServiceRequest } from '../http.ts';
import { DEFAULT_MANNER, type Manner } from '../manner.ts';
import { defaultOperations, type Operations, type Region, type Switches } from '../outside/switchboard.ts';
import type { TextMessage } from '../outside/textMessages.ts';
import type { Patch, Players } from '../Players.ts';
import type { PlayerRecord } from '../playerRecord.ts';

const MAX_REQUESTS_KEPT = 2000;

/**
 * Replaces the normal answer to a request, for example to simulate a failure. The service carries out the request only with
 * `lost`, `gateway` and `delay`.
 */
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
  /** How many more requests this order applies to. Without a number, the order applies until `lift` removes it. */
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

/**
 * Whether `action` selects the request: by the end of the request's path, by the name of its service, or by "*" for all
 * requests.
 */
function matchesAction(action: string, { service, path }: { service: string; path: string }): boolean {
  return action === '*' || action === service || `/${service}/${path}`.endsWith(`/${action}`);
}

/** Changes how the simulated services behave: their clock, switches, players and answers. For tests and the control page. */
export class Control {
  readonly operations: Operations = defaultOperations();
  /** The last text message that was sent to each mobile number. */
  readonly textMessages = new Map<string, TextMessage>();
  manner: Readonly<Manner> = DEFAULT_MANNER;
  private clockOffset = 0;
  private activeOrders: ActiveOrder[] = [];
  private receivedRequests: ReceivedRequest[] = [];

  constructor(
    private readonly machineTime: () => number,
    private readonly records: Players,
  ) {}

  /** Copies clock, switches, orders and requests from the previous `Control` when the services are reloaded. */
  copyStateFrom({ machineTime, records, ...settings }: Control): void {
    Object.assign(this, settings);
  }

  now(): number {
    return Math.floor(this.machineTime() + this.clockOffset);
  }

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

  /** Merges the fields into the player's record. Creates the player if there is none. */
  setPlayer(openid: string, fields: Patch<PlayerRecord>): void {
    this.records.patch(openid, fields);
  }

  removePlayer(openid: string): void {
    this.records.remove(openid);
  }

  switches(): Switches | null {
    return this.operations.switches && { ...this.operations.switches };
  }

  /** Sets switches. The value null removes a switch. Null in place of `changes` removes all switches. */
  setSwitches(changes: Record<string, string | null> | null): void {
    const entries = Object.entries({ ...this.operations.switches, ...changes });
    const kept = entries.filter((entry): entry is [string, string] => entry[1] !== null);
    this.operations.switches = changes && Object.fromEntries(kept);
  }

  setRegion(changes: Partial<Region>): void {
    Object.assign(this.operations.region, changes);
  }

  /** Changes the format and timing of all normal answers. */
  setManner(changes: Partial<Manner>): void {
    this.manner = { ...this.manner, ...changes };
  }

  /**
   * Sets how the next `times` requests for an action are answered. Without `times`, the order applies until `lift` removes it.
   */
  answer(action: string, order: Order, times?: number): void {
    if (times === undefined || times > 0) this.activeOrders.push({ action, order, times });
  }

  /** Removes the orders that were added with this `action`. Without an `action`, removes all orders. */
  lift(action?: string): void {
    this.activeOrders =
      action === undefined ? [] : this.activeOrders.filter(active => active.action !== action);
  }

  orders(): ActiveOrder[] {
    return this.activeOrders.map(active => ({ ...active }));
  }

  requests(action = '*'): ReceivedRequest[] {
    return this.receivedRequests.filter(request => matchesAction(action, request));
  }

  clearRequests(): void {
    this.receivedRequests = [];
  }

  /** Adds the request to the list that `requests` returns. */
  logRequest({ method, url, body = '' }: ServiceRequest, { service, path, params }: ParsedRequest): void {
    this.receivedRequests.push({ time: this.now(), method, url, body, service, path, params });
    if (this.receivedRequests.length > MAX_REQUESTS_KEPT) this.receivedRequests.shift();
  }

  /** If an order replaces the normal answer to the request, returns this order and counts down its `times`. */
  takeOrder(request: ParsedRequest): Order | undefined {
    const met = this.activeOrders.find(({ action }) => matchesAction(action, request));
    if (met?.times !== undefined && --met.times <= 0)
      this.activeOrders.splice(this.activeOrders.indexOf(met), 1);
    return met?.order;
  }
}
