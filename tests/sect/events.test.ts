import { expect, test, vi } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { june } from '../../services/game/testBackend.ts';
import { EnumInteractType } from '../../src/game/def/EnumInteractType.ts';
import type { SectEvent } from '../../src/game/model/datavo/entries.ts';
import { overhearEvents, overhearWindows } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { NONSENSE, REFUSAL, REPLY_MS, SILENCE, TIMEOUT_MS } from '../player/replies.ts';

const { visit, plunderSuccess, plunderFail } = EnumInteractType;
const SECT_REQUEST = 'sectLevel.action';
const REVEAL_MS = 5100;
const COINS = 100_000;
/** The sects on the same side as sect 1, including sect 1 itself. */
const SECTS_ON_SAME_SIDE = [1, 3, 5];

const shownMessages = (player: HeadlessPlayer) => player.stored.sect_showMessageList ?? [];

const startAsMember = (lastDay: number, list: SectEvent[] = [], save: SaveFields = {}) =>
  play({
    save: {
      sect_belong: 1,
      currency: { Coin: COINS },
      sect_dailyMessageCache: { time: june(lastDay, 8), list },
      ...save,
    },
  });

test("a player who belongs to no sect isn't visited or plundered", async () => {
  const player = await startAsMember(1, [{ time: june(1, 9), type: plunderSuccess }], { sect_belong: 0 });
  await player.advance(REVEAL_MS);
  expect(shownMessages(player)).toEqual([]);
  expect(player.stored.currency.Coin).toBe(COINS);
});

test("yesterday's plunders by other sects cost the player coins once, and today brings new visits and plunders", async () => {
  const events = [plunderSuccess, visit, plunderFail].map((type, index) => ({
    time: june(10, 12 + index),
    type,
  }));
  const player = await startAsMember(10, events);
  expect(shownMessages(player)).toMatchObject([{ value: 5000 }, { value: 0 }, { value: 950 }]);
  expect(player.stored).toMatchObject({ currency: { Coin: 94_050 }, sect_ShowMessageRedPoint: true });
  const today = player.stored.sect_dailyMessageCache!;
  expect(today.list.length).toBeGreaterThan(0);
  expect(today.list.every(({ time }) => time >= june(11, 0) && time < june(12, 0))).toBe(true);

  await player.advance(REVEAL_MS);
  const { currency, sect_showMessageList } = player.stored;
  await player.restart();
  await player.advance(REVEAL_MS);
  expect(player.stored).toMatchObject({
    currency: { Coin: currency.Coin },
    sect_showMessageList,
    sect_dailyMessageCache: today,
  });
});

test('a player who was away for ten days sees only the 20 newest messages about visits and plunders', async () => {
  const player = await startAsMember(1);
  const messages = shownMessages(player);
  expect(messages).toHaveLength(20);
  for (const { type, sectId, name, headIcon, clickCount } of messages) {
    expect(SECTS_ON_SAME_SIDE.includes(sectId)).toBe(type === visit);
    expect([name, headIcon, clickCount]).toEqual([
      expect.stringMatching(/./),
      expect.stringMatching(/\.jpg$/),
      0,
    ]);
  }
  const lost = messages.reduce((sum, message) => sum + message.value, 0);
  expect(lost).toBeGreaterThan(0);
  expect(player.stored.currency.Coin).toBeCloseTo(COINS - lost);
});

test('a plunder by another sect appears in the list at its planned time, and the oldest of 20 entries disappears', async () => {
  const old = Array.from({ length: 20 }, (_, hour) => ({
    time: june(10, hour),
    type: visit,
    sectId: 1,
    value: 0,
    name: '邻居',
    clickCount: 0,
    headIcon: '',
  }));
  const soon = { time: june(11, 10, 0, 12), type: plunderFail };
  const player = await startAsMember(11, [{ time: june(10, 19), type: plunderSuccess }, soon], {
    sect_showMessageList: old,
  });
  await player.advance(REVEAL_MS);
  expect(shownMessages(player).map(message => message.time)).toEqual(old.map(message => message.time));
  expect(shownMessages(player)[0].headIcon).toMatch(/\.jpg$/);

  await player.advance(2 * REVEAL_MS);
  expect(shownMessages(player).map(message => message.time)).toEqual(
    [...old.slice(1), soon].map(message => message.time),
  );
  expect(player.stored.currency.Coin).toBe(99_000);
});

test('if the player changes to an enemy sect, the next visitor is one of the former enemies', async () => {
  const player = await startAsMember(11, [{ time: june(11, 10, 0, 4), type: plunderSuccess }]);
  player.game.GameDataMgr.Inst.setSect_belong(0);
  expect(player.game.SectMgr.Inst.curSectConfig).toBeNull();
  expect(player.stored.sect_dailyMessageCache!.list).toEqual([]);
  player.game.GameDataMgr.Inst.setSect_belong(2);
  await player.advance(2 * REVEAL_MS);
  expect(shownMessages(player)).toMatchObject([{ type: visit, value: 0 }]);
  expect(SECTS_ON_SAME_SIDE).not.toContain(shownMessages(player)[0].sectId);
});

