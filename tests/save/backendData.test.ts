import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/index.ts';
import { overhearEvents } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY } from '../player/time.ts';
import { setGameTime, UPLOAD } from './steps.ts';

const PERIOD_REQUEST = 'vrkGetActiveData.action';
const INVITE_CODE_REQUEST = 'vrkAddDisciple.action';
const BARGAIN_HELP_REQUEST = 'vrkBarginHelpTip.action';
const COLLECTED_BLESSINGS = {
  activeRankKey: 'first',
  fiveBlessCar: 2,
  fiveBlessCarPart: { chassis: 1, engine: 2, body: 0, tyre: 1, gear: 0 },
  lowProbability: 0.7,
};

const periodReply = (activeRankKey: string, more = {}) => ({
  reply: {
    error: 0,
    dau: 900,
    activityData: { activeRankKey, startDataTime: 1000, stopReportDataTime: 2000, endDataTime: 3000 },
    ...more,
  },
});

function changeAnswer({ services }: HeadlessPlayer, action: string, order: Order): void {
  services.lift(action);
  services.answer(action, order);
}

async function startCollector() {
  const player = await play({
    save: COLLECTED_BLESSINGS,
    before: run => run.services.answer(PERIOD_REQUEST, periodReply('first')),
  });
  await player.advance(300);
  player.services.clearRequests();
  return { player, rules: player.game.GameMgr.Inst };
}

test('five seconds after a blessings period has ended, the game loads the next one, clears the collected parts and uploads the save', async () => {
  const { player, rules } = await startCollector();
  expect(rules.data).toMatchObject({ ...COLLECTED_BLESSINGS, activeStatus: true, dau: 900 });
  changeAnswer(player, PERIOD_REQUEST, periodReply('second'));
  player.game.EventMgr.Inst.SendEvent(player.game.EventDef.GAME_START_INIT_ACTIVE);
  await player.advance(4900);
  expect(rules.data.activeRankKey).toBe('first');
  await player.advance(400);
  expect(player.stored).toMatchObject({
    activeRankKey: 'second',
    fiveBlessCar: 0,
    lastFiveBlessCar: 2,
    fiveBlessCarPart: { chassis: 0, engine: 0, tyre: 0 },
    lowProbability: 0.3,
    lastActiveGet: false,
  });
  expect(player.services.requests(UPLOAD)).toHaveLength(1);
});

test('a reply without a valid blessings period does not clear the collected parts', async () => {
  const { player, rules } = await startCollector();
  const orders = [
    { reply: { error: 0 } },
    periodReply('second', { activityData: {} }),
    periodReply('second', { error: 5 }),
  ];
  for (const order of [...orders, 'nonsense', 'nothing'] as const) {
    rules.data.activeStatus = true;
    changeAnswer(player, PERIOD_REQUEST, order);
    rules.initActiveData();
    await player.advance(2200);
    expect(rules.data).toMatchObject({ ...COLLECTED_BLESSINGS, activeStatus: false });
  }
  expect(player.services.requests(UPLOAD)).toEqual([]);
});

test('blessing parts can be collected from the start of a blessings period until just before its end', async () => {
  const { player, rules } = await startCollector();
  const open: boolean[] = [];
  for (const time of [999, 1000, 1999, 2000]) {
    setGameTime(player, time);
    rules.initActiveData();
    await player.advance(100);
    open.push(rules.data.canGetFIveCar);
  }
  expect(open).toEqual([false, true, true, false]);
});

test('players can claim the prize of one special ranking (ID 10009) twice, but not a third time', async () => {
  const { player, rules } = await startCollector();
  const lastActiveKey = `${player.game.GameDef.GAMEID}_ActivityRank_10009`;
  changeAnswer(player, PERIOD_REQUEST, periodReply('first', { lastActiveKey }));
  for (const staysTaken of [false, true]) {
    rules.data.lastActiveGet = true;
    rules.initActiveData();
    await player.advance(100);
    expect(rules.data.lastActiveGet).toBe(staysTaken);
  }
});

