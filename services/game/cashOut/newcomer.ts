import { NewPlayerWelfare } from '../../../resources/tables/sources/missions.ts';
import { CashOut, NewCashOut } from '../../../resources/tables/sources/money.ts';
import type { Actions, Call } from '../../action.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { dayOf, HOUR, timeOnDay } from '../shared/calendar.ts';
import { payOut, withdraw } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';

const EVENING_REGISTRATION_HOUR = 18;
const WELFARE_PRIZE = { points: 100, yuan: 5 };

enum RegisterType {
  Old,
  ByDay,
  /** The account was created after 18:00. Its first day lasts until the end of the next day. */
  InTheEvening,
}

export function newNewcomer() {
  return {
    videos: 0,
    /** The ids of the withdrawals that the player has made on the first day. */
    firstDayDraws: [] as number[],
    /** How many withdrawals the player has made after the first day. */
    drawIndex: 0,
    lastDrawTime: 0,
    videosSinceDraw: 0,
    hasDrawnWelfare: false,
  };
}

const secondDayDrawRow = () => NewCashOut.rows.filter(row => row.moneyArr.length).at(-1)!;

function registerType({ profile, account: { createTime } }: PlayerRecord): RegisterType {
  if (profile.isOld) return RegisterType.Old;
  return createTime < timeOnDay(dayOf(createTime), EVENING_REGISTRATION_HOUR)
    ? RegisterType.ByDay
    : RegisterType.InTheEvening;
}

function isBeforeFirstDayDeadline({ player, now }: Call): boolean {
  const days = registerType(player) === RegisterType.InTheEvening ? 2 : 1;
  // The first day ends one second before midnight, like the countdown in the game.
  return now < timeOnDay(dayOf(player.account.createTime) + days) - 1000;
}

export function newcomerCounters(player: PlayerRecord) {
  const { newcomer } = player;
  return {
    RegisterType: registerType(player),
    RegisterUserVideoCount: newcomer.videos,
    RegisterUserCashIndex: newcomer.drawIndex,
    RegisterUserCashLastTime: newcomer.lastDrawTime,
    RegisterUserSplitVideoCount: newcomer.videosSinceDraw,
    RegisterUserVideoCountLimit: secondDayDrawRow().video,
  };
}

function payFirstDayOffer(call: Call, id: number) {
  const { newcomer } = call.player;
  const offer = NewCashOut.rows.find(row => row.id === id && row.valid === 1 && !row.moneyArr.length);
  // Check this first: if the game repeats a request on a later day, it must learn that the offer was already paid.
  if (newcomer.firstDayDraws.includes(id)) return { error: Refusal.PaidBefore };
  if (!offer || !isBeforeFirstDayDeadline(call)) return { error: Refusal.ConditionsNotMet };
  if (newcomer.videos < offer.video) return { error: Refusal.TooFewVideos };
  return withdraw(call, `first day ${id}`, offer.money, () => newcomer.firstDayDraws.push(id));
}

function paySecondDayWithdrawal(call: Call) {
  const { newcomer, cashOut } = call.player;
  const { moneyArr, awardInterval, video } = secondDayDrawRow();
  const yuan = moneyArr[newcomer.drawIndex];
  if (yuan === undefined) return { error: Refusal.PaidBefore };
  const readyTime = newcomer.lastDrawTime + awardInterval[newcomer.drawIndex] * HOUR;
  if (isBeforeFirstDayDeadline(call) || call.now < readyTime) return { error: Refusal.TooEarly };
  if (newcomer.videosSinceDraw < video) return { error: Refusal.TooFewVideos };

  return withdraw(call, `second day ${newcomer.drawIndex + 1}`, yuan, () => {
    newcomer.drawIndex++;
    newcomer.lastDrawTime = call.now;
    newcomer.videosSinceDraw = 0;
    // If this sum equals that of the first regular withdrawal, mark that withdrawal as paid, too. The game does the same.
    const firstTier = CashOut.rows.find(row => row.id === 1)!;
    if (firstTier.money === yuan) cashOut.draws[firstTier.sendToServer] ||= 1;
  });
}

/** Returns the points of all tasks that have been unlocked so far. The backend doesn't know which tasks are done. */
function reachableWelfarePoints({ player, now }: Call): number {
  const day = dayOf(now) - dayOf(player.account.createTime) + 1;
  const tasks = NewPlayerWelfare.rows.filter(row => row.id <= day).flatMap(row => row.welfare);
  return tasks.reduce((points, task) => points + task.award, 0);
}

export const newcomerActions: Actions = {
  'newPlayerDataLogin.action': ({ player }) => ({ error: 0, ...newcomerCounters(player) }),

  'newPlayerDrawNew.action': call => {
    if (call.player.profile.isOld) return { error: Refusal.ConditionsNotMet };
    const id = Number(call.params.cashId);
    return id === 0 ? paySecondDayWithdrawal(call) : payFirstDayOffer(call, id);
  },

  'missionDraw.action': call => {
    const { newcomer } = call.player;
    if (newcomer.hasDrawnWelfare) return { error: Refusal.PaidBefore };
    if (reachableWelfarePoints(call) < WELFARE_PRIZE.points) return { error: Refusal.TooEarly };
    return payOut(call, 'welfare', WELFARE_PRIZE.yuan, () => {
      newcomer.hasDrawnWelfare = true;
    });
  },
};
