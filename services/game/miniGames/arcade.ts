// The three cash games: cattle lasso, pinball and turtle tower.
import { HoodleMarbles } from '../../../resources/tables/sources/hoodle.ts';
import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import type { Action, Actions, Call } from '../../action.ts';
import { midnightBefore } from '../shared/calendar.ts';
import { addVideoToPacket, packetState, payOut, payPacket } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { seededInteger } from '../shared/simulatedPlayers.ts';
import { todayOf } from '../shared/today.ts';
import { VIDEOS_PER_DAY, type VideoEffects } from '../shared/videoReport.ts';

const FREE_TRIES_PER_DAY = 5;
const MAX_BOUGHT_TRIES_PER_DAY = 3;
const MILESTONE_VIDEOS = 66;
/** The range of the guaranteed prize after `MILESTONE_VIDEOS` videos. */
const MILESTONE_RANGE_TENTHS_OF_YUAN = [10, 30] as const;
const PRIZE_CENTS = { cattle: 100, pinball: 30, turtle: 50 };
const CASH_SLOTS = [0, 5];
const CASH_REWARD_TYPE = 5;
// Values of `error` in the replies of actions created by `stateAction`.
const VIDEO_CAP_ERROR = 3;
const NO_TRIES_ERROR = 4;

type CashGameName = keyof typeof PRIZE_CENTS;

/** What the player must do during the pull to catch the cash ox. */
enum Catch {
  Never,
  WhenTapped,
  WhenLeftAlone,
}

function newCashGame() {
  return {
    /** The last midnight before the latest request. */
    day: null as number | null,
    tries: FREE_TRIES_PER_DAY,
    exchanges: MAX_BOUGHT_TRIES_PER_DAY,
    played: 0,
    videos: 0,
    isMilestoneDrawn: false,
    packetCents: 0,
    /** The prizes of won tries that are still unpaid, in cents. Each withdrawal pays the oldest. */
    prizes: [] as number[],
    hasDrawnPrize: false,
    /** What the last try has won, in cents. */
    wonCents: 0,
    hasWonToday: false,
    /** True from the start of a try until its outcome was reported. */
    isUnderWay: false,
  };
}
type Game = ReturnType<typeof newCashGame>;

export function newArcade() {
  return {
    cattle: {
      ...newCashGame(),
      cashCattle: 0,
      outcome: Catch.Never,
      isHerdOld: false,
      thrown: Catch.Never,
    },
    pinball: { ...newCashGame(), slot: 1 },
    turtle: { ...newCashGame(), sixFloorsCents: 0 },
  };
}

/** Returns the player's state in a cash game. If a new day has begun, resets the daily values first. */
function currentCashGame({ player, now }: Call, name: CashGameName): Game {
  const game = player.arcade[name];
  game.day ??= midnightBefore(now);
  if (game.day === midnightBefore(now)) return game;
  return Object.assign(game, {
    day: midnightBefore(now),
    tries: Math.max(game.tries, FREE_TRIES_PER_DAY),
    exchanges: MAX_BOUGHT_TRIES_PER_DAY,
    videos: game.isMilestoneDrawn ? 0 : game.videos,
    isMilestoneDrawn: false,
    hasWonToday: false,
  });
}

function grantTriesForVideo(call: Call, name: CashGameName, tries = 1): void {
  const game = currentCashGame(call, name);
  game.tries += tries;
  game.videos++;
  addVideoToPacket(game);
}

export const arcadeVideoEffects: VideoEffects = {
  [VideoParma.Cattle]: call => grantTriesForVideo(call, 'cattle'),
  [VideoParma.Hoodle]: call => grantTriesForVideo(call, 'pinball'),
  [VideoParma.Turtle]: call => grantTriesForVideo(call, 'turtle'),
  [VideoParma.TurtleOther]: call => grantTriesForVideo(call, 'turtle', 0),
};

