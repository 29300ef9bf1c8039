import { JudgeActive } from '../../../resources/tables/sources/activities.ts';
import { judge_list } from '../../../resources/tables/sources/idioms.ts';
import { GameDef } from '../../../src/game/def/GameDef.ts';
import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import type { Actions, Call } from '../../action.ts';
import { CASH, cashPrizeOf } from '../shared/audience.ts';
import { dayOf, MINUTE, timeOf } from '../shared/calendar.ts';
import { seeded, someOfCrowd } from '../shared/crowd.ts';
import { drawPacket, fillPacket, packetState, payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import type { FeatureVideos } from '../shared/videoReport.ts';

const HOURS = GameDef.Judge_OpenTimeList;
/** How many easy, fair and hard idioms a game asks, in this order. */
const QUESTIONS = [8, 8, 4];
const SETTLING_MS = 5 * MINUTE;
const RIVALS = 56;
const EXTRA_PACKET = 1;

interface Score {
  rightCount: number;
  /** In seconds, with the penalties. */
  useTime: number;
}

/** Seasons are numbered through. Between two of them, the next one counts as the current. */
function seasonAt(time: number): number {
  const day = dayOf(time);
  return day * HOURS.length + HOURS.filter(([, end]) => time >= timeOf(day, end)).length;
}

function spanOf(season: number) {
  const [start, end] = HOURS[season % HOURS.length].map(hour =>
    timeOf(Math.floor(season / HOURS.length), hour),
  );
  return { start, end };
}

export function newQuiz() {
  return {
    season: 0,
    /** The best game of this season, and of the one before it. */
    best: null as Score | null,
    lastBest: null as Score | null,
    wordList: [] as number[],
    /** Of the game that runs; 0 without one. */
    startTime: 0,
    /** Of its last answer, with which its clock stops: the report of its end may come much later. */
    answerTime: 0,
    /** Whether each question was answered rightly, by its place in the game. */
    answers: {} as Record<number, boolean>,
    /** What the last season that the player took part in has won, and from when it is paid. */
    reward: { yuan: 0, from: 0, isTaken: false },
    packetCents: 0,
    /** The result of the game that has ended last. */
    ended: null as Score | null,
  };
}

type Quiz = ReturnType<typeof newQuiz>;

/** The caller's quiz, after settling the season in which he was last seen. */
function quizOf({ player: { quiz }, now }: Call) {
  const season = seasonAt(now);
  if (quiz.season === season) return quiz;
  endGame(quiz);
  const yuan = prizeFor(quiz.best, quiz.season);
  const unclaimed = quiz.reward.isTaken ? 0 : quiz.reward.yuan;
  const from = spanOf(quiz.season).end + SETTLING_MS;
  if (yuan) quiz.reward = { yuan: Math.round((yuan + unclaimed) * 100) / 100, from, isTaken: false };
  return Object.assign(quiz, {
    season,
    best: null,
    lastBest: quiz.season === season - 1 ? quiz.best : null,
  });
}

const byRank = (a: Score, b: Score) => b.rightCount - a.rightCount || a.useTime - b.useTime;

/** Ranks the game that runs, if one does, by what was answered. */
function endGame(quiz: Quiz): void {
  if (!quiz.startTime) return;
  const answers = Object.values(quiz.answers);
  const rightCount = answers.filter(Boolean).length;
  const penalty = (answers.length - rightCount) * GameDef.Judge_Error_Punishment_time_s;
  const score = { rightCount, useTime: Math.ceil((quiz.answerTime - quiz.startTime) / 1000) + penalty };
  quiz.startTime = 0;
  quiz.ended = score;
  if (rightCount && (!quiz.best || byRank(score, quiz.best) < 0)) quiz.best = score;
}

/** Best first. A quick game without a mistake beats them all. */
function rivalScores(season: number): Score[] {
  const score = (index: number) => ({
    rightCount: 20 - Math.floor(index / 5) - Math.floor(index / 16),
    useTime: 62 + (index % 5) * 14 + seeded(`quiz ${season} ${index}`, 0, 13),
  });
  return Array.from({ length: RIVALS }, (_, index) => score(index)).sort(byRank);
}

/** From 1, or 0 without a score. Of equal scores the rival's came first. */
const placeOf = (score: Score | null, season: number) =>
  score ? rivalScores(season).filter(rival => byRank(rival, score) <= 0).length + 1 : 0;

const prizeFor = (score: Score | null, season: number) =>
  cashPrizeOf(JudgeActive.rows, placeOf(score, season));

function rankingOf({ player, now }: Call, season: number, own: Score | null) {
  if (now < spanOf(season).start) return { list: [] };
  const names = someOfCrowd(`quiz ${season}`, RIVALS);
  const list = rivalScores(season).map((score, index) => ({ nickName: names[index].name, ...score }));
  if (!own) return { list };
  const usort = placeOf(own, season);
  list.splice(usort - 1, 0, { nickName: player.profile.nickName, ...own });
  return { list, own: { usort, ...own } };
}

function drawQuestions(seed: string): number[] {
  return QUESTIONS.flatMap((count, type) => {
    const left = judge_list.rows.filter(row => row.type === type);
    return Array.from(
      { length: count },
      (_, i) => left.splice(seeded(`${seed} ${i}`, 0, left.length - 1), 1)[0].id,
    );
  });
}

export const quizVideos: FeatureVideos = {
  [VideoParma.Judge]: ({ player }) => fillPacket(player.quiz),
};

export const quizActions: Actions = {
  'mkStart.action': call => {
    const quiz = quizOf(call);
    if (call.now < spanOf(quiz.season).start) return { error: Refusal.TooEarly };
    Object.assign(quiz, {
      wordList: drawQuestions(`${call.params.openId} ${call.now}`),
      startTime: call.now,
      answerTime: call.now,
      answers: {},
    });
    return { error: 0 };
  },

  'mkIndex.action': call => {
    const quiz = quizOf(call);
    const { wordList, best, season, reward } = quiz;
    return {
      error: 0,
      wordList,
      currOrder: placeOf(best, season),
      currRewardType: CASH,
      currRewardValue: prizeFor(best, season),
      rewardType: CASH,
      rewardValue: call.now < reward.from ? 0 : reward.yuan,
      rewardIsGet: Number(reward.isTaken),
      ...packetState(quiz),
    };
  },

  'mkAnswer.action': call => {
    const quiz = quizOf(call);
    const { startTime, wordList, answers } = quiz;
    const sort = Number(call.params.sort);
    const idiom = judge_list.rows.find(({ id }) => id === wordList[sort] && id === Number(call.params.qid));
    if (!startTime || !idiom) return { error: Refusal.NotMet };
    if (!(sort in answers)) quiz.answerTime = call.now;
    answers[sort] ??= idiom.word[idiom.fill] === call.params.word;
    return { error: 0 };
  },

  'mkEnd.action': call => {
    const quiz = quizOf(call);
    endGame(quiz);
    return quiz.ended ? { error: 0, useTime: quiz.ended.useTime } : { error: Refusal.NotMet };
  },

  'mkRankList.action': call => {
    const { season, best, lastBest } = quizOf(call);
    const [current, last] = [rankingOf(call, season, best), rankingOf(call, season - 1, lastBest)];
    return {
      error: 0,
      list: current.list,
      rankData: current.own,
      lastList: last.list,
      rankDataLast: last.own,
    };
  },

  'mkDraw.action': call => {
    const quiz = quizOf(call);
    const { reward } = quiz;
    if (Number(call.params.cashId) === EXTRA_PACKET) return drawPacket(call, 'quiz packet', quiz);
    if (!reward.yuan) return { error: Refusal.NotMet };
    if (call.now < reward.from) return { error: Refusal.Settling };
    if (reward.isTaken) return { error: Refusal.PrizeTaken };
    return payOut(call, 'quiz ranking', reward.yuan, () => {
      reward.isTaken = true;
    });
  },
};
