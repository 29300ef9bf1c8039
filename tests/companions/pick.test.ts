/*
 * Covers how a player wins companions: a free pick from three cards at certain levels, a second
 * pick for a video, and, after the last free level, companions that cost videos only. A pick is
 * stored with the level it belongs to, an open offer stays in `openPicks`, and a watched but
 * unused video in `paidPicks`. The tests break into this sequence with failed or late videos, a
 * change of scene or a restart, and then check that nothing is lost or given twice.
 */
import { expect, test } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { ids, ownedIds, start } from './steps.ts';

const card = (place: number) => `GetWifeScene.palanquin${place}`;
const SECOND_PICK_BUTTON = 'GetWifeScene.btn_getNext';
const CLOSE_BUTTON = 'GetWifeScene.btn_close';
/**
 * Each of these levels gives one free pick, so a player at level 34 has had eight.
 */
const FREE_LEVELS = [7, 11, 15, 19, 23, 26, 29, 34];
const LAST_PICK = 34;

/**
 * Waits for the figures to arrive, then counts those that are shown with their `y` at the lower
 * edge of the row. A hidden figure, or one at another height, doesn't count.
 */
async function companionsInLobby(player: HeadlessPlayer): Promise<number> {
  await player.advance(2500);
  const row = player.find<Component>('lobbyscene.comp_role.rolelist');
  return row.children.filter(figure => figure.shown && figure.y === row.height).length;
}

test('when the player picks two of the three cards, each brings a companion, who then appears in the lobby', async () => {
  const player = await start({ save: { level: 7 } });
  await player.open('GetWifeScene');
  // The second tap of the pair must not bring another companion, and the other cards stay locked
  // until the video has been watched.
  await player.doubleTap(card(2));
  expect([ownedIds(player).length, player.canTap(card(1))]).toEqual([1, false]);
  await player.waitFor(SECOND_PICK_BUTTON);
  await player.tap(SECOND_PICK_BUTTON, VIDEO_OVER_MS);
  // Card 2 is already used, so the paid pick must not be spent on it. It is still there for card 3
  // below.
  await player.tap(card(2));
  expect(ownedIds(player)).toHaveLength(1);

  await player.tap(card(3), 3500);
  // All three cards show page 1 after the second pick, even card 1, which was never chosen.
  expect([1, 2, 3].map(place => player.page(card(place), 'state'))).toEqual([1, 1, 1]);
  // Sets are compared because it is open which card brings which of the two companions. Both count
  // for level 7, since the second pick belongs to the same level as the first.
  expect(new Set(ownedIds(player))).toEqual(new Set(ids('xiannv', 'yutu')));
  expect(player.stored.wifes.map(({ getLevel }) => getLevel)).toEqual([7, 7]);
  await player.tap('GetWifeScene.btn_Get');
  expect(await companionsInLobby(player)).toBe(2);
});

test("if the video for a second companion can't be loaded, the player still keeps the first companion", async () => {
  // One animation file can't be loaded. The card must still show its companion, and the pick must
  // go on to the close button.
  const player = await start({ save: { level: 11 }, before: run => run.files.broken.add('res/ani/hulu.sk') });
  player.screen.adOutcomes.rewarded = 'none';
  await player.open('GetWifeScene');
  await player.tap(card(1), 3800);
  expect([player.sees(`${card(1)}.role`), player.sees(CLOSE_BUTTON)]).toEqual([true, false]);
  await player.advance(1300);
  await player.tap(CLOSE_BUTTON);
  await player.tap('winSureGiveUpGetNextWife.btn_getNext', VIDEO_OVER_MS);
  expect([player.reports(4601), player.canTap(card(2))]).toEqual([['0', '3'], false]);
  await player.tap(CLOSE_BUTTON);
  await player.tap('winSureGiveUpGetNextWife.btn_giveup');
  expect(await companionsInLobby(player)).toBe(1);

  // The save record is at level 11 without any companion, so two free picks are due. The first
  // visit used the one for level 7, and this one uses the one for level 11.
  await player.open('GetWifeScene');
  await player.tap(card(1));
  expect(player.stored.wifes.map(({ getLevel }) => getLevel)).toEqual([7, 11]);
});

