// A shell may let its page run on when the player leaves, and tell it so in words alone.
import { beforeEach, expect, test } from 'vitest';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice } from '../player/World.ts';
import { askForVideo } from '../videos/steps.ts';
import { gainLevels, serverCopy, UPLOAD } from './steps.ts';

let player: HeadlessPlayer;
const leave = () => player.run.shell!.toBackground();
const comeBack = () => player.run.shell!.toForeground();
const countRequests = () =>
  [UPLOAD, 'getBigDataVersion.action'].map(action => player.services.requests(action).length);

beforeEach(async () => {
  player = await play({ host: 'android', save: { level: 5 } });
  await gainLevels(player, 1);
  player.game.GameDataMgr.Inst.AddRedBag(5);
  player.services.clearRequests();
});

test('who is told to have left finds what he has earned on his other phone, and takes nothing from it when he is back', async () => {
  const { run, game } = player;
  leave();
  await player.advance(500);
  await player.restart({ device: newDevice(run.device.phone.user) });
  player.game.GameDataMgr.Inst.AddRedBag(7);
  await gainLevels(player, 1);
  expect(player.stored.currency.RedBag).toBe(12);

  run.shell!.toForeground();
  await run.host.advance(1000);
  game.GameDataMgr.Inst.AddCoin(100);
  run.shell!.toBackground();
  await run.host.advance(1000);
  expect(serverCopy(run.world, run.device)!.record).toMatchObject({ level: 7, currency: { RedBag: 12 } });
});

test.each(['before', 'after'])('a shell that says so %s it hides the page is heard once', async order => {
  const { host } = player.run;
  const steps = [
    [leave, () => host.setForeground(false)],
    [comeBack, () => host.setForeground(true)],
  ];
  for (const [say, turn] of steps) {
    for (const step of order === 'before' ? [say, turn] : [turn, say]) {
      step();
      await player.advance(300);
    }
    await player.advance(1000);
  }
  expect(countRequests()).toEqual([1, 1]);
});

test('an ad that pauses the shell uploads what he has earned, but asks the save service nothing, unless he stays away', async () => {
  for (const [awayMs, requests] of [
    [VIDEO_OVER_MS, [1, 0]],
    [2 * MINUTE, [1, 1]],
  ] as const) {
    askForVideo(player);
    await player.advance(100);
    leave();
    await player.advance(awayMs);
    comeBack();
    await player.advance(1000);
    expect(countRequests()).toEqual(requests);
  }
});

test('who touches the game is back, though the shell never says so', async () => {
  const { engine, host } = player.run;
  leave();
  await player.advance(1000);
  expect(engine.device.inForeground).toBe(false);
  host.tap(1, 1);
  expect(engine.device.inForeground).toBe(true);
});
