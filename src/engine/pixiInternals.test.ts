import * as pixi from 'pixi.js';
import { expect, test, vi } from 'vitest';
import {
  isKeptIn,
  keptPicturesOf,
  lastUseOf,
  matricesToTarget,
  noteNewTransform,
  onRenderTargetSwitch,
  sortBeforeNextFrame,
} from './pixiInternals.ts';

// PixiJS needs these globals of a browser as soon as it is imported.
vi.hoisted(() => {
  vi.stubGlobal('navigator', { userAgent: '' });
  vi.stubGlobal('requestAnimationFrame', () => 0);
});

const [WIDTH, HEIGHT] = [8, 4];

/** Starts PixiJS's real renderer with a fake graphics card, which accepts every call and draws nothing. */
async function initRenderer() {
  const isConstant = (name: unknown) => /^[A-Z]/.test(String(name));
  const context = new Proxy({}, { get: (_, name) => (isConstant(name) ? name : () => ({ stencil: true })) });
  const createCanvas = () => ({ getContext: () => context, addEventListener() {}, style: {} });
  const adapter = { ...pixi.DOMAdapter.get(), createCanvas, getWebGLRenderingContext: () => Object };
  pixi.DOMAdapter.set(adapter as never);
  const renderer = new pixi.WebGLRenderer();
  const canvas = createCanvas() as never;
  await renderer.init({ canvas, width: WIDTH, height: HEIGHT, skipExtensionImports: true });
  return renderer;
}

test('the renderer tells which pictures are on the graphics card, in which texture, and when they were last used', async () => {
  const renderer = await initRenderer();
  const source = new pixi.TextureSource({ width: 1, height: 1 });
  const sprite = new pixi.Sprite(new pixi.Texture({ source }));
  renderer.render({ container: sprite });
  const texture = renderer.texture.getGlSource(source);
  expect(keptPicturesOf(renderer)).toContain(source);
  expect(isKeptIn(texture, source)).toBe(true);
  expect(lastUseOf(source)).toBe(renderer.gc.now);
  source.unload();
  expect(isKeptIn(texture, source)).toBe(false);
});

test('the renderer reports the surface that it draws on, and converts stage positions to positions on this surface', async () => {
  const renderer = await initRenderer();
  const corners: object[] = [];
  const noteCorners = () => {
    const way = new pixi.Matrix();
    for (const matrix of matricesToTarget(renderer)) way.prepend(matrix);
    corners.push(way.apply({ x: 0, y: 0 }), way.apply({ x: WIDTH, y: HEIGHT }));
  };
  const steps: unknown[] = [];
  onRenderTargetSwitch(
    renderer,
    () => steps.push('before'),
    target => steps.push(target),
  );
  renderer.render({ container: new pixi.RenderContainer(noteCorners) });
  expect(corners).toEqual([
    { x: -1, y: 1 },
    { x: 1, y: -1 },
  ]);
  expect(steps).toEqual(['before', renderer.renderTarget.rootRenderTarget]);
});

test('after the renderer is told about a moved or reordered object, the next frame shows it at its new place', async () => {
  const renderer = await initRenderer();
  const stage = new pixi.Container({ sortableChildren: true });
  const upper = stage.addChild(new pixi.Container({ zIndex: 1 }));
  const lower = stage.addChild(Object.assign(new pixi.Container(), { updateLocalTransform() {} }));
  renderer.render({ container: stage });
  expect(stage.children).toEqual([lower, upper]);

  lower.localTransform.translate(3, 0);
  noteNewTransform(lower);
  stage.addChild(lower);
  sortBeforeNextFrame(stage);
  renderer.render({ container: stage });
  expect(lower.groupTransform.tx).toBe(3);
  expect(stage.children).toEqual([lower, upper]);
});
