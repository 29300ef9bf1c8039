// Every kind of reward and payout in the game: how the player gets it, and where the game notes that it was taken.
import type { SaveFields } from '../../hosts/saves.ts';
import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { ExtraRedType } from '../../src/game/def/ExtraRedType.ts';
import { WorkType } from '../../src/game/def/WorkType.ts';
import { ids, owning } from '../companions/steps.ts';
import { BOWL, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { DAY } from '../player/time.ts';
import { kingWho } from '../quiz/steps.ts';
import { pickPacket } from './steps.ts';

export interface Flow {
  save?: SaveFields;
  /** The backend's record of the player. */
  backend?(now: number): Patch<PlayerRecord>;
  switches?: PlayOptions['switches'];
  /** Leads the player from the lobby to the reward, and takes it. */
  take(player: HeadlessPlayer): Promise<void>;
  /**
   * Returns the data that show whether the player can still claim the reward. The test checks that these data change only
   * together with the payment.
   */
  left(record: HeadlessPlayer['stored'], backend: PlayerRecord): unknown;
  /** Whether the game offers the reward again if the app ends before the payment. */
  isOfferedAgain?: boolean;
}

const FRIEND = 'oSecondTestFriend00000000002';

const openAndTap =
  (window: string, ...paths: string[]) =>
  async (player: HeadlessPlayer) => {
    await player.open(window);
    await tap(...paths)(player);
  };

const tap =
  (...paths: string[]) =>
  async (player: HeadlessPlayer) => {
    for (const path of paths) await player.tapWhenThere(path);
  };

/** Waits for something that flies through the lobby, and taps it. */
const catchFlying = (drop: string) => async (player: HeadlessPlayer) => {
  await player.waitFor(() => player.canTap(drop), 250_000);
  await player.tap(drop, VIDEO_OVER_MS);
};

export const FLOWS: Record<string, Flow> = {
  'the coin bowl': {
    save: { currency: { TimeCoin: 200_000 } },
    take: tap(BOWL, 'winGetCoinDoubleCommon.btn_get'),
    left: record => record.currency.TimeCoin > 100_000,
  },
  'a level': {
    save: { level: 5, currency: { Coin: 10_000_000 } },
    take: tap(LEVEL_UP, 'winGetCoinDouble.btn_get'),
    left: record => record.level,
  },
  "a level's red packet": {
    save: { LevelRedBagCache: [3] },
    take: tap(PACKET, 'winGetRedBag'),
    left: record => record.LevelRedBagCache,
  },
  "a level's reward": {
    save: { level: 15 },
    take: openAndTap('WinLevelReward', 'winLevelReward.levelRewardDescComp0.btn_get', 'winGetRedBag'),
    left: record => record.hasGetLevelRewardLevel,
  },
  'the sign-in': {
    take: openAndTap('WinSign', 'winSign.btn_normalGet'),
    left: record => record.newSignData.isSign,
  },
  'playing time': {
    async take(player) {
      player.game.OnlineMgr.Inst.setOnlineTime(90_000);
      await openAndTap('WinSign', 'winSign.btn_get', 'winOnlineRedBag.btn_singleGet')(player);
    },
    left: record => record.onlineData.task,
  },
  'a mission': {
    save: { dailyShakeCount: 50 },
    take: openAndTap('WinNewMission', 'winNewMission.dailyMission.0.btn_get'),
    left: record => record.gotDailyMissionAward,
  },
  "a mission's red packet": {
    save: { dailyCraneCount: 3 },
    take: openAndTap(
      'WinNewMission',
      'winNewMission.dailyMission.0.btn_get',
      'winGetRedBagDailyMission.btn_getVideo',
    ),
    left: record => record.gotDailyMissionAward,
  },
  'the wheel of fortune': {
    take: openAndTap('WinSpinTable', 'winSpinTable.spin_ui.btn_turn'),
    left: record => record.spinTableCount,
  },
  'the phone lottery': {
    save: { lotteryCount: 1, lotterySigned: true },
    take: openAndTap('WinLottery', 'winWelfareLottery.page.btn_lottery'),
    left: record => record.lotteryCount,
  },
  'the airdrop': { take: catchFlying('Airdrop'), left: record => record.dailyAirDropCount },
  'the crane': { take: catchFlying('Crane'), left: record => record.dailyCraneCount },
  'the notice': {
    switches: { notice_open: '1', notice_content: '新版本', notice_reward: '2_0.5' },
    take: openAndTap('WinNotice', 'winNotice.btn_get'),
    left: record => record.localVersion,
  },
  'the treasure box': {
    async take(player) {
      await player.open('WinGetBox');
      for (let knock = 0; knock < 7; knock++) await player.tap('winGetBox.btn_click', 0);
    },
    left: record => record.getBoxRewardCount,
  },
  'binding a phone number': {
    save: { phoneNum: '13812345678' },
    async take(player) {
      await player.open('WinPersonalCenter');
      await player.scrollTo('winPersonalCenter.taskComp', 'task_bindphone');
      await player.tap('winPersonalCenter.taskComp.task_bindphone');
    },
    left: record => record.isGetPhoneCoin,
  },
  'a shake of the phone': {
    save: { allShakeCount: 2 },
    take: tap('lobbyscene.btn_shake', 'winGetCoinDoubleCommon.btn_get'),
    left: record => record.dailyShakeCount,
  },
  "the quiz's coins": {
    async take(player) {
      await player.open('JudgeScene');
      await player.tapWhenThere('judgescene.btn_start');
      // Answer the first question correctly, because a quiz without a correct answer pays no coins.
      for (let isFirst = true; !player.sees('winJudgeResult'); await player.advance(300)) {
        if (player.canTap('winAnswerAgain.btn_nextQuestion'))
          await player.tap('winAnswerAgain.btn_nextQuestion');
        if (!player.canTap('judgescene.click_l')) continue;
        await player.tap(kingWho(player, isFirst));
        isFirst = false;
      }
    },
    left: (_, { quiz }) => quiz.best?.rightCount,
  },
  "a cash game's prize": {
    save: { level: 12, cashPrizes: [{ kind: ExtraRedType.Tanqiu, yuan: 0.3 }] },
    backend: () => ({ arcade: { pinball: { prizes: [30], hasWonToday: true } } }),
    async take(player) {
      await player.open('HoodleScene');
      await tap('winGetRedBagCashByHoodle.btn_GetCash')(player);
      await pickPacket(player);
      await player.tap('winCashLottery.btn_cash');
    },
    left: record => record.cashPrizes.length,
    isOfferedAgain: true,
  },
  "a feature's packet": {
    save: { level: 11, sect_belong: 1 },
    backend: () => ({ sect: { packetCents: 30 } }),
    async take(player) {
      player.game.SectMgr.Inst.extraPacket.refresh();
      await player.advance(500);
      player.game.SectMgr.Inst.extraPacket.offer(false);
      await tap('winGetExtraRedBag')(player);
    },
    left: (_, { sect }) => sect.packetCents,
  },
  'a first-day withdrawal': {
    save: { currency: { RedBag: 5 } },
    backend: () => ({ newcomer: { videos: 10 } }),
    take: tap('lobbyscene.btn_newCashEnter', 'newCashMainOne.first_list.0.btn_cashout'),
    left: record => record.newCashOutList,
  },
  'a task of the first week': {
    save: { level: 12 },
    take: tap('lobbyscene.btn_newPlayerWelfare', 'winNewPlayerWelfare.itemList.0.btn_get'),
    left: record => record.newPlayerWelfare,
  },
  'a rain of red packets': {
    async take(player) {
      await player.open('RedBagRainScene');
      await player.tap('redBagRainSecen.readyComp');
      await player.waitFor('winGetRedBag', 20_000);
    },
    left: record => record.dailyRedBagRainCount,
  },
  "a companion's gift": {
    save: owning('yutu'),
    take: openAndTap(
      'WinWife',
      'WinWife.list.0',
      'winWifeMessage.btn_wifeBox',
      'winWifeBoxReward.btn_normalGet',
    ),
    left: record => record.wife_HasGetBoxIDList,
  },
  'a set of companions': {
    save: owning('xiannv', 'yutu'),
    async take(player) {
      await player.open('WinWife', { from: 1 });
      await player.tap('WinWife.matchList.0.btn_get');
    },
    left: record => record.wifeMatchAward,
  },
  "the companions' work": {
    save: { ...owning('tang', 'bajie'), fellingData: { arr: ids('tang', 'bajie'), startTime: 1 } },
    async take(player) {
      await player.open('WinWork', WorkType.felling);
      await tap('WinWork.countDown', 'winGetCoinDoubleCommon.btn_get')(player);
    },
    left: record => record.fellingData.startTime,
  },
  "the sect's salary": {
    save: { level: 11, sect_belong: 1 },
    take: openAndTap(
      'WinSectPersonalMessage',
      'winSectPersonalMessage.btn_salary',
      'winGetSectSalaryMuch.btn_get',
    ),
    left: record => record.sect_isGetDailySalary,
  },
  "the sect's prize": {
    save: { level: 11, sect_belong: 1 },
    backend: () => ({ sect: { prizeCents: 30 } }),
    async take(player) {
      await player.open('SectScene', true);
      await player.tap('SectScene.btn_sectUp', 500);
      await player.tap('winSectPersonalMessage.prog_reward');
      await pickPacket(player);
      await player.tap('winCashLottery.btn_cash');
    },
    left: (_, { sect }) => sect.prizeCents,
  },
  "the jackpot's coins": {
    save: { level: 30, phoneNum: '13812345678' },
    backend: () => ({ jackpot: { lastTickets: 3 } }),
    take: openAndTap('WinAllServerAwardActive', 'winGetCoin.btn_sure'),
    left: record => record.allServerAwardCoinPhase,
  },
  "the jackpot's prize": {
    save: { level: 30, phoneNum: '13812345678' },
    backend: () => ({ jackpot: { prizeCents: 150 } }),
    take: openAndTap('WinAllServerAwardActive', 'winGetAllServerAwardRedBag'),
    left: (_, { jackpot }) => jackpot.isPrizeDrawn,
  },
  "the jackpot's ticket": {
    save: { level: 30, phoneNum: '13812345678' },
    take: openAndTap('WinAllServerAwardActive', 'SuperRewardMain.btn_lottery', 'SuperRewardReward.btn_sure'),
    left: (record, { jackpot }) => [record.allServerAwardDailyCount, jackpot.tickets],
  },
  "the blessings' coins": {
    take: openAndTap('WinFiveBlessCar', 'winGetCoin.btn_sure'),
    left: record => record.lastActiveGet,
  },
  "the blessings' prize": {
    backend: () => ({ blessings: { lastGods: 40 } }),
    take: openAndTap('WinFiveBlessCar', 'winGetRankRedBag'),
    left: record => record.lastActiveGet,
  },
  'the main packet': {
    backend: () => ({ cashOut: { packetCents: 30 } }),
    take: openAndTap('WinGetLevelUpRedBag', 'winGetLevelUpRedBag'),
    left: (_, { cashOut }) => cashOut.packetCents,
  },
  'a bargain': {
    backend: now => ({ bargains: { goals: { 1: { startTime: now, cents: 1000 } } } }),
    take: openAndTap('WinHaggle', 'winHaggle.money_0.n1', 'winHaggle.info.btn_cashout'),
    left: (_, { bargains }) => bargains.goals[1]?.isDrawn,
  },
  "a friend's red packet": {
    async take(player) {
      player.services.setPlayer(FRIEND, {
        profile: { master: player.openid, level: 12 },
        payouts: [{ time: 0, reason: 'test', yuan: 0.3 }],
      });
      await openAndTap('WinFriendRedBag', 'winfriendredbag.group_0.list.0.btn_get')(player);
    },
    left: (_, { friendPackets }) => friendPackets.drawn[FRIEND],
  },
  'a regular withdrawal': {
    save: { currency: { RedBag: 5 } },
    backend: now => ({
      account: { createTime: now - 30 * DAY },
      profile: { loginDays: 3, isOld: true },
      cashOut: { videos: { 1: 1 } },
    }),
    async take(player) {
      await openAndTap('WinCash', 'wincash.btn_GetCash')(player);
      await pickPacket(player);
      await player.tap('winCashLottery.btn_cash');
    },
    left: record => record.cashlist,
  },
};
