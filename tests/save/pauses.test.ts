// Some native apps don't hide the page when the player leaves. They only send the game a message, and the page keeps running.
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

test('when the app reports that the player has left, the game uploads all earnings, and a later return does not overwrite another phone’s progress', async () => {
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

test.each(['before', 'after'])(
  'if an app hides the page and also reports that the player leaves, the game uploads only once (report comes %s)',
  async order => {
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
  },
);

test('an ad that sends the game to the background causes an upload, but only a long absence makes the game look for a newer save', async () => {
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

test('after the game was in the background, a touch tells it that the player is back, even if the app does not report it', async () => {
  const { engine, host } = player.run;
  leave();
  await player.advance(1000);
  expect(engine.device.inForeground).toBe(false);
  host.tap(1, 1);
  expect(engine.device.inForeground).toBe(true);
});
