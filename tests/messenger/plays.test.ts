import { describe, expect, test } from 'vitest';
import type { AdOutcome } from '../../hosts/shell/ScriptedScreen.ts';
import { MessengerAudio } from '../../src/engine/platform/messenger/MessengerAudio.ts';
import { Packages } from '../../src/engine/platform/messenger/Packages.ts';
import { EnumFBTaskID } from '../../src/game/def/EnumFBTaskID.ts';
import { collector } from '../blessings/steps.ts';
import { packingList } from '../doubles/installMessenger.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice } from '../player/World.ts';
import { askForVideo, watchVideo } from '../videos/steps.ts';
import { openComplaintForm } from './complaintForm.ts';

const inMessenger = (options: PlayOptions = {}) =>
  play({ host: 'messenger', save: { level: 3 }, ...options });
const musicOf = ({ run }: HeadlessPlayer) => [...run.messenger!.players].find(player => player.loop)!;

describe('the login', () => {
  test("the player logs in with the messenger's account, which needs no binding, and keeps their level after a restart", async () => {
    const player = await inMessenger({ save: { level: 3, currency: { Coin: 5_000_000 } } });
    const { openid } = player.run.device.phone.user;
    await player.tap('lobbyscene.btn_LevelUp');
    await player.restart();
    expect([player.openid, player.game.GameMgr.Inst.level]).toEqual([openid, 4]);

    const { askToBind } = await import('../../src/game/control/game/payout/binding.ts');
    expect(askToBind({})).toBe(false);
    expect(player.windows).toEqual([]);
  });

  test('if the login fails several times in a row, the player sees only one error dialog', async () => {
    const player = await inMessenger({
      toLobby: false,
      before: ({ messenger }) => Object.assign(messenger!, { loginFailures: 9 }),
    });
    await player.waitFor('lobbyscene');
    expect(player.screen.modals).toMatchObject([{ content: '登陆失败，请重试(fail login)' }]);
    expect(player.screen.toasts).toContain('登陆失败，5秒后尝试重新进入游戏');

    player.run.messenger!.show({ query: { type: 'link', adid: '7' } });
    await player.advance(200);
    expect(player.services.requests('linkIn.action')).toHaveLength(1);
  });

  test('while the login service is down, further login attempts send no reports to the log', async () => {
    const player = await inMessenger({
      toLobby: false,
      before: ({ services }) => services.answer('login', { status: 500 }),
    });
    await player.advance(MINUTE);
    player.services.clearRequests();
    await player.advance(MINUTE);
    expect(player.services.requests('log')).toEqual([]);
    player.services.lift();
    await player.waitFor('lobbyscene');
    expect(player.services.requests('newUser.action')).toMatchObject([
      { params: { stepid: '4', param1: '1' } },
    ]);
  });

  test('a login that begins without a network reports all its steps to the log later', async () => {
    const player = await inMessenger({
      toLobby: false,
      before: ({ messenger }) => messenger!.setNetwork('none'),
    });
    await player.advance(20_000);
    player.run.messenger!.setNetwork('wifi');
    await player.waitFor('lobbyscene', MINUTE);
    const steps = player.services.requests('newUser.action').map(({ params }) => params.stepid);
    expect(steps).toEqual(['1', '2', '3', '4']);
  });

  test("a player who logs in through a friend's link becomes that friend's pupil", async () => {
    const master = await inMessenger();
    const { query } = master.run.messenger!.menuShare!();
    const { world } = master.run;
    const friend = await inMessenger({ world, device: newDevice(), launchQuery: query });
    await friend.advance(500);
    expect(friend.game.GameMgr.Inst.serverdata.Teacher).toBe(master.openid);
  });
});

test("videos and invitations don't wait for log reports that nobody answers", async () => {
  const master = await inMessenger();
  const { query } = master.run.messenger!.menuShare!();
  master.services.answer('log', 'nothing');
  const friend = await inMessenger({ world: master.run.world, device: newDevice(), launchQuery: query });
  const told = await watchVideo(friend);
  const { invitations } = friend.services.player(friend.openid);
  expect([told, invitations]).toMatchObject([['watched'], [{ inviter: master.openid }]]);
});

test('a video is logged only once, even if the replies of the log service are lost', async () => {
  const player = await inMessenger();
  for (const service of ['log', 'video-time']) player.services.answer(service, { gateway: 504 });
  await watchVideo(player);
  await player.advance(5000);
  expect([player.reports(999332).length, player.services.requests('video-time').length]).toEqual([1, 1]);
});

test.each<[AdOutcome, string]>([
  ['watched', 'watched'],
  ['tapped', 'watched'],
  ['skipped', 'skipped'],
  ['none', 'failed'],
])('in the messenger, a video with the outcome "%s" counts as %s', async (outcome, told) => {
  const player = await inMessenger();
  player.screen.adOutcomes.rewarded = outcome;
  expect(await watchVideo(player)).toEqual([told]);
});

