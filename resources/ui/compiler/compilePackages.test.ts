import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { normalizePath } from 'vite';
import { describe, expect, onTestFinished, test } from 'vitest';
import { ROOT } from '../../build/cache.ts';
import { placementsOf } from '../../pictures/placements.ts';
import {
  button,
  type Child,
  component,
  type Draft,
  face,
  group,
  nothing,
  picture,
  piece,
  put,
  shape,
  through,
  title,
  transition,
} from '../kit.ts';
import type { Description } from '../language/component.ts';
import { bindingModule } from './bindingModule.ts';
import { compilePackages } from './compilePackages.ts';
import { runtimeMembers } from './runtimeMembers.ts';

const members = await runtimeMembers();
const pictures = placementsOf('game');

const claim = component('claim', { like: button('领取'), controllers: { state: ['ready', 'taken'] } });

/** Compiles the given descriptions. Adds the description of "claim" if it is missing. */
function compile(...given: Description[]) {
  const descriptions = given.some(({ name }) => name === 'claim') ? given : [claim, ...given];
  return compilePackages({ descriptions, members, picturesOf: () => pictures }).game;
}
const panel = (draft: Draft) => compile(component('panel', draft)).components.panel;

const panelWith = (children: Record<string, Child>) =>
  component('panel', { controllers: { state: ['plain', 'video'] }, children });

describe('mistakes in descriptions', () => {
  const lines = readFileSync(import.meta.filename, 'utf8').split('\n');
  // Each description begins on the line of its expected message, because the test compares the reported line number with that
  // line.
  const MISTAKES: [string, ...Description[]][] = [
    ['has no page "vidoe"', panelWith({ n1: title({ on: { state: 'vidoe' } }) })],
    ['has no page "2"', panelWith({ n1: title({ when: { state: { 2: { y: 4 } } } }) })],
    ['has no page "gone"', panelWith({ n1: put('claim', { page: { state: 'gone' } }) })],
    ['no controller "c1"', panelWith({ n1: title({ on: { c1: 0 } }) })],
    ['no picture "cion"', panelWith({ n1: picture('cion') })],
    ['no picture "clap"', panelWith({ n1: button('领取', 'gold', { icon: 'clap' }) })],
    ['no component "clam"', panelWith({ n1: put('clam') })],
    ['has no child "lable"', panelWith({ n1: put('claim', { inner: { lable: { y: 4 } } }) })],
    ['"visible" is a member', panelWith({ visible: title() })],
    ['"state" names two parts', panelWith({ state: title() })],
    ['names "n2", which is no other child', panelWith({ g_All: group('n2') })],
    ['would hold itself', panelWith({ n1: piece({ children: { n2: put('panel') } }) })],
    ['moves "n9"', component('panel', { transitions: { t0: transition({ n9: {} }) } })],
    ['needs a child "bar"', component('panel', { kind: 'progress' })],
    ['is described at', panelWith({}), component('panel', {})],
  ];

  test.each(MISTAKES)(
    'a mistake in the description of a UI component is reported with its file and line: %s',
    (message, ...descriptions) => {
      const line = lines.findIndex(text => text.includes(message)) + 1;
      const place = `resources/ui/compiler/compilePackages.test.ts:${line}: `;
      expect(() => compile(...descriptions)).toThrow(new RegExp(`^${place}.*${message}`, 'm'));
    },
  );

  test('several mistakes in the descriptions of UI components are all reported at once', () => {
    const faulty = [
      panelWith({ n1: picture('one'), n2: picture('two') }),
      component('tile', { kind: 'progress' }),
    ];
    expect(() => compile(...faulty)).toThrow(/"one".*\n.*"two".*\n.*"bar"/);
  });
});

