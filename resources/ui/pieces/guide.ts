import { picture } from '../language/children.ts';
import { piece } from '../language/component.ts';
import { tapping } from '../language/transitions.ts';
import type { Child, Options } from '../language/types.ts';

const SIZE = 92;

/** The hand of a guide, which taps endlessly (transition `t0`). The fingertip is at the upper left corner of the component. */
export function finger(options?: Options): Child {
  const hand = picture('finger', { left: -20, top: -10 });
  const body = { width: SIZE, height: SIZE, children: { hand }, transitions: { t0: tapping('hand') } };
  return piece(body, { touchable: false, ...options });
}
