import { newPhone, type Phone } from '../../hosts/shell/phone.ts';
import { createServices } from '../../services/index.ts';

/** A Wednesday at 10 o'clock, so that short tests don't run into midnight. */
const FIRST_MORNING = new Date(2025, 5, 11, 10).getTime();

/** All that a phone keeps between two runs of the game. */
export interface Device {
  storage: Map<string, string>;
  phone: Phone;
  /** How many ms this phone's clock is ahead of the real time. */
  clockAhead: number;
}

/** Returns a new phone. Pass a user to give that person a second phone. */
export const newDevice = (user?: Phone['user']): Device => ({
  storage: new Map(),
  phone: newPhone(user),
  clockAhead: 0,
});

/** The simulated servers and the time of day. A test keeps them when it restarts the game or uses a second phone. */
export class World {
  /** Returns the time. Each start of the game replaces this function by its own clock. */
  now: () => number;
  readonly services = createServices({ now: () => this.now() });

  constructor(startTime = FIRST_MORNING) {
    this.now = () => startTime;
  }
}
