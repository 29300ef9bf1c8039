import { isRecord, parseJson } from '../inner_utils/json.ts';

/** One placement of an ad network. Lists of them are tried in order. */
export interface AdIdEntry {
  code: string;
  channel: string;
  /** A banner's refresh interval. */
  adIntervals?: number;
  /** How many times an interstitial is asked for at once. */
  more?: number;
}

/** A wish for an ad. Each callback of a show is given the `params` field of its name. */
export interface AdRequest extends Partial<AdIdEntry> {
  /** The analytics id of the occasion. */
  serial?: number | string;
  /** Chooses among the id lists of rewarded videos. */
  idgroup?: number;
  /** Stage y of an express ad's top edge. */
  top?: number;
  /** Where the messenger puts a banner, in the screen's points. */
  style?: { left: number; top: number; width: number };
  /** What the host shows with the ad. */
  extra?: object;
  /** False makes the host fail at once for a video that is still loading. */
  wait?: boolean;

  start?(params?: unknown): void;
  /** Played to its end. */
  end?(params?: unknown): void;
  close?(params?: unknown): void;
  click?(params?: unknown): void;
  /** The reward is earned. */
  success?(params?: unknown): void;
  /** Closed early. */
  skip?(params?: unknown): void;
  /** Nothing could be shown. */
  error?(params?: unknown): void;
  loadsuccess?(): void;
  loadfail?(): void;

  startparams?: unknown;
  endparams?: unknown;
  closeparams?: unknown;
  clickparams?: unknown;
  successparams?: unknown;
  skipparams?: unknown;
  errorparams?: unknown;
}

export type AdOutcome = 'start' | 'end' | 'close' | 'click' | 'success' | 'skip' | 'error';

/** Calls the request's callback for an outcome, if it has one. */
export function runCallback(request: AdRequest, outcome: AdOutcome): void {
  request[outcome]?.(request[`${outcome}params`]);
}

/** Whether the request names its placement itself, instead of leaving the choice to the rule. */
export function namesAdId(request: AdRequest): request is AdRequest & AdIdEntry {
  return !!request.code && !!request.channel;
}

/** The id list in a configuration value; "[]" says that there are no ads. Undefined when none of its entries can be read. */
export function parseIdList(text: string): AdIdEntry[] | undefined {
  const list = parseJson(text);
  if (!Array.isArray(list)) return undefined;
  const entries = list.filter(isEntry);
  return entries.length > 0 || list.length === 0 ? entries : undefined;
}

function isEntry(value: unknown): value is AdIdEntry {
  return isRecord(value) && !!value.code;
}
