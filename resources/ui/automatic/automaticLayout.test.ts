/*
 * Checks the layouts that are generated for components without a description, on the compiled
 * package and not on the generator's direct output. The package is compiled once while the module
 * loads, and the tests share the result and just read it. They collect offenders as strings and
 * compare them with an empty list, so a failure shows the broken names together. Geometry is
 * checked through contentOf and overlap, while the controller tests look at which children react
 * to a page.
 */
import { describe, expect, test } from 'vitest';
import type { ChildData, ComponentData } from '../../../src/ui/package/format.ts';
import { placementsOf } from '../../pictures/placements.ts';
import { compilePackages } from '../compiler/compilePackages.ts';
import { findDescriptions } from '../compiler/findDescriptions.ts';
import { runtimeMembers } from '../compiler/runtimeMembers.ts';
import { readNames } from '../names.ts';
import { FIXTURES } from './forms/fixtures.ts';
import { SHOWN } from './tables/pages.ts';

const names = readNames();
const members = await runtimeMembers();
const descriptions = await findDescriptions();
const { game } = compilePackages({ names, descriptions, members, picturesOf: placementsOf });
/**
 * A component counts as automatic when no description has its name, so describing one by hand
 * takes it out of these tests.
 */
const automatic = names.filter(({ name }) => !descriptions.some(described => described.name === name));
const windows = automatic.filter(({ role }) => role.startsWith('content panel'));

/**
 * A child refers to its component by name or carries the data inline. A name that the package
 * lacks gives undefined, which makes contentOf drop the child.
 */
const bodyOf = (child: ChildData): ComponentData | undefined => {
  if (child.kind !== 'component') return undefined;
  return typeof child.component === 'string' ? game.components[child.component] : child.component;
};

/** The listed children that are seen and take room, unlike effect anchors, tap areas and layers of the stage's size. */
function contentOf(name: string): Required<ChildData>[] {
  const listed = names.find(entry => entry.name === name)!.children.map(child => child.name);
  return game.components[name].children.filter(
    child =>
      listed.includes(child.name) &&
      (['text', 'input', 'list'].includes(child.kind) || bodyOf(child)) &&
      child.visible !== false &&
      child.width! > 0 &&
      child.height! < 1280 &&
      child.name !== 'txt_nodata',
  ) as Required<ChildData>[];
}

/**
 * Two children may share a place if some controller shows them on disjoint pages. With a on tab
 * pages [0] and b on [1, 2] they take turns; with b on [0, 1], or with b not bound to that
 * controller, page 0 could show both and the boxes count.
 */
function overlap(a: Required<ChildData>, b: Required<ChildData>): boolean {
  const takeTurns = Object.entries(a.on ?? {}).some(([name, pages]) =>
    b.on?.[name]?.every(page => !pages.includes(page)),
  );
  // The shared span on an axis is negative when there is space between the boxes. A child ending
  // at x 100 and one starting at 99 share 1, which still passes.
  const across = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const down = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return !takeTurns && across > 1 && down > 1;
}

describe('automatic layouts', () => {
  const screens = automatic.filter(({ name }) => game.components[name].height === 1280);
  // Fixtures bring their own positions, so the checks of the flow leave them out.
  const flowed = screens.filter(({ name }) => !(name in FIXTURES));

  test('keep everything of a window on the stage', () => {
    const outside = flowed.flatMap(({ name }) =>
      contentOf(name)
        .filter(({ x, y, width, height }) => x < 0 || y < 0 || x + width > 720 || y + height > 1280)
        .map(child => `${name}.${child.name} ends at ${child.y + child.height}`),
    );
    expect(outside).toEqual([]);
  });

  test('lay nothing of a window over something else', () => {
    const pairs = flowed.flatMap(({ name }) =>
      contentOf(name).flatMap((child, index, all) =>
        all
          .slice(index + 1)
          .filter(other => overlap(child, other))
          .map(other => `${name}: ${child.name} and ${other.name}`),
      ),
    );
    expect(pairs).toEqual([]);
  });

  test('end a dialog above the native advertisement', () => {
    const tooLong = windows
      .filter(({ children }) => children.some(({ note }) => note?.includes('native ad top')))
      .filter(({ name }) => contentOf(name).some(({ y, height }) => y + height > 830));
    expect(tooLong.map(({ name }) => name)).toEqual([]);
  });

  test('let every controller change something', () => {
    const bodies = automatic.map(({ name }) => ({ name, ...game.components[name] }));
    // In the second filter, name is the controller's and hides the component's, which the last
    // step reads again for the message.
    const idle = bodies.flatMap(({ name, controllers = [], children }) =>
      controllers
        .filter(controller => controller.name !== 'button')
        .filter(({ name }) => !children.some(child => child.on?.[name] || child.byPage?.[name]))
        .map(controller => `${name}.${controller.name}`),
    );
    expect(idle).toEqual([]);
  });

  test('switch only children and pages that exist', () => {
    const strays = Object.entries(SHOWN).flatMap(([path, pages]) => {
      const [name, controller] = path.split('.');
      if (!automatic.some(listed => listed.name === name)) return [];
      const { children } = game.components[name];
      // Joining the pages and splitting on spaces gives one flat list of child names; pages
      // without names leave empty strings, which the filter removes.
      const shown = pages.join(' ').split(' ').filter(Boolean);
      return shown
        .filter(child => !children.find(({ name }) => name === child)?.on?.[controller])
        .map(child => `${path}: ${child}`);
    });
    expect(strays).toEqual([]);
  });
});