test("the list of the player's own visits and plunders keeps the 20 newest", async () => {
  const player = await startAsMember(11);
  for (let time = 1; time <= 22; time++)
    player.game.SectMgr.Inst.addSect_VisitPlunderMessageList({
      time,
      type: visit,
      sectId: 1,
      name: '邻居',
      contributionValue: 1,
    });
  expect(player.stored.sect_VisitPlunderMessageList).toHaveLength(20);
  expect(player.stored.sect_VisitPlunderMessageList[0].time).toBe(3);
});

test.each([
  { backend: 'counts enough points', order: undefined, points: 10, post: 2, toasts: [] },
  {
    backend: 'counts too few points',
    order: undefined,
    points: 9,
    post: 1,
    toasts: ['宗门贡献不足，参与每日拜访与掠夺可获得贡献'],
  },
  { ...REFUSAL, post: 1, toasts: ['数据错误'] },
  { ...NONSENSE, post: 1, toasts: ['数据错误'] },
  { ...SILENCE, post: 1, toasts: [] },
])(
  'if the backend $backend, a player who has asked for a promotion in the sect is then at post $post',
  async ({ points = 10, order, post, toasts }) => {
    const player = await startAsMember(11);
    const sect = player.game.SectMgr.Inst;
    player.services.setPlayer(player.openid, { sect: { points } });
    if (order) player.services.answer(SECT_REQUEST, order);
    const told = overhearEvents(player, 'Game_Sect_levelUp');
    sect.Sect_levelUp(
      () => told.push('success'),
      () => told.push('done'),
    );
    await player.advance(REPLY_MS);
    expect(player.words.filter(words => /贡献不足|数据错误/.test(words))).toEqual(toasts);
    await player.advance(TIMEOUT_MS);
    expect(told).toEqual(post === 2 ? ['Game_Sect_levelUp', 'success', 'done'] : ['done']);
    expect(sect.getCurSectAdvancedConfig()?.id).toBe(post);
  },
);

test("the animation of new money in the sect's extra red packet starts at the last sum that the player saw", async () => {
  const player = await startAsMember(11);
  const sect = player.game.SectMgr.Inst;
  const hear = async (packetCents: number) => {
    player.services.setPlayer(player.openid, { sect: { packetCents } });
    sect.reqSectServerMessage();
    await player.advance(REPLY_MS);
    return sect.extraPacket.isShowWorthMoneyAddAni && sect.extraPacket.lastWorthyMoney;
  };
  expect([await hear(10), await hear(10), await hear(12), await hear(14)]).toEqual([false, false, 0.1, 0.1]);
});

test("when the sect's extra red packet is full, the player can open it and is paid the money", async () => {
  const player = await startAsMember(11);
  const sect = player.game.SectMgr.Inst;
  const opened = overhearWindows(player);
  sect.showExtraRed(false);
  expect(opened()).toEqual([]);

  player.services.setPlayer(player.openid, { sect: { packetCents: 30 } });
  sect.reqSectServerMessage(() => sect.showExtraRed());
  await player.advance(REPLY_MS);
  expect(opened()).toMatchObject([{ title: '恭喜获得宗门红包' }, { type: 3 }]);
  (opened()[0] as { handler(): void }).handler();
  await player.advance(REPLY_MS);
  expect(opened().at(-1)).toEqual({ value: 0.3, type: 3 });
  expect(player.stored.sectCashList).toMatchObject([{ money: 0.3 }]);
  expect(sect.sectServerMessage).toMatchObject({ WorthyMoney: 0, WorthyDrawState: 0 });
});

test.each([REFUSAL, NONSENSE, SILENCE])(
  "if the backend $backend, a payment from the sect doesn't appear in the payout list, and no callback runs",
  async ({ order }) => {
    const player = await startAsMember(11);
    const sect = player.game.SectMgr.Inst;
    const done = vi.fn();
    player.services.answer('game', order);
    sect.extraPacket.withdraw(0.3);
    sect.reqSectServerMessage(done);
    await player.advance(REPLY_MS);
    expect(player.words.includes('数据错误')).toBe(order !== SILENCE.order);
    await player.advance(TIMEOUT_MS);
    expect(player.stored.sectCashList).toEqual([]);
    expect(done).not.toHaveBeenCalled();
  },
);

test("when the day's visits to other sects are used up, plunders are still possible", async () => {
  const player = await startAsMember(11);
  const sect = player.game.SectMgr.Inst;
  const showScene = vi.spyOn(player.game.ViewMgr.Inst, 'showScene');
  sect.sectServerMessage.VisitCount = 99_999;
  sect.GotoVisitSect(3, 1);
  await player.advance(REPLY_MS);
  expect(player.words).toContain('今日拜访次数已用完');
  sect.GotoPlunderSect(2, 2, '邻居');
  await player.waitFor(() => showScene.mock.calls.length);
  expect(showScene.mock.calls.map(([, param]) => param)).toEqual([{ sectId: 2, from: 2, name: '邻居' }]);
});
