import { type Child, CONTENT, type Options, piece, ticket } from '../../kit.ts';

export const BANNER_HEIGHT = 150;

/** A red banner, as wide as the content of a large window. `children` lie on it. */
export function banner(
  children: Record<string, Child>,
  { height = BANNER_HEIGHT, ...options }: Options = {},
): Child {
  const size = { width: CONTENT.width, height };
  return piece({ ...size, children: { face: ticket(size), ...children } }, options);
}
