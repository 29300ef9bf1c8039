// Faults that no player must ever meet. Each check returns a description of the fault, or nothing.
import { basename } from 'node:path';
import { MUSIC } from '../../resources/tables/names.ts';
import { findAction } from '../../services/routes.ts';
import type { HeadlessPlayer } from '../player/play.ts';

type Check = (player: HeadlessPlayer) => string | false | undefined;

const NO_VALUE = /undefined|NaN|null|Infinity|\[object/;
const UNFILLED_TEMPLATE = /\{\d\}|<\/font>|\[\/color\]/;
const UNROUNDED_NUMBER = /\d\.\d{5}|\de[+-]\d/;
const NEGATIVE = /(?<![\w-])-\d+(?:次|天|级|个|秒|:)/;

const BALANCE_PAYOUT_REASON = /^(tier|first day|second day) /;
const LESS_THAN_A_CENT = 0.005;

const exception: Check = ({ run }) => {
  const [error] = run.host.errors.splice(0);
  return error !== undefined && ((error as Error).stack ?? String(error));
};

const brokenText: Check = ({ words, screen }) => {
  const text = [...words, ...screen.toasts.splice(0)].find(text =>
    [NO_VALUE, UNFILLED_TEMPLATE, UNROUNDED_NUMBER, NEGATIVE].some(pattern => pattern.test(text)),
  );
  return text && `The screen says "${text}"`;
};

/**
 * The least values of the fields that can be negative. `dailyRedBagRainCount` is -1 if the player still has a rain of red
 * packets from the day before. `uploaded.coins` falls below 0 if the player spends more coins than were uploaded.
 */
const LEAST_VALUES: Record<string, number | undefined> = { dailyRedBagRainCount: -1, coins: -Infinity };

/** Finds infinite numbers in the save record, and numbers that are too small. */
const damagedRecord: Check = ({ game }) => {
  let damage: string | undefined;
  JSON.stringify(game.GameMgr.Inst.data, (field, value) => {
    const isRight = Number.isFinite(value) && value >= (LEAST_VALUES[field] ?? 0);
    if (typeof value === 'number' && !isRight) damage = `The record's ${field} is ${value}`;
    return value;
  });
  return damage;
};

/** What the player has must always be stored on the device, because the app can end at any moment. */
const unsaved: Check = ({ game, stored }) => {
  const [held, kept] = [game.GameMgr.Inst.data, stored].map(
    ({ level, currency }) => `level ${level}, ${currency.Coin} coins and ${currency.RedBag} yuan`,
  );
  return held !== kept && `The player has ${held}, but the device keeps ${kept}`;
};

const sumOf = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0);

/** The backend must have paid what the game has taken off the balance. Pending requests may have been paid or not. */
const wrongWithdrawal: Check = ({ game, services, openid }) => {
  const { currency, friendcashlog = [], openDraws } = game.GameMgr.Inst.data;
  const payouts = services.player(openid).payouts.filter(({ reason }) => BALANCE_PAYOUT_REASON.test(reason));
  const paid = sumOf(payouts.map(({ yuan }) => yuan));
  const booked = currency.RedBaged - sumOf(friendcashlog.map(({ money }) => money));
  const open = sumOf(openDraws.map(({ yuan }) => yuan));
  const isRight = booked - LESS_THAN_A_CENT < paid && paid < booked + open + LESS_THAN_A_CENT;
  return !isRight && `${paid} yuan were withdrawn, ${booked} booked, and ${open} are open`;
};

/** The lists of payouts in the save record. Each has a pattern for the `reason` with which the backend marks these payouts. */
const PAYOUT_LISTS = {
  levelUpCashList: /^main packet/,
  friendcashlog: /^friend packet/,
  sectCashList: /^sect /,
  cattleCashList: /^cattle /,
  hoodleCashList: /^pinball /,
  turtleCashList: /^turtle /,
};

/**
 * Compares the lists of payouts in the save record with the payouts of the backend. Returns a description of a difference. Call
 * this only when no reward and no payment is still open.
 */
export function findMissingPayout({ game, services, openid }: HeadlessPlayer): string | undefined {
  const { payouts } = services.player(openid);
  for (const [name, reasons] of Object.entries(PAYOUT_LISTS)) {
    const paid = payouts.filter(({ reason }) => reasons.test(reason));
    const listed = game.GameMgr.Inst.data[name as keyof typeof PAYOUT_LISTS] ?? [];
    // The milestone, a prize for many videos, can be missing in the list. After an outage over midnight, the game can't find
    // out whether the milestone was paid.
    const sure = paid.filter(({ reason }) => !reason.endsWith('milestone'));
    if (listed.length < sure.length || listed.length > paid.length)
      return `${paid.length} payouts were made, but the ${name} has ${listed.length}`;
  }
  return undefined;
}

const badRequest: Check = ({ services }) => {
  const requests = services.requests();
  const unknown = requests.find(({ service, path }) => !findAction(service, path));
  if (unknown) return `Nobody answers ${unknown.url}`;
  const garbled = requests.find(({ params }) =>
    /"(NaN|undefined|\[object Object\])"/.test(JSON.stringify(params)),
  );
  return garbled && `A value is missing in ${garbled.url}`;
};

/**
 * Finds two equal payment requests at the same moment. The backend refuses the second one, so the player would see an error
 * after a success.
 */
const duplicatePaymentRequest: Check = ({ services }) => {
  const draws = services.requests().filter(({ path }) => path.includes('Draw'));
  const again = draws.find(
    (draw, index) => index > 0 && draw.path === draws[index - 1].path && draw.time === draws[index - 1].time,
  );
  return again && `${again.path} is asked twice at once`;
};

const missingFile: Check = ({ run }) => run.files.missed[0] && `Nobody makes ${run.files.missed[0]}`;

const lastingCurtain: Check = player =>
  ['loadingComp', 'winloading'].filter(sign => player.sees(sign)).map(sign => `"${sign}" stays`)[0];

const lastingLoadingSign: Check = ({ run }) =>
  run.messenger?.loadingSign && "The messenger's loading sign stays";

const strayAd: Check = ({ screen }) => {
  const ad = screen.adsOnScreen.find(({ kind }) => kind === 'banner' || kind === 'express');
  return ad && `An ad of the kind "${ad.kind}" has outlasted its window`;
};

const lobbyMusic: string[] = Object.values(MUSIC.lobby);

const straySound: Check = ({ run }) => {
  const sound = run.host.sounds.find(
    ({ loop, playing, url }) => loop && playing && !lobbyMusic.includes(basename(url)),
  );
  return sound && `${sound.url} plays on in the lobby`;
};

const firstOf = (checks: Check[]) => (player: HeadlessPlayer) =>
  checks.map(check => check(player)).find(Boolean);

/** Looks for faults that must never occur, and returns a description of the first one. Can be called at any moment. */
export const findFault = firstOf([
  exception,
  brokenText,
  damagedRecord,
  unsaved,
  wrongWithdrawal,
  badRequest,
  duplicatePaymentRequest,
  missingFile,
]);

/**
 * Call this when the lobby has had no open window for a while. Returns a description of the first thing that should have ended
 * by now, such as an ad or a sound.
 */
export const findLeftover = firstOf([lastingCurtain, lastingLoadingSign, strayAd, straySound]);
