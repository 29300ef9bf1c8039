import { expect, test, vi } from 'vitest';
import { packJson } from '../codec/zip.ts';
import type { Container } from '../pixi.ts';
import { freshEngine } from '../platform/headless/startHeadless.ts';
import type { AnimationData, ArmatureData, BoneTimelineData, SkeletonFile } from './format.ts';

const second = (name: string, arm: Omit<BoneTimelineData, 'name'> = {}): AnimationData => ({
  name,
  duration: 10,
  bone: [{ name: 'arm', ...arm }],
});
const SLIDE = second('slide', {
  translateFrame: [
    { duration: 10, tweenEasing: 0 },
    { duration: 0, x: 100 },
  ],
});

/** Returns a skeleton file. Its figure has an arm, and a hand that is 50 px away from the start of the arm. */
function fileWith(armature: Partial<ArmatureData>): Uint8Array {
  const file: SkeletonFile = {
    atlas: { SubTexture: [{ name: 'hand', x: 0, y: 0, width: 10, height: 10 }] },
    skeleton: {
      frameRate: 10,
      armature: [
        {
          name: 'figure',
          aabb: { x: -20, y: -80, width: 40, height: 80 },
          bone: [{ name: 'arm' }, { name: 'hand', parent: 'arm', transform: { x: 50 } }],
          slot: [{ name: 'hand', parent: 'hand' }],
          skin: [{ slot: [{ name: 'hand', display: [{ name: 'hand' }] }] }],
          animation: [SLIDE, second('rest')],
          ...armature,
        },
      ],
    },
  };
  return packJson(file);
}

async function figure(armature: Partial<ArmatureData> = {}) {
  const files = (url: string) => (url.endsWith('.sk') ? fileWith(armature) : { width: 16, height: 16 });
  const { host, engine } = await freshEngine({ files });
  const failed = vi.fn();
  const stopped = vi.fn();
  const skeleton = engine.stage.addChild(new engine.Skeleton().load('a.sk', undefined, failed));
  skeleton.on('stopped', stopped);
  await host.advance(100);
  const drawnHand = () => {
    (skeleton.onRender as () => void)();
    const { tx, ty } = (skeleton.children[0] as Container).children[0].localTransform;
    return [Math.round(tx) + 0, Math.round(ty) + 0];
  };
  return { host, engine, skeleton, stopped, failed, drawnHand };
}

test('a loaded skeleton plays its first animation in a loop, which never emits "stopped"', async () => {
  const { host, skeleton, stopped } = await figure();
  await host.advance(5000);
  expect([skeleton.animation, skeleton.playing]).toEqual(['slide', true]);
  expect(stopped).not.toHaveBeenCalled();
});

test('an animation ends on time even if the skeleton is not on the stage and its timers are cleared', async () => {
  const { host, engine, skeleton, stopped } = await figure();
  skeleton.removeFromParent();
  skeleton.rate = 0.5;
  skeleton.play('slide');
  engine.timers.clearAll(skeleton);
  await host.advance(1950);
  expect(stopped).not.toHaveBeenCalled();
  await host.advance(50);
  expect(stopped).toHaveBeenCalledOnce();
  await host.advance(5000);
  expect(stopped).toHaveBeenCalledOnce();
});

test.each(['replaced', 'stopped', 'destroyed'] as const)(
  'an animation that is %s before its end does not report an end',
  async how => {
    const { host, skeleton, stopped } = await figure();
    const done = vi.fn();
    skeleton.play('slide', { done });
    await host.advance(500);
    if (how === 'replaced') skeleton.play('rest', { loop: true });
    if (how === 'stopped') skeleton.stop();
    if (how === 'destroyed') skeleton.destroy();
    await host.advance(3000);
    expect(stopped).not.toHaveBeenCalled();
    expect(done).not.toHaveBeenCalled();
  },
);

test('an animation that is restarted whenever it ends repeats without any delay between the repetitions', async () => {
  const { host, skeleton, stopped } = await figure();
  skeleton.on('stopped', () => skeleton.play('slide'));
  skeleton.play('slide');
  await host.advance(10_000);
  expect(stopped).toHaveBeenCalledTimes(10);
});

test('a skeleton keeps its current pose when its animation is stopped, or when the chosen part of the animation ends', async () => {
  const { host, skeleton, drawnHand } = await figure();
  skeleton.play('slide');
  await host.advance(200);
  skeleton.play('slide', { restart: false });
  await host.advance(200);
  skeleton.stop();
  await host.advance(1000);
  expect(drawnHand()).toEqual([90, 0]);
  skeleton.play('slide', { from: 100, to: 300 });
  await host.advance(1000);
  expect(drawnHand()).toEqual([80, 0]);
});

test.each([
  ['the shortest way', { rotate: 270 }, {}, [35, -35]],
  ['clockwise if its key says so', { rotate: 270 }, { clockwise: 1 }, [-35, 35]],
  ['counterclockwise if its key says so', { rotate: 90 }, { clockwise: -1 }, [-35, -35]],
  ['not at all between keys without easing', { rotate: 90 }, { tweenEasing: null }, [50, 0]],
  ['along a curve', { rotate: 90 }, { curve: [1, 0, 1, 0] }, [50, 1]],
])('a bone rotates %s, and its children follow', async (_, to, way, halfway) => {
  const rotateFrame = [
    { duration: 10, tweenEasing: 0, ...way },
    { duration: 0, ...to },
  ];
  const { host, skeleton, drawnHand } = await figure({ animation: [second('turn', { rotateFrame })] });
  skeleton.play(0);
  await host.advance(500);
  expect(drawnHand()).toEqual(halfway);
});

test('the bounds of a skeleton are those in its file, multiplied by its scale', async () => {
  const { skeleton } = await figure();
  skeleton.scale.set(0.5);
  expect(skeleton.boundsInParent()).toEqual({ x: -10, y: -40, width: 20, height: 40 });
});

test.each([
  ['inverse kinematics', { ik: [{}] }],
  ['meshes', { skin: [{ slot: [{ name: 'hand', display: [{ name: 'hand', type: 'mesh' }] }] }] }],
  ['joint key lists', { animation: [second('old', { frame: [] })] }],
])('a skeleton file with %s fails to load, and the error names this feature', async (feature, armature) => {
  const { skeleton, failed } = await figure(armature);
  expect(skeleton.loaded).toBe(false);
  expect(String(failed.mock.calls[0][0])).toContain(`"a.sk": ${feature}`);
});