test('an invite code connects a new player with a friend, or the player is told why it was refused', async () => {
  const player = await play();
  const rules = player.game.GameMgr.Inst;
  const submit = async (code: string) => {
    let outcome = 'silence';
    const tell = (text: string) => {
      outcome = text;
    };
    rules.bindTeacher(code, () => tell('bound'), tell);
    await player.advance(100);
    return outcome;
  };
  const code = rules.getInviteCode('oooooooooooAb_1ooooooooo-9xZoo');
  expect(code).toBe('Ab_1-9xZ');
  for (const wrong of ['', '1234567', '123 5678', '1234567&', rules.getInviteCode()]) {
    expect(await submit(wrong)).toBe('请输入正确的邀请码');
  }
  expect(player.services.requests(INVITE_CODE_REQUEST)).toEqual([]);

  for (const [order, outcome] of [
    [{ error: 27 }, '用户不存在'],
    [{ reply: { error: '33' } }, '已经有师傅'],
    [{ error: 5 }, '该邀请码已被使用'],
    ['nonsense', 'silence'],
    [{ status: 500 }, 'silence'],
    [{ reply: { error: 0, Teacher: 'master' } }, 'bound'],
  ] as const) {
    changeAnswer(player, INVITE_CODE_REQUEST, order);
    expect(await submit(code)).toBe(outcome);
  }
  expect(rules.serverdata.Teacher).toBe('master');

  setGameTime(player, rules.data.CreateTime + DAY + 1);
  expect(await submit(code)).toBe('您已不是新玩家，无法提交邀请码');
});

test("the reply to the login doesn't erase the friend whose invite code was accepted while the game was loading", async () => {
  const player = await play({ toLobby: false });
  player.game.GameMgr.Inst.serverdata.Teacher = 'master';
  await player.waitFor('lobbyscene');
  expect(player.game.GameMgr.Inst.serverdata.Teacher).toBe('master');
});

test('the game regularly checks whether friends have lowered the price of a bargain, and shows them to the player', async () => {
  const player = await play();
  const rules = player.game.GameMgr.Inst;
  const cut = {
    nickName: '阿青',
    openId: 'o1',
    cutAmount: 0.5,
    barginId: 2,
    newBalance: 9.5,
    barginCutAmount: 10.5,
  };
  await player.advance(300);
  const shown = vi.spyOn(player.game.ViewMgr.Inst, 'showWindow').mockReturnValue();
  const window = { requestHaggleFriend: vi.fn() };
  rules.haggleHelpListRequestLoop(1000);
  await player.advance(100);
  player.services.clearRequests();
  player.services.answer(BARGAIN_HELP_REQUEST, { reply: { list: [cut, {}] } }, 1);
  rules.haggleHelpListRequestLoop(5000, window);
  await player.advance(10_500);

  expect(player.services.requests(BARGAIN_HELP_REQUEST)).toHaveLength(3);
  expect(window.requestHaggleFriend).toHaveBeenCalledTimes(3);
  expect(rules.haggleFriendArr).toMatchObject([
    { name: '阿青', headIcon: '', id: 2, money: 0.5, leftMoney: 9.5, totalMoney: 10.5 },
    { name: '游客', money: 0 },
  ]);
  expect(shown).toHaveBeenCalledWith(expect.anything(), { info: rules.haggleFriendArr[0] });
});

test('the invented number of winners of each bargain prize grows every minute, from its stored or default value', async () => {
  const player = await play({ before: run => run.device.storage.set('HAGGLE_GET_NUM', '100|x') });
  await player.advance(61_000);
  const stored = player.run.device.storage.get('HAGGLE_GET_NUM')!.split('|').map(Number);
  const ranges = [
    [111, 121],
    [426_612, 426_618],
    [170_672, 170_675],
    [56_896, 56_897],
  ];
  expect(ranges.map(([low, high], index) => low <= stored[index] && stored[index] <= high)).not.toContain(
    false,
  );
});

