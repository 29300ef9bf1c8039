/*
 * Plays two long routes that begin and end in the lobby, each with the platform's `noMoney` flag
 * off and on. Every step relies on what the earlier ones left behind, such as the companion that
 * was picked or the closed window, so the order of the taps can't be changed freely. Both routes
 * end by checking the stored record and the windows that are open.
 */
import { expect, test, vi } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { openPacket } from '../player/steps.ts';
import { HOUR } from '../player/time.ts';
import { doDeed, FRIEND, STORY, travelTo } from '../sect/steps.ts';
import { ids, ownedIds, owning, start, takeCoins } from './steps.ts';

const PICK = 'lobbyscene.btn_upall';
const ROW = 'lobbyscene.comp_role.rolelist';
const BUILDS = [
  { build: 'a normal build', noMoney: false },
  { build: 'a build for review', noMoney: true },
];

/**
 * The flag is set in the `before` hook, so that the game already has it when the lobby is built.
 */
const startIn = (noMoney: boolean, save: PlayOptions['save']) =>
  start({ save, before: (_run, game) => Object.assign(game.platform, { noMoney }) });

async function tapCompanion(player: HeadlessPlayer, slot: number): Promise<void> {
  // The figures are found by index, but a tap needs a path. The figure therefore gets a name
  // first, again at each call, in case the slot holds another figure by then. The slot must not be
  // empty.
  player.find<Component>(ROW).children[slot].name = `slot${slot}`;
  await player.tap(`${ROW}.slot${slot}.body`);
}

test.each(BUILDS)(
  "in $build, the lobby leads to the choice of a companion, then to the companions' book, and an hour later to a chat",
  async ({ noMoney }) => {
    const player = await startIn(noMoney, { level: 7 });
    // While the page is 0, a tap on the button brings an upgrade. Once it changes, the same button
    // leads to the cards.
    while (player.page(PICK, 'state') === 0) {
      await player.tap(PICK);
      const isOver = () => !player.sees('lobbyscene.touchmaskByUpCar');
      // With `noMoney`, no reward window opens, so the end of the upgrade shows only in the mask
      // that goes away. Otherwise the reward window must be closed before the next tap can reach
      // the button.
      await player.waitFor(noMoney ? isOver : 'winFlyGetCoinOrRed');
      await player.advance(300);
      if (!noMoney) await player.tap('winFlyGetCoinOrRed.btn_back');
    }
    await player.tap(PICK);
    await player.tap('GetWifeScene.palanquin1', 5000);
    await player.tap('GetWifeScene.btn_close');
    await player.tap('winSureGiveUpGetNextWife.btn_giveup', 2500);
    expect([ownedIds(player).length, player.sees(PICK)]).toEqual([1, false]);

    // The same tap on the companion has two results in this test: the book if no chat is waiting,
    // and the chat if one is. The last tap leads to the book again, since the chat is over.
    await tapCompanion(player, 0);
    await player.tap('WinWife.list.0');
    await player.tap('winWifeMessage.btn_wifeBox');
    await player.tap('winWifeBoxReward.btn_normalGet');
    await takeCoins(player);
    await player.tap('winWifeMessage.btn_close');
    await player.tap('WinWife.btn_close');
    expect([player.windows, player.stored.wife_HasGetBoxIDList]).toEqual([[], ownedIds(player)]);

    // The jump moves the clock without running the game. The 1.1 seconds after it let the game
    // notice that the hour has passed.
    player.run.host.jumpWallTime(HOUR);
    await player.advance(1100);
    await tapCompanion(player, 0);
    await player.waitFor('WinWifeDrama.btnGold');
    // A draw of 0 is on the side of coins, so no video comes between the reply and `takeCoins`.
    const luck = vi.spyOn(Math, 'random').mockReturnValue(0);
    await player.tap('WinWifeDrama.btnGold', 0);
    luck.mockRestore();
    await player.advance(1200);
    await takeCoins(player);
    await tapCompanion(player, 0);
    expect([player.windows, player.stored.wifeDramaID]).toEqual([['WinWife'], 0]);
  },
);

test.each(BUILDS)(
  "in $build, the lobby leads to the sect, to a visit and to the companions' work, and the player can return from each",
  async ({ noMoney }) => {
    const player = await startIn(noMoney, { ...owning('yutu'), sect_belong: 1 });
    await player.tap('lobbyscene.btn_sect');
    await travelTo(player, FRIEND);
    await doDeed(player);
    await player.tap(`${STORY}.btn_sure`);
    await openPacket(player);
    await player.tap('SectScene.btn_fishing');
    await player.tap('WinWork.list.0.btn_work');
    await player.tap('WinWork.btnWork');
    await player.tap('WinWork.btn_close');
    await player.tap('SectScene.btn_close', 1000);
    // Only the named fields are compared, so `fishingData` may hold more than the list of
    // companions at work.
    expect(player.stored).toMatchObject({ sect_dailyVisitCount: 1, fishingData: { arr: ids('yutu') } });
    expect([player.windows, player.canTap('lobbyscene.btn_sect')]).toEqual([[], true]);
  },
);
