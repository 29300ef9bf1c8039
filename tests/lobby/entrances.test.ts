import { expect, test, vi } from 'vitest';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { watchVideo } from '../videos/steps.ts';
import {
  BOWL,
  buyLevel,
  closeWindows,
  interceptScreens,
  LEVEL_UP,
  PACKET,
  returnToLobby,
  takeDoubleOffer,
} from './steps.ts';

const CASH_OUT = 'lobbyscene.btn_newCashEnter';

const controlsOf = ({ game }: HeadlessPlayer) =>
  game.ViewMgr.Inst.currentScene!.view.children.filter(
    ({ name, shown }) => shown && /^btn_|CoinComp$/.test(name),
  );

test.each([1280, 1560])(
  "on a stage %i px high, the lobby's buttons keep their distance from the edges, and each of them can be tapped",
  async height => {
    const player = await play({ save: { level: 14 }, stageHeight: height });
    await player.advance(1100);
    const controls = controlsOf(player);
    const boxes = controls.map(({ name, x, y, width, height }) => ({
      name,
      x,
      y,
      right: x + width,
      bottom: y + height,
    }));
    const overlaps = boxes.flatMap((a, index) =>
      boxes
        .slice(0, index)
        .filter(b => a.x < b.right && b.x < a.right && a.y < b.bottom && b.y < a.bottom)
        .map(b => `${a.name} on ${b.name}`),
    );
    expect(overlaps).toEqual([]);
    expect(controls.map(({ name }) => name).filter(name => !player.canTap(`lobbyscene.${name}`))).toEqual([
      'myCoinComp',
    ]);
    expect(player.find('lobbyscene.btn_messageComp').y).toBe(32);
    expect(height - player.find(LEVEL_UP).y).toBe(140);
    expect(height - player.find(BOWL).y).toBe(418);
    expect(height - player.find('lobbyscene.comp_bg').y).toBe(1600);
  },
);

test('the random red packet appears at level 5, in the place of a button that is switched off', async () => {
  const player = await play({
    save: { level: 4, currency: { Coin: levelRow(5).gold_lv } },
    switches: { allServerAward: '0' },
  });
  expect(player.sees('lobbyscene.btn_randomRedBag')).toBe(false);
  await buyLevel(player);
  const above = player.find('lobbyscene.btn_moreGame');
  expect(player.sees('lobbyscene.btn_randomRedBag')).toBe(true);
  expect(player.find('lobbyscene.btn_randomRedBag').y - above.y - above.height).toBeLessThan(12);
});

test("the lobby's cash-out button shows what is missing for a withdrawal, and on the second day the time until the next one", async () => {
  const player = await play({
    save: { currency: { RedBag: 0.13 } },
    before: ({ services, device }) =>
      services.setPlayer(device.phone.user.openid, { newcomer: { videos: 1 } }),
  });
  expect(player.text(CASH_OUT)).toBe('0.30元 再看1次视频，攒满0.3元');
  player.game.GameDataMgr.Inst.AddRedBag(0.17);
  await player.advance(50);
  expect(player.text(CASH_OUT)).toBe('0.30元 再看1次视频立即提现');

  const lastDrawTime = player.game.QJCommonMgr.Inst.nowTime + 2 * DAY;
  player.services.setPlayer(player.openid, { newcomer: { drawIndex: 1, lastDrawTime } });
  await player.restart({ awayMs: 2 * DAY });
  const before = player.text(CASH_OUT);
  expect(before).toMatch(/元 \d\d:\d\d:\d\d后开启下一笔$/);
  await player.advance(1100);
  expect(player.text(CASH_OUT)).not.toBe(before);
  expect(player.sees('lobbyscene.newcashTips')).toBe(false);
});

test("a video fills the bar of the lobby's main red packet", async () => {
  const player = await play();
  const percent = () => Number.parseFloat(player.text('lobbyscene.btn_cashcomp'));
  expect(percent()).toBe(0);
  await watchVideo(player);
  await player.advance(1000);
  expect(percent()).toBeGreaterThan(0);
});

