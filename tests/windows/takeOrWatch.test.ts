// Some windows offer a reward at once, and a better one for a video. Both buttons can still be tapped while the video loads.
import { expect, test, vi } from 'vitest';
import { Sign, SignExtra } from '../../resources/tables/sources/missions.ts';
import { SectAdvanced } from '../../resources/tables/sources/sects.ts';
import { closeWindows } from '../lobby/steps.ts';
import { atLobby, SHAKE } from '../player/atLobby.ts';
import { levelRow, withoutBlessings } from '../player/steps.ts';

const LEVEL = 3;
const VIDEO_COINS = levelRow(LEVEL).gold_video;

/** Opens the window, starts its video, taps the other button while the video loads, and watches the video to its end. */
async function tapBoth(window: string, other: string, video: string, record?: unknown) {
  // `WinAnswerAgain` closes by itself if no quiz is running.
  const { player } = await atLobby({ save: { level: LEVEL, sect_belong: 1, judge_curStartTime: 1 } });
  withoutBlessings(player);
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.open(window, record);
  const [panel] = player.windows;
  await player.waitFor(() => player.canTap(`${panel}.${other}`));
  await player.tap(`${panel}.${video}`);
  await player.tap(`${panel}.${other}`);
  const ad = player.screen.ads.find(({ kind }) => kind === 'rewarded')!;
  ad.start();
  ad.finish();
  await player.advance(500);
  return player;
}

test.each([
  ['WinGetCoinDouble', 'btn_get', 'btn_doubleGet', { Coin: 200 }, { value: 100 }],
  ['WinGetCoinDoubleCommon', 'btn_get', 'btn_doubleGet', { Coin: 200 }, { value: 100, from: SHAKE }],
  ['WinJudgeResult', 'btn_get', 'btn_doubleGet', { Coin: 200 }, { coin: 100, hp: 1, rightCount: 5, time: 1 }],
  ['WinSign', 'btn_normalGet', 'btn_videoGet', { Coin: 3 * (Sign.rows[0].num + SignExtra.rows[0].extra) }],
  ['WinWifeBoxReward', 'btn_normalGet', 'btn_tenGet', { Coin: VIDEO_COINS }, { id: 1 }],
  [
    'WinGetSectSalaryMuch',
    'btn_get',
    'btn_videoGet',
    { Coin: 10 * SectAdvanced.rows[0].salary[1] * VIDEO_COINS },
  ],
  ['WinOnlineRedBag', 'btn_singleGet', 'btn_doubleGet', { RedBag: 1 }, { redBagValue: 0.5, from: 1 }],
])(
  '%s pays only the reward for the video, even if the player taps "take" while the video loads',
  async (window, take, video, reward, record?: unknown) => {
    const player = await tapBoth(window, take, video, record);
    await closeWindows(player);
    expect(player.stored.currency).toMatchObject({ Coin: 0, RedBag: 0, ...reward });
  },
);

test.each([
  ['WinAnswerAgain', 'btn_nextQuestion', 'btn_video'],
  ['WinIsTurtleReplay', 'btn_noNeed', 'btn_VideoGet'],
])(
  '%s gives the player a second try for the video, even if they decline it while the video loads',
  async (window, decline, video) => {
    const callBack = vi.fn();
    await tapBoth(window, decline, video, { index: 3, callBack });
    expect(callBack.mock.calls).toEqual([[true]]);
  },
);
