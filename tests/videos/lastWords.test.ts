// Ad networks differ in what they report when a video ends. Some reports come late, and some never.
import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { ids } from '../framework/launch.ts';
import { atLobby, SHAKE } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';

const OFFER = 'winGetCoinDoubleCommon';
const MAX_WAIT_MS = 5000;
/**
 * With two ids to choose from, a second video can run under another code than the first, so a late
 * message can be traced to its own video.
 */
const TWO_VIDEOS = { rewardads: JSON.stringify(ids('A', 'B')) };

/** Opens an offer of 100 coins, or 200 for a video. Its video waits until the test starts it. */
async function atOffer(options?: PlayOptions) {
  const lobby = await atLobby(options);
  lobby.player.screen.adOutcomes.rewarded = 'waiting';
  await lobby.open('WinGetCoinDoubleCommon', { value: 100, from: SHAKE });
  return lobby;
}

/** Starts the waiting video, lets it play, and ends it with the messages in `lastWords`, such as "end close". */
async function playVideo(player: HeadlessPlayer, lastWords: string) {
  // Takes the first video that is on the screen right now, so one must have been requested and not
  // yet ended. A later call therefore finds the next video.
  const video = player.screen.adsOnScreen.find(ad => ad.isVideo)!;
  video.start();
  await player.advance(3000);
  // Each word becomes a message of its own, in the given order: "end close" calls
  // `video.end('end', 'close')`.
  video.end(...lastWords.split(' '));
  return video;
}

test.each(['close', 'end close', 'end'])(
  'if a video ends without reporting a reward, the player can soon take the offer without a video (messages: %s)',
  async words => {
    const { player, coinsGained } = await atOffer();
    await player.tap(`${OFFER}.btn_doubleGet`);
    const video = await playVideo(player, words);
    await player.advance(MAX_WAIT_MS);
    await player.tap(`${OFFER}.btn_get`);
    // The reward arrives after the player has settled for the 100 coins. It must not raise the sum
    // to 200.
    video.tell('reward');
    await player.tapWhenThere('winGetCoin.btn_sure', 2000);
    expect(coinsGained()).toBe(100);
  },
);

test.each([
  ['was already requested', 'waiting'],
  ['has already failed', 'none'],
] as const)(
  'if the ad network confirms a video late, the player gets the reward for this video, not for the next one, which %s',
  async (_, outcome) => {
    const { player, coinsGained } = await atOffer({ switches: TWO_VIDEOS });
    await player.tap(`${OFFER}.btn_doubleGet`);
    const first = await playVideo(player, 'close');
    await player.advance(MAX_WAIT_MS);
    player.closeWindows();
    const told: string[] = [];
    // The code of the first video gets the outcome from the table row, and any other code waits.
    // With 'none', the next video has to come from the other id.
    player.screen.adOutcomes.rewarded = code => (code === first.code ? outcome : 'waiting');
    player.game.QJCommonMgr.Inst.playVideo({ id: 301, watched: () => told.push('watched') });
    await player.advance(500);
    first.tell('reward');
    await player.tapWhenThere('winGetCoin.btn_sure', 2000);
    // The late reward still brings the 200 coins of the first offer, although its window was
    // closed. The empty list shows that the callback of the next video has not run.
    expect([coinsGained(), told]).toEqual([200, []]);
    await playVideo(player, 'reward reward close');
    await player.advance(100);
    expect(told).toEqual(['watched']);
  },
);

// The numbers name the videos that must be paid. In the fourth row, the first video closes without
// "end", so two rewards during the second one pay just video 2. In the last row, the second video
// is skipped, so the reward that follows goes to video 1, which had ended.
test.each([
  ['start end close, start reward end reward close', [1, 2]],
  ['start end close, start end reward close reward', [1, 2]],
  ['start end close, start reward end close, start reward end close reward', [1, 2, 3]],
  ['start close, start end reward reward close', [2]],
  ['start end close, reward reward', [1]],
  ['start end close, start skip close reward', [1]],
])(
  'if rewards come late or twice, each video that was watched to its end is still paid once (messages of the videos: %s)',
  async (messages, paid) => {
    const { player } = await atLobby();
    player.screen.adOutcomes.rewarded = 'waiting';
    const told: number[] = [];
    for (const [index, words] of messages.split(', ').entries()) {
      player.game.QJCommonMgr.Inst.playVideo({ id: 301, watched: () => told.push(index + 1) });
      await player.advance(500);
      // The last ad is the one requested most recently, so a late reward for the first video is
      // sent through the second ad.
      for (const word of words.split(' ')) player.screen.ads.at(-1)!.tell(word);
      await player.advance(MAX_WAIT_MS);
    }
    // Precondition of the table: all videos ran under one code. With different codes, a reward
    // could be matched by its id, and the doubtful case would go untested.
    expect(new Set(player.screen.ads.map(({ code }) => code)).size).toBe(1);
    // Late rewards can run the callbacks out of order, so the numbers are sorted first. A video
    // paid twice would still show, for example as [1, 1, 2].
    expect(told.sort()).toEqual(paid);
  },
);

