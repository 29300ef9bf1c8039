/*
 * Plays the quiz through the backend's actions and checks its questions, scoring, ranking and
 * payments from the replies. `openQuiz` extends a test backend with two helpers: `answerAll`
 * starts a quiz and answers it, and `playGame` also ends it. The tests pass time by changing
 * `machine.time`. Once that goes past the end of a season, the next action closes the season and
 * turns the best score into a prize.
 */
import { expect, test } from 'vitest';
import { judge_list } from '../../../resources/tables/sources/idioms.ts';
import { june, openBackend } from '../testBackend.ts';

const idiomOf = (id: number) => judge_list.rows.find(row => row.id === id)!;

function openQuiz(...opening: Parameters<typeof openBackend>) {
  const backend = openBackend(...opening);
  const { game, machine } = backend;
  // Answers the first `right` questions correctly and the next `wrong` ones with the idiom's wrong
  // word. The rest stay unanswered, which costs no penalty. The quiz is left running.
  function answerAll(right: number, wrong: number, seconds: number) {
    game('mkStart');
    const idioms: (typeof judge_list.rows)[number][] = game('mkIndex').wordList.map(idiomOf);
    // Time moves once, before the first answer, so the quiz lasts exactly `seconds` before
    // penalties.
    machine.time += seconds * 1000;
    for (const [sort, { id, word, fill, err }] of idioms.slice(0, right + wrong).entries())
      game('mkAnswer', { qid: id, sort, word: sort < right ? word[fill] : err });
  }
  function playGame(...played: Parameters<typeof answerAll>) {
    answerAll(...played);
    return game('mkEnd');
  }
  return { ...backend, answerAll, playGame };
}

test('a quiz has twenty different idioms from easy to hard, which stay the same until the next start', () => {
  const { game, machine } = openQuiz();
  game('mkStart');
  const { wordList } = game('mkIndex');
  const levels = wordList.map((id: number) => idiomOf(id).type);
  expect([new Set(wordList).size, levels.join('')]).toEqual([20, '00000000111111112222']);
  // The questions are drawn from a seed of the player's id and the start time. Without this
  // second, the next start would draw the same list again.
  machine.time += 1000;
  expect(game('mkIndex').wordList).toEqual(wordList);
  game('mkStart');
  expect(game('mkIndex').wordList).not.toEqual(wordList);
});

test("the ranking uses the player's best quiz of the season: most right answers first, then the shortest time with penalties", () => {
  const { game, playGame } = openQuiz();
  // The 3 wrong answers add 3 seconds each: 100 + 9 = 109.
  expect(playGame(17, 3, 100)).toEqual({ error: 0, useTime: 109 });
  // This quiz takes only 20 + 9 = 29 seconds, but 5 right answers lose against 17, so the best
  // score stays.
  playGame(5, 3, 20);
  const { list, rankData } = game('mkRankList');
  expect(rankData).toMatchObject({ rightCount: 17, useTime: 109, usort: game('mkIndex').currOrder });
  expect(list[rankData.usort - 1]).toMatchObject({ rightCount: 17, useTime: 109 });
  expect(list).toEqual(
    list.toSorted(
      (a: typeof rankData, b: typeof rankData) => b.rightCount - a.rightCount || a.useTime - b.useTime,
    ),
  );
});

test('a quiz counts only the first answer to each of its questions, and ends only once', () => {
  const { game } = openQuiz();
  game('mkStart');
  const [first, second] = game('mkIndex').wordList.map(idiomOf);
  const rightly = (idiom: typeof first, sort: number) =>
    game('mkAnswer', { qid: idiom.id, sort, word: idiom.word[idiom.fill] });
  game('mkAnswer', { qid: first.id, sort: 0, word: first.err });
  // Index 0 already holds a wrong answer, which stays. At 2 and 3 the list has other idioms, so
  // this id is refused there.
  for (const sort of [0, 2, 3]) rightly(first, sort);
  rightly(second, 1);
  const result = game('mkEnd');
  // The first end clears the start time, so the second one only repeats the stored result.
  expect([result.error, game('mkEnd')]).toEqual([0, result]);
  expect(game('mkRankList').rankData.rightCount).toBe(1);
});

test('a quiz whose end is reported late or not at all is timed by its last answer', () => {
  const { game, machine, answerAll } = openQuiz();
  answerAll(20, 0, 50);
  machine.time += 3_600_000;
  expect(game('mkEnd')).toEqual({ error: 0, useTime: 50 });
  answerAll(20, 0, 40);
  // The season ends while the second quiz still runs. The next action ends that quiz before it
  // changes the season, so its 40 seconds still replace the 50 as the best score.
  machine.time = june(11, 14, 1);
  expect(game('mkEnd')).toEqual({ error: 0, useTime: 40 });
  expect(game('mkRankList').rankDataLast).toMatchObject({ rightCount: 20, useTime: 40 });
});

test('the prize for a season of the quiz is paid only once, and only after the final ranking is ready', () => {
  const { game, machine, playGame, paid } = openQuiz();
  // No rival takes less than 62 seconds, so 20 right answers in 50 seconds reach the first place.
  playGame(20, 0, 50);
  expect(game('mkIndex')).toMatchObject({ currOrder: 1, currRewardValue: 10, rewardValue: 0 });
  expect(game('mkDraw', { cashId: 0 }).error).toBe(1);

  // One minute after the season's end, the next season hasn't started and the five minutes of
  // settling aren't over.
  machine.time = june(11, 14, 1);
  expect([game('mkStart').error, game('mkDraw', { cashId: 0 }).error]).toEqual([2006, 2010]);
  expect(game('mkRankList')).toMatchObject({ list: [], rankDataLast: { usort: 1 } });

  // The prize can still be withdrawn after the player's score has left the ranking of the last
  // season.
  machine.time = june(13, 15);
  expect(game('mkIndex')).toMatchObject({ currOrder: 0, rewardValue: 10, rewardIsGet: 0 });
  expect(game('mkRankList').rankDataLast).toBeUndefined();
  expect([game('mkDraw', { cashId: 0 }).error, game('mkDraw', { cashId: 0 }).error]).toEqual([0, 2009]);
  expect([paid(), game('mkIndex').rewardIsGet]).toEqual([[10], 1]);
});

test("videos that are watched in the quiz fill the quiz's extra red packet", () => {
  const { game, watch, paid } = openQuiz();
  // 14 videos of 2 cents make 28 cents, which is less than a full packet of 30. The next video
  // fills it.
  watch(14, { extId: 301 });
  expect(game('mkDraw', { cashId: 1 }).error).toBe(1);
  watch(1, { extId: 301 });
  expect(game('mkIndex')).toMatchObject({ WorthyMoney: 0.3, WorthyDrawState: 1 });
  game('mkDraw', { cashId: 1 });
  expect([paid(), game('mkIndex').WorthyMoney]).toEqual([[0.3], 0]);
});
