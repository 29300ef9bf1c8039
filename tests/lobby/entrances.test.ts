import { expect, test } from 'vitest';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { BOWL, buyLevel, COINS, LEVEL_UP, PACKET } from './steps.ts';

const CASH_OUT = 'lobbyscene.btn_newCashEnter';
const DAY_MS = 86_400_000;

const controlsOf = ({ game }: HeadlessPlayer) =>
  game.ViewMgr.Inst.currentScene!.view.children.filter(
    ({ name, shown }) => shown && /^btn_|CoinComp$/.test(name),
  );

test.each([1280, 1560])(
  'on a stage of %i the controls keep to the edges and each can be tapped',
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
    expect(player.find('lobbyscene.btn_messageComp').y).toBe(26);
    expect(height - player.find(LEVEL_UP).y).toBe(134);
    expect(height - player.find(BOWL).y).toBe(418);
    expect(height - player.find('lobbyscene.comp_bg').y).toBe(1600);
  },
);

test.each([
  { level: 11, answer: '等级达到12级，可参与此活动！' },
  { level: 12, answer: '暂未开放，敬请期待' },
])('at level $level the mini-games answer "$answer"', async ({ level, answer }) => {
  const player = await play({ save: { level } });
  await player.tap('lobbyscene.btn_gameCity');
  expect(player.words).toContain(answer);
});

test('the random packet comes with level 5, in the place of an entrance that is switched off', async () => {
  const player = await play({
    save: { level: 4, currency: { Coin: 43_000 } },
    switches: { allServerAward: '0' },
  });
  expect(player.sees('lobbyscene.btn_randomRedBag')).toBe(false);
  await buyLevel(player);
  const above = player.find('lobbyscene.btn_moreGame');
  expect(player.sees('lobbyscene.btn_randomRedBag')).toBe(true);
  expect(player.find('lobbyscene.btn_randomRedBag').y - above.y - above.height).toBeLessThan(12);
});

test('the cash-out entrance shows the counters of the login, and on the second day counts down', async () => {
  const player = await play({
    before: ({ services, device }) =>
      services.setPlayer(device.phone.user.openid, { newcomer: { videos: 1 } }),
  });
  expect(player.text(CASH_OUT)).toBe('0.30元 再看1次视频立即提现');
  expect(player.sees('lobbyscene.newcashTips')).toBe(true);

  const lastDrawTime = player.game.QJCommonMgr.Inst.nowTime + 2 * DAY_MS;
  player.services.setPlayer(player.openid, { newcomer: { drawIndex: 1, lastDrawTime } });
  await player.restart({ awayMs: 2 * DAY_MS });
  const before = player.text(CASH_OUT);
  expect(before).toMatch(/元 \d\d:\d\d:\d\d后立即提现$/);
  await player.advance(1100);
  expect(player.text(CASH_OUT)).not.toBe(before);
  expect(player.sees('lobbyscene.newcashTips')).toBe(false);
});

test('a build for review shows no balance and no packet, and pays a level without an offer', async () => {
  const player = await play({
    save: { level: 1, currency: { Coin: 15_000 } },
    before: (_run, game) => Object.assign(game.platform, { noMoney: true }),
  });
  await player.tap(LEVEL_UP);
  await player.waitFor('winGetCoin');
  expect(player.text(COINS)).toBe('10000');
  expect(
    ['lobbyscene.btn_messageComp', 'lobbyscene.btn_shake', PACKET].filter(path => player.sees(path)),
  ).toEqual([]);
});