test('outside the dates in the table of dividends, the game uses the first or the last day of the table', async () => {
  const player = await play();
  const rules = player.game.GameMgr.Inst;
  const dayAt = (sinceStart: number) => {
    setGameTime(player, 1_597_042_769_000 + sinceStart);
    return rules.GetShareRedDay();
  };
  const lastDay = player.game.ConfigMgr.Inst.GetRedConfigList().length;
  expect([9999 * DAY, -1, DAY - 1, DAY].map(dayAt)).toEqual([lastDay, 1, 1, 2]);

  await player.advance(100);
  const heard = overhearEvents(player, 'REDBAG_UPDATESHAREBAG');
  player.services.answer('redTowerRank.action', { reply: { UnitIncome: 3, rankList: null } });
  rules.checkUpdateShareBonus();
  rules.checkUpdateShareBonus();
  await player.advance(100);
  expect(heard).toHaveLength(1);
  expect(rules.getRedTowerRankData).toEqual({ UnitIncome: 3, rankList: [], todayList: [] });
});

test('the quiz is open from 6 to 14 and from 15 to 23 o’clock', async () => {
  const player = await play();
  const rules = player.game.GameMgr.Inst;
  for (const [now, opening, next] of [
    ['11T05:59', null, '11T06:00'],
    ['11T06:00', [6, 14], '11T15:00'],
    ['11T14:00', null, '11T15:00'],
    ['11T22:59', [15, 23], '12T06:00'],
    ['11T23:30', null, '12T06:00'],
  ] as const) {
    setGameTime(player, `2025-06-${now}`);
    expect([rules.getCurJudgeTime(), rules.getNextJudgeOpenTime()]).toEqual([
      opening,
      Date.parse(`2025-06-${next}`),
    ]);
  }
});

test('if the server sends no settings, the features that it can switch on are off, and limits have default values', async () => {
  const player = await play({ before: run => run.services.setSwitches(null) });
  const rules = player.game.GameMgr.Inst;
  const { newCashOutOpenFlag, allServerAwardOpenFlag, newPlayerWelfareOpenFlag, misleadVideoFlag } = rules;
  expect([
    newCashOutOpenFlag,
    allServerAwardOpenFlag,
    newPlayerWelfareOpenFlag,
    misleadVideoFlag,
  ]).not.toContain(true);
  expect([404, 604, 6001, 7].map(id => rules.getGroupId(id))).toEqual([1, 2, 3, null]);
  expect([0, 2].map(index => rules.getFuncLimitCount(index))).toEqual([50, 20]);
  expect(player.services.requests('userLogin.action')).toEqual([]);
});

test("the server's settings decide how many videos a day are allowed, and who is promised bigger rewards for trying advertised apps", async () => {
  const switches = { video_B: '7,404', video_restrictions: '0,x', guide_video: '1,40,2' };
  const player = await play({ switches });
  const rules = player.game.GameMgr.Inst;
  expect([404, 604, 7].map(id => rules.getGroupId(id))).toEqual([1, null, 2]);
  expect([0, 2].map(index => rules.getFuncLimitCount(index))).toEqual([0, 20]);

  const flagAt = (level: number, endVideoCount: number) => {
    Object.assign(rules.data, { level, endVideoCount });
    return rules.misleadVideoFlag;
  };
  expect([flagAt(40, 2), flagAt(41, 1), flagAt(41, 2)]).toEqual([false, false, true]);
  player.game.qj_common.config.OPXConfig!.level = '0';
  expect(rules.misleadVideoFlag).toBe(false);

  rules.checkAllServerActive();
  await player.advance(100);
  expect(player.services.requests('campaign/userLogin.action')).toHaveLength(1);
});
