import { expect } from 'vitest';
import type { Skeleton } from '../../src/engine/index.ts';
import type { fui_missionItem } from '../../src/game/view/fui/game.ts';
import type { List } from '../../src/ui/index.ts';
import type { Player } from '../player/Player.ts';

/**
 * The actions that `playSampler` needs to play a small test game. Tests in Node and in a browser implement them differently.
 */
export interface SamplerControls {
  tap(path: string): Promise<void>;
  drag(path: string, by: { y: number }): Promise<void>;
  type(path: string, text: string): Promise<void>;
  /**
   * Runs the function and returns its result. The browser's tests run it inside the page, so it can't use the test's variables
   * and imports, but only its argument.
   */
  ask<Answer>(question: (player: Player) => Answer): Promise<Awaited<Answer>>;
  /** The files of all sounds that were played. */
  sounds(): string[];
}

/** Plays the small test game from start to end, and checks what it shows. */
export async function playSampler(hands: SamplerControls): Promise<void> {
  await hands.ask(player => player.waitFor('loadingscene'));
  await hands.ask(player => player.waitFor('lobbyscene'));
  await emptyTheBowl(hands);
  await buyALevel(hands);
  await claimATask(hands);
  await enterACode(hands);
}

const coins = (player: Player) => player.text('lobbyscene.myCoinComp.t_MyCoin');
const windows = (player: Player) => player.windows;
const bowl = (player: Player) => [
  player.text('lobbyscene.timeCoinComp.t_now'),
  player.page('lobbyscene.timeCoinComp', 'coinState'),
];

async function emptyTheBowl({ ask, tap, sounds }: SamplerControls): Promise<void> {
  expect(await ask(bowl)).toEqual(['0', 0]);
  await ask(player => player.advance(2500));
  expect(await ask(bowl)).toEqual(['200', 2]);
  await ask(player => player.advance(4000));
  expect(await ask(bowl)).toEqual(['500', 3]);

  expect(sounds()).not.toContain('res/sound/button.wav');
  await tap('lobbyscene.timeCoinComp');
  await expect.poll(sounds).toContain('res/sound/button.wav');
  expect(await ask(windows)).toEqual(['winGetCoinDoubleCommon']);
  expect(await ask(player => player.canTap('lobbyscene.btn_LevelUp'))).toBe(false);

  await tap('winGetCoinDoubleCommon.btn_doubleGet');
  expect(await ask(player => player.text('winGetCoin.t_count'))).toBe('1000');
  await tap('winGetCoin.btn_sure');
  expect(await ask(windows)).toEqual([]);
  expect(await ask(coins)).toBe('1000');
}

async function buyALevel({ ask, tap }: SamplerControls): Promise<void> {
  const avatar = (player: Player) => {
    const place = player.find('lobbyscene.comp_role.roleComp').displayObject;
    const { url, playing } = place.children.at(-1) as Skeleton;
    return { url, playing };
  };
  expect(await ask(avatar)).toEqual({ url: 'res/ani/role/role_1.sk', playing: true });
  await tap('lobbyscene.btn_LevelUp');
  expect(await ask(avatar)).toEqual({ url: 'res/ani/role/role_2.sk', playing: true });
  expect(await ask(player => player.text('lobbyscene.btn_LevelUp.txt_pb'))).toBe('距离下次购买: 25% Lv3');

  await tap('lobbyscene.btn_LevelUp');
  expect(await ask(player => player.text('Tips'))).toBe('仙玉不足');
  await ask(player => player.advance(1500));
  expect(await ask(player => player.sees('Tips'))).toBe(false);
  expect(await ask(coins)).toBe('200');
}

/** The numbers of the tasks whose rows currently exist. */
const rowsInView = (player: Player) =>
  player
    .find<List<fui_missionItem>>('winNewMission.dailyMission')
    .renderedItems.map(row => Number(/\d+/.exec(row.des.text)));

async function claimATask({ ask, tap, drag }: SamplerControls): Promise<void> {
  await tap('lobbyscene.btn_mission');
  expect(await ask(rowsInView)).toEqual([1, 2, 3, 4, 5, 6, 7]);

  // The row follows the finger, so the finger stays on the button. Still, a drag must not count as a tap.
  await drag('winNewMission.dailyMission.3.btn_get', { y: -460 });
  expect(await ask(windows)).toEqual(['winNewMission']);
  expect(await ask(rowsInView)).toEqual([4, 5, 6, 7, 8, 9, 10]);

  await ask(player => player.find<List>('winNewMission.dailyMission').scrollToView(999));
  expect(await ask(rowsInView)).toEqual([994, 995, 996, 997, 998, 999, 1000]);
  await tap('winNewMission.dailyMission.999.btn_get');
  expect(await ask(windows)).toEqual(['winNewMission', 'winGetCoin']);
  await tap('winGetCoin.btn_sure');
  expect(await ask(player => player.text('winNewMission.dailyMission.999.btn_get'))).toBe('已领取');
  expect(await ask(coins)).toBe('100200');

  await tap('winNewMission.btnPage.btn_achievement');
  expect(await ask(player => player.sees('winNewMission.dailyMission'))).toBe(false);
  expect(await ask(player => player.text('winNewMission.achievementMission.0.des'))).toBe('第1001项修行');
  await tap('winNewMission.btn_back');
}

async function enterACode({ ask, tap, type }: SamplerControls): Promise<void> {
  await tap('lobbyscene.btn_messageComp');
  await type('winShortId.txt_input', 'Ab3_9-Zx');
  await tap('winShortId.btn_submit');
  expect(await ask(player => player.text('winShortId.txt_shortid'))).toBe('Ab3_9-Zx');
  await tap('winShortId.btn_sure');
  expect(await ask(windows)).toEqual([]);
}
