// The cattle lasso, the pinball and the turtle tower. They differ only in how a try is played.
import { HoodleMarbles } from '../../../resources/tables/sources/hoodle.ts';
import { VideoParma } from '../../../src/game/def/VideoParma.ts';
import type { Action, Actions, Call } from '../../action.ts';
import { midnightBefore } from '../shared/calendar.ts';
import { seeded } from '../shared/crowd.ts';
import { drawPacket, fillPacket, packetState, payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { todayOf } from '../shared/today.ts';
import { type FeatureVideos, VIDEOS_PER_DAY } from '../shared/videoReport.ts';

const FREE_TRIES = 5;
const EXCHANGES_PER_DAY = 3;
const MILESTONE_VIDEOS = 66;
/** In tenths of a yuan, as the game's packets reveal it. */
const MILESTONE_TENTHS = [10, 30] as const;
const PRIZE_CENTS = { cattle: 100, pinball: 30, turtle: 50 };
const CASH_SLOTS = [0, 5];
const CASH_FOR_SIX_FLOORS = 5;
// Answers of the state actions.
const NO_MORE_VIDEOS = 3;
const NO_TRIES = 4;

type CashGameName = keyof typeof PRIZE_CENTS;

enum Catch {
  Never,
  WhenTapped,
  WhenLeftAlone,
}

function newGame() {
  return {
    /** The midnight before the last visit. */
    day: null as number | null,
    tries: FREE_TRIES,
    exchanges: EXCHANGES_PER_DAY,
    played: 0,
    videos: 0,
    isMilestoneDrawn: false,
    packetCents: 0,
    /** In cents, of tries that have won and were not drawn yet. Each draw pays the oldest. */
    prizes: [] as number[],
    hasDrawnPrize: false,
    /** In cents: what the last try has won. */
    wonCents: 0,
    hasWonToday: false,
    /** A try is paid for, and its outcome has not been reported. */
    isUnderWay: false,
  };
}
type Game = ReturnType<typeof newGame>;

export function newArcade() {
  return {
    cattle: { ...newGame(), cashCattle: 0, outcome: Catch.Never, isHerdOld: false, thrown: Catch.Never },
    pinball: { ...newGame(), slot: 1 },
    turtle: { ...newGame(), sixFloorsCents: 0 },
  };
}

/** The caller's game. A new day tops the tries up, and begins a new milestone if the last one was drawn. */
function gameOf({ player, now }: Call, name: CashGameName): Game {
  const game = player.arcade[name];
  game.day ??= midnightBefore(now);
  if (game.day === midnightBefore(now)) return game;
  return Object.assign(game, {
    day: midnightBefore(now),
    tries: Math.max(game.tries, FREE_TRIES),
    exchanges: EXCHANGES_PER_DAY,
    videos: game.isMilestoneDrawn ? 0 : game.videos,
    isMilestoneDrawn: false,
    hasWonToday: false,
  });
}

function countVideo(call: Call, name: CashGameName, tries = 1): void {
  const game = gameOf(call, name);
  game.tries += tries;
  game.videos++;
  fillPacket(game);
}

export const arcadeVideos: FeatureVideos = {
  [VideoParma.Cattle]: call => countVideo(call, 'cattle'),
  [VideoParma.Hoodle]: call => countVideo(call, 'pinball'),
  [VideoParma.Turtle]: call => countVideo(call, 'turtle'),
  [VideoParma.TurtleOther]: call => countVideo(call, 'turtle', 0),
};

/** From 0 to `below` - 1, and the same for as long as no further try is played. */
function lot(call: Call, game: Game, matter: string, below = 100): number {
  return seeded(`${matter} ${call.params.openId} ${game.day} ${game.played}`, 0, below - 1);
}

const milestoneCents = (call: Call, name: CashGameName) =>
  10 * seeded(`${name} ${call.params.openId} ${gameOf(call, name).day}`, ...MILESTONE_TENTHS);

function spendTry(game: Game): number {
  if (game.tries < 1) return NO_TRIES;
  game.tries--;
  game.played++;
  game.wonCents = 0;
  game.isUnderWay = true;
  return 0;
}

/** Only a try that was paid for has an outcome, and only one. */
function settleTry(game: Game, wonCents: number): number {
  if (!game.isUnderWay) return Refusal.NotMet;
  game.isUnderWay = false;
  if (wonCents > 0) Object.assign(game, { wonCents, prizes: [...game.prizes, wonCents], hasWonToday: true });
  return 0;
}

/** The game takes the yuan from its balance, and tells the new one with its next sync. */
function exchange({ player: { profile } }: Call, game: Game): number {
  if (profile.balance !== null && profile.balance < 1) return Refusal.TooLittleMoney;
  if (game.exchanges < 1) return Refusal.NotMet;
  game.exchanges--;
  game.tries++;
  return 0;
}

const refresh = (call: Call) => (todayOf(call).videos >= VIDEOS_PER_DAY ? NO_MORE_VIDEOS : 0);

/** Gives the reply's `error`. */
type Step = (call: Call, game: Game) => number;

/** Runs the step that the request's `type` names. Every reply carries the whole record, a refusal too. */
function stateAction(
  name: CashGameName,
  steps: Step[],
  ownFields: (call: Call, game: Game) => object,
): Action {
  return call => {
    const game = gameOf(call, name);
    return {
      error: steps[Number(call.params.type)]?.(call, game) ?? Refusal.NotMet,
      leftCount: game.tries,
      topVideoCount: game.videos,
      topVideoCountLimit: MILESTONE_VIDEOS,
      topCashTag: Number(game.isMilestoneDrawn),
      topValue: milestoneCents(call, name),
      ExchangeTimes: game.exchanges,
      ...packetState(game),
      ...ownFields(call, game),
    };
  };
}

function drawPrize(call: Call, name: CashGameName) {
  const game = gameOf(call, name);
  const [cents, ...others] = game.prizes;
  if (!cents) return { error: game.hasDrawnPrize ? Refusal.DrawnBefore : Refusal.NotMet };
  return payOut(call, `${name} prize`, cents / 100, () => {
    Object.assign(game, { prizes: others, hasDrawnPrize: true });
  });
}

function drawMilestone(call: Call, name: CashGameName) {
  const game = gameOf(call, name);
  if (game.isMilestoneDrawn) return { error: Refusal.DrawnBefore };
  if (game.videos < MILESTONE_VIDEOS) return { error: Refusal.TooFewVideos };
  return payOut(call, `${name} milestone`, milestoneCents(call, name) / 100, () => {
    game.isMilestoneDrawn = true;
  });
}

const drawAction =
  (name: CashGameName): Action =>
  call => {
    if (call.params.cashId === '1') return drawPrize(call, name);
    if (call.params.cashId === '2') return drawMilestone(call, name);
    if (call.params.cashId === '3') return drawPacket(call, `${name} packet`, gameOf(call, name));
    return { error: Refusal.NotMet };
  };

/** The first refresh after a throw brings a new herd. Once its cash is won, the day has no more cash cattle. */
const refreshCattle: Step = (call, game) => {
  const { cattle } = call.player.arcade;
  if (cattle.isHerdOld || game.hasWonToday) {
    cattle.isHerdOld = false;
    const hasCashCattle = !game.hasWonToday && lot(call, game, 'herd') < 35;
    const luck = hasCashCattle ? lot(call, game, 'catch') : 100;
    cattle.cashCattle = hasCashCattle ? 1 + lot(call, game, 'cash cattle', 2) : 0;
    cattle.outcome = luck < 30 ? Catch.WhenTapped : luck < 35 ? Catch.WhenLeftAlone : Catch.Never;
  }
  return refresh(call);
};

const throwLasso: Step = (call, game) => {
  const { cattle } = call.player.arcade;
  const error = spendTry(game);
  if (error === 0) Object.assign(cattle, { isHerdOld: true, thrown: cattle.outcome });
  return error;
};

/** Also when the report comes after the next herd. */
const judgeCashCattle: Step = (call, game) => {
  const { cattle } = call.player.arcade;
  const asPulled = call.params.isClick === '1' ? Catch.WhenTapped : Catch.WhenLeftAlone;
  const error = settleTry(game, cattle.thrown === asPulled ? PRIZE_CENTS.cattle : 0);
  if (error === 0) Object.assign(cattle, { cashCattle: 0, outcome: Catch.Never });
  return error;
};

/** The cash slots are hit once a day at most. */
function drawSlot(call: Call, game: Game): number {
  const slots = HoodleMarbles.rows.filter(({ ID }) => !game.hasWonToday || !CASH_SLOTS.includes(ID));
  const lots = slots.flatMap(({ ID, Weight }) => Array.from({ length: Weight }, () => ID));
  return lots[lot(call, game, 'slot', lots.length)];
}

const shoot: Step = (call, game) => {
  const error = spendTry(game);
  if (error !== 0) return error;
  const { pinball } = call.player.arcade;
  pinball.slot = drawSlot(call, game);
  return settleTry(game, CASH_SLOTS.includes(pinball.slot) ? PRIZE_CENTS.pinball : 0);
};

/** Whether six floors would win cash is decided at the start. */
const playTurtle: Step = (call, game) => {
  const { turtle } = call.player.arcade;
  if (call.params.isSix === '1') return settleTry(game, turtle.sixFloorsCents);
  const error = spendTry(game);
  if (error === 0)
    turtle.sixFloorsCents = !game.hasWonToday && lot(call, game, 'six floors') < 40 ? PRIZE_CENTS.turtle : 0;
  return error;
};

export const arcadeActions: Actions = {
  'cattle.action': stateAction(
    'cattle',
    [refreshCattle, throwLasso, judgeCashCattle, exchange],
    ({ player }) => ({
      CattleNum: player.arcade.cattle.cashCattle,
      CattleLastResult: player.arcade.cattle.outcome,
      CattleRewardValue: PRIZE_CENTS.cattle,
    }),
  ),
  'cattleDraw.action': drawAction('cattle'),

  'pelletNew.action': stateAction('pinball', [refresh, shoot, exchange], ({ player, params }, game) => ({
    type: Number(params.type),
    index: player.arcade.pinball.slot,
    value: game.wonCents / 100,
  })),
  'pelletDraw.action': drawAction('pinball'),

  'tortoise.action': stateAction('turtle', [refresh, playTurtle, exchange], (_, game) => ({
    rewardType: game.wonCents > 0 ? CASH_FOR_SIX_FLOORS : 1,
    rewardValue: game.wonCents / 100,
  })),
  'tortoiseDraw.action': drawAction('turtle'),
};
