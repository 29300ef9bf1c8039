import type { Person } from '../../figures/person.ts';
import { figure } from '../../figures/skeleton.ts';

/** Draws a figure that holds a thing. The thing lies between the body and the hands. */
export const figureHolding = (who: Person, thing: string) =>
  figure(who) + thing + figure(who, name => name === 'hands');
