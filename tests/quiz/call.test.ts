// When the quiz opens, it invites everybody in the game, whatever they are doing at that moment.
import { expect, test } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { overhearWindows } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';
import { doDeed, FRIEND, inHall, OPERATE, travelTo } from '../sect/steps.ts';
import { at } from './steps.ts';

const beforeItOpens = () => ({ ...at(14, 59), save: { level: 14 } });
const untilTheLastSecond = (player: HeadlessPlayer) =>
  player.advance(at(14, 59, 59).world.now() - player.run.world.now());

interface Occupation {
  what: string;
  begin(): Promise<HeadlessPlayer>;
  isDone(player: HeadlessPlayer): boolean;
}

const OCCUPATIONS: Occupation[] = [
  {
    what: 'is on the way to a sect',
    async begin() {
      const player = await inHall(beforeItOpens());
      await player.tap(`SectScene.btn_sect${FRIEND}`);
      await untilTheLastSecond(player);
      await player.tap('winSect.btn_operate', 0);
      return player;
    },
    isDone: player => player.sees(OPERATE) && !player.sees('loadingComp'),
  },
  {
    what: 'picks a companion',
    async begin() {
      const player = withoutBlessings(await play(beforeItOpens()));
      await player.open('GetWifeScene');
      await untilTheLastSecond(player);
      await player.tap('GetWifeScene.palanquin1', 5000);
      await player.tap('GetWifeScene.btn_close');
      await player.tap('winSureGiveUpGetNextWife.btn_giveup', 0);
      return player;
    },
    isDone(player) {
      const row = player.find<Component>('lobbyscene.comp_role.rolelist');
      return row.children.some(({ shown, y }) => shown && y === row.height);
    },
  },
  {
    what: 'looks at a level in the gallery',
    async begin() {
      const player = await play(beforeItOpens());
      await player.open('GarageScene');
      await untilTheLastSecond(player);
      await player.tap('garageSecen.list_car.12', 0);
      return player;
    },
    isDone: player => player.sees('garageSecen.carMessage'),
  },
];

test.each(OCCUPATIONS)(
  'a player who $what when the quiz opens can finish this first, and is then invited to the quiz',
  async ({ begin, isDone }) => {
    const player = await begin();
    await player.waitFor('winGotoJudge');
    expect(isDone(player)).toBe(true);
    await player.tapWhenThere('winGotoJudge.btn_goto', 8000);
    expect(player.classesShown).toEqual(['JudgeScene']);
  },
);

test("a visit to another sect that is under way when the quiz opens isn't interrupted", async () => {
  const player = await inHall(beforeItOpens());
  await travelTo(player, FRIEND);
  await untilTheLastSecond(player);
  const opened = overhearWindows(player);
  await doDeed(player);
  expect(opened()).toHaveLength(1);
});