test('while the app is under review, the lobby shows no balance and no red packet, and a new level just pays coins', async () => {
  const player = await play({
    save: { level: 1, currency: { Coin: levelRow(2).gold_lv } },
    before: (_run, game) => Object.assign(game.platform, { noMoney: true }),
  });
  await player.tap(LEVEL_UP);
  await player.waitFor('winGetCoin');
  expect(player.stored.currency.Coin).toBe(levelRow(2).gold_reward);
  expect(
    ['lobbyscene.btn_messageComp', 'lobbyscene.btn_shake', PACKET].filter(path => player.sees(path)),
  ).toEqual([]);
  await player.tap('winGetCoin.btn_sure');
  expect(player.words.filter(words => /元|提现/.test(words))).toEqual([]);
});

test('while the app is under review, no window about withdrawals opens by itself', async () => {
  const player = await play({
    save: { level: 3, currency: { Coin: 9_000_000 } },
    before: (_run, game) => Object.assign(game.platform, { noMoney: true }),
  });
  Object.assign(player.game.GameMgr.Inst.cashServerMessage, {
    LevelFailReward: 0.3,
    LevelFailRewardState: 1,
  });
  const seen = new Set<string>();
  for (let level = 4; level <= 10; level++) {
    await player.tap(LEVEL_UP);
    await player.waitFor('winGetCoin');
    await player.tap('winGetCoin.btn_sure', 1000);
    for (const window of player.windows) seen.add(window);
    await closeWindows(player);
  }
  await player.tap('lobbyscene.btn_upall');
  await player.waitFor(() => player.canTap(LEVEL_UP));
  for (const window of player.windows) seen.add(window);
  expect([...seen]).toEqual([]);
  expect(player.stored).toMatchObject({ level: 10, bgLevel: 2 });
});

const SCREEN_OF_BUTTON = {
  btn_messageComp: 'WinPersonalCenter',
  btn_cashcomp: 'WinCashProgress',
  btn_shareBonus: 'WinShareBonusDetails',
  btn_newCashEnter: 'WinNewCashOutFirstDay',
  btn_newPlayerWelfare: 'WinNewPlayerWelfare',
  btn_timeLimitGetCash: 'WinGuideToCash',
  btn_levelReward: 'WinLevelReward',
  btn_gameCity: 'WinGameCity',
  btn_sect: 'SectScene',
  btn_outGame: 'WinPlayOtherGame',
  btn_judge: 'JudgeScene',
  btn_bless: 'WinFiveBlessCar',
  btn_mission: 'WinNewMission',
  btn_spinTable: 'WinSpinTable',
  btn_allServerAward: 'WinAllServerAwardActive',
  btn_excitation: 'WinExcitationGame',
  btn_garage: 'GarageScene',
  btn_upall: 'GetWifeScene',
  'btn_moreGame.moreGame': undefined,
  'moreGameComp.btnSign': 'WinSign',
  'moreGameComp.btnRank': 'WinRank',
  'moreGameComp.btn_haggle': 'WinHaggle',
  'moreGameComp.btn_levelReward': 'WinLevelReward',
  'moreGameComp.btn_friendredbag': 'WinFriendRedBag',
  'moreGameComp.btn_winPhone': 'WinLottery',
};
const BUTTONS_WITH_LEVEL = ['btn_bless', 'btn_judge', 'btn_gameCity', 'btn_allServerAward'];

test('every button in the lobby opens its feature, and new features lose their "new" sign', async () => {
  const player = await play({ save: { level: 14, bgLevel: 4 } });
  const opened = interceptScreens(player);
  const newSigns = () => BUTTONS_WITH_LEVEL.map(name => player.page(`lobbyscene.${name}`, 'guideState'));
  const reached: Record<string, string | undefined> = {};
  expect(newSigns()).toEqual([1, 1, 1, 1]);
  for (const entrance of Object.keys(SCREEN_OF_BUTTON)) {
    await player.tap(`lobbyscene.${entrance}`, 0);
    reached[entrance] = opened()[0]?.[0];
  }
  expect(reached).toEqual(SCREEN_OF_BUTTON);
  expect(newSigns()).toEqual([0, 0, 0, 0]);
  await player.tap('lobbyscene.moreGameComp.touch_close');
  expect(player.canTap(LEVEL_UP)).toBe(true);
});

