import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { sleepOverNight } from '../player/steps.ts';

const TASKS = 'winPersonalCenter.taskComp';

async function atCenter(save: SaveFields = {}) {
  const lobby = await atLobby({ save });
  const { player } = lobby;
  await player.open('WinPersonalCenter');
  const tapTask = async (path: string, thenMs?: number) => {
    await player.scrollTo(TASKS, path);
    await player.tap(`${TASKS}.${path}`, thenMs);
  };
  return { ...lobby, tapTask };
}

test('the reward for ten videos can be claimed at once, and then its card disappears until midnight', async () => {
  const { player, tapTask, coinsGained } = await atCenter({ dailyPlayVideoCount: 9 });
  const place = player.find(`${TASKS}.task_video`).y;
  await tapTask('task_video.btn_getVideoReward', VIDEO_OVER_MS);
  await tapTask('task_video.btn_getVideoReward');
  await player.tap('winGetCoin.btn_sure', 600);
  expect(coinsGained()).toBe(player.game.LevelMgr.Inst.config.task_reward_1);
  expect([player.sees(`${TASKS}.task_video`), player.find(`${TASKS}.task_getRedBag`).y]).toEqual([
    false,
    place,
  ]);

  await sleepOverNight(player);
  expect([player.sees(`${TASKS}.task_video`), player.find(`${TASKS}.task_video`).y]).toEqual([true, place]);
  expect(player.text(`${TASKS}.task_video.progress_taskVideo`)).toBe('0/10');
});

test('the first two rewards for sharing are coins, and the third is a red packet', async () => {
  const { player, tapTask, coinsGained } = await atCenter({ dailyShareCount: 4 });
  for (let stage = 0; stage < 2; stage++) {
    await tapTask('task_share.btn_getShareReward');
    await player.tap('winGetCoin.btn_sure');
  }
  expect(coinsGained()).toBe(80_000);
  expect(player.text(`${TASKS}.task_share`)).toBe('今日累计分享5次 4/5 奖励随机红包 去分享');

  await tapTask('task_share.btn_getShareReward');
  await player.tap('winpromotion.btn_wechat', 1000);
  await player.tap('winpromotion.btn_close');
  await tapTask('task_share.btn_getShareReward');
  expect(player.windows.at(-1)).toBe('winGetRedBag');
  expect(player.reports(2103)).toEqual(['1 30000', '2 50000', expect.stringMatching(/^3 0\.\d+$/)]);
});

test('ten taps on airdrops earn one red packet a day', async () => {
  const { player, tapTask } = await atCenter({ clickAirDropCnt: 12 });
  expect(player.text(`${TASKS}.task_random.txt_airdroptips2`)).toBe('领取红包奖励(10/10)');
  await tapTask('task_random.btn_getAirdrop');
  await player.tap('winGetRedBag');
  await player.waitFor('winHasGetRedBag');
  await player.advance(200);
  await player.tap('winHasGetRedBag.btn_sure');
  await tapTask('task_random.btn_getAirdrop');
  expect(player.words).toContain('今日随机红包已领取，请明日再来');
  expect(player.text(`${TASKS}.task_getRedBag.progress_taskRedBag`)).toBe('1/5');
});

test('a real name is accepted only with a valid identity number, is stored in masked form, and is rewarded once', async () => {
  const { player, tapTask, coinsGained } = await atCenter();
  const submit = async (name: string, code: string) => {
    await player.type('winAuthentication.t_Name', name);
    await player.type('winAuthentication.t_Number', code);
    await player.tap('winAuthentication.btn_sure');
  };
  const button = 'task_authentication.btn_authentication';
  await tapTask(button);
  for (const [name, code] of [
    ['', ''],
    ['张', '11010519491231002X'],
    ['张三', '110105194912310021'],
    ['张三', '1101'],
  ]) {
    await submit(name, code);
    expect(player.stored.realName).toBeFalsy();
  }
  await submit('张三', '11010519491231002x');
  expect([player.stored.realName, player.text('winPersonalCenter.n167')]).toEqual(['张*', '已认证']);

  await tapTask(button);
  await player.tap('winGetCoin.btn_sure');
  await tapTask(button);
  expect(player.text('winAuthentication.t_Number')).toBe('');
  await submit('李四', '11010519491231002X');
  expect([coinsGained(), player.page(`${TASKS}.${button}`, 'c1')]).toEqual([20_000, 2]);
});

test('binding a phone number pays once, and afterwards the number is shown in masked form', async () => {
  const { player, tapTask, coinsGained } = await atCenter({ phoneNum: '13812345678' });
  await tapTask('task_bindphone.btn_bindphone');
  await player.tap('winGetCoin.btn_sure');
  await tapTask('task_bindphone');
  expect([coinsGained(), player.text('winPhoneNum.t_phoneNum')]).toEqual([20_000, '手机号码 : 138****5678']);
});

test('one switch in the settings turns music and sound on and off together, and a button copies the invite code', async () => {
  const { player } = await atCenter();
  const { sound } = player.game.qj_common;
  await player.tap('winPersonalCenter.btn_setting');
  await player.tap('winsetting.effect_switch');
  expect([sound.soundState, sound.bgmState, player.text('winsetting.effect_switch')]).toEqual([0, 0, '关']);
  await player.tap('winsetting.effect_switch');
  expect([sound.soundState, sound.bgmState]).toEqual([1, 1]);

  await player.tap('winsetting.btn_copy');
  expect([player.screen.clipboard, player.words.at(-1)]).toEqual([
    player.text('winsetting.t_id'),
    '内容已复制',
  ]);
  player.screen.refusesCopies = true;
  await player.tap('winsetting.btn_copy');
  expect(player.words).toContain('复制失败，请手动记下邀请码');
});

test('claimed missions earn activity points, which open a box once', async () => {
  const save = {
    level: 49,
    dailyGetRedBagCount: 5,
    dailyAirDropCount: 3,
    newSignData: { signDay: 2, isSign: true },
  };
  const { player, coinsGained } = await atLobby({ save });
  const [list, box] = ['winMission.normalMission.n0', 'winMission.normalMission.n1.progress_0'];
  await player.open('WinMission');
  expect([player.find(`${list}.task_getRedBag`).y, player.sees(`${list}.task_levelUpCount`)]).toEqual([
    5,
    false,
  ]);
  for (const path of [
    'task_getRedBag.btn_getRedBagCountReward',
    'task_clickAirDrop.btn_getAirDropCountReward',
  ]) {
    await player.tap(`${list}.${path}`);
    await player.tap('winGetCoin.btn_sure');
  }
  const before = coinsGained();
  await player.tap(box);
  await player.tap('winGetCoin.btn_sure');
  await player.tap(box);
  expect([coinsGained() - before, player.page(box, 'c1')]).toEqual([30_000, 2]);
  expect(player.stored.missionActiveAward).toMatchObject({ activeValue: 25, awardIndex: [0] });
  expect(player.reports(3801)).toEqual(['5 2', '7 3']);
});

test.each([
  [48, [], '修为升级到49级即可领取红包(48/49) 领取'],
  [49, [], '全部领完 已领取'],
  [49, [49], '修为升级到49级即可领取红包(49/49) 领取'],
])(
  'at level %i with the unopened packets %j, the card for level packets says "%s"',
  async (level, LevelRedBagCache, words) => {
    const { player } = await atCenter({ level, LevelRedBagCache });
    expect(player.text(`${TASKS}.task_levelUpRedBag`)).toBe(`升级红包 ${words}`);
  },
);
