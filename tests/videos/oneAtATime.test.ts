// While a slow video loads, the player can tap on other offers.
import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { atLobby, SHAKE, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { withoutBlessings } from '../player/steps.ts';
import { askForVideo } from './steps.ts';

const DOUBLE_BUTTON = 'winGetCoinDoubleCommon.btn_doubleGet';
const WAIT_TOAST = '上一个视频还未结束，请稍候';

test('while one video is loading, no other video can start, and a message says why', async () => {
  const { player, open } = await atLobby({ save: { level: 20 } });
  withoutBlessings(player);
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.tap('lobbyscene.btn_moreGame.moreGame', 1000);
  await player.tap('lobbyscene.moreGameComp.btn_redBagRain', 1000);
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.tap(DOUBLE_BUTTON);
  expect(player.words).toContain(WAIT_TOAST);
  // The first ad belongs to the button tapped in the lobby before the offer was opened. `others`
  // would hold a second one if the tap on the offer had gone through.
  const [rain, ...others] = player.screen.ads.filter(({ kind }) => kind === 'rewarded');
  expect(others).toEqual([]);

  // The new outcome is meant for later requests. The ad that is already waiting must still be
  // started and finished by hand.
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
] as const)("a video that %s doesn't block other videos forever", async (_, outcome) => {
  const { player, open } = await atLobby();
  player.screen.adOutcomes.rewarded = outcome;
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.tap(DOUBLE_BUTTON);
  player.screen.adOutcomes.rewarded = 'watched';
  // One wait serves both rows: the game has to give up on a video that never starts as well as on
  // one that starts but never ends.
  await player.advance(125_000);
  await player.tap(DOUBLE_BUTTON, VIDEO_OVER_MS);
  expect(player.text('winGetCoin.t_count')).toBe('200');
});

test('while one video is playing, no other can start, even if an earlier, delayed video ends in the meantime', async () => {
  const { player } = await atLobby();
  const ads = () => player.screen.ads.length;
  // Refuse the first ad id that the game tries. The first video then has another id than the second one, so that their messages
  // can be told apart.
  let firstUnit: string | undefined;
  player.screen.adOutcomes.rewarded = code => {
    firstUnit ??= code;
    return code === firstUnit ? 'none' : 'waiting';
  };
  askForVideo(player);
  await player.advance(61_000);
  // From now on the id refused before is accepted too, so the second video can get it.
  player.screen.adOutcomes.rewarded = 'waiting';
  askForVideo(player);
  await player.advance(50_000);
  const [late, current] = player.screen.ads;
  current.start();
  // The current video started 50 s after its request and has now played for 20 s. That makes 70 s
  // since the request, more than the minute after which a video that is still loading gives way to
  // another.
  await player.advance(20_000);
  late.start();
  late.finish();
  await player.advance(100);
  askForVideo(player);
  await player.advance(1000);
  // The third request was turned down. The end of the late video must not free the place that the
  // current one holds.
  expect(ads()).toBe(2);
  current.finish();
  await player.advance(100);
  askForVideo(player);
  await player.advance(1000);
  expect(ads()).toBe(3);
});

test('if another video is already loading, the red packet for a new level opens without a video', async () => {
  const { player, open } = await atLobby({ save: { level: 20 } });
  player.screen.adOutcomes.rewarded = 'waiting';
  // No callback is needed here, since this video only has to keep the place occupied.
  player.game.QJCommonMgr.Inst.playVideo({ id: 301 });
  await open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
  await player.tap('winGetRedBag', 2000);
  expect(player.sees('winHasGetRedBag')).toBe(true);
  expect(player.screen.ads.map(({ kind }) => kind)).not.toContain('fullScreen');
});

test('if no ad network has a video, a message says so, and the offer stays open', async () => {
  const { player, open } = await atLobby();
  player.screen.adOutcomes.rewarded = 'none';
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.tap(DOUBLE_BUTTON);
  expect(player.words).toContain('暂无可观看视频，请稍后再来');
  player.screen.adOutcomes.rewarded = 'watched';
  // The same button works again without reopening the offer, which shows that the refusal neither
  // closed it nor left it blocked.
  await player.tap(DOUBLE_BUTTON, VIDEO_OVER_MS);
  expect(player.text('winGetCoin.t_count')).toBe('200');
});

test('a double tap on an offer requests only one video, and shows no message about another one', async () => {
  const { player, open } = await atLobby();
  player.screen.adOutcomes.rewarded = 'waiting';
  await open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  await player.doubleTap(DOUBLE_BUTTON);
  expect(player.screen.ads.filter(({ kind }) => kind === 'rewarded')).toHaveLength(1);
  // The second tap of the pair is dropped silently. A separate tap a second later does get the
  // message, so the silence is limited to quick repeats.
  expect(player.words).not.toContain(WAIT_TOAST);
  await player.advance(1000);
  await player.tap(DOUBLE_BUTTON);
  expect(player.words).toContain(WAIT_TOAST);
});
