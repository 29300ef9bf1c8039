/*
 * Checks the two places where the lobby shows news from the server: the ticker and the rolling
 * counter of dividends. Tests prepare the reply to redTowerRank.action before the game starts,
 * then let game time pass and read the components. readMarquee follows the ticker to its end, so a
 * test can compare the complete sequence of lines.
 */
import { expect, test } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';

const MARQUEE = 'lobbyscene.broadcast';
const TIP = 'lobbyscene.newcashTips';
const DIGITS = [0, 1, 2, 3, 4].map(slot => `lobbyscene.btn_shareBonus.t_number${slot}`);

const report = (UnitIncome: number, ...names: string[]) => ({
  reply: { UnitIncome, todayList: names.map(name => ({ name })) },
});
const withReport = (UnitIncome: number, ...names: string[]) =>
  play({
    switches: { allServerAward: '0' },
    before: ({ services }) => services.answer('redTowerRank.action', report(UnitIncome, ...names)),
  });

/** Returns all lines that the lobby's news ticker shows. When the ticker ends, a tip for new players appears in its place. */
async function readMarquee(player: HeadlessPlayer): Promise<string[]> {
  const { duration } = player.find<Component>(MARQUEE).getTransition('t0')!;
  const lines: string[] = [];
  // The first 500 ms move the reading into the run of a line. Each further step lasts one run of
  // the transition, so every line is read once.
  for (await player.advance(500); player.sees(MARQUEE); await player.advance(duration)) {
    expect(player.sees(TIP)).toBe(false);
    lines.push(player.text(MARQUEE));
  }
  expect(player.sees(TIP)).toBe(true);
  return lines;
}

test('the lobby shows the first news about dividends three times, but every later list of news only once', async () => {
  const player = await withReport(1, '青云', '[b]紫霞');
  const lines = await readMarquee(player);
  const pass = lines.slice(0, 2);
  expect(lines).toEqual([...pass, ...pass, ...pass]);
  // The opening bracket of the name has become a full-width one, so the name can't act as a markup
  // tag.
  expect(pass[1]).toMatch(/^恭喜玩家（［b]紫霞）于2025-06-1\d \d\d:\d\d:\d\d成功获得一位分红神$/);

  player.services.lift();
  player.services.answer('redTowerRank.action', report(1, '青云', '[b]紫霞', '白鹤'));
  player.game.GameMgr.Inst.refreshRedTowerData();
  expect(await readMarquee(player)).toEqual([...pass, expect.stringMatching(/（白鹤）于2025-06-1\d /)]);
  expect(player.stored.randomBroadcastTime).toHaveLength(3);
});

test('repeated jackpot news is shown once, and only a limited number of news lines waits to be shown', async () => {
  const player = await withReport(1);
  const { EventDef, EventMgr } = player.game;
  const send = (lines: string[]) => EventMgr.Inst.SendEvent(EventDef.Game_AllServerAwardBroadcast, [lines]);
  send(['甲', '乙', '丙']);
  send(['乙', '丙', '丁']);
  expect(await readMarquee(player)).toEqual(['甲', '乙', '丙', '丁']);
  send(Array.from({ length: 100 }, (_, index) => String(index)));
  // Of the 100 lines, one goes on show at once and 60 wait. The other 39 are dropped.
  expect(await readMarquee(player)).toHaveLength(1 + 60);
});

test.each([
  { income: 12.34, shown: '1234' },
  { income: 1234.56, shown: '23456' },
  { income: 0.79, shown: '079' },
])("the lobby's counter of dividends rolls to $shown for an income of $income", async ({ income, shown }) => {
  const player = await withReport(income);
  // A wheel has three labels, and the one at y = 0 is the visible digit. While the wheel rolls,
  // none may be there, which is what the check after one second expects.
  const inWindow = (wheel: string) =>
    [0, 1, 2].map(label => `${wheel}.t_number${label}`).find(label => player.find(label).y === 0);
  await player.advance(1000);
  expect(inWindow(DIGITS[4])).toBeUndefined();
  await player.advance(8000);
  expect(
    DIGITS.filter(wheel => player.sees(wheel))
      .map(wheel => player.text(inWindow(wheel)!))
      .join(''),
  ).toBe(shown);
});
