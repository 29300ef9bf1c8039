import { VF_Config } from '../../../resources/tables/sources/players.ts';
import { digest } from '../../digest.ts';

export const HEAD_PICTURES = 316;
const MOBILE_PREFIXES = [135, 138, 139, 150, 158, 177, 186, 189];

/** Dealt out by the backend and nowhere stored: the same seed always gives the same people. */
interface MadeUpPlayer {
  openid: string;
  name: string;
  icon: number;
  /** Masked, as it is shown to others. */
  mobile: string;
}

/** A whole number from `least` to `most` that depends on the seed alone. */
export function seeded(seed: string, least: number, most: number): number {
  return least + (Number.parseInt(digest(seed).slice(0, 8), 16) % (most - least + 1));
}

function playerNamed(name: string): MadeUpPlayer {
  const prefix = MOBILE_PREFIXES[seeded(`prefix ${name}`, 0, MOBILE_PREFIXES.length - 1)];
  return {
    openid: `o${digest(name).slice(0, 27)}`,
    name,
    icon: seeded(`icon ${name}`, 1, HEAD_PICTURES),
    mobile: `${prefix}****${seeded(`mobile ${name}`, 1000, 9999)}`,
  };
}

let everybody: MadeUpPlayer[] | undefined;

export function crowd(): MadeUpPlayer[] {
  everybody ??= VF_Config.rows.map(row => playerNamed(JSON.parse(row.show).nickName));
  return everybody;
}

/** So many different people. */
export function someOfCrowd(seed: string, count: number): MadeUpPlayer[] {
  const left = [...crowd()];
  return Array.from(
    { length: count },
    (_, i) => left.splice(seeded(`${seed} ${i}`, 0, left.length - 1), 1)[0],
  );
}