test("the lobby's buttons for locked features say which level unlocks them", async () => {
  const player = await play({ save: { level: 5 } });
  const opened = interceptScreens(player);
  await player.advance(1100);
  for (const entrance of ['btn_sect', ...BUTTONS_WITH_LEVEL]) await player.tap(`lobbyscene.${entrance}`);
  expect(player.words.filter(words => words.includes('可参与'))).toEqual([
    '等级达到6级，可参与此活动！',
    '等级达到8级，可参与此活动！领取现金奖励',
    '等级达到10级，可参与此活动！',
    '等级达到12级，可参与此活动！',
    '等级达到14级，可参与此活动！',
  ]);
  expect(opened()).toEqual([]);
  expect(player.stored.functionOpen_hasGuideList).toEqual([]);
});

test('the lock on a lobby button names a level, and disappears after that level was reached and celebrated', async () => {
  const player = await play({ save: { level: 5, currency: { Coin: 1_000_000 } } });
  const gate = () => player.page('lobbyscene.btn_sect', 'gate');
  expect([gate(), player.text('lobbyscene.btn_sect.t_gate')]).toEqual([1, '6级']);
  await player.tap(LEVEL_UP, 3000);
  expect([player.game.GameMgr.Inst.level, gate()]).toEqual([6, 1]);
  await takeDoubleOffer(player, 'winGetCoinDouble');
  await closeWindows(player);
  await player.advance(1100);
  expect(gate()).toBe(0);
});

test('the quiz invites the player once when its opening hours begin', async () => {
  const player = await play({ world: new World(new Date(2025, 5, 11, 14, 59, 50).getTime()) });
  const opened = interceptScreens(player);
  expect(player.text('lobbyscene.btn_judge.t_Desc')).toBe('15点开启');
  await player.advance(14_000);
  expect(player.text('lobbyscene.btn_judge.t_Desc')).toBe('活动开启中');
  expect(opened()).toEqual([['WinGotoJudge', undefined]]);
});

test.each([
  ['some', [18, 1], '0.5元'],
  ['none', [18, 1, 2, 3, 30, 31], undefined],
])(
  "the lobby's limited-time cash-out button shows the next sum, and disappears after the last one (sums left: %s)",
  async (_, cashlist, tag) => {
    const player = await play({ save: { level: 5, cashlist } });
    const path = 'lobbyscene.btn_timeLimitGetCash.t_amount';
    expect(player.sees(path) ? player.text(path) : undefined).toBe(tag);
  },
);

test('returning to the lobby from the gallery can show an ad, but returning from the turtle game never does', async () => {
  const player = await play();
  const asked = vi.spyOn(player.game.QJCommonMgr.Inst, 'showInterstitial');
  const [LOBBY_OCCASION, GALLERY, TURTLES] = [1, 0, 4];
  const lobbyAds = () => asked.mock.calls.filter(([occasion]) => occasion === LOBBY_OCCASION).length;
  await returnToLobby(player, TURTLES);
  await returnToLobby(player);
  expect(lobbyAds()).toBe(0);
  await returnToLobby(player, GALLERY);
  expect(lobbyAds()).toBe(1);
});

test('players of the mini-game can open the five blessings even if the backend says that they have bound no account', async () => {
  const player = await play({ host: 'messenger', save: { level: 8 } });
  await player.advance(1100);
  player.game.GameMgr.Inst.serverdata.isBind = false;
  await player.tap('lobbyscene.btn_bless');
  expect(player.windows[0]).toBe('winfiveblesscar');
});

test('a visitor is asked to bind an account before the five blessings open', async () => {
  const player = await play({ visitor: true, save: { level: 8 } });
  await player.advance(1100);
  await player.tap('lobbyscene.btn_bless');
  expect(player.windows).toEqual(['winBindWx']);
  await player.tap('winBindWx.btn_go', 1500);
  expect(player.windows[0]).toBe('winfiveblesscar');
  expect(player.game.GameMgr.Inst.serverdata.isBind).toBe(true);
});

test("the jackpot's lobby button shows that a round was drawn until the player has opened the jackpot", async () => {
  const player = await play({ save: { level: 14 } });
  const isMarked = () => player.page('lobbyscene.btn_allServerAward', 'c1') === 1;
  await player.waitFor(isMarked, 2000);
  await player.tap('lobbyscene.btn_allServerAward');
  expect(isMarked()).toBe(false);
  await player.restart();
  await player.advance(2000);
  expect(isMarked()).toBe(false);
});

