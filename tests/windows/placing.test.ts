import { expect, test, vi } from 'vitest';
import type { Node } from '../../src/engine/index.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';

const [LOW, HIGH] = [1280, 1560];
const SCENES = [
  'CattleScene',
  'GarageScene',
  'HoodleScene',
  'JudgeScene',
  'RedBagRainScene',
  'SectScene',
  'TurtleScene',
];

/** Returns the place and size of everything visible in the current scene, including animations. */
function placesIn(player: HeadlessPlayer): string[] {
  const { game, run } = player;
  const list = (node: Node, path: string): string[] => {
    const { x, y } = node.getGlobalPosition();
    const inner = node.children.filter(child => child instanceof run.engine.Node);
    const own = `${path} ${[x, y, node.width, node.height].map(Math.round)}`;
    return node.visible ? [own, ...inner.flatMap((child, index) => list(child, `${path}.${index}`))] : [];
  };
  return list(game.ViewMgr.Inst.currentScene!.view.displayObject, '');
}

/**
 * Opens each scene twice: first on a stage of `firstHeight`, then on the high stage. Returns the places of all objects at the
 * second opening, by scene.
 */
async function visit(firstHeight: number) {
  vi.spyOn(Math, 'random').mockReturnValue(0.3);
  const player = await play({ save: { level: 14, sect_belong: 1 }, stageHeight: firstHeight });
  const places: Record<string, string[]> = {};
  for (const scene of SCENES) {
    player.run.host.resize(firstHeight);
    await player.open(scene);
    await player.open('LobbyScene');
    player.run.host.resize(HIGH);
    await player.open(scene);
    places[scene] = placesIn(player);
    await player.open('LobbyScene');
  }
  return places;
}

test('a scene fits a tall screen, even if the player first opened the scene on a shorter screen', async () => {
  expect(await visit(LOW)).toEqual(await visit(HIGH));
});
