/*
 * Checks the debug drawing through `EngineUtility`, with a plain `Set` standing for the 3D scene.
 * `drawIntoScene` starts a fresh engine, draws the axes of one matrix and one box, and returns
 * what the scene then holds.
 */
import { expect, test } from 'vitest';
import { freshEngine } from '../../engine/platform/headless/startHeadless.ts';
import type { DebugLines, DebugMesh } from './DebugDraw3D.ts';

const at = (x: number, y: number, z: number) => ({ x, y, z });

async function drawIntoScene(isDebug: boolean) {
  await freshEngine();
  const { EngineUtility } = await import('../index.ts');
  const scene = new Set<DebugLines | DebugMesh>();
  EngineUtility.bIsDebug = isDebug;
  EngineUtility.onSetScene3D({
    addChild: child => scene.add(child),
    removeChild: child => scene.delete(child),
  });
  // The numbers are in column order, so the last four give the origin (1, 2, 3). The x axis (4, 0,
  // 0) is brought to length 2 and ends at (3, 2, 3).
  EngineUtility.renderMatrix([4, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 1, 2, 3, 1], 2);
  EngineUtility.showDebugBox(true, at(4, 0, 0), at(0, 2, 6), false);
  return { EngineUtility, scene };
}

test('`endUpdate` removes all debug lines, and `showDebugBall(false)` removes all debug shapes', async () => {
  const { EngineUtility, scene } = await drawIntoScene(true);
  expect([...scene]).toMatchObject([
    {
      lines: [
        { from: at(1, 2, 3), to: at(3, 2, 3) },
        { to: at(1, 4, 3) },
        { to: at(1, 2, 5), toColor: [0, 0, 1, 1] },
      ],
    },
    { kind: 'box', position: at(2, 1, 3), size: at(4, 2, 6), depthTest: 'always' },
  ]);
  EngineUtility.endUpdate();
  EngineUtility.showDebugBall(false, at(0, 0, 0));
  // The object for the lines stays in the scene with an empty list, while the box is removed.
  expect([[...scene], EngineUtility.debugMeshList]).toMatchObject([[{ lines: [] }], []]);
});

test('outside debug mode, no debug shapes are drawn', async () => {
  const { EngineUtility, scene } = await drawIntoScene(false);
  expect([scene.size, EngineUtility.debugMeshList.length]).toEqual([0, 0]);
});
