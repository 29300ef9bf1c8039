/*
 * Lets a player earn points in a sect, spend them on promotions and withdraw the cash prizes.
 * `sectLevel` runs one step chosen by `type` and then replies with the resulting state; `sectDraw`
 * pays out either the promotion prizes or the extra packet. Points, post and unpaid cents stay in
 * the player's record, while visits and plunders are counted per day.
 */
import { SectAdvanced } from '../../../resources/tables/sources/sects.ts';
import type { Actions, Call } from '../../action.ts';
import { packetState, payOut, payPacket } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { seededInteger } from '../shared/simulatedPlayers.ts';
import { todayOf } from '../shared/today.ts';

/**
 * The numbers go out in the reply, so the order of the members must stay as it is.
 */
enum UpState {
  TooFewPoints,
  CanBePromoted,
  HighestPost,
}

type Errand = 'visits' | 'plunders';

export function newSect() {
  return { post: 1, points: 0, prizeCents: 0, packetCents: 0 };
}

const sectPostRow = (id: number) => SectAdvanced.rows.find(row => row.id === id);

/**
 * Sets no limit of its own; `doFreeErrand` checks for the one free errand a day before it calls
 * this.
 */
export function countErrand(call: Call, errand: Errand): void {
  todayOf(call)[errand]++;
  call.player.sect.points++;
}

function doFreeErrand(call: Call, errand: Errand): number {
  if (todayOf(call)[errand] > 0) return Refusal.ConditionsNotMet;
  countErrand(call, errand);
  return 0;
}

function promote({ player: { sect }, now }: Call): number {
  const next = sectPostRow(sect.post + 1);
  if (!next) return Refusal.ConditionsNotMet;
  if (sect.points < next.point) return Refusal.TooFewPoints;
  sect.post = next.id;
  sect.points -= next.point;
  // Round to tenths of a yuan, because the window that reveals the prize shows only one decimal.
  const [least, most] = next.moneyshow.map(yuan => Math.round(yuan * 10));
  // Adds to the unpaid prizes of earlier promotions. A range of 0.3 to 1 yuan becomes 3 to 10
  // tenths, and so 30 to 100 cents.
  sect.prizeCents += 10 * seededInteger(`post ${next.id} ${now}`, least, most);
  return 0;
}

/** The functions for the request's `type`, from 0 to 3. Each returns the `error` for the reply. */
const ACTIONS_BY_TYPE: ((call: Call) => number)[] = [
  () => 0,
  promote,
  call => doFreeErrand(call, 'visits'),
  call => doFreeErrand(call, 'plunders'),
];

function sectReplyFields(call: Call) {
  const { sect } = call.player;
  const { visits, plunders } = todayOf(call);
  const next = sectPostRow(sect.post + 1);
  const progress = next && sect.points >= next.point ? UpState.CanBePromoted : UpState.TooFewPoints;
  return {
    SectLevel: sect.post,
    SectPoint: sect.points,
    LevelUpSectPoint: (next ?? SectAdvanced.rows.at(-1)!).point,
    UpState: next ? progress : UpState.HighestPost,
    // In this field, 0 means that the prize can be withdrawn.
    CanDraw: sect.prizeCents > 0 ? 0 : 1,
    DrawMoney: sect.prizeCents,
    VisitCount: visits,
    RavenCount: plunders,
    ...packetState(sect),
  };
}

function payPromotionPrize(call: Call) {
  const { sect } = call.player;
  // Copied first, because the callback clears the prize and the reply still needs the amount.
  const cents = sect.prizeCents;
  if (cents <= 0) return { error: Refusal.ConditionsNotMet };
  const outcome = payOut(call, 'sect post', cents / 100, () => {
    sect.prizeCents = 0;
  });
  return { ...outcome, DrawMoney: cents };
}

export const sectActions: Actions = {
  'sectLevel.action': call => {
    // A missing or unknown `type` finds no function and is refused, while `??` lets the 0 of a
    // success through. This must run before the reply fields are read, so that they show the new
    // state.
    const error = ACTIONS_BY_TYPE[Number(call.params.type)]?.(call) ?? Refusal.ConditionsNotMet;
    return { error, ...sectReplyFields(call) };
  },

  'sectDraw.action': call =>
    call.params.type === '1' ? payPacket(call, 'sect packet', call.player.sect) : payPromotionPrize(call),
};