test.each([
  [13, false],
  [14, true],
])("at level %i, the jackpot's lobby button says that a round was drawn: %s", async (level, isSaid) => {
  const player = await play({ save: { level } });
  await player.waitFor(() => player.page('lobbyscene.btn_allServerAward', 'c1') === 1, 2000);
  expect(player.sees('lobbyscene.btn_allServerAward.effectContainer1')).toBe(isSaid);
});

test.each([
  ['WinRank', 'winrank.empty', 'redTowerRank.action', 'winrank.list.0'],
  [
    'WinShareBonusDetails',
    'winShareBonusDetails.empty',
    'redTowerRank.action',
    'winShareBonusDetails.list_player.0',
  ],
  ['WinPlayOtherGame', 'winplayothergame.empty', 'cdn', 'winplayothergame.list.0'],
])(
  "%s doesn't say that its list is empty before the list has arrived, and then shows it",
  async (window, message, action, row) => {
    const player = await play({ before: run => run.services.answer(action, { delay: 1900 }) });
    await player.open(window);
    expect([player.sees(message), player.sees(row)]).toEqual([false, false]);
    await player.waitFor(row, 10_000);
  },
);

test("the lobby shows promoted apps in turn, and after a return to the game only those that aren't installed", async () => {
  const player = await play({ save: { level: 5 } });
  const { qj_common } = player.game;
  const titlesOfRounds = async (rounds: number) => {
    const titles = new Set<string>();
    for (let round = 0; round < rounds; round++) {
      await player.advance(4000);
      titles.add(player.text('lobbyscene.btn_excitation'));
    }
    return titles.size;
  };
  expect(await titlesOfRounds(3)).toBeGreaterThan(1);
  vi.spyOn(qj_common.platform, 'checkAppInstall').mockImplementation(async ([, ...others]) =>
    Object.fromEntries(others.map(appid => [appid, true])),
  );
  player.run.shell!.toForeground();
  expect(await titlesOfRounds(3)).toBe(1);
});

test("the lobby shows no promoted apps while the shell hasn't said which of them are installed", async () => {
  const player = await play({
    save: { level: 5 },
    before: ({ shell }) => {
      const answer = shell!.answer.bind(shell);
      shell!.answer = (name, text) => name !== 'qj_jsbridge_checkappinstallcomplete' && answer(name, text);
    },
  });
  await player.advance(10_000);
  expect(player.sees('lobbyscene.btn_excitation')).toBe(false);
});

test('lobby buttons that the server switches on appear even if its reply comes late', async () => {
  const player = await play({
    save: { level: 14 },
    before: run => run.services.answer('getIp.action', { delay: 6000 }),
  });
  const entrances = [CASH_OUT, 'lobbyscene.btn_allServerAward', 'lobbyscene.btn_newPlayerWelfare'];
  const shown = () => entrances.filter(path => player.sees(path));
  expect(shown()).toEqual([]);
  await player.advance(6000);
  expect(shown()).toEqual(entrances);
});

test.each([
  ['a comma too many', '{"allServerAward":"1",}'],
  ['an object instead of a text', { allServerAward: '1' }],
])(
  "while the server's list of features is unreadable, the game requests the list at most once a minute (%s)",
  async (_, open) => {
    const player = await play({
      save: { level: 14 },
      before: ({ services }) =>
        services.answer('getIp.action', { reply: { open, country: '中国', check: 1 } }),
    });
    const isOn = () => player.sees('lobbyscene.btn_allServerAward');
    player.services.clearRequests();
    await player.advance(5 * MINUTE);
    expect(isOn()).toBe(false);
    expect(player.services.requests('getIp.action').length).toBeLessThanOrEqual(5);
    player.services.lift();
    await player.advance(1.5 * MINUTE);
    expect(isOn()).toBe(true);
  },
);

test('the promoted apps appear about five minutes after the end of a long outage of their server', async () => {
  const player = await play({
    save: { level: 14 },
    before: ({ services }) => services.answer('cdn', { status: 502 }),
  });
  await player.advance(9 * MINUTE);
  player.services.lift();
  const isShown = () => player.sees('lobbyscene.btn_excitation');
  expect(isShown()).toBe(false);
  await player.advance(5.1 * MINUTE);
  expect(isShown()).toBe(true);
});
