import { expect, test } from 'vitest';
import { Container, Sprite, Texture, TextureSource } from '../pixi.ts';
import { freshEngine } from '../platform/headless/startHeadless.ts';

test('the bounds of a node depend on its size, scale and pivot, or on its children if it has no size', async () => {
  const { Node } = (await freshEngine()).engine;
  const outer = Object.assign(new Node(), { x: 1000 });
  expect(outer.boundsInParent()).toEqual({ x: 0, y: 0, width: 0, height: 0 });
  const inner = outer.addChild(new Node());
  Object.assign(inner, { scaleX: -2, x: 100, y: 50, pivotX: 10, width: 40, height: 20 });
  expect(inner.scaleX).toBe(-2);
  expect(inner.boundsInParent()).toEqual({ x: 40, y: 50, width: 80, height: 20 });
  expect(outer.boundsInParent()).toEqual({ x: 1040, y: 50, width: 80, height: 20 });
  expect(inner.localToStage(0, 5)).toEqual({ x: 1120, y: 55 });
  expect(inner.stageToLocal(1120, 55)).toEqual({ x: 0, y: 5 });
});

test("the bounds of a node include nodes inside PixiJS's own containers", async () => {
  const { Node } = (await freshEngine()).engine;
  const outer = new Node();
  const inner = outer.addChild(new Container()).addChild(new Node());
  inner.addChild(new Sprite(new Texture({ source: new TextureSource({ width: 30, height: 20 }) })));
  inner.x = 5;
  expect(outer.boundsInParent()).toEqual({ x: 5, y: 0, width: 30, height: 20 });
});

test('the rotation of a node is still in degrees after `replaceChild` has copied it to another node', async () => {
  const { Node } = (await freshEngine()).engine;
  const parent = new Node();
  const [old, fresh] = [parent.addChild(new Node()), new Node()];
  old.angle = 90;
  parent.replaceChild(old, fresh);
  expect([old.rotation, fresh.rotation, fresh.angle]).toEqual([90, 90, 90]);
  expect(fresh.localToStage(1, 0)).toEqual({ x: expect.closeTo(0), y: 1 });
});

test('a node emits "added" and "removed" even off the stage, but not when it only moves to the front', async () => {
  const { Node } = (await freshEngine()).engine;
  const [parent, node] = [new Node(), new Node()];
  const heard: string[] = [];
  for (const type of ['added', 'removed']) node.on(type, () => heard.push(type));
  parent.addChild(node, new Node());
  parent.addChild(node);
  parent.removeChildren();
  node.removeFromParent();
  expect(heard).toEqual(['added', 'removed']);
});

test('a child that moves to the front stays behind a sibling with a higher zIndex', async () => {
  const { Node, stage, hitTest } = (await freshEngine()).engine;
  const [toast, window] = [999_999, 0].map(zIndex =>
    stage.addChild(Object.assign(new Node(), { zIndex, width: 9, height: 9, blocking: true })),
  );
  expect(hitTest(1, 1)).toBe(toast);
  stage.addChild(window);
  expect(hitTest(1, 1)).toBe(toast);
});

test('a picture is as large as its texture until a size is set', async () => {
  const { Picture } = (await freshEngine()).engine;
  const texture = (size: number) => new Texture({ source: new TextureSource({ width: size, height: size }) });
  const picture = new Picture(texture(10));
  picture.texture = texture(20);
  expect(picture.width).toBe(20);
  picture.setSize(50, 60);
  picture.texture = texture(30);
  expect([picture.width, picture.scaleX, picture.getLocalBounds().height]).toEqual([50, 1, 60]);
});

test('a picture shows the file that was requested last, and keeps it if the next one fails', async () => {
  const sizes: Record<string, number> = { slow: 10, cached: 20 };
  const files = (url: string) => (url in sizes ? { width: sizes[url], height: 1 } : undefined);
  const { host, engine } = await freshEngine({ files });
  engine.loader.image('cached');
  await host.advance(50);
  const picture = new engine.Picture();
  picture.load('slow');
  picture.load('cached');
  await host.advance(50);
  picture.load('missing');
  await host.advance(50);
  expect(picture.width).toBe(20);
});