test('a late video for a second companion at one level brings no second companion at the next level', async () => {
  const player = await start({ save: { level: 11 } });
  await player.open('GetWifeScene');
  await player.tap(card(1), 5000);
  // No time passes after this tap, so the video for level 7 is still running while the player
  // gives up and opens the scene for level 11.
  await player.tap(SECOND_PICK_BUTTON, 0);
  await player.tap(CLOSE_BUTTON);
  await player.tap('winSureGiveUpGetNextWife.btn_giveup');
  await player.open('GetWifeScene');
  await player.tap(card(1), VIDEO_OVER_MS);
  expect([player.reports(4601), player.canTap(card(2))]).toEqual([['0', '1'], false]);
  // Only a video asked for at level 11 unlocks a second card there. The three companions thus
  // belong to levels 7, 11 and 11: the late video added none.
  await player.tap(SECOND_PICK_BUTTON, VIDEO_OVER_MS);
  await player.tap(card(2));
  expect(player.stored.wifes.map(({ getLevel }) => getLevel)).toEqual([7, 11, 11]);
});

test('a newly picked companion appears in the lobby even if the player left the scene at once', async () => {
  const player = await start({ save: { level: 7 } });
  await player.open('GetWifeScene');
  // The scene is left in the same moment as the tap, so the companion has to be stored by the tap
  // and not at the end of the card's animation.
  await player.tap(card(1), 0);
  await player.open('JudgeScene');
  await player.open('LobbyScene');
  expect(await companionsInLobby(player)).toBe(1);
});

test('a player who watched a video for a second companion can still choose one after a restart', async () => {
  const player = await start({ save: { level: 7 } });
  await player.open('GetWifeScene');
  await player.tap(card(1), 5000);
  await player.tap(SECOND_PICK_BUTTON, VIDEO_OVER_MS);
  // The restart comes after the video but before the second card. Card 2 can then be tapped
  // without another video, and `paidPicks` is empty once the pick is used.
  await player.restart();
  await player.open('GetWifeScene');
  await player.tap(card(2), 3500);
  expect(new Set(ownedIds(player))).toEqual(new Set(ids('xiannv', 'yutu')));
  expect([1, 2, 3].map(place => player.page(card(place), 'state'))).toEqual([1, 1, 1]);
  expect([player.stored.paidPicks, player.sees('GetWifeScene.btn_Get')]).toEqual([[], true]);
});

// `pass` brings the player to the moment at which the app ends. The first case does nothing, so
// the restart follows the tap on the card directly.
test.each<{ endsAt: string; pass(player: HeadlessPlayer): Promise<void> }>([
  { endsAt: 'before the offer appears', pass: async () => {} },
  {
    endsAt: 'while the video for the offer plays',
    async pass(player) {
      await player.waitFor(SECOND_PICK_BUTTON);
      await player.tap(SECOND_PICK_BUTTON, 100);
    },
  },
])(
  'the offer of a second companion is still there after a restart if the app ends $endsAt',
  async ({ pass }) => {
    const player = await start({ save: { level: 7 } });
    await player.open('GetWifeScene');
    await player.tap(card(3), 0);
    await pass(player);
    await player.restart();
    await player.open('GetWifeScene');
    await player.advance(600);
    // The player had tapped card 3, but after the restart the companion is on card 1. The
    // companion is kept, not its place.
    expect([player.text(card(1)), player.canTap(SECOND_PICK_BUTTON), player.canTap(card(2))]).toEqual([
      player.game.ConfigMgr.Inst.GetWifeConfigById(ownedIds(player)[0])?.name,
      true,
      false,
    ]);
    await player.tapWhenThere(CLOSE_BUTTON);
    // Giving up must also remove the stored offer. Otherwise it would come back with the next
    // visit.
    await player.tap('winSureGiveUpGetNextWife.btn_giveup', 3000);
    expect([player.sees('lobbyscene'), player.stored.openPicks]).toEqual([true, []]);
  },
);

