// In these tests, the player has left the app open, and gained a level on another phone. When they come back to the app, the
// game must restart with the save of the other phone.
import { expect, test } from 'vitest';
import { SCENES } from '../arcade/steps.ts';
import { FLOWS } from '../payout/flows.ts';
import { holdUp, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { START } from '../turtle/steps.ts';
import { askForVideo } from '../videos/steps.ts';
import { putServerCopy, serverCopy } from './steps.ts';

const isRestartRequested = ({ run }: HeadlessPlayer) => run.host.isToStartAnew;

/**
 * Leaves the game, puts a save with one more level on the server, and comes back. The save service takes `delay` ms to report
 * the version of the new save.
 */
async function comeBackAfterOtherPhone(player: HeadlessPlayer, delay = 50): Promise<void> {
  const { host, world, device } = player.run;
  host.setForeground(false);
  await player.advance(500);
  const { version, record } = serverCopy(world, device)!;
  const saveTime = record.saveTime + 1000;
  const lastUploads = { ...record.lastUploads, other: saveTime };
  putServerCopy(world, device, version + 1, { ...record, level: record.level + 1, saveTime, lastUploads });
  player.services.answer('getBigDataVersion.action', { delay }, 1);
  host.setForeground(true);
}

async function startWithUploadedSave() {
  const player = await play({ host: 'android', save: { level: 12 }, switches: { active: '0' } });
  player.game.GameMgr.Inst.SaveData(true);
  await player.advance(500);
  return player;
}

test.each(['LobbyScene', 'WinSign', SCENES.turtle])(
  'the game restarts to load another phone’s progress as soon as the player comes back to %s',
  async place => {
    const player = await startWithUploadedSave();
    await player.open(place);
    await player.advance(1000);
    await comeBackAfterOtherPhone(player);
    await player.advance(1000);
    expect(isRestartRequested(player)).toBe(true);
    expect(player.screen.adsOnScreen).toEqual([]);
    await player.restart();
    expect(player.stored.level).toBe(13);
    await player.advance(500);
    // The game has reported the new level to the backend.
    expect(player.services.player(player.openid).profile.level).toBe(13);
  },
);

test('the game restarts to load another phone’s progress only after the player has closed the open window', async () => {
  const player = await startWithUploadedSave();
  await comeBackAfterOtherPhone(player, 700);
  player.run.host.tap(1, 1);
  await player.open('WinSign');
  await player.advance(3000);
  expect(isRestartRequested(player)).toBe(false);
  player.closeWindows();
  await player.advance(1000);
  expect(isRestartRequested(player)).toBe(true);
});

test.each(['SectScene', 'JudgeScene'])(
  'the game restarts to load another phone’s progress even if the player has just tapped in %s',
  async scene => {
    const player = await startWithUploadedSave();
    await player.open(scene);
    await player.advance(1000);
    await comeBackAfterOtherPhone(player, 1500);
    await player.advance(200);
    player.run.host.tap(1, 1);
    await player.advance(3000);
    expect(isRestartRequested(player)).toBe(true);
  },
);

test('one restart is enough to load the other phone’s save, even if the save arrives slowly', async () => {
  const player = await startWithUploadedSave();
  await comeBackAfterOtherPhone(player);
  player.services.answer('getBigData.action', { delay: 8500 });
  await player.restart({ toLobby: false });
  await player.waitFor('lobbyscene', MINUTE);
  expect(player.stored.level).toBe(13);
});

test('a prize that is not withdrawn yet and a payment whose reply is missing are uploaded when the player leaves', async () => {
  const player = await startWithUploadedSave();
  const { game, run } = player;
  const { data } = game.GameMgr.Inst;
  for (const list of [data.cashPrizes, data.openDraws]) {
    list.push({ kind: 'none', id: 1, yuan: 0.3 } as never);
    run.host.setForeground(false);
    await player.advance(500);
    run.host.setForeground(true);
    await player.advance(500);
  }
  const lists = { cashPrizes: [{ yuan: 0.3 }], openDraws: [{ yuan: 0.3 }] };
  expect(serverCopy(run.world, run.device)?.record).toMatchObject(lists);
});

test('the game restarts to load another phone’s progress only after the player has left the running turtle game', async () => {
  const player = await startWithUploadedSave();
  await player.open(SCENES.turtle);
  await player.advance(3000);
  await player.tap(START, 500);
  await comeBackAfterOtherPhone(player);
  await player.advance(3000);
  expect(isRestartRequested(player)).toBe(false);
  await player.open('LobbyScene');
  await player.advance(1000);
  expect(isRestartRequested(player)).toBe(true);
});

test('the game restarts to load another phone’s progress only after the requested video is over', async () => {
  const player = await startWithUploadedSave();
  await comeBackAfterOtherPhone(player, 700);
  const told = askForVideo(player);
  await player.advance(2500);
  expect(isRestartRequested(player)).toBe(false);
  await player.advance(VIDEO_OVER_MS);
  player.run.host.tap(1, 1);
  player.closeWindows();
  await player.advance(1000);
  expect([told, isRestartRequested(player)]).toEqual([['watched'], true]);
});

test('after a video, the game waits until the player closes the open window before it restarts to load another phone’s progress', async () => {
  const player = await startWithUploadedSave();
  const { host } = player.run;
  // Delay the server's reply by 3 seconds, so that it arrives during the video that starts below.
  await comeBackAfterOtherPhone(player, 3000);
  host.tap(1, 1);
  await player.open('WinSign');
  askForVideo(player);
  await player.advance(100);
  host.setForeground(false);
  await player.advance(VIDEO_OVER_MS);
  host.setForeground(true);
  await player.advance(10_000);
  expect([player.sees('winSign'), isRestartRequested(player)]).toEqual([true, false]);
  player.closeWindows();
  await player.advance(1000);
  expect(isRestartRequested(player)).toBe(true);
});

test('the game restarts to load another phone’s progress only after the reply to a payout has arrived', async () => {
  const flow = FLOWS["the jackpot's prize"];
  const player = await play({ save: { level: 12, ...flow.save } });
  player.services.setPlayer(player.openid, flow.backend!(player.run.world.now()));
  await player.restart();
  player.game.GameMgr.Inst.SaveData(true);
  await player.advance(1000);
  holdUp(player, 'millionCashDraw.action', 1900);
  await flow.take(player);
  // The game sends the request only after an animation.
  await player.waitFor(() => player.run.host.requests.some(({ url }) => url.includes('millionCashDraw')));
  await comeBackAfterOtherPhone(player);
  await player.advance(500);
  expect(isRestartRequested(player)).toBe(false);
  await player.advance(3000);
  player.closeWindows();
  await player.advance(1000);
  expect([wallet(player).length, isRestartRequested(player)]).toEqual([1, true]);
});
