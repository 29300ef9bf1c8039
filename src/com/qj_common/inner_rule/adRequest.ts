import { isRecord, parseJson } from '../inner_utils/json.ts';

/** One ad id of an ad network. The entries of a list are tried in order until an ad can be shown. */
export interface AdIdEntry {
  code: string;
  channel: string;
  /** The messenger's own setting for how often it replaces the ad in a banner. */
  adIntervals?: number;
  /** How many interstitial ads are requested at once. */
  more?: number;
}

/** A request for an ad. Each callback receives its own parameter: `success` receives `successparams`, and so on. */
export interface AdRequest extends Partial<AdIdEntry> {
  /** Tells analytics where in the game the ad was requested. */
  serial?: number | string;
  /** Selects the list of ad ids for a rewarded video. */
  idgroup?: number;
  /** Top edge of an express ad, which appears below a dialog. See `toWebViewY` for the unit. */
  top?: number;
  /** Position and width of a banner in the messenger, in logical px of the phone. */
  style?: { left: number; top: number; width: number };
  /** Data that the host shows together with the ad, such as a promoted app. */
  extra?: object;
  /** If false and the video is still loading, the host reports an error at once instead of waiting. */
  wait?: boolean;

  start?(params?: unknown): void;
  end?(params?: unknown): void;
  close?(params?: unknown): void;
  /** The player tapped the ad. The messenger doesn't report taps on videos. */
  click?(params?: unknown): void;
  /** The player has earned the reward. */
  success?(params?: unknown): void;
  /** The player closed the video early. */
  skip?(params?: unknown): void;
  /** No ad could be shown. */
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

export function runCallback(request: AdRequest, outcome: AdOutcome): void {
  request[outcome]?.(request[`${outcome}params`]);
}

/** Whether the request names an ad id. If it doesn't, the ad id comes from a configured list. */
export function namesAdId(request: AdRequest): request is AdRequest & AdIdEntry {
  return !!request.code && !!request.channel;
}

/**
 * Reads a list of ad ids from a configuration value. "[]" is valid and means "no ads". Returns undefined if no entry is
 * readable.
 */
export function parseIdList(text: string): AdIdEntry[] | undefined {
  const list = parseJson(text);
  if (!Array.isArray(list)) return undefined;
  const entries = list.filter(isEntry);
  return entries.length > 0 || list.length === 0 ? entries : undefined;
}

function isEntry(value: unknown): value is AdIdEntry {
  return isRecord(value) && !!value.code;
}
