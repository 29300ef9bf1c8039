/*
 * Tests in the started game how figures, coins and visual effects are placed, returned and reused.
 * Each test calls `withStand` for a container and the managers, then advances the time so that
 * pictures load or coins fly. Identity checks against the pools show whether an object was really
 * handed out again.
 */
import { expect, test, vi } from 'vitest';
import { play } from '../../../tests/player/play.ts';

/** Starts the game, and adds a container. The middle of the container's lower edge is at (100, 300). */
async function withStand() {
  const player = await play();
  const { Node, Skeleton, stage } = player.run.engine;
  const stand = stage.addChild(new Node());
  stand.setSize(200, 300);
  const { FactoryMgr } = await import('./FactoryMgr.ts');
  const { DropMgr } = await import('./DropMgr.ts');
  const { PoolMgr } = await import('../control/game/PoolMgr.ts');
  const { RoleMgr } = await import('../control/game/RoleMgr.ts');
  // Reads the children anew on each call, so a test also sees figures that were added or replaced
  // since.
  const skeletons = () =>
    stand.children.flatMap(figure => figure.children.filter(child => child instanceof Skeleton));
  return {
    player,
    stand,
    skeletons,
    factory: FactoryMgr.Inst,
    drops: DropMgr.Inst,
    effects: PoolMgr.Inst,
    roles: RoleMgr.Inst,
  };
}

test('a flying coin grows, moves in an arc, and can be reused when its callback runs', async () => {
  const { player, stand, factory, drops } = await withStand();
  // The results are recorded while the callback runs: by then the coin must have left its parent
  // and be back in the pool.
  const onLanded = vi.fn(() => [drop.parent, factory.GetDropBase() === drop]);
  // At this gravity the rise of 50 px takes 0.5 s, and the fall of 200 px 1 s.
  const drop = stand.addChild(drops.GetDrop({ x: 0, y: 100 }, { x: 150, y: 250 }, 50, 400, onLanded));
  // A precision of -1 allows a difference of less than 5 px, because the coin moves in timer steps
  // and not at the exact times below.
  const near = (...values: number[]) => values.map(value => expect.closeTo(value, -1));
  expect(drop.scaleX).toBe(0.1);
  // The whole flight takes 1.5 s, so the coin moves 100 px per second to the side and starts
  // upward at 200. After 0.5 s it is at the top, (50, 50). It reached full size after a quarter of
  // the flight, 0.375 s.
  await player.advance(500);
  expect([drop.x, drop.y, drop.scaleX]).toEqual([...near(50, 50), 1]);
  // At 1.45 s, x is 145 and y is 100 - 290 + 420.5 = 230.5, just before the landing.
  await player.advance(950);
  expect([drop.x, drop.y]).toEqual(near(145, 230));
  expect(onLanded).not.toHaveBeenCalled();

  await player.advance(300);
  expect(onLanded.mock.results.map(({ value }) => value)).toEqual([[null, true]]);
});

test("a figure whose picture is still loading or has failed to load isn't handed out for reuse", async () => {
  const { player, factory, roles } = await withStand();
  player.run.files.broken.add('res/ani/role/role_41.sk');
  const [broken, loading] = [41, 40].map(level => roles.GetCarByLevel(level));
  roles.ReturnCar(broken);
  roles.ReturnCar(loading);
  // Both returned figures are still loading, so the factory builds a new one, which has no level
  // before its `Reset`.
  expect(factory.GetCar().level).toBeUndefined();
  await player.advance(200);
  // Level 40 has loaded by now and is reused. Level 41 never finishes loading, so the second
  // request gets a new figure.
  expect([factory.GetCar().level, factory.GetCar().level]).toEqual([40, undefined]);
});

test("the player's character is placed only once in its container, stands on the lower edge, and changes only with the level", async () => {
  const { player, stand, skeletons, roles } = await withStand();
  const figures = () => skeletons().map(({ url, playing }) => [url, playing]);
  roles.setPlayer(20, stand);
  await player.advance(200);
  roles.setPlayer(20, stand, true);
  await player.advance(200);
  expect(figures()).toEqual([['res/ani/role/role_20.sk', true]]);

  roles.setPlayer(30, stand, true);
  roles.setHero(1, stand);
  await player.advance(200);
  const { skin } = player.game.ConfigMgr.Inst.GetWifeConfigById(1)!;
  // The new level replaces the avatar of level 20 instead of joining it, and the companion stands
  // beside it in the same container.
  expect(figures()).toEqual([
    ['res/ani/role/role_30.sk', false],
    [`res/ani/wife/${skin}.sk`, true],
  ]);
  for (const skeleton of skeletons())
    expect(skeleton.localToStage()).toEqual({ x: expect.closeTo(100), y: expect.closeTo(300) });
});

test('a visual effect that was returned to its pool twice is handed out only once', async () => {
  const { player, effects } = await withStand();
  effects.InitRedBagBoomSke();
  // There is no effect to hand out until its skeleton has loaded.
  expect(effects.getRedBagBoomSke()).toBeUndefined();
  await player.advance(200);
  const burst = effects.getRedBagBoomSke()!;
  burst.play(0);
  effects.returnRedBagBoomSke(burst);
  effects.returnRedBagBoomSke(burst);
  expect([burst.playing, burst.rate]).toEqual([false, 1.2]);
  expect([effects.getRedBagBoomSke() === burst, effects.getRedBagBoomSke() === burst]).toEqual([true, false]);
});

test('a reused tap effect has neither the size nor the listeners of its last use', async () => {
  const { player, effects } = await withStand();
  await player.advance(200);
  const flash = effects.getClickSke()!.on('stopped', vi.fn());
  flash.scale.set(0.5);
  effects.returnClickSke(flash);
  expect([effects.getClickSke() === flash, flash.scaleX, flash.hasListener('stopped')]).toEqual([
    true,
    1,
    false,
  ]);
});