test('a video pays once, however often the messenger reports that it was closed', async () => {
  const player = await inMessenger();
  const told = askForVideo(player);
  await player.advance(VIDEO_OVER_MS);
  player.screen.ads.find(ad => ad.kind === 'rewarded')!.tell('close');
  await player.advance(200);
  expect(told).toEqual(['watched']);
  expect(player.reports(999332)).toEqual(['rewarded-topon-1 1_301_0']);
});

test.each([
  ['WinGetCoin', 'winGetCoin.btn_sure'],
  ['WinGetCoinDouble', 'winGetCoinDouble.btn_get'],
])('the banner ad of %s lies below the last button, and disappears with the window', async (name, button) => {
  const player = await inMessenger();
  await player.open(name, { value: 100 });
  await player.waitFor(() => player.canTap(button));
  const [banner] = player.screen.adsOnScreen;
  const { y, height } = player.find(button).stageBounds();
  expect(banner.kind).toBe('banner');
  expect(y + height).toBeLessThan(banner.top);
  await player.tap(button, 1000);
  player.closeWindows();
  await player.advance(500);
  expect(player.screen.adsOnScreen).toEqual([]);
});

test("even the tallest banner ad doesn't cover the buttons of large windows", async () => {
  const player = await inMessenger({ save: { level: 14, wifes: [{ id: 1, getLevel: 3 }] } });
  for (const [name, button] of [
    ['WinSpinTable', 'winSpinTable.spin_ui.btn_turn'],
    ['WinAllServerAwardActive', 'SuperRewardMain.btn_lottery'],
    ['WinWife', 'WinWife.btn_draw'],
  ]) {
    await player.open(name);
    await player.advance(1000);
    const { y, height } = player.find(button).stageBounds();
    expect(y + height).toBeLessThanOrEqual(player.screen.adsOnScreen[0].top);
    player.closeWindows();
    await player.advance(500);
  }
});

test('an open banner ad moves up when the height of the screen shrinks', async () => {
  const player = await inMessenger();
  const { hardware, events } = player.run.messenger!;
  await player.open('WinSpinTable');
  const [{ top }] = player.screen.adsOnScreen;
  hardware.screen.screenHeight -= 100;
  events.resize.send();
  await player.advance(500);
  expect(player.screen.adsOnScreen.map(ad => ad.top < top)).toEqual([true]);
});

test('the game can make the music quieter while it plays', async () => {
  const player = await inMessenger();
  player.game.qj_common.sound.setMusicVolume(0.1);
  const { src, isPlaying, volume } = musicOf(player);
  expect([src, isPlaying, volume]).toEqual(['res/sound/bgm.mp3', true, 0.1]);
});

test('the music goes on after a video, even if the messenger does not report the end of the interruption', async () => {
  const player = await inMessenger({
    before({ host, messenger }) {
      const api = { ...messenger!.api, onAudioInterruptionEnd: undefined };
      Object.assign(host, { audio: new MessengerAudio(api, new Packages(api, packingList)) });
    },
  });
  await player.advance(1000);
  await watchVideo(player);
  await player.advance(1000);
  expect(musicOf(player).isPlaying).toBe(true);
});

test('in the messenger, the reward for all blessings tasks can be claimed without trying other apps, which is impossible there', async () => {
  const { all, invite, video } = EnumFBTaskID;
  const dailyFBTaskGetCounts = [invite, video].map(taskId => ({ taskId, getCount: 1 }));
  const player = await collector({ dailyFBTaskGetCounts }, { host: 'messenger' });
  expect(player.game.ActiveMgr.Inst.claimableTasks()).toEqual([all]);
});

test("a complaint can include screenshots from the messenger's album, but only as many as there are slots", async () => {
  const player = await inMessenger();
  const { messenger, engine } = player.run;
  const form = await openComplaintForm(player);
  const slots = () => form.nodes().filter(node => node.width === 156 && !(node instanceof engine.Picture));
  const filled = () => slots().map(slot => slot.children.some(child => child instanceof engine.Picture));
  await form.tap('其他');
  await form.tapAt(100, 830);
  expect(filled()).toEqual([true, true, false]);
  messenger!.album.push('res/rankicon/3.jpg', 'res/rankicon/4.jpg');
  await form.tapAt(432, 830);
  expect(filled()).toEqual([true, true, true, true]);

  await form.describe('打不开');
  await form.tap('提交');
  expect(player.reports(-91)).toEqual(['打不开 其他']);
  expect(player.screen.toasts).toEqual(['投诉成功']);
});

test.each([
  [780, 1560],
  [480, 1280],
])('on a messenger screen of 360 x %i, the loading scene is %i px high', async (screen, height) => {
  const player = await inMessenger({
    toLobby: false,
    before: ({ messenger, services }) => {
      messenger!.hardware.screen.screenHeight = screen;
      services.answer('vrkLogin.action', 'nothing');
    },
  });
  await player.waitFor('loadingscene');
  expect(player.find('loadingscene').height).toBe(height);
});
