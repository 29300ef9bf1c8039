import { expect, test } from 'vitest';
import { closeWindows, tapFreeCoins } from '../lobby/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';
import { doDeed, FRIEND, STORY, travelTo } from '../sect/steps.ts';

const DAILY = 'winNewMission.dailyMission';
const MOST_ROUNDS = 20;
const QUIZ_BUTTONS = ['judgescene.btn_start', 'judgescene.click_l', 'winAnswerAgain.btn_nextQuestion'];

interface MissionPlay {
  words: string;
  /** One round of play toward the mission, in the place where the mission's button has led the player. */
  round(player: HeadlessPlayer): Promise<void>;
  /** The button that leads back to the lobby, if the mission is played in another scene. */
  exit?: string;
}

async function catchCrane(player: HeadlessPlayer): Promise<void> {
  await player.waitFor(() => player.canTap('Crane'), 60_000);
  await player.tap('Crane', VIDEO_OVER_MS);
}

const MISSION_PLAYS: MissionPlay[] = [
  {
    words: '弹球',
    exit: 'hoodleScene.btn_close',
    async round(player) {
      await player.drag('hoodleScene.hoodleView.progForce', { y: 100 });
      await player.waitFor(() => player.windows.length);
      await player.advance(3000);
    },
  },
  {
    words: '宗门',
    exit: 'SectScene.btn_close',
    async round(player) {
      await player.waitFor(() => player.canTap('SectScene.btn_close'));
      await travelTo(player, FRIEND);
      await doDeed(player);
      await player.tap(`${STORY}.btn_sure`);
    },
  },
  {
    words: '真假猴王',
    exit: 'judgescene.btn_home',
    async round(player) {
      const next = () => QUIZ_BUTTONS.find(path => player.canTap(path));
      while (!player.sees('winJudgeResult')) {
        await player.tap(next()!);
        await player.waitFor(() => next() || player.sees('winJudgeResult'));
      }
    },
  },
  {
    words: '转盘',
    async round(player) {
      if (!player.sees('winSpinTable')) await player.tap('lobbyscene.btn_spinTable');
      await player.tap('winSpinTable.spin_ui.btn_turn');
      await player.waitFor(() => player.windows.at(-1) !== 'winSpinTable');
    },
  },
  {
    words: '万元大奖',
    async round(player) {
      if (!player.sees('SuperRewardMain')) await player.tap('lobbyscene.btn_allServerAward', 600);
      await player.tap('SuperRewardMain.btn_lottery', VIDEO_OVER_MS);
    },
  },
  { words: '分享', round: player => player.tap('winpromotion.btn_wechat', 1000) },
  {
    words: '摇一摇',
    async round(player) {
      await player.tap('lobbyscene.btn_shake', 1000);
      if (player.sees('winGetRedBagShake')) await player.tap('winGetRedBagShake.btn_getVideo', VIDEO_OVER_MS);
    },
  },
  { words: '仙鹤', round: catchCrane },
  { words: '个红包', round: catchCrane },
  {
    words: '空投',
    async round(player) {
      await player.waitFor(() => player.canTap('Airdrop'), 60_000);
      await player.tap('Airdrop', VIDEO_OVER_MS);
    },
  },
  {
    words: '免费仙玉',
    async round(player) {
      await player.waitFor(() => player.page('lobbyscene.GetCoinComp.btn_GetCoin', 'c1') === 0, 60_000);
      await tapFreeCoins(player, 8);
    },
  },
];

test.each(MISSION_PLAYS)(
  'the daily mission $words can be played from zero to its reward',
  async ({ words, round, exit }) => {
    const { player } = await atLobby({ save: { level: 30, sect_belong: 1, phoneNum: '13812345678' } });
    const { dailyMission } = withoutBlessings(player).game.MissionMgr.Inst;
    const mission = dailyMission.find(({ config }) => config.des.includes(words))!;
    const { id, condition, awardType } = mission.config;
    const tapInRow = async (button: string) => {
      await player.tap('lobbyscene.btn_mission');
      const row = dailyMission.indexOf(mission);
      await player.scrollTo(DAILY, `${row}.${button}`);
      const progress = player.text(`${DAILY}.${row}.progress`);
      await player.tap(`${DAILY}.${row}.${button}`, 600);
      return progress;
    };

    expect(await tapInRow('btn_goto')).toBe(`0/${condition}`);
    for (let rounds = 0; mission.missionData < condition && rounds < MOST_ROUNDS; rounds++) {
      await round(player);
      await closeWindows(player);
    }
    if (exit) await player.tapWhenThere(exit);
    await closeWindows(player);
    await player.waitFor(() => player.canTap('lobbyscene.btn_mission'));

    expect(await tapInRow('btn_get')).toBe(`${condition}/${condition}`);
    await player.tap(
      awardType ? 'winGetRedBagDailyMission.btn_getVideo' : 'winGetCoin.btn_sure',
      VIDEO_OVER_MS,
    );
    expect(player.stored.gotDailyMissionAward).toEqual([id]);
  },
);
