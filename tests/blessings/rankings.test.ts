import { expect, test } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { HOUR, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { collector, enter, MAIN, pageAndButtons } from './steps.ts';

const RANKING_WINDOW = 'winfiveblesscarnewrank';
const NAMES = ['abcdefghijklmnop', '天地玄黄宇宙洪荒', '逍遥子ABCDEFGHIJ', '', 'null', '[b]<b>'];

function setRankingReply(
  player: HeadlessPlayer,
  order: Parameters<HeadlessPlayer['services']['answer']>[1],
): void {
  player.services.lift('vrkGetActiveRank.action');
  player.services.answer('vrkGetActiveRank.action', order);
}

function setRankingOf(player: HeadlessPlayer, count: number): void {
  const entries = Array.from({ length: count }, (_, index) => ({
    openId: index === 10 ? player.openid : `rival${index}`,
    show: NAMES[index] ?? `道友${index + 1}`,
    dataValue: String(100 - index),
  }));
  setRankingReply(player, { reply: { error: 0, list: JSON.stringify(entries) } });
}

test('the blessings ranking has pages, each tab remembers its page, and a shorter list moves the player to its last page', async () => {
  const player = await collector({ fiveBlessCar: 7 });
  setRankingOf(player, 25);
  await enter(player);
  await player.tap(`${MAIN}.btn_rank`, 500);
  const names = NAMES.map((_, index) => player.text(`${RANKING_WINDOW}.list.${index}.playername`));
  expect(names).toEqual(['abcdefghijkl', '天地玄黄宇宙', '逍遥子ABCDEF', '游客', '游客', '[b]<b>']);
  expect(pageAndButtons(player, RANKING_WINDOW)).toBe('1/3 true false');
  expect(player.text(`${RANKING_WINDOW}.myself`)).toMatch(/^11 .+ 7 1$/);

  for (const _ of [1, 2, 3]) await player.tap(`${RANKING_WINDOW}.btn_right`);
  expect(pageAndButtons(player, RANKING_WINDOW)).toBe('3/3 false true');
  expect([player.text(`${RANKING_WINDOW}.list.4`), player.sees(`${RANKING_WINDOW}.list.5`)]).toEqual([
    '25 道友25 76 1元',
    false,
  ]);
  await player.tap(`${RANKING_WINDOW}.rank_right`);
  expect(pageAndButtons(player, RANKING_WINDOW)).toBe('1/3 true false');

  await player.tap(`${RANKING_WINDOW}.btn_back`);
  setRankingOf(player, 20);
  await player.tap(`${MAIN}.btn_rank`, 500);
  expect([player.sees(`${RANKING_WINDOW}.list.9`), pageAndButtons(player, RANKING_WINDOW)]).toEqual([
    true,
    '2/2 false true',
  ]);
});

test.each([
  [{ reply: { error: 0 } }, true],
  [{ reply: { error: 0, list: '{' } }, true],
  [{ error: 7 }, true],
  ['nonsense' as const, false],
])(
  "the useless reply %j doesn't empty a full blessings ranking (it shows that an unknown ranking is empty: %s)",
  async (order, isProof) => {
    const player = await collector();
    const reopen = async () => {
      await player.open('WinFiveBlessCarNewRank');
      await player.advance(300);
      return [
        pageAndButtons(player, RANKING_WINDOW),
        player.sees(`${RANKING_WINDOW}.empty`),
        player.text(`${RANKING_WINDOW}.myself.rank`),
      ];
    };
    setRankingReply(player, order);
    expect(await reopen()).toEqual(isProof ? ['0/0 true true', true, '未上榜'] : ['… true true', false, '…']);
    setRankingOf(player, 12);
    await reopen();
    setRankingReply(player, order);
    expect(await reopen()).toEqual(['1/2 true false', false, '11']);
  },
);

test.each(['nothing', 'nonsense'] as const)(
  'if the first reply is %j, an open blessings ranking shows that it waits, until the backend replies properly',
  async order => {
    const player = await collector();
    player.services.setPlayer(player.openid, { blessings: { gods: 39 } });
    setRankingReply(player, order);
    await enter(player);
    await player.tap(`${MAIN}.btn_rank`, 5000);
    const signs = () => ['waiting', 'empty'].map(sign => player.sees(`${RANKING_WINDOW}.${sign}`));
    expect([player.text(`${MAIN}.my_rank`), ...signs()]).toEqual(['实时排名:…', true, false]);
    for (const tab of ['rank_right', 'rank_left']) {
      await player.tap(`${RANKING_WINDOW}.${tab}`);
      expect(signs()).toEqual([true, false]);
    }
    await player.tap(`${RANKING_WINDOW}.btn_back`, 300);
    await player.tap(`${MAIN}.btn_rank`);
    player.services.lift();
    await player.advance(MINUTE);
    expect([
      player.text(`${MAIN}.my_rank`),
      player.text(`${RANKING_WINDOW}.myself.rank`),
      ...signs(),
    ]).toEqual(['实时排名:1', '1', false, false]);
  },
);

test('a visitor appears in the blessings ranking right after binding an account, and after a restart too', async () => {
  const player = await collector({}, { visitor: true });
  player.services.setPlayer(player.openid, { blessings: { gods: 39 } });
  await enter(player);
  await player.tap('winBindWx.btn_go', 1500);
  const places = [player.text(`${MAIN}.my_rank`)];
  await player.restart({ visitor: true });
  await enter(player);
  expect([...places, player.text(`${MAIN}.my_rank`)]).toEqual(['实时排名:1', '实时排名:1']);
});

test("a blessings ranking that is open when the week ends changes to the new week, and the old one moves to last week's tab", async () => {
  const player = await collector({ fiveBlessCar: 3 }, { world: new World(june(15, 23, 59)) });
  await player.open('WinFiveBlessCarNewRank');
  await player.advance(300);
  const week = player.text(`${RANKING_WINDOW}.list`);
  player.run.host.jumpWallTime(HOUR);
  await player.advance(6500);
  expect(player.text(`${RANKING_WINDOW}.list`)).not.toBe(week);
  await player.tap(`${RANKING_WINDOW}.rank_right`);
  expect(player.text(`${RANKING_WINDOW}.last_list`)).toBe(week);
});

test.each([
  ['refuses', { error: 7 }, '未上榜'],
  ['does not send', 'nothing' as const, '…'],
])(
  'if the backend %s the ranking of a new blessings period, no screen shows the rank and prize of the old one',
  async (_, order, rank) => {
    const player = await collector({}, { world: new World(june(15, 23, 50)) });
    const shown = async () => {
      await enter(player);
      const texts = ['my_rank', 'get_money'].map(name => player.text(`${MAIN}.${name}`));
      player.closeWindows();
      await player.open('WinFiveBlessCarNewRank');
      await player.advance(500);
      texts.push(...['rank', 'money'].map(name => player.text(`${RANKING_WINDOW}.myself.${name}`)));
      player.closeWindows();
      return texts;
    };
    setRankingOf(player, 25);
    expect(await shown()).toEqual(['实时排名:11', '1元', '11', '1']);

    setRankingReply(player, order);
    player.run.host.jumpWallTime(HOUR);
    await player.advance(MINUTE);
    player.closeWindows();
    expect(await shown()).toEqual([`实时排名:${rank}`, '20000', rank, '---']);
  },
);

test('the table of blessings prizes shows cash for the top places and coins for the lower ones', async () => {
  const player = await collector();
  await enter(player);
  await player.tap(`${MAIN}.btn_detail`);
  const rows = [0, 3, 5].map(index => player.text(`winfiveblesscardetail.list.${index}`));
  expect(rows).toEqual(['88元', '4-10 5元', '51-100 20000']);
});
