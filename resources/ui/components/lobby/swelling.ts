import { through, transition } from '../../kit.ts';

/** Makes a counter grow for a moment when coins or packets fly into it. */
export const swelling = (...targets: string[]) =>
  transition(Object.fromEntries(targets.map(name => [name, { scale: through([1, 1.2, 1], 280) }])));
