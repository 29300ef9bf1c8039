import { expect, test, vi } from 'vitest';
import type { Node } from '../../src/engine/index.ts';
import type * as UI from '../../src/ui/index.ts';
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

test('the version number at the top of the screen covers no button of a scene', async () => {
  const player = await play({ save: { level: 14, sect_belong: 1 } });
  const { stage, Text } = player.run.engine;
  const { Component } = await import('../../src/ui/index.ts');
  const label = stage.children.find(child => child instanceof Text)!;
  const coveredIn = (parent: UI.Component): string[] =>
    parent.children.flatMap(child => {
      if (!(child instanceof Component)) return [];
      const { x, y, width } = child.stageBounds();
      // Leave out invisible tap areas, which have no children, and covers of the whole stage.
      const isButton = child.displayObject.blocking && child.numChildren > 0 && width < stage.width / 2;
      const isCovered = isButton && y < label.height && x + width > label.x;
      return [...(isCovered ? [child.name] : []), ...coveredIn(child)];
    });
  const covered: string[] = [];
  for (const scene of [...SCENES, 'GetWifeScene']) {
    await player.open(scene);
    covered.push(...coveredIn(player.game.ViewMgr.Inst.currentScene!.view));
  }
  expect(covered).toEqual([]);
});
