import type { Actions, Call } from '../action.ts';
import { MINUTE } from '../game/shared/calendar.ts';
import { addVideoToPacket, packetState, payOut, payPacket } from '../game/shared/payouts.ts';
import { Refusal } from '../game/shared/Refusal.ts';
import { pickSimulatedPlayers } from '../game/shared/simulatedPlayers.ts';
import { countValidVideo } from '../game/shared/videoReport.ts';
import { entrantCountAt, luckyPrize, prizePool, roundAt, winnersOf } from './rounds.ts';

const VIDEOS_FOR_A_PRIZE = 30;
const TICKET_GRANTED_CODE = 301;
const PACKET_CASH_ID = '99999';
const CASH_PRIZE_TYPE = 1;
const NEWS_EVERY_MS = 2 * MINUTE;

export function newJackpotEntry(now: number) {
  return {
    round: roundAt(now).number,
    tickets: 0,
    /** How many videos count toward the next guaranteed prize. A new round doesn't reset this number. */
    videos: 0,
    packetCents: 0,
    prizeCents: 0,
    isPrizeDrawn: false,
    /** How many tickets the player had in the previous round. */
    lastTickets: 0,
    newsTime: now,
  };
}

/** Returns the player's tickets and prizes. If a new round has begun, first books the result of the previous round. */
function currentEntry({ player: { jackpot }, params, now }: Call) {
  const { number } = roundAt(now);
  if (jackpot.round === number) return jackpot;

  // Keep a prize that wasn't paid yet, because the player can still withdraw it.
  if (jackpot.isPrizeDrawn) Object.assign(jackpot, { prizeCents: 0, isPrizeDrawn: false });
  if (jackpot.videos >= VIDEOS_FOR_A_PRIZE) {
    jackpot.videos -= VIDEOS_FOR_A_PRIZE;
    jackpot.prizeCents += Math.round(luckyPrize(`${jackpot.round} ${params.openId}`) * 100);
  }
  return Object.assign(jackpot, { round: number, tickets: 0, lastTickets: jackpot.tickets });
}

function payPrize(call: Call) {
  const jackpot = currentEntry(call);
  if (jackpot.prizeCents <= 0) return { error: Refusal.ConditionsNotMet };
  if (jackpot.isPrizeDrawn) return { error: Refusal.PaidBefore };
  return payOut(call, 'jackpot prize', jackpot.prizeCents / 100, () => {
    jackpot.isPrizeDrawn = true;
  });
}

function newsLine(seed: string): string {
  const red = (text: string) => `<font color='#FF3300'>${text}</font>`;
  const [{ name }] = pickSimulatedPlayers(seed, 1);
  return `恭喜${red(name)}在${red('万元大奖')}活动中，获得${red(`${luckyPrize(seed)}元`)}幸运红包`;
}

export const jackpotActions: Actions = {
  'userLogin.action': () => ({ error: 0 }),

  'millionCash.action': call => {
    const jackpot = currentEntry(call);
    const { number, startTime, endTime } = roundAt(call.now);
    return {
      error: call.now < startTime ? Refusal.NotStarted : 0,
      ActiveNumber: number,
      ActiveStartTime: startTime,
      ActiveEndTime: endTime,
      ActiveUserCount: entrantCountAt(call.now),
      PrizePool: prizePool(),
      BaseTicketNum: VIDEOS_FOR_A_PRIZE,
      TicketCount: jackpot.videos,
      CurrTicketCount: jackpot.tickets,
      LastTicketCount: jackpot.lastTickets,
      LastActiveReward: jackpot.prizeCents / 100,
      LastActiveRewardType: CASH_PRIZE_TYPE,
      LastActiveDrawTag: Number(jackpot.isPrizeDrawn),
      ...packetState(jackpot),
      ...winnersOf(number - 1),
    };
  },

  // The game asks every few seconds and shows each line. So return a new line only every `NEWS_EVERY_MS`.
  'millionMsg.action': ({ player: { jackpot }, now }) => {
    if (Math.abs(now - jackpot.newsTime) < NEWS_EVERY_MS) return { error: 0, msgList: [] };
    jackpot.newsTime = now;
    return { error: 0, msgList: [newsLine(`news ${now}`)] };
  },

  'millionCashDraw.action': call =>
    call.params.cashId === PACKET_CASH_ID
      ? payPacket(call, 'jackpot packet', call.player.jackpot)
      : payPrize(call),

  'vrkstartVideo.action': () => ({ error: 0 }),

  'vrkendVideo2.action': call => {
    const { startTime, closingTime } = roundAt(call.now);
    if (call.now < startTime) return { error: Refusal.NotStarted };
    if (call.now >= closingTime) return { error: Refusal.Settling };
    return countValidVideo(call, () => {
      const jackpot = currentEntry(call);
      jackpot.tickets++;
      jackpot.videos++;
      addVideoToPacket(jackpot);
      return { error: TICKET_GRANTED_CODE };
    });
  },
};