test('if a video fails while it plays, and is rewarded nevertheless, the video that replaces it is not paid again', async () => {
  const { player } = await atLobby({ switches: TWO_VIDEOS });
  player.screen.adOutcomes.rewarded = 'waiting';
  let paid = 0;
  player.game.QJCommonMgr.Inst.playVideo({ id: 301, watched: () => paid++ });
  await player.advance(500);
  const failed = await playVideo(player, 'error close');
  await player.advance(500);
  // One request has two ads here. The reward of the failed ad pays the request, so the
  // replacement's own reward must not raise `paid` to 2.
  failed.tell('reward');
  await playVideo(player, 'end reward close');
  await player.advance(500);
  expect(paid).toBe(1);
});

test.each([
  ['reward error', 200],
  ['close error', 100],
  ['skip error', 100],
])(
  'if a video ends with the messages "%s", no second video follows, and other ads are possible again',
  async (words, coins) => {
    const { player, adsOnScreen } = await atOffer({ switches: TWO_VIDEOS });
    await player.tap(`${OFFER}.btn_doubleGet`);
    await playVideo(player, words);
    await player.advance(1000);
    // A second id is configured, so a replacement would be possible after "error". The flag must
    // be cleared too, or the next ad would be held up.
    expect([adsOnScreen('rewarded'), player.game.QJCommonMgr.Inst.adScreen.isOccupied]).toEqual([[], false]);
    // Without a reward the offer is still open, and the player takes the 100 coins by hand. After
    // "reward error" the window with 200 coins appears without another tap.
    if (coins === 100) await player.tap(`${OFFER}.btn_get`);
    expect(player.text('winGetCoin.t_count')).toBe(String(coins));
  },
);

test('a video that never reports that it was closed blocks interstitial ads only until the player has taken the reward', async () => {
  const { player, adsOnScreen } = await atOffer({
    switches: { ad_late: '1,1,0', chaping_reta: '3,100,0' },
  });
  player.screen.adOutcomes.interstitial = 'watched';
  await player.tap(`${OFFER}.btn_doubleGet`);
  // No "close" follows, so the game can't learn from the ad that the screen is free again.
  await playVideo(player, 'end reward');
  await player.tapWhenThere('winGetCoin.btn_sure');
  await player.waitFor(() => adsOnScreen('interstitial').length, MAX_WAIT_MS);
});

test.each([{ reply: { code: 0 } }, { delay: 20_000 }])(
  "a video starts within 3 s, even if the request for the player's ad tag is answered with %j",
  async order => {
    const { player, adsOnScreen } = await atOffer({ before: run => run.services.answer('ad-tag', order) });
    // A delay of 20 s is far longer than the 3 s allowed here, so in that case the video has to
    // start before the answer is there.
    await player.tap(`${OFFER}.btn_doubleGet`, 3000);
    expect(adsOnScreen('rewarded')).toHaveLength(1);
  },
);

test.each(['android', 'messenger'] as const)(
  'on %s, if no videos are available at all, a message says so, and the player can take the coins without one',
  async host => {
    const { player } = await atOffer({ host, switches: { rewardads: '[]' } });
    await player.tap(`${OFFER}.btn_doubleGet`);
    expect(player.words).toContain('暂无可观看视频，请稍后再来');
    await player.tap(`${OFFER}.btn_get`);
    expect(player.text('winGetCoin.t_count')).toBe('100');
  },
);

test("a kind of ad that is switched off doesn't block other kinds of ads", async () => {
  const { player, adsOnScreen } = await atLobby({
    save: { level: 20 },
    switches: { ad_late: '1,1,0', chaping_reta: '2,100,0', interstitialads: '[]' },
  });
  // This asks for the kind of ad whose list of ids is empty. If the request stayed pending, it
  // would hold up the full-screen ad below.
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(3000);
  await player.open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
  await player.tap('winGetRedBag');
  expect(adsOnScreen('fullScreen')).toHaveLength(1);
});

