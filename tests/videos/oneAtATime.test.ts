// The player may tap anything while a slow ad loads.
import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { atLobby, SHAKE, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { withoutBlessings } from '../player/steps.ts';
import { askForVideo } from './steps.ts';

const DOUBLE_BUTTON = 'winGetCoinDoubleCommon.btn_doubleGet';
const WAIT_TOAST = '上一个视频还未结束，请稍候';

test('while one video is on its way no other begins, and the player reads why', async () => {
  const { player, open } = await atLobby({ save: { level: 20 } });
  withoutBlessings(player);
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.tap('lobbyscene.btn_moreGame.moreGame', 1000);
  await player.tap('lobbyscene.moreGameComp.btn_redBagRain', 1000);
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.tap(DOUBLE_BUTTON);
  expect(player.words).toContain(WAIT_TOAST);
  const [rain, ...others] = player.screen.ads.filter(({ kind }) => kind === 'rewarded');
  expect(others).toEqual([]);

  player.screen.adOutcomes.rewarded = 'watched';
  rain.start();
  rain.finish();
  await player.advance(100);
  expect(player.stored.isRedBagRainPaid).toBe(true);
  await player.tap(DOUBLE_BUTTON, VIDEO_OVER_MS);
  expect(player.text('winGetCoin.t_count')).toBe('200');
});

test.each([
  ['says nothing', 'waiting'],
  ['starts and then says nothing', 'silent'],
] as const)('an ad that %s does not keep the player from others for ever', async (_, outcome) => {
  const { player, open } = await atLobby();
  player.screen.adOutcomes.rewarded = outcome;
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.tap(DOUBLE_BUTTON);
  player.screen.adOutcomes.rewarded = 'watched';
  await player.advance(125_000);
  await player.tap(DOUBLE_BUTTON, VIDEO_OVER_MS);
  expect(player.text('winGetCoin.t_count')).toBe('200');
});

test('a video counts as on its way from its start on, whatever one that was given up does', async () => {
  const { player } = await atLobby();
  const ads = () => player.screen.ads.length;
  // The two come from different units, or the shell would take the one for the other.
  let firstUnit: string | undefined;
  player.screen.adOutcomes.rewarded = code => {
    firstUnit ??= code;
    return code === firstUnit ? 'none' : 'waiting';
  };
  askForVideo(player);
  await player.advance(61_000);
  player.screen.adOutcomes.rewarded = 'waiting';
  askForVideo(player);
  await player.advance(50_000);
  const [late, current] = player.screen.ads;
  current.start();
  await player.advance(20_000);
  late.start();
  late.finish();
  await player.advance(100);
  askForVideo(player);
  await player.advance(1000);
  expect(ads()).toBe(2);
  current.finish();
  await player.advance(100);
  askForVideo(player);
  await player.advance(1000);
  expect(ads()).toBe(3);
});

test('a packet of a new level opens without its video while another is on its way', async () => {
  const { player, open } = await atLobby({ save: { level: 20 } });
  player.screen.adOutcomes.rewarded = 'waiting';
  player.game.QJCommonMgr.Inst.playVideo({ id: 301 });
  await open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
  await player.tap('winGetRedBag', 2000);
  expect(player.sees('winHasGetRedBag')).toBe(true);
  expect(player.screen.ads.map(({ kind }) => kind)).not.toContain('fullScreen');
});

test('a player who asks for a video while no network has one reads so, and the offer stands', async () => {
  const { player, open } = await atLobby();
  player.screen.adOutcomes.rewarded = 'none';
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.tap(DOUBLE_BUTTON);
  expect(player.words).toContain('暂无可观看视频，请稍后再来');
  player.screen.adOutcomes.rewarded = 'watched';
  await player.tap(DOUBLE_BUTTON, VIDEO_OVER_MS);
  expect(player.text('winGetCoin.t_count')).toBe('200');
});

test('a double tap on an offer asks for one video, and tells of no other', async () => {
  const { player, open } = await atLobby();
  player.screen.adOutcomes.rewarded = 'waiting';
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.doubleTap(DOUBLE_BUTTON);
  expect(player.screen.ads.filter(({ kind }) => kind === 'rewarded')).toHaveLength(1);
  expect(player.words).not.toContain(WAIT_TOAST);
  await player.advance(1000);
  await player.tap(DOUBLE_BUTTON);
  expect(player.words).toContain(WAIT_TOAST);
});
