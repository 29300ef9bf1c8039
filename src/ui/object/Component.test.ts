/*
 * Builds small screens from design data and checks how components place, draw and press their
 * children, and which objects hear a tap. `screen` and `box` supply the data and `stageWith` makes
 * live objects of it; the tests then change a property or send a touch, and read back the result.
 * Many expected numbers follow from the defaults in `box`: 200 wide, 100 high, at x 100.
 */
import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { ChildData, Component, ComponentData, Image } from '../index.ts';

const screen = (children: ChildData[], more?: Partial<ComponentData>) => ({
  main: { width: 720, height: 1280, children, ...more },
});
const box = (name: string, y: number, more?: Partial<ChildData>) =>
  ({ kind: 'anchor', name, x: 100, y, width: 200, height: 100, ...more }) as ChildData;

test('when a panel becomes taller, the objects in it move down or stretch as their design data says', async () => {
  const { main, child } = await stageWith(
    screen([
      box('top', 0),
      box('dialog', 160, { move: 1 / 3, group: 'all' }),
      box('bottom', 1180, { move: 1 }),
      box('rows', 300, { grow: 1 }),
      { kind: 'group', name: 'all', move: 1 / 3 },
    ]),
  );
  // A shift made by code must survive the panel's growth by 300: 1180 - 80 + 300 = 1400. `dialog`
  // and its group both have a `move` of a third, but must move only once: 160 + 100 = 260.
  child('bottom').y -= 80;
  main.setSize(720, 1580);
  expect(['top', 'dialog', 'all', 'bottom'].map(name => child(name).y)).toEqual([0, 260, 260, 1400]);
  expect(child('rows').height).toBe(400);
});

test('an object scales around its pivot; if it is anchored, x and y are the position of the pivot', async () => {
  const { child } = await stageWith(
    screen([box('plain', 100), box('pin', 100, { pivot: [0.5, 0.5], anchored: true })]),
  );
  child('plain').setPivot(0.5, 0.5);
  // Without `anchored`, x and y stay the top left corner. Scaling by 2 around the centre (200,
  // 150) then gives 400 by 200 px from (0, 50).
  expect(child('plain').localToStage()).toEqual({ x: 100, y: 100 });
  child('plain').setScale(2);
  expect(child('plain').stageBounds()).toEqual({ x: 0, y: 50, width: 400, height: 200 });
  child('pin').width = 50;
  expect(child('pin').stageCenter()).toEqual({ x: 100, y: 100 });
});

test('a child with a higher sortingOrder is drawn in front of its siblings until its sortingOrder is reset', async () => {
  const { main, child, engine } = await stageWith(screen([box('a', 0), box('b', 0), box('c', 0)]));
  const drawn = () => {
    main.displayObject.sortChildren();
    return main.displayObject.children.map(
      node => main.children.find(each => each.displayObject === node)?.name,
    );
  };
  // This node belongs to no child, so node indexes run one ahead of child indexes. Index 1 for `c`
  // must still mean between `a` and `b`.
  main.displayObject.addChildAt(new engine.Node(), 0);
  main.addChildAt(child('c'), 1);
  expect(drawn()).toEqual([undefined, 'a', 'c', 'b']);
  child('a').sortingOrder = 1;
  expect(drawn()).toEqual([undefined, 'c', 'b', 'a']);
  // A sortingOrder changes only what is drawn in front. The child keeps its index, and so its old
  // place after the reset.
  expect(main.getChildAt(0).name).toBe('a');
  child('a').sortingOrder = 0;
  expect(drawn()).toEqual([undefined, 'a', 'c', 'b']);
});

test('a group shows, fades and moves all members, also those of inner groups, and receives taps', async () => {
  const { child, tap } = await stageWith(
    screen([
      { kind: 'group', name: 'outer' },
      box('a', 100, { group: 'inner' }),
      box('hidden', 300, { group: 'outer', visible: false }),
      { kind: 'group', name: 'inner', group: 'outer' },
    ]),
  );
  const outer = child('outer');
  // The hidden member counts too: the group spans 100 to 400.
  expect([outer.y, outer.height]).toEqual([100, 300]);
  outer.y = 150;
  outer.alpha = 0.5;
  expect([child('a').y, child('hidden').y, child('a').displayObject.alpha]).toEqual([150, 350, 0.5]);
  outer.visible = false;
  expect(child('a').shown).toBe(false);
  // Showing the group again must not show a member that was hidden by itself.
  outer.visible = true;
  expect([child('a').shown, child('hidden').shown]).toEqual([true, false]);
  const tapped = vi.fn();
  outer.onClick(tapped);
  tap(child('a'));
  expect(tapped).toHaveBeenCalledOnce();
});

const stack = { direction: 'vertical', gap: 10 } as const;
/**
 * The cards start where the stack would put them, 110 apart: a height of 100 plus the gap of 10.
 */
const cards = (more?: Partial<ChildData>) =>
  ['a', 'b', 'c'].map((name, at) => box(name, 20 + at * 110, more));

test.each([
  ['component', screen(cards(), { stack })],
  ['group', screen([...cards({ group: 'all' }), { kind: 'group', name: 'all', stack }])],
])('in a stacking %s, removed and hidden children leave no gap', async (_kind, components) => {
  const { main, child } = await stageWith(components);
  const [a, b, c] = main.children;
  main.removeChild(a);
  expect([b.y, c.y]).toEqual([20, 130]);
  b.visible = false;
  expect(c.y).toBe(20);
  b.visible = true;
  // `c` must follow the new height: 20 + 40 + 10 = 70.
  child('b').height = 40;
  expect(c.y).toBe(70);
});

