import { Haggle } from '../../../resources/tables/sources/money.ts';
import { bargainExtId } from '../../../src/game/def/bargainExtId.ts';
import type { Actions, Call } from '../../action.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { isBound } from '../player/profile.ts';
import { DAY, MINUTE } from '../shared/calendar.ts';
import { payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { pickSimulatedPlayers, seededInteger } from '../shared/simulatedPlayers.ts';
import type { VideoEffects } from '../shared/videoReport.ts';

type Goal = (typeof Haggle.rows)[number];

/** A friend who has helped with a bargain. Amounts are in yuan. */
interface Helper {
  openId: string;
  nickName: string;
  avatarUrl: string;
  cutAmount: number;
  helpState: number;
}

/** A notice for the bargain's owner that a friend has helped. */
interface HelpNotice extends Helper {
  barginId: number;
  newBalance: number;
  barginHelpNum: number;
  barginCutAmount: number;
  /** When this notice was first sent. */
  toldTime?: number;
}

/** A prize whose price falls to zero when the player watches videos and friends help. */
interface Bargain {
  startTime: number;
  cents: number;
  videoCount: number;
  helpers: Helper[];
  /** How many of the helpers were simulated. */
  passersBy: number;
  isDrawn: boolean;
}

const [NOT_STARTED, RUNNING, REACHED, PAID] = [0, 1, 2, 3];
const [VISITOR, NAMED] = [0, 1];
const FIRST_CUT_PERCENT = [45, 55] as const;
/** When simulated helpers join, counted from the start of the bargain. */
const SIMULATED_HELP_TIMES = { first: 2 * MINUTE, every: 90 * MINUTE };
const NOTICE_REPEATED_FOR_MS = MINUTE;
/** The `reason` of a bargain's payout in the player's record. */
const PAYOUT_REASON = 'bargain';

export function newBargains() {
  /** The latest bargain for each prize, by the prize's id in the table `Haggle`. */
  const goals: Record<number, Bargain | undefined> = {};
  return { notices: [] as HelpNotice[], goals };
}

const goalOf = (id: unknown) => Haggle.rows.find(goal => goal.id === Number(id));
const centsLeft = (goal: Goal, { cents }: Bargain) => goal.money * 100 - cents;

function statusOf(goal: Goal, bargain: Bargain | undefined, now: number): number {
  if (!bargain) return NOT_STARTED;
  if (bargain.isDrawn) return PAID;
  if (centsLeft(goal, bargain) === 0) return REACHED;
  return now < bargain.startTime + DAY ? RUNNING : NOT_STARTED;
}

const isRunningOrReached = (goal: Goal, bargain: Bargain | undefined, now: number) =>
  [RUNNING, REACHED].includes(statusOf(goal, bargain, now));

function runningBargain(owner: PlayerRecord, goal: Goal, now: number): Bargain | undefined {
  const bargain = owner.bargains.goals[goal.id];
  return statusOf(goal, bargain, now) === RUNNING ? bargain : undefined;
}

/** Cuts the price by a random sum, whose range depends on how much was cut before. Returns the sum in yuan. */
function cutPrice(goal: Goal, bargain: Bargain, income: 'videoIncome' | 'friendIncome', share = 1): number {
  const band = goal.income.findLast(({ range }) => range[0] * 100 <= bargain.cents) ?? goal.income[0];
  const [least, most] = band[income].map(yuan => Math.ceil(yuan * 100 * share));
  const cents = Math.min(
    seededInteger(`${bargain.startTime} ${bargain.cents}`, least, most),
    centsLeft(goal, bargain),
  );
  bargain.cents += cents;
  return cents / 100;
}

function addHelp(
  owner: PlayerRecord,
  goal: Goal,
  bargain: Bargain,
  helper: Omit<Helper, 'cutAmount'>,
  share = 1,
): void {
  const cutAmount = cutPrice(goal, bargain, 'friendIncome', share);
  const earlier = bargain.helpers.find(({ openId }) => openId === helper.openId);
  if (earlier)
    Object.assign(earlier, helper, { cutAmount: Math.round((earlier.cutAmount + cutAmount) * 100) / 100 });
  else bargain.helpers.unshift({ ...helper, cutAmount });
  owner.bargains.notices.push({
    ...helper,
    cutAmount,
    barginId: goal.id,
    newBalance: centsLeft(goal, bargain) / 100,
    barginHelpNum: bargain.helpers.length,
    barginCutAmount: bargain.cents / 100,
  });
}

function callerAsHelper({ params, player: { profile } }: Call): Omit<Helper, 'cutAmount'> {
  const { nickName, avatarUrl } = profile;
  const helpState = isBound(profile) ? NAMED : VISITOR;
  return { openId: params.openId ?? '', nickName: nickName || 'null', avatarUrl, helpState };
}

/**
 * Call when a player has opened the game through a friend's bargain link. If the player is new, the price falls, but only by
 * half the usual sum if they have no messenger account.
 */
export function joinByBargainLink(call: Call, inviter: string, id: number): void {
  const { profile, account } = call.player;
  const goal = goalOf(id);
  const isNew = call.now - account.createTime <= DAY && !profile.master;
  if (!goal || !isNew || !call.openids().includes(inviter)) return;
  const owner = call.playerOf(inviter);
  if (owner.profile.master === call.params.openId) return;
  profile.master = inviter;
  profile.masterTime = call.now;
  const bargain = runningBargain(owner, goal, call.now);
  if (bargain) addHelp(owner, goal, bargain, callerAsHelper(call), isBound(profile) ? 1 : 0.5);
}

/** Call when a visitor has bound a messenger account. Cuts the price again, because the first cut was only half as large. */
export function completeVisitorHelp(call: Call): void {
  const { params, player, now } = call;
  if (!call.openids().includes(player.profile.master)) return;
  const owner = call.playerOf(player.profile.master);
  const isHalfDone = ({ openId, helpState }: Helper) => openId === params.openId && helpState === VISITOR;
  for (const goal of Haggle.rows) {
    const bargain = runningBargain(owner, goal, now);
    if (bargain?.helpers.some(isHalfDone)) addHelp(owner, goal, bargain, callerAsHelper(call), 0.5);
  }
}

/** Adds the simulated helpers who have joined since the last request. */
function addSimulatedHelp({ player, now }: Call): void {
  const { goals, notices } = player.bargains;
  const [goal] = Haggle.rows;
  const bargain = goals[goal.id];
  if (!bargain || player.payouts.some(({ reason }) => reason === PAYOUT_REASON)) return;
  const known = notices.length;
  const nextTime = () =>
    bargain.startTime + SIMULATED_HELP_TIMES.first + bargain.passersBy * SIMULATED_HELP_TIMES.every;
  while (nextTime() <= now && statusOf(goal, bargain, nextTime()) === RUNNING) {
    const turn = bargain.passersBy++;
    const { openid, name, icon } = pickSimulatedPlayers(`helpers ${bargain.startTime} ${goal.id}`, turn + 1)[
      turn
    ];
    const who = { openId: openid, nickName: name, avatarUrl: `res/rankicon/${icon}.jpg`, helpState: NAMED };
    addHelp(player, goal, bargain, who);
  }
  notices.splice(known, notices.length - known - 1);
}

function startBargain({ player, now }: Call, goal: Goal): Bargain {
  const [least, most] = FIRST_CUT_PERCENT.map(percent => goal.money * percent);
  const cents = seededInteger(`${now} ${goal.id}`, least, most);
  const bargain = { startTime: now, cents, videoCount: 0, helpers: [], passersBy: 0, isDrawn: false };
  player.bargains.goals[goal.id] = bargain;
  player.bargains.notices = player.bargains.notices.filter(({ barginId }) => barginId !== goal.id);
  return bargain;
}

export const bargainActions: Actions = {
  'vrkBarginList.action': call => {
    addSimulatedHelp(call);
    const list = Haggle.rows.map(goal => {
      const bargain = call.player.bargains.goals[goal.id];
      const status = statusOf(goal, bargain, call.now);
      return { id: goal.id, status, money: bargain && status !== NOT_STARTED ? bargain.cents / 100 : 0 };
    });
    return { error: 0, list };
  },

  'vrkBargin.action': call => {
    const { player, params, now } = call;
    const goal = goalOf(params.barginId);
    if (!goal) return { error: Refusal.ConditionsNotMet };
    addSimulatedHelp(call);
    const known = player.bargains.goals[goal.id];
    const bargain = known && isRunningOrReached(goal, known, now) ? known : startBargain(call, goal);
    const status = statusOf(goal, bargain, now);
    const data = {
      status,
      cutAmount: bargain.cents / 100,
      firstAmount: bargain === known ? 0 : bargain.cents / 100,
      videoCount: bargain.videoCount,
      startTime: bargain.startTime,
      endTime: bargain.startTime + DAY,
      helpList: bargain.helpers,
    };
    return { error: 0, data };
  },

  // Repeat each notice for `NOTICE_REPEATED_FOR_MS`, because a reply can be lost.
  'vrkBarginHelpTip.action': call => {
    addSimulatedHelp(call);
    const { bargains } = call.player;
    const openGoals = Haggle.rows.filter(goal => isRunningOrReached(goal, bargains.goals[goal.id], call.now));
    const list = bargains.notices.filter(
      ({ barginId, toldTime = call.now }) =>
        call.now - toldTime < NOTICE_REPEATED_FOR_MS && openGoals.some(({ id }) => id === barginId),
    );
    for (const notice of list) notice.toldTime ??= call.now;
    bargains.notices = list;
    return { error: 0, list };
  },

  'vrkBarginDraw.action': call => {
    const goal = goalOf(call.params.barginId);
    const bargain = goal && call.player.bargains.goals[goal.id];
    if (!goal || !bargain || statusOf(goal, bargain, call.now) !== REACHED)
      return { error: Refusal.ConditionsNotMet };
    const { error } = payOut(call, PAYOUT_REASON, goal.money, () => {
      bargain.isDrawn = true;
    });
    return { error, Draw: { data: { result_code: error ? 'FAIL' : 'SUCCESS' } } };
  },
};

function cutByVideo({ player, now }: Call, goal: Goal): void {
  const bargain = runningBargain(player, goal, now);
  if (!bargain || bargain.videoCount >= goal.watch) return;
  bargain.videoCount++;
  cutPrice(goal, bargain, 'videoIncome');
}

export const bargainVideoEffects: VideoEffects = Object.fromEntries(
  Haggle.rows.map(goal => [bargainExtId(goal.id), (call: Call) => cutByVideo(call, goal)]),
);