/** Returns a random whole number from 0 to `below` - 1, which stays the same until the next try. */
function randomOfTry(call: Call, game: Game, matter: string, below = 100): number {
  return seededInteger(`${matter} ${call.params.openId} ${game.day} ${game.played}`, 0, below - 1);
}

const videoMilestoneCents = (call: Call, name: CashGameName) =>
  10 *
  seededInteger(
    `${name} ${call.params.openId} ${currentCashGame(call, name).day}`,
    ...MILESTONE_RANGE_TENTHS_OF_YUAN,
  );

function startTry(game: Game): number {
  if (game.tries < 1) return NO_TRIES_ERROR;
  game.tries--;
  game.played++;
  game.wonCents = 0;
  game.isUnderWay = true;
  return 0;
}

/** Ends the current try, and stores its prize. Returns an error if no try was started, so that each try ends only once. */
function endTry(game: Game, wonCents: number): number {
  if (!game.isUnderWay) return Refusal.ConditionsNotMet;
  game.isUnderWay = false;
  if (wonCents > 0) Object.assign(game, { wonCents, prizes: [...game.prizes, wonCents], hasWonToday: true });
  return 0;
}

/** Sells a try for 1 yuan. The game on the phone deducts the yuan from the balance. */
function grantBoughtTry({ player: { profile } }: Call, game: Game): number {
  if (profile.balance !== null && profile.balance < 1) return Refusal.TooLittleMoney;
  if (game.exchanges < 1) return Refusal.ConditionsNotMet;
  game.exchanges--;
  game.tries++;
  return 0;
}

const checkVideoCap = (call: Call) => (todayOf(call).videos >= VIDEOS_PER_DAY ? VIDEO_CAP_ERROR : 0);

/** Handles one kind of request, and updates the player's state in `game`. Returns the `error` for the reply. */
type GameStep = (call: Call, game: Game) => number;

/** Creates an action that runs one of the `steps`: the request's `type` is the index. */
function stateAction(
  name: CashGameName,
  steps: GameStep[],
  ownFields: (call: Call, game: Game) => object,
): Action {
  return call => {
    const game = currentCashGame(call, name);
    return {
      error: steps[Number(call.params.type)]?.(call, game) ?? Refusal.ConditionsNotMet,
      leftCount: game.tries,
      topVideoCount: game.videos,
      topVideoCountLimit: MILESTONE_VIDEOS,
      topCashTag: Number(game.isMilestoneDrawn),
      topValue: videoMilestoneCents(call, name),
      ExchangeTimes: game.exchanges,
      ...packetState(game),
      ...ownFields(call, game),
    };
  };
}

function payPrizeToWallet(call: Call, name: CashGameName) {
  const game = currentCashGame(call, name);
  const [cents, ...others] = game.prizes;
  if (!cents) return { error: game.hasDrawnPrize ? Refusal.PaidBefore : Refusal.ConditionsNotMet };
  return payOut(call, `${name} prize`, cents / 100, () => {
    Object.assign(game, { prizes: others, hasDrawnPrize: true });
  });
}

function payMilestone(call: Call, name: CashGameName) {
  const game = currentCashGame(call, name);
  if (game.isMilestoneDrawn) return { error: Refusal.PaidBefore };
  if (game.videos < MILESTONE_VIDEOS) return { error: Refusal.TooFewVideos };
  return payOut(call, `${name} milestone`, videoMilestoneCents(call, name) / 100, () => {
    game.isMilestoneDrawn = true;
  });
}

const payoutAction =
  (name: CashGameName): Action =>
  call => {
    if (call.params.cashId === '1') return payPrizeToWallet(call, name);
    if (call.params.cashId === '2') return payMilestone(call, name);
    if (call.params.cashId === '3') return payPacket(call, `${name} packet`, currentCashGame(call, name));
    return { error: Refusal.ConditionsNotMet };
  };

