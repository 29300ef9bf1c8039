import { newPhone, type Phone } from '../../hosts/shell/phone.ts';
import { createServices } from '../../services/index.ts';

/** A Wednesday, far from a change of day. */
const FIRST_MORNING = new Date(2025, 5, 11, 10).getTime();

/** What outlives a run on one phone. */
export interface Device {
  storage: Map<string, string>;
  phone: Phone;
  /** By how many ms its clock is fast. */
  clockAhead: number;
}

/** With a user, a second phone of the same person. */
export const newDevice = (user?: Phone['user']): Device => ({
  storage: new Map(),
  phone: newPhone(user),
  clockAhead: 0,
});

/** What all runs of a test share: the outside services, and the time of day, which the latest run keeps. */
export class World {
  now: () => number;
  readonly services = createServices({ now: () => this.now() });

  constructor(startTime = FIRST_MORNING) {
    this.now = () => startTime;
  }
}