test('after all chances to choose a companion are used, the player can still win others by watching videos', async () => {
  // Eight free companions get the IDs 1 to 8, and one won by video gets ID 9. A paid second pick
  // for level 34 is still open in `paidPicks`.
  const wifes = FREE_LEVELS.map((getLevel, index) => ({ getLevel, id: index + 1 }));
  const won = { getLevel: LAST_PICK, id: 9 };
  const player = await start({
    save: {
      level: LAST_PICK,
      wifes: [...wifes, won],
      wifeCountAfterFree: 8,
      getWifeCountAfterFreeByVideo: 1,
      paidPicks: [LAST_PICK],
    },
  });
  const rules = player.game.WifeMgr.Inst;
  await player.open('GetWifeScene');
  await player.tap(card(2), 3500);
  // The paid pick raises the companions from 9 to 10 and `wifeCountAfterFree` from 8 to 9. Winning
  // by video must still work with this higher number.
  expect([player.stored.wifes.length, player.stored.wifeCountAfterFree]).toEqual([10, 9]);
  expect([rules.checkCanGetWifeByVideo(), rules.getGetWifeNeedVideoCount() > 0]).toEqual([true, true]);
});

test('after the last free pick, companions cost videos, which count for whichever companion the player chooses in the end', async () => {
  // Seven of the eight free picks are used. The pick below is the last one and brings
  // `wifeCountAfterFree` to 8, from which point companions cost videos.
  const earlier = FREE_LEVELS.slice(0, -1).map((getLevel, index) => ({ getLevel, id: index + 2 }));
  const player = await start({ save: { level: LAST_PICK, wifes: earlier } });
  await player.open('GetWifeScene');
  await player.tap(card(1));
  expect(player.stored.wifeCountAfterFree).toBe(8);

  await player.open('WinWife');
  // The first video is watched for the companion at position 8 and the second for the one at
  // position 9. The texts 0/2 and 1/2 show that both add to one shared count.
  for (const [watched, position] of [8, 9].entries()) {
    await player.scrollTo('WinWife.list', String(position));
    await player.tap(`WinWife.list.${position}`);
    expect(player.text('winGetWifeByVideo.video')).toBe(`观看视频：${watched}/2`);
    await player.tap('winGetWifeByVideo.btn_videoGet', VIDEO_OVER_MS);
    // Only the first window needs closing. The second video completes the price, and its window
    // closes by itself.
    if (watched === 0) await player.tap('winGetWifeByVideo.btn_close');
  }
  expect([
    player.windows,
    player.page('WinWife.list.8', 'state'),
    player.page('WinWife.list.9', 'state'),
  ]).toEqual([['WinWife'], 1, 0]);
  expect(player.stored).toMatchObject({ getWifeVideoCount: 0, getWifeCountAfterFreeByVideo: 1 });
});

test("a companion won by a late video comes to the lobby even if the companions' book has been closed", async () => {
  // One of the two videos is already counted, so the one asked for below is enough to win the
  // companion.
  const player = await start({ save: { level: LAST_PICK, wifeCountAfterFree: 8, getWifeVideoCount: 1 } });
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.open('WinGetWifeByVideo', { id: 2, count: 2 });
  await player.tap('winGetWifeByVideo.btn_videoGet');
  await player.open('WinWife');
  // Neither the book nor the window that asked for the video is open when it ends, so the
  // companion can't depend on them to reach the lobby.
  player.closeWindows();
  const ad = player.screen.ads.findLast(({ kind }) => kind === 'rewarded')!;
  ad.start();
  ad.finish();
  await player.advance(500);
  expect([player.stored.wifes.length, player.game.WifeMgr.Inst.showWifeList]).toEqual([1, []]);
});
