import { expect, test, vi } from 'vitest';
import type { OpenInterstitialType } from '../../src/game/def/OpenInterstitialType.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { DAY } from '../player/time.ts';

const [LOBBY, REWARD, SURE, RAIN]: OpenInterstitialType[] = [1, 2, 3, 4];
const ALWAYS_ONE = { chaping_reta: '2,100,0' };

async function playWithAdTag(tag: number, options: PlayOptions): Promise<HeadlessPlayer> {
  const player = await play(options);
  vi.spyOn(player.game.qj_common.tovik, 'getADTag').mockResolvedValue(tag);
  // Wait until the ads that the lobby itself requests are over.
  await player.advance(3000);
  return player;
}

/**
 * Tells the game about `occasions` for an ad, such as a reward. Returns the delay of each ad that the game then shows, in ms.
 */
async function interstitialsAfter(
  player: HeadlessPlayer,
  ...occasions: OpenInterstitialType[]
): Promise<number[]> {
  const { clock } = player.run.engine;
  const asked = clock.now;
  const times: number[] = [];
  vi.spyOn(player.game.qj_common.rule_interstitial, 'show').mockImplementation(request => {
    times.push(clock.now - asked);
    request?.end?.();
  });
  for (const occasion of occasions) player.game.QJCommonMgr.Inst.showInterstitial(occasion);
  await player.advance(10_000);
  return times;
}

test.each([
  [null, 1, 0, 0],
  [null, 1, 1, 1],
  ['1,5,2', 4, 2, 0],
  ['1,5,2', 5, 1, 0],
  ['1,5,2', 5, 2, 1],
])(
  'a player sees interstitial ads only after reaching the required level and number of videos today (setting: %s, level: %i, videos: %i, ads: %i)',
  async (ad_late, level, videosToday, shown) => {
    const player = await playWithAdTag(1, { save: { level }, switches: { ...ALWAYS_ONE, ad_late } });
    player.game.GameDataMgr.Inst.setDailyPlayVideoCount(videosToday);
    expect(await interstitialsAfter(player, REWARD)).toHaveLength(shown);
  },
);

test('the ad settings can spare players from interstitial ads on the day on which they register', async () => {
  const player = await playWithAdTag(1, { switches: { ...ALWAYS_ONE, ad_late: '0,1,0' } });
  expect(await interstitialsAfter(player, REWARD, RAIN)).toEqual([]);
  await player.restart({ awayMs: DAY });
  await player.advance(3000);
  expect(await interstitialsAfter(player, REWARD)).toHaveLength(1);
});

// Each delay is 3 to 4 s long. The delay of a second ad begins when the first one has closed. Here, ads close at once.
const FIRST = [3000, 4000];
const SECOND = [6000, 8000];

test.each<[tag: number, string, occasions: OpenInterstitialType[], delays: number[][]]>([
  [1, 'one offered reward', [REWARD], [FIRST, SECOND]],
  [1, 'a pair of offered rewards', [REWARD, REWARD], [FIRST, FIRST, SECOND, SECOND]],
  [1, 'one credited reward', [SURE], []],
  [1, 'one visit to the lobby', [LOBBY], []],
  [1, 'one rain of red packets', [RAIN], [[8000, 9000]]],
  [3, 'one offered reward', [REWARD], [FIRST]],
])(
  'in the group of players with ad tag %i, %s brings interstitial ads at the right times',
  async (tag, _, occasions, delays) => {
    const switches = {
      ad_late: '1,1,0',
      chaping_time: '3000,4000',
      chaping_reta: '2,100,100;3,0,100',
      chaping_reta_3: '2,100,0',
    };
    const player = await playWithAdTag(tag, { switches });
    const times = await interstitialsAfter(player, ...occasions);
    expect(times).toHaveLength(delays.length);
    const isOutside = (time: number, [from, to]: number[]) => time < from || time > to + 50;
    expect(times.filter((time, nth) => isOutside(time, delays[nth]))).toEqual([]);
  },
);

test("if the player's ad tag (their group) is unknown, interstitial ads appear with the game's default frequency", async () => {
  const player = await play({
    switches: { ...ALWAYS_ONE, forceVideoConfig: '0,1;1,1' },
    save: { curForceVideoFuncCount: 5 },
  });
  const gateway = player.game.QJCommonMgr.Inst;
  vi.spyOn(player.game.qj_common.tovik, 'getADTag').mockRejectedValue(new Error('No tag.'));
  const startVideo = vi.fn();
  await gateway.checkForceShowVideo(startVideo);
  expect(startVideo).not.toHaveBeenCalled();
  expect((await gateway.chapingRetaConfig()).join(';')).toBe('1,35,50;2,40,70;3,50,90');
});

test.each([
  {
    often: 'every third time for players with ad tag 3',
    tag: 3,
    counts: true,
    offers: 'plain plain forced plain plain forced',
  },
  {
    often: 'never for offers that the game does not count',
    tag: 3,
    counts: false,
    offers: 'plain plain plain plain plain plain',
  },
  {
    often: 'never for players with ad tag 4',
    tag: 4,
    counts: true,
    offers: 'plain plain plain plain plain plain',
  },
])(
  'the settings decide how often the video of an offer starts without a tap: $often',
  async ({ tag, counts, offers }) => {
    const player = await playWithAdTag(tag, { switches: { forceVideoConfig: '3,2' } });
    const seen: string[] = [];
    while (seen.length < 6) {
      const startVideo = vi.fn();
      await player.game.QJCommonMgr.Inst.checkForceShowVideo(startVideo, counts);
      seen.push(startVideo.mock.calls.length > 0 ? 'forced' : 'plain');
    }
    expect(seen.join(' ')).toBe(offers);
  },
);

test('rewards that were taken without a video before a restart still count toward the next forced video', async () => {
  const player = await playWithAdTag(3, {
    switches: { forceVideoConfig: '3,2' },
    save: { curForceVideoFuncCount: 1 },
  });
  const startVideo = vi.fn();
  player.game.QJCommonMgr.Inst.addForceVideoCount();
  await player.game.QJCommonMgr.Inst.checkForceShowVideo(startVideo, false);
  expect(startVideo).toHaveBeenCalledOnce();
  expect(player.stored.curForceVideoFuncCount).toBe(0);
});

test.each([
  { offer: 'an offer with a voice', guide_video: '1,0,0', volume: 0.1 },
  { offer: 'an offer without a voice', guide_video: null, volume: 1 },
])('during $offer, the music plays at volume $volume', async ({ guide_video, volume }) => {
  const player = await play({ switches: { guide_video } });
  player.game.QJCommonMgr.Inst.playGetCoinMisleadVideo();
  expect(player.run.engine.sound.musicVolume).toBe(volume);
  await player.advance(6000);
  expect(player.run.engine.sound.musicVolume).toBe(1);
});

test('after the game has started, the first ad appears only when the loading animation is over', async () => {
  const save = { level: 14, bgLevel: 3, guidelist: [1, 1, 1, 1] };
  const player = await play({ trueStart: true, save });
  await player.waitFor(() => player.screen.adsOnScreen.length);
  expect([player.sees('winSign'), player.sees('loadingComp')]).toEqual([true, false]);
});
