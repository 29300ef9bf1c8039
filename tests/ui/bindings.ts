import * as game from '../../src/game/view/fui/game.ts';
import * as loading from '../../src/game/view/fui/loading.ts';
import type { Component } from '../../src/ui/index.ts';

interface Binding {
  createInstance(): Component;
}

/** The generated classes of all UI components. */
export const bindings = [
  ...new Set<Binding>(Object.values({ ...game, ...loading }).filter(value => 'createInstance' in value)),
];
