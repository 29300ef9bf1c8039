/*
 * Builds a complete description for a listed component by choosing a form for it and letting that
 * form fill a sketch. The choice tries the fixtures and tables first and falls back on the kind,
 * the role, the name and at last on whether there are children. The form returns a draft while it
 * adds children to the shared sketch, so the sketch is read after the form has run. Marks and
 * transitions come last because they look at the finished body.
 */
import { component, type Description, type Draft } from '../language/component.ts';
import type { Body } from '../language/types.ts';
import { kindOf, type Listed } from '../names.ts';
import { addInFront, takeExtras } from './extras.ts';
import { pageMarks, usualTransition } from './finishing.ts';
import { buttonForm, entranceForm, progressForm } from './forms/controls.ts';
import { FIXTURES } from './forms/fixtures.ts';
import { cardForm, panelForm, rowForm, stripForm, tabBarForm, thingForm } from './forms/items.ts';
import { packetForm, windowForm } from './forms/windows.ts';
import { Sketch } from './Sketch.ts';
import { PACKETS, WINDOWS } from './tables/headings.ts';
import { BUTTONS, ENTRANCES } from './tables/labels.ts';
import { CARDS, STRIPS, THINGS } from './tables/shapes.ts';

/**
 * The first table that has the name wins, so a name in two tables gets the form of the earlier
 * one. Buttons need a wrapper because their form takes the words and the look as separate
 * arguments.
 */
const TABLED_FORMS: [Map<string, string[]>, (sketch: Sketch, entry: string[]) => Draft][] = [
  [WINDOWS, windowForm],
  [PACKETS, packetForm],
  [ENTRANCES, entranceForm],
  [THINGS, thingForm],
  [CARDS, cardForm],
  [STRIPS, stripForm],
  [BUTTONS, (sketch, [words, look]) => buttonForm(sketch, words, look)],
];

/** A plain but usable layout, from the shared pieces, for a component that nobody has described yet. */
export function automaticLayout(listed: Listed, bodyNamed: (name: string) => Body | undefined): Description {
  const sketch = new Sketch(listed, bodyNamed);
  const draft = formOf(sketch);
  const { body } = component(listed.name, {
    ...draft,
    kind: kindOf(listed),
    controllers: sketch.controllers,
    children: sketch.children,
  });
  const transitions = listed.transitions.map(name => [name, usualTransition(name, body, listed)]);
  // Spread order decides conflicts: a transition that the body already has replaces the usual one
  // of the same name.
  return {
    name: listed.name,
    place: listed.place,
    body: {
      ...body,
      children: { ...body.children, ...pageMarks(body, listed) },
      transitions: { ...Object.fromEntries(transitions), ...body.transitions },
    },
  };
}

function formOf(sketch: Sketch): Draft {
  const { name, role, children } = sketch.listed;
  if (name in FIXTURES) return fixtureForm(sketch, FIXTURES[name]());
  const tabled = TABLED_FORMS.find(([table]) => table.has(name));
  if (tabled) return tabled[1](sketch, tabled[0].get(name)!);
  if (kindOf(sketch.listed) === 'progress') return progressForm(sketch);
  if (kindOf(sketch.listed) === 'button') return buttonForm(sketch);
  // A window without a table entry gets a general heading and icon. The tables are asked earlier,
  // so a tabled window keeps its own.
  if (role.startsWith('content panel')) return windowForm(sketch, ['温馨提示', 'icon-light-bulb']);
  if (/the tab bar|tab pair|page tabs/.test(role)) return tabBarForm(sketch);
  if (/Item$|render$|Tmp$|^task_|^fbTask_|^newCash(One|Two|Three)$/.test(name)) return rowForm(sketch);
  return children.length ? panelForm(sketch) : thingForm(sketch, ['icon-sparkles', '96', '96']);
}

/**
 * The fixture's children go in first; addInFront then skips extras whose names the sketch already
 * holds, so a placed child keeps its fixture position.
 */
function fixtureForm(sketch: Sketch, draft: Draft): Draft {
  for (const [name, child] of Object.entries(draft.children ?? {})) sketch.add(name, child);
  addInFront(takeExtras(sketch), sketch);
  return draft;
}
