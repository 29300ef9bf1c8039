import { type Child, floating, type Options, picture, piece } from '../../kit.ts';

/** A figure that floats up and down on a cloud. `size` is its height. */
export function drifting(figure: string, { size = 220, ...options }: Options): Child {
  const children = { figure: picture(figure, { size }) };
  const transitions = { drift: floating('figure', { endless: true }) };
  return piece({ width: size, height: size, children, transitions }, { touchable: false, ...options });
}
