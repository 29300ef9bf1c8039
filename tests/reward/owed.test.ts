// Every reward must be paid exactly once, whatever happens while its window is open.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { EnumRedBagChangeType as Source } from '../../src/game/def/EnumRedBagChangeType.ts';
import { MissionState } from '../../src/game/def/MissionState.ts';
import { WorkType } from '../../src/game/def/WorkType.ts';
import { ids, owning } from '../companions/steps.ts';
import { BOWL, closeWindows } from '../lobby/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { sleepOverNight, withoutBlessings } from '../player/steps.ts';

type Saved = HeadlessPlayer['stored'];

/**
 * One way to earn something. Every entry is combined with every event below, so claim() has to
 * stop while the reward's window is still open, and left() must turn falsy as soon as the claim is
 * used up.
 */
interface Reward {
  save?: SaveFields;
  /** Leads the player to the first window that announces the reward. */
  claim(player: HeadlessPlayer): Promise<void>;
  /** Returns what the player can still claim, according to the save record. */
  left(record: Saved): unknown;
  /** The source of a red packet. Missing if the reward is in coins. */
  from?: Source;
}

const COIN_MISSION = 0;

const REWARDS: Record<string, Reward> = {
  bowl: {
    save: { currency: { TimeCoin: 200_000 } },
    async claim(player) {
      await player.tap(BOWL);
      await player.tap('winGetCoinDoubleCommon.btn_get');
    },
    // Starts at 200,000, so anything up to 100,000 counts as taken. A small rest in the bowl does
    // no harm.
    left: record => record.currency.TimeCoin > 100_000,
  },
  mission: {
    save: { dailyShakeCount: 50, dailyAirDropCount: 50, dailyFreeMoneyCount: 99 },
    async claim(player) {
      await player.open('WinNewMission');
      const { dailyMission } = player.game.MissionMgr.Inst;
      // Takes the first mission that is finished and pays coins, because the amount is later read
      // from the coin dialog. The index also addresses the row in the window's list.
      const row = dailyMission.findIndex(
        ({ state, config }) => state === MissionState.canGet && config.awardType === COIN_MISSION,
      );
      await player.scrollTo('winNewMission.dailyMission', `${row}.btn_get`);
      await player.tap(`winNewMission.dailyMission.${row}.btn_get`);
    },
    // Is 0 after exactly one claim. A second claim would give -1, which is truthy and fails as
    // well.
    left: record => 1 - record.gotDailyMissionAward.length,
  },
  work: {
    save: { ...owning('tang', 'bajie'), fellingData: { arr: ids('tang', 'bajie'), startTime: 1 } },
    async claim(player) {
      await player.open('WinWork', WorkType.felling);
      await player.tap('WinWork.countDown');
      await player.tap('winGetCoinDoubleCommon.btn_get');
    },
    // The start time must be reset by the claim, or the same shift could be paid again.
    left: record => record.fellingData.startTime,
  },
  crane: {
    async claim(player) {
      // The crane isn't there from the beginning, so wait up to a minute until it can be tapped.
      await player.waitFor(() => player.canTap('Crane'), 60_000);
      await player.tap('Crane', VIDEO_OVER_MS);
    },
    left: record => 1 - record.dailyCraneCount,
    from: Source.crane,
  },
  rain: {
    async claim(player) {
      await player.open('RedBagRainScene');
      await player.tap('redBagRainSecen.readyComp');
      await player.waitFor(() => player.sees('winGetRedBag'), 20_000);
    },
    left: record => 1 - record.dailyRedBagRainCount,
    from: Source.RedBagRain,
  },
};

const EVENTS: Record<string, (player: HeadlessPlayer) => Promise<void>> = {
  'the app restarts': async player => {
    await player.restart();
    // The restart creates the game anew, so this has to be applied again.
    withoutBlessings(player);
    await player.advance(1000);
  },
  'the video of another offer ends': async player => {
    // Uses a source that no reward above has, so its red packet doesn't count as a second payment.
    // The coin dialog opened next is worth 0 and leaves the coin sum alone.
    player.game.GameMgr.Inst.GetCommonRedBag(null, Source.hoodle, true);
    await player.open('WinGetCoin', { value: 0 });
  },
  'the phone sleeps over midnight': sleepOverNight,
};

/**
 * Five rewards times three events make 15 cases.
 */
const CASES = Object.keys(REWARDS).flatMap(kind => Object.keys(EVENTS).map(event => ({ kind, event })));

test.each(CASES)(
  'the reward of the $kind is paid exactly once if $event while its window is open',
  async ({ kind, event }) => {
    const { save, claim, left, from } = REWARDS[kind];
    const { player } = await atLobby({ save: { level: 11, signTime: 0, ...save } });
    withoutBlessings(player);
    // Must be read before the claim, because coins are credited as soon as their dialog appears.
    const before = player.stored.currency.Coin;
    await claim(player);
    const coins = from ? 0 : Number(player.text('winGetCoin.t_count'));
    // The claim must be used up in the save record before the event strikes. Otherwise a restart
    // would let the player claim the same reward again.
    expect(left(player.stored)).toBeFalsy();

    await EVENTS[event](player);
    await closeWindows(player);
    const { currency, redBagChangeRecord, owed } = player.stored;
    // The dialog shows whole coins only, so the gain is rounded down in the same way.
    expect(Math.floor(currency.Coin - before)).toBe(coins);
    // For coins, from is undefined and no record may match; a red packet must be recorded exactly
    // once.
    expect(redBagChangeRecord.filter(({ type }) => type === from)).toHaveLength(from ? 1 : 0);
    // Nothing may be owed any more, and only the lobby may be left on the screen.
    expect([owed, player.classesShown]).toEqual([[], ['LobbyScene']]);
  },
);
