/*
 * Lets tests talk to the services without a network: requests go straight to `handle` as GET urls,
 * and replies come back parsed from JSON. `openBackend` stores the given fields before it logs in,
 * and takes `ttTime` from that login, because each later signature counts its time from there.
 */
import { createHash } from 'node:crypto';
import settings from '#settings';
import { createServices } from '../createServices.ts';
import type { Patch } from '../Players.ts';
import type { PlayerRecord } from '../playerRecord.ts';

type Query = Record<string, string | number>;

export const OPENID = 'oFirstTestPlayer000000000001';
const GAME_ID = 7;

/** Returns a local time in June 2025. The tests begin on June 11, a Wednesday. */
export const june = (day: number, hour = 10, minute = 0, second = 0) =>
  new Date(2025, 5, day, hour, minute, second).getTime();

/** Starts the services and logs one player in. Returns functions that send this player's requests. */
export function openBackend(fields: Patch<PlayerRecord> = {}, startTime = june(11)) {
  const machine = { time: startTime };
  const { handle, control } = createServices({ now: () => machine.time });

  function ask(service: string, action: string, query: Query = {}) {
    // Fields in `query` replace the defaults, so a test can send a request for another `openId`.
    const pairs = Object.entries({ openId: OPENID, gameId: GAME_ID, ...query });
    const search = new URLSearchParams(pairs.map(([name, value]) => [name, String(value)]));
    return JSON.parse(
      handle({ method: 'GET', url: `/services/${service}/${action}.action?${search}` })!.body,
    );
  }
  const game = (action: string, query?: Query) => ask('game', action, query);
  const campaign = (action: string, query?: Query) => ask('campaign', action, query);

  control.setPlayer(OPENID, fields);
  const { ttTime } = game('vrkLogin');

  function sign(time = control.now(), openid = OPENID): string {
    const token = Math.floor((Math.floor(time / 1000) - ttTime) / settings.game.videoSignWindowSeconds);
    // The order of game id, openid, path and token must match the text that the services hash, or
    // they refuse the video.
    return createHash('md5').update(`${GAME_ID}${openid}vrkendVideo2.action${token}`).digest('hex');
  }

  /** Reports `count` watched videos. Returns the last reply. */
  function watch(count = 1, query: Query = {}, service = game) {
    // Signs each report anew at the current clock time. `query` comes last, so a test can pass its
    // own `sign`.
    return Array.from({ length: count }, () => service('vrkendVideo2', { sign: sign(), ...query })).at(-1);
  }

  const paid = () => control.player(OPENID).payouts.map(payout => payout.yuan);
  return { machine, control, ask, game, campaign, sign, watch, paid };
}
