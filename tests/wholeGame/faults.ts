// What no player may meet, whatever he does. Each check tells the fault in words, or nothing.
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

/** No balance, count or time may fall below 0, but for the rains of a day that begins with one of yesterday's. */
const damagedRecord: Check = ({ game }) => {
  let damage: string | undefined;
  JSON.stringify(game.GameMgr.Inst.data, (field, value) => {
    const least = field === 'dailyRedBagRainCount' ? -1 : 0;
    if (typeof value === 'number' && !(value >= least && value < Infinity))
      damage = `The record's ${field} is ${value}`;
    return value;
  });
  return damage;
};

/** The game may be ended at any moment. */
const unsaved: Check = ({ game, stored }) => {
  const [held, kept] = [game.GameMgr.Inst.data, stored].map(
    ({ level, currency }) => `level ${level}, ${currency.Coin} coins and ${currency.RedBag} yuan`,
  );
  return held !== kept && `The player has ${held}, but the device keeps ${kept}`;
};

const sumOf = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0);

/** The backend pays what the game takes off the balance. Of what is still open, it may have paid any. */
const wrongWithdrawal: Check = ({ game, services, openid }) => {
  const { currency, friendcashlog = [], openDraws } = game.GameMgr.Inst.data;
  const payouts = services.player(openid).payouts.filter(({ reason }) => BALANCE_PAYOUT_REASON.test(reason));
  const paid = sumOf(payouts.map(({ yuan }) => yuan));
  const booked = currency.RedBaged - sumOf(friendcashlog.map(({ money }) => money));
  const open = sumOf(openDraws.map(({ yuan }) => yuan));
  const isRight = booked - LESS_THAN_A_CENT < paid && paid < booked + open + LESS_THAN_A_CENT;
  return !isRight && `${paid} yuan were withdrawn, ${booked} booked, and ${open} are open`;
};

/** The lists of withdrawals, and what the backend calls the payouts that belong there. */
const PAYOUT_LISTS = {
  levelUpCashList: /^main packet/,
  friendcashlog: /^friend packet/,
  sectCashList: /^sect /,
  cattleCashList: /^cattle /,
  hoodleCashList: /^pinball /,
  turtleCashList: /^turtle /,
};

/** For a player whom nothing is owed, and of whom no request is open. */
export function findMissingPayout({ game, services, openid }: HeadlessPlayer): string | undefined {
  const { payouts } = services.player(openid);
  for (const [name, reasons] of Object.entries(PAYOUT_LISTS)) {
    const paid = payouts.filter(({ reason }) => reasons.test(reason));
    const listed = game.GameMgr.Inst.data[name as keyof typeof PAYOUT_LISTS] ?? [];
    // A milestone's count begins anew at midnight, and proves nothing of a draw that an outage hid until then.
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

/** The backend refuses the second, but the player would be told of a failure after a success. */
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

/** At any moment. */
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

/** In a lobby that has had no window for a while. */
export const findLeftover = firstOf([lastingCurtain, lastingLoadingSign, strayAd, straySound]);
