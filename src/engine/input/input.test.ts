import { expect, test } from 'vitest';
import type { Node, StageEvent } from '../index.ts';
import { freshEngine } from '../platform/headless/startHeadless.ts';

/** Creates a panel with two buttons side by side. After `listen`, `heard` lists the events and the nodes that received them. */
async function scene() {
  const { host, engine } = await freshEngine();
  const heard: string[] = [];
  const box = (name: string, parent: Node, x: number, y: number, size: number) => {
    const node = parent.addChild(new engine.Node());
    Object.assign(node, { name, x, y, width: size, height: size });
    return node;
  };
  engine.stage.name = 'stage';
  const panel = box('panel', engine.stage, 100, 100, 400);
  const left = box('left', panel, 0, 0, 100);
  const right = box('right', panel, 100, 0, 100);
  left.blocking = true;
  right.blocking = true;
  const listen = (...types: string[]) => {
    for (const node of [engine.stage, panel, left, right]) {
      for (const type of types) node.on(type, () => heard.push(`${type} ${node.name}`));
    }
  };
  return { host, engine, panel, left, right, box, heard, listen };
}

type Scene = Awaited<ReturnType<typeof scene>>;

test.each<[string, string, (scene: Scene) => unknown]>([
  ['nothing is in the way', 'left', () => {}],
  ['it is transparent', 'left', ({ left }) => Object.assign(left, { alpha: 0 })],
  ['it is hidden', 'stage', ({ left }) => Object.assign(left, { visible: false })],
  ['it is scaled to nothing', 'stage', ({ left }) => left.scale.set(0)],
  ['its parent is untouchable', 'stage', ({ panel }) => Object.assign(panel, { touchable: false })],
  [
    'it is untouchable and its parent listens',
    'panel',
    ({ left, panel }) => Object.assign(left, { touchable: false }) && panel.on('tap', () => {}),
  ],
  ['an empty node covers it', 'left', ({ box, engine }) => box('cover', engine.stage, 0, 0, 720)],
  [
    'a blocker covers it',
    'cover',
    ({ box, engine }) => Object.assign(box('cover', engine.stage, 0, 0, 720), { blocking: true }),
  ],
  [
    'a blocker is later in the list but drawn beneath',
    'left',
    ({ box, engine }) => Object.assign(box('cover', engine.stage, 0, 0, 720), { blocking: true, zIndex: -1 }),
  ],
  [
    "a neighbour's touch area reaches over it",
    'right',
    ({ right }) => Object.assign(right, { touchArea: { x: -60, y: 0, width: 160, height: 100 } }),
  ],
  ['a neighbour is mirrored onto it', 'right', ({ right }) => Object.assign(right, { scaleX: -1 })],
  ['a neighbour is turned onto it', 'right', ({ right }) => Object.assign(right, { rotation: 90 })],
  [
    'it is clipped away',
    'stage',
    ({ engine, panel }) => {
      const clip = engine.stage.addChild(new engine.Clip());
      clip.setSize(720, 120);
      clip.content.addChild(panel);
    },
  ],
])('a touch on the button "left", if %s, hits the node "%s"', async (_situation, name, arrange) => {
  const stage = await scene();
  arrange(stage);
  expect(stage.engine.hitTest(150, 150).name).toBe(name);
});

test('if a button calls stopPropagation, a tap on the button skips its parent, but still reaches the stage', async () => {
  const { host, right, heard, listen } = await scene();
  listen('tap');
  right.on('tap', (event: StageEvent) => event.stopPropagation());
  host.tap(150, 150);
  host.tap(250, 150);
  expect(heard).toEqual(['tap left', 'tap panel', 'tap stage', 'tap right', 'tap stage']);
});

test('if a finger slides from one button to another, neither button is tapped, but the panel around them is', async () => {
  const { host, heard, listen } = await scene();
  listen('leave', 'tap');
  host.press(150, 150);
  host.move(250, 150);
  host.release(250, 150);
  expect(heard.splice(0)).toEqual(['leave left', 'tap panel', 'tap stage']);
  host.press(150, 150);
  host.move(600, 150);
  expect(heard).toEqual(['leave left', 'leave panel']);
});

test.each<[string, (scene: Scene) => void]>([
  ['it becomes a scroll', ({ engine }) => engine.input.cancelTap()],
  ['the game goes to the background', ({ host }) => host.setForeground(false)],
])('a press ends with one "release" and without a "tap" if %s', async (_situation, interrupt) => {
  const stage = await scene();
  stage.listen('release', 'tap');
  stage.host.press(150, 150);
  interrupt(stage);
  stage.host.release(150, 150);
  expect(stage.heard).toEqual(['release left', 'release panel', 'release stage']);
});
