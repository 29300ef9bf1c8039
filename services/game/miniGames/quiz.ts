import { JudgeActive } from '../../../resources/tables/sources/activities.ts';
import { judge_list } from '../../../resources/tables/sources/idioms.ts';
import { GameDef } from '../../../src/game/def/GameDef.ts';
import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import type { Actions, Call } from '../../action.ts';
import { CASH_PRIZE_TYPE, cashPrizeOf } from '../shared/audience.ts';
import { dayOf, MINUTE, timeOnDay } from '../shared/calendar.ts';
import { addVideoToPacket, packetState, payOut, payPacket } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { pickSimulatedPlayers, seededInteger } from '../shared/simulatedPlayers.ts';
import type { VideoEffects } from '../shared/videoReport.ts';

const OPENING_HOURS = GameDef.Judge_OpenTimeList;
/** How many easy, medium and hard idioms a quiz has, in this order. */
const QUESTIONS_PER_DIFFICULTY = [8, 8, 4];
const SETTLING_MS = 5 * MINUTE;
const RIVAL_COUNT = 56;
const EXTRA_PACKET_CASH_ID = 1;

interface Score {
  rightCount: number;
  /** In seconds, including the penalties for wrong answers. */
  useTime: number;
}

/** Returns the number of the season at that time. Between two seasons, returns the next one. */
function seasonAt(time: number): number {
  const day = dayOf(time);
  return day * OPENING_HOURS.length + OPENING_HOURS.filter(([, end]) => time >= timeOnDay(day, end)).length;
}

function seasonTimes(season: number) {
  const [start, end] = OPENING_HOURS[season % OPENING_HOURS.length].map(hour =>
    timeOnDay(Math.floor(season / OPENING_HOURS.length), hour),
  );
  return { start, end };
}

export function newQuiz() {
  return {
    season: 0,
    /** The player's best score of this season. The score of the previous season is in `lastBest`. */
    best: null as Score | null,
    lastBest: null as Score | null,
    /** The ids of the idioms in the current quiz. */
    wordList: [] as number[],
    /** When the current quiz began, or 0 if none is running. */
    startTime: 0,
    /** When the player last answered. The quiz is timed until then, because its end can be reported much later. */
    answerTime: 0,
    /** Whether each question was answered correctly, by the question's index in `wordList`. */
    answers: {} as Record<number, boolean>,
    /** The prize of the last season in which the player took part. It can be withdrawn after the time `from`. */
    reward: { yuan: 0, from: 0, isTaken: false },
    packetCents: 0,
    /** The result of the last finished quiz. */
    ended: null as Score | null,
  };
}

type Quiz = ReturnType<typeof newQuiz>;

/** Returns the player's quiz data. If a new season has begun, first ends the running quiz and adds the last season's prize. */
function currentQuiz({ player: { quiz }, now }: Call) {
  const season = seasonAt(now);
  if (quiz.season === season) return quiz;
  endGame(quiz);
  const yuan = prizeFor(quiz.best, quiz.season);
  const unclaimed = quiz.reward.isTaken ? 0 : quiz.reward.yuan;
  const from = seasonTimes(quiz.season).end + SETTLING_MS;
  if (yuan) quiz.reward = { yuan: Math.round((yuan + unclaimed) * 100) / 100, from, isTaken: false };
  return Object.assign(quiz, {
    season,
    best: null,
    lastBest: quiz.season === season - 1 ? quiz.best : null,
  });
}

const byRank = (a: Score, b: Score) => b.rightCount - a.rightCount || a.useTime - b.useTime;

/** Ends the running quiz, if there is one. Keeps its score if it is the player's best of the season. */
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

function rivalScores(season: number): Score[] {
  const score = (index: number) => ({
    rightCount: 20 - Math.floor(index / 5) - Math.floor(index / 16),
    useTime: 62 + (index % 5) * 14 + seededInteger(`quiz ${season} ${index}`, 0, 13),
  });
  return Array.from({ length: RIVAL_COUNT }, (_, index) => score(index)).sort(byRank);
}

