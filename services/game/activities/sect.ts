import { SectAdvanced } from '../../../resources/tables/sources/sects.ts';
import type { Actions, Call } from '../../action.ts';
import { seeded } from '../shared/crowd.ts';
import { drawPacket, packetState, payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { todayOf } from '../shared/today.ts';

enum UpState {
  TooFewPoints,
  MayAdvance,
  HighestPost,
}

type Deed = 'visits' | 'plunders';

export function newSect() {
  return { post: 1, points: 0, prizeCents: 0, packetCents: 0 };
}

const postOf = (id: number) => SectAdvanced.rows.find(row => row.id === id);

export function countDeed(call: Call, deed: Deed): void {
  todayOf(call)[deed]++;
  call.player.sect.points++;
}

/** Only the day's first is free; the others come as videos. */
function doFreeDeed(call: Call, deed: Deed): number {
  if (todayOf(call)[deed] > 0) return Refusal.NotMet;
  countDeed(call, deed);
  return 0;
}

function advance({ player: { sect }, now }: Call): number {
  const next = postOf(sect.post + 1);
  if (!next) return Refusal.NotMet;
  if (sect.points < next.point) return Refusal.TooFewPoints;
  sect.post = next.id;
  sect.points -= next.point;
  // A prize that was not drawn yet is kept. The game first shows it in tenths of a yuan.
  const [least, most] = next.moneyshow.map(yuan => Math.round(yuan * 10));
  sect.prizeCents += 10 * seeded(`post ${next.id} ${now}`, least, most);
  return 0;
}

/** By the request's `type`. Each gives the reply's `error`. */
const STEPS: ((call: Call) => number)[] = [
  () => 0,
  advance,
  call => doFreeDeed(call, 'visits'),
  call => doFreeDeed(call, 'plunders'),
];

function sectState(call: Call) {
  const { sect } = call.player;
  const { visits, plunders } = todayOf(call);
  const next = postOf(sect.post + 1);
  const progress = next && sect.points >= next.point ? UpState.MayAdvance : UpState.TooFewPoints;
  return {
    SectLevel: sect.post,
    SectPoint: sect.points,
    LevelUpSectPoint: (next ?? SectAdvanced.rows.at(-1)!).point,
    UpState: next ? progress : UpState.HighestPost,
    // 0 is the game's word for "ready".
    CanDraw: sect.prizeCents > 0 ? 0 : 1,
    DrawMoney: sect.prizeCents,
    VisitCount: visits,
    RavenCount: plunders,
    ...packetState(sect),
  };
}

function drawPrize(call: Call) {
  const { sect } = call.player;
  const cents = sect.prizeCents;
  if (cents <= 0) return { error: Refusal.NotMet };
  const outcome = payOut(call, 'sect post', cents / 100, () => {
    sect.prizeCents = 0;
  });
  return { ...outcome, DrawMoney: cents };
}

export const sectActions: Actions = {
  'sectLevel.action': call => {
    const error = STEPS[Number(call.params.type)]?.(call) ?? Refusal.NotMet;
    return { error, ...sectState(call) };
  },

  'sectDraw.action': call =>
    call.params.type === '1' ? drawPacket(call, 'sect packet', call.player.sect) : drawPrize(call),
};
