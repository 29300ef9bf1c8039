import { judge_list } from '../../resources/tables/sources/idioms.ts';
import { atLobby } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { World } from '../player/World.ts';

/** Options that start a test at this time of the day. The quiz is open from 6 to 14 and from 15 to 23 o'clock. */
export const at = (hour: number, minute = 0, second = 0) => ({
  world: new World(new Date(2025, 5, 11, hour, minute, second).getTime()),
});

/** The four characters of the idiom on the screen, with `_` for the missing one. */
const questionOf = (player: HeadlessPlayer) =>
  [0, 1, 2, 3].map(index => player.text(`judgescene.w${index}`) || '_').join('');

/** Returns the button of the king whose answer is right, or of the other king if `isRight` is false. */
export function kingWho(player: HeadlessPlayer, isRight: boolean): string {
  const completed = questionOf(player).replace('_', player.text('judgescene.t_word0'));
  const isLeftRight = judge_list.rows.some(({ word }) => word === completed);
  return isLeftRight === isRight ? 'judgescene.click_l' : 'judgescene.click_r';
}

/** Opens the quiz. Returns functions to play it and to read its state. */
export async function atCourt(options: PlayOptions = {}) {
  const lobby = await atLobby(options);
  const { player } = lobby;
  await player.open('JudgeScene');
  const asked = () => player.waitFor(() => player.canTap('judgescene.click_l'));
  const question = () => questionOf(player);

  async function answer(rightly: boolean): Promise<void> {
    await asked();
    await player.doubleTap(kingWho(player, rightly));
  }

  /** Waits until a window's button can be tapped and the opening animation is over, then taps the button. */
  async function choose(button: string): Promise<void> {
    await player.waitFor(() => player.canTap(button));
    await player.advance(200);
    await player.tap(button);
  }

  return {
    ...lobby,
    asked,
    question,
    answer,
    choose,
    async start(): Promise<void> {
      await player.doubleTap('judgescene.btn_start');
      await asked();
    },
    async miss(): Promise<void> {
      await answer(false);
      await choose('winAnswerAgain.btn_nextQuestion');
    },
    sent: (action: string) => player.services.requests(`${action}.action`).map(({ params }) => params),
    hearts: () => player.page('judgescene.hpComp', 'state'),
  };
}