/** Returns the place of a score in the ranking, from 1, or 0 without a score. */
const placeOf = (score: Score | null, season: number) =>
  score ? rivalScores(season).filter(rival => byRank(rival, score) <= 0).length + 1 : 0;

const prizeFor = (score: Score | null, season: number) =>
  cashPrizeOf(JudgeActive.rows, placeOf(score, season));

function rankingOf({ player, now }: Call, season: number, own: Score | null) {
  if (now < seasonTimes(season).start) return { list: [] };
  const names = pickSimulatedPlayers(`quiz ${season}`, RIVAL_COUNT);
  const list = rivalScores(season).map((score, index) => ({ nickName: names[index].name, ...score }));
  if (!own) return { list };
  const usort = placeOf(own, season);
  list.splice(usort - 1, 0, { nickName: player.profile.nickName, ...own });
  return { list, own: { usort, ...own } };
}

function pickQuestions(seed: string): number[] {
  return QUESTIONS_PER_DIFFICULTY.flatMap((count, type) => {
    const left = judge_list.rows.filter(row => row.type === type);
    return Array.from(
      { length: count },
      (_, i) => left.splice(seededInteger(`${seed} ${i}`, 0, left.length - 1), 1)[0].id,
    );
  });
}

export const quizVideoEffects: VideoEffects = {
  [VideoParma.Judge]: ({ player }) => addVideoToPacket(player.quiz),
};

export const quizActions: Actions = {
  'mkStart.action': call => {
    const quiz = currentQuiz(call);
    if (call.now < seasonTimes(quiz.season).start) return { error: Refusal.TooEarly };
    Object.assign(quiz, {
      wordList: pickQuestions(`${call.params.openId} ${call.now}`),
      startTime: call.now,
      answerTime: call.now,
      answers: {},
    });
    return { error: 0 };
  },

  'mkIndex.action': call => {
    const quiz = currentQuiz(call);
    const { wordList, best, season, reward } = quiz;
    return {
      error: 0,
      wordList,
      currOrder: placeOf(best, season),
      currRewardType: CASH_PRIZE_TYPE,
      currRewardValue: prizeFor(best, season),
      rewardType: CASH_PRIZE_TYPE,
      rewardValue: call.now < reward.from ? 0 : reward.yuan,
      rewardIsGet: Number(reward.isTaken),
      ...packetState(quiz),
    };
  },

  'mkAnswer.action': call => {
    const quiz = currentQuiz(call);
    const { startTime, wordList, answers } = quiz;
    const sort = Number(call.params.sort);
    const idiom = judge_list.rows.find(({ id }) => id === wordList[sort] && id === Number(call.params.qid));
    if (!startTime || !idiom) return { error: Refusal.ConditionsNotMet };
    if (!(sort in answers)) quiz.answerTime = call.now;
    answers[sort] ??= idiom.word[idiom.fill] === call.params.word;
    return { error: 0 };
  },

  'mkEnd.action': call => {
    const quiz = currentQuiz(call);
    endGame(quiz);
    return quiz.ended ? { error: 0, useTime: quiz.ended.useTime } : { error: Refusal.ConditionsNotMet };
  },

  'mkRankList.action': call => {
    const { season, best, lastBest } = currentQuiz(call);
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
    const quiz = currentQuiz(call);
    const { reward } = quiz;
    if (Number(call.params.cashId) === EXTRA_PACKET_CASH_ID) return payPacket(call, 'quiz packet', quiz);
    if (!reward.yuan) return { error: Refusal.ConditionsNotMet };
    if (call.now < reward.from) return { error: Refusal.Settling };
    if (reward.isTaken) return { error: Refusal.PrizePaidBefore };
    return payOut(call, 'quiz ranking', reward.yuan, () => {
      reward.isTaken = true;
    });
  },
};