// The row first spans 100 to 420, so its centre is 260. Longer text must shift the icon as well,
// with the number still 200 + 10 px to its right.
test('a centred row stays centred when its text becomes longer', async () => {
  const number: ChildData = {
    kind: 'text',
    name: 'number',
    style: 'body',
    x: 310,
    width: 110,
    autoSize: 'both',
  };
  const { child } = await stageWith(
    screen([box('icon', 0), { ...number, align: 'center' }], {
      stack: { direction: 'horizontal', gap: 10, align: 'center' },
    }),
  );
  child('number').applyLook({ text: '12345678901234567890' });
  expect(child('number').x).toBeCloseTo(child('icon').x + 210);
  expect((child('icon').x + child('number').x + child('number').width) / 2).toBeCloseTo(260);
});

/**
 * No controller here is named `button`, so the pressed look comes from `pressed` and the default
 * scale of 0.95. A touch size of 80 adds 10 px on each side of the 60 px button.
 */
const button: ComponentData = {
  kind: 'button',
  width: 60,
  height: 60,
  touchSize: 80,
  controllers: [{ name: 'state', pages: ['on', 'off'] }],
  children: [
    {
      kind: 'image',
      name: 'face',
      picture: 'red',
      pressed: { y: 6, picture: '绿' },
      byPage: { state: { 1: { picture: 'frame' } } },
    },
  ],
};

test('a button without a designed state for being pressed still looks pressed while a finger is on it or just outside it', async () => {
  const { child, host } = await stageWith(
    screen([{ kind: 'component', name: 'ok', component: button, x: 100, y: 100 }]),
  );
  const ok = child<Component>('ok');
  const face = ok.getChild<Image>('face')!;
  const tapped = vi.fn();
  ok.onClick(tapped);
  ok.grayed = true;
  // The touch area begins at 90, so this press lands just outside the button's box. It counts even
  // though the button is grayed.
  host.press(92, 92);
  expect([face.y, face.url]).toEqual([6, 'ui://test/绿']);
  expect(face.stageBounds().width).toBeLessThan(40);
  host.release(92, 92);
  expect([face.y, face.url, face.stageBounds().width]).toEqual([0, 'ui://test/red', 40]);
  expect(tapped).toHaveBeenCalledOnce();

  host.press(120, 120);
  // The page changes under the finger. Once the finger leaves, the face must show the new page's
  // picture, not the one from before the press.
  ok.controllers[0].selectedIndex = 1;
  host.move(400, 400);
  expect([face.y, face.url]).toEqual([0, 'ui://test/frame']);
});

test("a button's touch area keeps its designed size, even if the button itself is placed smaller", async () => {
  const { child, host } = await stageWith(
    screen([{ kind: 'component', name: 'ok', component: button, x: 100, y: 100, width: 20, height: 20 }]),
  );
  const tapped = vi.fn();
  child('ok').onClick(tapped);
  // The margin grows as the button shrinks: (80 - 20) / 2 = 30. The touch area begins at 70, so 72
  // hits and 68 misses.
  for (const at of [72, 68]) {
    host.press(at, at);
    host.release(at, at);
  }
  expect(tapped).toHaveBeenCalledOnce();
});

test("a picture lets taps through to the objects below it, but a shape marked as blocking doesn't", async () => {
  const { child, tap } = await stageWith(
    screen([
      box('target', 0),
      { kind: 'image', name: 'halo', picture: 'red', width: 720, height: 400 },
      { kind: 'graph', name: 'blocker', blocking: true, visible: false, alpha: 0, width: 720, height: 400 },
    ]),
  );
  const heard: string[] = [];
  // The second `setClick` replaces the first handler, so `old` hears nothing.
  for (const name of ['old', 'new']) child('target').setClick(() => heard.push(name));
  tap(child('target'));
  // The blocker is still fully transparent. Being visible is enough to stop the tap.
  child('blocker').visible = true;
  tap(child('target'));
  expect(heard).toEqual(['new']);
});

test('an overlay catches all taps except those in its hole, also after the hole has moved', async () => {
  const overlay: ComponentData = {
    width: 720,
    height: 1280,
    children: [
      { kind: 'graph', name: 'dark', color: '#000000', width: 720, height: 1280, hole: 'opening' },
      { kind: 'graph', name: 'opening', radius: 10 },
    ],
  };
  const { child, tap } = await stageWith(
    screen([box('a', 100), box('b', 500), { kind: 'component', name: 'overlay', component: overlay }]),
  );
  const heard: string[] = [];
  for (const name of ['a', 'b', 'overlay']) child(name).onClick(() => heard.push(name));
  const opening = child<Component>('overlay').getChild('opening')!;
  // With the opening over `a`, `a` hears its tap and the overlay catches the one for `b`. With the
  // opening over `b`, it is the other way round.
  for (const y of [100, 500]) {
    opening.applyLook({ x: 100, y, width: 200, height: 100 });
    tap(child('a'));
    tap(child('b'));
  }
  expect(heard).toEqual(['a', 'overlay', 'overlay', 'b']);
  child('overlay').dispose();
  tap(child('a'));
  expect(heard.at(-1)).toBe('a');
});
