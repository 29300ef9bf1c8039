import { through, transition } from '../../kit.ts';

/** How a counter answers what flies into it. */
export const swelling = (...targets: string[]) =>
  transition(Object.fromEntries(targets.map(name => [name, { scale: through([1, 1.2, 1], 280) }])));
