import { VF_Config } from '../../../resources/tables/sources/players.ts';
import { digest } from '../../digest.ts';

export const HEAD_PICTURE_COUNT = 316;
const MOBILE_PREFIXES = [135, 138, 139, 150, 158, 177, 186, 189];

/**
 * A player who only appears in rankings and lists. Simulated players aren't stored: the same seed always gives the same ones.
 */
interface SimulatedPlayer {
  openid: string;
  name: string;
  icon: number;
  /** A mobile number with hidden middle digits, as other players see it. */
  mobile: string;
}

/** Returns a random whole number from `least` to `most`. The same seed always gives the same number. */
export function seededInteger(seed: string, least: number, most: number): number {
  return least + (Number.parseInt(digest(seed).slice(0, 8), 16) % (most - least + 1));
}

function simulatePlayer(name: string): SimulatedPlayer {
  const prefix = MOBILE_PREFIXES[seededInteger(`prefix ${name}`, 0, MOBILE_PREFIXES.length - 1)];
  return {
    openid: `o${digest(name).slice(0, 27)}`,
    name,
    icon: seededInteger(`icon ${name}`, 1, HEAD_PICTURE_COUNT),
    mobile: `${prefix}****${seededInteger(`mobile ${name}`, 1000, 9999)}`,
  };
}

let cachedPlayers: SimulatedPlayer[] | undefined;

export function simulatedPlayers(): SimulatedPlayer[] {
  cachedPlayers ??= VF_Config.rows.map(row => simulatePlayer(JSON.parse(row.show).nickName));
  return cachedPlayers;
}

/** Picks `count` different players at random. The same seed always gives the same players. */
export function pickSimulatedPlayers(seed: string, count: number): SimulatedPlayer[] {
  const left = [...simulatedPlayers()];
  return Array.from(
    { length: count },
    (_, i) => left.splice(seededInteger(`${seed} ${i}`, 0, left.length - 1), 1)[0],
  );
}
