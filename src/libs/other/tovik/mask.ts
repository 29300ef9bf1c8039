import { Env } from './Env.ts';

/** Shorter values are never masked, because they would also match harmless text. */
const SHORTEST_SECRET_LENGTH = 8;
const SECRET_NAMES = String.raw`(?:openid|unionid|userid|imei|androidid|oaid|mobile|\bmac|\bsign)`;
/** Matches what stands between a name and its value: a colon (also in JSON inside JSON) or an equals sign. */
const ASSIGNMENT = String.raw`(?:\\*"\s*:\s*\\*"?|\]?=+)`;
const NAMED_VALUE = new RegExp(String.raw`(${SECRET_NAMES}${ASSIGNMENT})([^\s&",;=[\]{}\\]+)`, 'gi');
const NOTHING_TO_HIDE = /^(?:true|false|null|undefined)$|\*\*\*$/;

const secrets = new Set<string>();

const shorten = (value: string) => `${value.slice(0, 4)}***`;

/** From now on, masks this value in all log lines. */
export function addSecret(value: unknown): void {
  if (typeof value === 'string' && value.length >= SHORTEST_SECRET_LENGTH) secrets.add(value);
}

/** Masks the player's ids, phone number and request signatures in a log line. */
export function mask(line: string): string {
  for (const id of [Env.tovikImei, Env.tovikAndroidId, Env.tovikOaid, Env.tovikMac]) addSecret(id);
  let masked = line;
  for (const secret of secrets) masked = masked.split(secret).join(shorten(secret));
  // Also mask each value that follows one of the `SECRET_NAMES`. At the first start, ids are logged before `addSecret` knows
  // them.
  return masked.replace(NAMED_VALUE, (whole, name: string, value: string) =>
    NOTHING_TO_HIDE.test(value) ? whole : name + shorten(value),
  );
}