/** Brings a new herd at the first request after a throw. After a cash prize, the herd has no cash ox until the next day. */
const renewHerd: GameStep = (call, game) => {
  const { cattle } = call.player.arcade;
  if (cattle.isHerdOld || game.hasWonToday) {
    cattle.isHerdOld = false;
    const hasCashCattle = !game.hasWonToday && randomOfTry(call, game, 'herd') < 35;
    const luck = hasCashCattle ? randomOfTry(call, game, 'catch') : 100;
    cattle.cashCattle = hasCashCattle ? 1 + randomOfTry(call, game, 'cash cattle', 2) : 0;
    cattle.outcome = luck < 30 ? Catch.WhenTapped : luck < 35 ? Catch.WhenLeftAlone : Catch.Never;
  }
  return checkVideoCap(call);
};

const startCattleTry: GameStep = (call, game) => {
  const { cattle } = call.player.arcade;
  const error = startTry(game);
  if (error === 0) Object.assign(cattle, { isHerdOld: true, thrown: cattle.outcome });
  return error;
};

/**
 * Ends the last throw of the lasso. Uses the outcome that was stored at the throw, because `renewHerd` may have changed
 * `cattle.outcome` since then.
 */
const endCattleTry: GameStep = (call, game) => {
  const { cattle } = call.player.arcade;
  const asPulled = call.params.isClick === '1' ? Catch.WhenTapped : Catch.WhenLeftAlone;
  const error = endTry(game, cattle.thrown === asPulled ? PRIZE_CENTS.cattle : 0);
  if (error === 0) Object.assign(cattle, { cashCattle: 0, outcome: Catch.Never });
  return error;
};

/** Picks the slot that the ball will reach. It is a cash slot at most once a day. */
function pickSlot(call: Call, game: Game): number {
  const slots = HoodleMarbles.rows.filter(({ ID }) => !game.hasWonToday || !CASH_SLOTS.includes(ID));
  const lots = slots.flatMap(({ ID, Weight }) => Array.from({ length: Weight }, () => ID));
  return lots[randomOfTry(call, game, 'slot', lots.length)];
}

const shoot: GameStep = (call, game) => {
  const error = startTry(game);
  if (error !== 0) return error;
  const { pinball } = call.player.arcade;
  pinball.slot = pickSlot(call, game);
  return endTry(game, CASH_SLOTS.includes(pinball.slot) ? PRIZE_CENTS.pinball : 0);
};

/**
 * Starts a game of the turtle tower, or ends it if the request reports a tower of six floors. The start already decides whether
 * such a tower wins cash.
 */
const startOrEndTurtleTry: GameStep = (call, game) => {
  const { turtle } = call.player.arcade;
  if (call.params.isSix === '1') return endTry(game, turtle.sixFloorsCents);
  const error = startTry(game);
  if (error === 0)
    turtle.sixFloorsCents =
      !game.hasWonToday && randomOfTry(call, game, 'six floors') < 40 ? PRIZE_CENTS.turtle : 0;
  return error;
};

export const arcadeActions: Actions = {
  'cattle.action': stateAction(
    'cattle',
    [renewHerd, startCattleTry, endCattleTry, grantBoughtTry],
    ({ player }) => ({
      CattleNum: player.arcade.cattle.cashCattle,
      CattleLastResult: player.arcade.cattle.outcome,
      CattleRewardValue: PRIZE_CENTS.cattle,
    }),
  ),
  'cattleDraw.action': payoutAction('cattle'),

  'pelletNew.action': stateAction(
    'pinball',
    [checkVideoCap, shoot, grantBoughtTry],
    ({ player, params }, game) => ({
      type: Number(params.type),
      index: player.arcade.pinball.slot,
      value: game.wonCents / 100,
    }),
  ),
  'pelletDraw.action': payoutAction('pinball'),

  'tortoise.action': stateAction(
    'turtle',
    [checkVideoCap, startOrEndTurtleTry, grantBoughtTry],
    (_, game) => ({
      rewardType: game.wonCents > 0 ? CASH_REWARD_TYPE : 1,
      rewardValue: game.wonCents / 100,
    }),
  ),
  'tortoiseDraw.action': payoutAction('turtle'),
};