describe('placing', () => {
  test.each<[string, Child, object]>([
    ['by its upper left corner', shape({ box: [10, 20, 30, 40] }), { x: 10, y: 20, width: 30, height: 40 }],
    ['by its middle', picture('coin', { center: 100, y: 50, size: 40 }), { x: 80, y: 30, width: 40 }],
    [
      'by its right and lower edges',
      picture('coin', { right: 390, bottom: 90, width: 40 }),
      { x: 350, y: 50, moveX: 1 },
    ],
    ['between two edges', shape({ left: 10, right: 390 }), { x: 10, width: 380, growX: 1 }],
    ['in the centre by default', picture('coin', { size: 40 }), { x: 180, y: 30, moveX: 0.5 }],
    [
      'over the whole component by default',
      picture('row-plain'),
      { x: 0, y: 0, width: 400, height: 100, grow: 1 },
    ],
    [
      'by its right edge, which also aligns its text',
      title({ right: 390, width: 100 }),
      { x: 290, align: 'right' },
    ],
    [
      'by its pivot, around which it turns',
      shape({ box: [10, 20, 30, 40], anchored: true }),
      { x: 25, y: 40, pivot: [0.5, 0.5] },
    ],
  ])('a part of a UI component can be placed %s', (_, child, expected) => {
    expect(panel({ width: 400, height: 100, children: { child } }).children[0]).toMatchObject(expected);
  });

  test('on a taller screen, the parts of a UI component move down, but a part that covers the whole component grows', () => {
    const children = { n1: title({ y: 300 }), n2: title({ y: 1200, move: 1 }), n3: shape() };
    const shares = panel({ move: 0.25, children }).children.map(({ move, grow }) => [move, grow]);
    expect(shares).toEqual([
      [0.25, undefined],
      [1, undefined],
      [undefined, 1],
    ]);
  });

  test('the `y` of a picture means its centre in a UI description, but its top edge in the compiled states and animations', () => {
    const n1 = picture('coin', { center: 100, y: 100, size: 40, when: { c1: { low: { y: 300 } } } });
    const transitions = { t0: transition({ n1: { dy: through([0, -30], 200, 'linear') } }) };
    const compiled = panel({ controllers: { c1: ['high', 'low'] }, children: { n1 }, transitions });
    expect(JSON.stringify(compiled.children[0].byPage)).toBe('{"c1":{"1":{"y":280}}}');
    expect(compiled.transitions![0].tracks[0].keys.map(([, value]) => value)).toEqual([80, 50]);
  });
});

test('a UI group without a member list contains the ungrouped elements that come before it in the layout description', () => {
  const children = { n0: nothing(), n1: title(), n2: title(), g1: group('n2'), g_All: group(), n3: title() };
  const groups = panel({ children }).children.map(child => child.group);
  expect(groups).toEqual([undefined, 'g_All', 'g1', 'g_All', undefined, undefined]);
});

test('a UI component that is described as a button can add states of its own to those of a button', () => {
  const when = { state: { taken: face('已领取', 'grey') } };
  const like = button('领取', 'jade', { width: 140, height: 64, when });
  const { claim } = compile(
    component('claim', { controllers: { state: ['ready', 'taken'] }, like }),
  ).components;
  const onTaken = Object.fromEntries(claim.children.map(({ name, byPage }) => [name, byPage?.state[1]]));
  expect(onTaken).toMatchObject({ face: { picture: 'button-grey' }, title: { text: '已领取' } });
  expect(claim.controllers!.map(({ name }) => name)).toEqual(['button', 'state']);
  expect(claim.touchSize).toBe(80);
});

test('the class that is generated for a UI component has a typed field for each described child and controller', () => {
  const descriptions = [claim, panelWith({ btn_take: put('claim'), t_count: title() })];
  expect(bindingModule(compile(...descriptions), descriptions)).toMatch(
    /class fui_panel .*state: ui.Controller<'plain' \| 'video'>;\s+declare btn_take: fui_claim;\s+declare t_count: ui.TextField;/s,
  );
});

test('renaming a child or a page of a UI component causes a compiler error in code that still uses the old name', () => {
  const folder = mkdtempSync(join(tmpdir(), 'binding-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const write = (file: string, text: string) => writeFileSync(join(folder, file), text);
  const writePanel = (version: string, child: string, page: string) => {
    const controllers = { state: ['plain', page] };
    const descriptions = [claim, component('panel', { controllers, children: { [child]: put('claim') } })];
    const classes = bindingModule(compile(...descriptions), descriptions);
    const uiFile = JSON.stringify(normalizePath(join(ROOT, 'src/ui/index.ts')));
    write(`${version}.ts`, classes.replace("'../../../ui/index.ts'", uiFile));
    write(
      `uses_${version}.ts`,
      `import { fui_panel } from './${version}.ts';
      const panel = fui_panel.createInstance();
      panel.btn_get.state.selectedIndex = 1;
      panel.state.selectedPage = 'video';`,
    );
  };
  writePanel('before', 'btn_get', 'video');
  writePanel('after', 'btn_take', 'film');
  write('tsconfig.json', JSON.stringify({ extends: join(ROOT, 'tsconfig.game.json'), include: ['*.ts'] }));

  const tsc = join(ROOT, 'node_modules/typescript/bin/tsc');
  const { stdout } = spawnSync(process.execPath, [tsc], { cwd: folder, encoding: 'utf8' });

  expect(stdout.split('\n').filter(line => /^(uses_)?(before|after)/.test(line))).toEqual([
    expect.stringMatching(/^uses_after.ts.*'btn_get' does not exist on type 'fui_panel'/),
    expect.stringMatching(/^uses_after.ts.*'"video"' is not assignable to type '"film" \| "plain"'/),
  ]);
});
