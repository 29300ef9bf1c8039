// Everything that a description of a component needs, in one import.
export * from './language/children.ts';
export { component, type Draft, piece } from './language/component.ts';
export * from './language/transitions.ts';
export type { Box, Change, Child, Key, Moves, Options, Page, Size, Transition } from './language/types.ts';
export * from './pieces/bars.ts';
export * from './pieces/buttons.ts';
export * from './pieces/frames.ts';
export * from './pieces/guide.ts';
export * from './pieces/letters.ts';
export * from './pieces/rows.ts';
