import { expect, test } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { interceptScreens } from './steps.ts';

const owning = (...ids: number[]) => ({ level: 20, wifes: ids.map(id => ({ id, getLevel: 0 })) });
const figuresOf = (player: HeadlessPlayer) =>
  player.find<Component>('lobbyscene.comp_role.rolelist').children as Component[];

async function tapFigure(player: HeadlessPlayer, slot: number): Promise<void> {
  figuresOf(player)[slot].name = `slot${slot}`;
  await player.tap(`lobbyscene.comp_role.rolelist.slot${slot}.body`);
}

test('the player can tap each of the three companions in the lobby, and the one with a chat to offer starts it', async () => {
  const player = await play({ save: { ...owning(4, 5, 6), wifeDramaID: 1 } });
  const opened = interceptScreens(player);
  expect(figuresOf(player).map(({ x }) => x)).toEqual([200, 360, 520]);
  const teller = figuresOf(player).findIndex(
    figure => figure.getController('dramaFlag')!.selectedIndex === 1,
  );
  await tapFigure(player, teller);
  expect(opened()).toEqual([['WinWifeDrama', 4 + teller]]);

  player.game.EventMgr.Inst.SendEvent(player.game.EventDef.Game_WifeDramaComplete);
  for (const slot of [0, 1, 2]) await tapFigure(player, slot);
  expect(opened()).toEqual([0, 1, 2].map(index => ['WinWife', { index }]));
});

test('a new companion joins the others in the lobby only when the game sends the event for new companions', async () => {
  const player = await play({ save: owning(4) });
  const { EventDef, EventMgr, GameDataMgr } = player.game;
  const heights = () => figuresOf(player).map(({ y }) => y);
  GameDataMgr.Inst.addWife(5, 7);
  await player.advance(3000);
  expect(heights()).toEqual([400, -100]);

  EventMgr.Inst.SendEvent(EventDef.Game_ShowNewWife);
  await player.advance(2100);
  expect(heights()).toEqual([400, 400]);
  EventMgr.Inst.SendEvent(EventDef.WIFE_CHANGE);
  expect(heights()).toEqual([400, 400]);
});
