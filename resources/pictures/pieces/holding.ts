import type { Person } from '../../figures/person.ts';
import { figure } from '../../figures/skeleton.ts';

/** What a figure holds lies between its body and its hands. */
export const figureHolding = (who: Person, thing: string) =>
  figure(who) + thing + figure(who, name => name === 'hands');