test.each(['skip', 'reward', 'error', 'end'])(
  'a level\'s red packet opens within five seconds after its video (last event from the ad network: "%s")',
  async lastWord => {
    const { player } = await atLobby({ save: { level: 20 } });
    player.screen.adOutcomes.fullScreen = 'waiting';
    await player.open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
    await player.tap('winGetRedBag');
    const isFirst = (code: string) => code === player.screen.ads[0].code;
    // Once the first ad is there, other ids are refused. No replacement can appear, so the packet
    // has to open after the single message of the first video.
    player.screen.adOutcomes.fullScreen = code => (isFirst(code) ? 'waiting' : 'none');
    await playVideo(player, lastWord);
    await player.waitFor('winHasGetRedBag', MAX_WAIT_MS);
  },
);

test("if the video for a level's red packet fails while it plays, no other video follows", async () => {
  const { player, ads } = await atLobby({
    save: { level: 20 },
    switches: { fullads: JSON.stringify(ids('A', 'B', 'C')) },
  });
  player.screen.adOutcomes.fullScreen = 'waiting';
  await player.open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
  await player.tap('winGetRedBag');
  await playVideo(player, 'error close');
  await player.waitFor('winHasGetRedBag', MAX_WAIT_MS);
  // The failed video is over but still counted here. With ids left to try, a replacement would
  // make it two.
  expect(ads('fullScreen')).toHaveLength(1);
});

test.each([
  { ad: 'rewarded', rule: 'rule_rewardad', events: ['start', 'end', 'close'] },
  { ad: 'rewarded', rule: 'rule_rewardad', events: ['start', 'error'] },
  { ad: 'rewarded', rule: 'rule_rewardad', events: ['start', 'end', 'touch'] },
  // The first touch comes just when the ad opens.
  { ad: 'rewarded', rule: 'rule_rewardad', events: ['start', 'touch', 'end', 'close'] },
  { ad: 'fullScreen', rule: 'rule_fullad', events: ['start', 'end', 'close'] },
  { ad: 'interstitial', rule: 'rule_interstitial', events: ['start', 'click', 'end'] },
] as const)(
  'while a $ad ad covers the game, the game is silent until the last of these events: $events',
  async ({ ad, rule, events }) => {
    const { player } = await atLobby();
    const { host } = player.run;
    const isHeard = () => host.sounds.some(({ playing, volume }) => playing && volume > 0);
    player.screen.adOutcomes[ad] = 'waiting';
    player.game.qj_common[rule].show();
    await player.advance(500);
    // Taken before "start": an ad that is merely loading must not silence the game.
    const heard = [isHeard()];
    for (const event of events) {
      // A touch goes to the game's own screen instead of the ad. After "end" it has to bring the
      // sound back even though "close" never came.
      if (event === 'touch') host.tap(1, 1);
      else player.screen.ads.at(-1)!.tell(event);
      await player.advance(500);
      heard.push(isHeard());
    }
    // For start, end, close this expects [true, false, false, true]: heard while loading, silent
    // after "start" and "end", heard again after "close".
    expect(heard).toEqual([true, ...events.slice(1).map(() => false), true]);
  },
);

test.each(['the app reports that they are back', 'they touch the screen'])(
  'a player who leaves the app during an ad hears nothing of the game until %s',
  async returning => {
    const { player } = await atOffer();
    const { engine, host, shell } = player.run;
    const isMusicHeard = () => host.sounds.some(({ loop, volume }) => loop && volume > 0);
    await player.tap(`${OFFER}.btn_doubleGet`);
    shell!.toBackground();
    await player.advance(1000);
    // The music is silent while the engine still reports the foreground, so the sound can't depend
    // on that flag alone.
    expect([isMusicHeard(), engine.device.inForeground]).toEqual([false, true]);
    if (returning.startsWith('the app')) shell!.toForeground();
    else host.tap(1, 1);
    await player.advance(500);
    expect(isMusicHeard()).toBe(true);
  },
);

test.each(['the lobby', 'an ad'])(
  'a last touch just when the player leaves the app does not count as their return (from %s)',
  async place => {
    const { player } = await atOffer();
    const { engine, host, shell } = player.run;
    if (place === 'an ad') await player.tap(`${OFFER}.btn_doubleGet`);
    shell!.toBackground();
    await player.advance(100);
    // This touch comes just 100 ms after the player left. If it counted as a return, the flag
    // checked below would be true.
    host.tap(1, 1);
    // During an ad, the player counts as away only after a minute.
    await player.advance(61_000);
    expect(engine.device.inForeground).toBe(false);
  },
);
