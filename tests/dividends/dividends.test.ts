/*
 * Tests the window with the player's dividends and the ranking of their owners. The tests give
 * orders to the simulated `redTowerRank.action`, such as no answer, an error or chosen figures,
 * and then read what the windows show. They cover how figures are formatted, how pages are turned,
 * and how the game recovers when a report is missing or useless.
 */
import { expect, test } from 'vitest';
import { pageAndButtons } from '../blessings/steps.ts';
import { play } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';
import { MINUTE } from '../player/time.ts';

test("the dividends window shows the player's figures, changes them when new ones arrive, and opens an explanation", async () => {
  const pane = 'winShareBonusDetails';
  // The progress is rounded to two decimals, so 12.4999 must appear as 12.50%.
  const player = await play({
    save: { level: 8, redCarPb: 12.4999 },
    // The first request gets no answer, so the figures can only come from a repeated one. The six
    // seconds below leave time for it.
    before: ({ services }) => services.answer('redTowerRank.action', 'nothing', 1),
  });
  await player.advance(6000);
  await player.tap('lobbyscene.btn_shareBonus');
  expect(player.text(`${pane}.txt_progress`)).toBe('12.50%');
  expect(player.text(`${pane}.list_player.1`)).toMatch(/ Lv\.50 分红神\*1$/);

  // The income per unit comes as text and the others as numbers. Zero is shown without decimals,
  // while 0.5 and 1234.5 get two.
  player.services.answer('redTowerRank.action', {
    reply: { YesterdayIncome: 0, UnitIncome: '0.5', TotalIncome: 1234.5 },
  });
  player.game.GameMgr.Inst.refreshRedTowerData();
  // The window stays open during the refresh, so the new figures must reach it without being
  // opened again.
  await player.advance(300);
  const figures = ['t_yesterday', 't_yesterday2', 't_total'].map(name => player.text(`${pane}.${name}`));
  expect(figures).toEqual(['0元', '0.50元', '1234.50元']);
  await player.tap(`${pane}.btn_statement`);
  await player.tap('winIncomeStatement.btn_iknow');
  expect([player.windows, player.reports(1401).length]).toEqual([[pane], 1]);
});

test('the list of dividends shows fifty players on eight pages, and reopens on the page where the player left it', async () => {
  // Sixty rows are more than the fifty that the list may show. The name has nine characters, of
  // which seven are displayed, and the icon is a relative path that must never be requested.
  const rankList = Array.from({ length: 60 }, () => ({
    name: '一二三四五六七八九',
    level: 50,
    num: 2,
    income: 3,
    icon: '../x',
  }));
  const player = await play({
    before: run => run.services.answer('redTowerRank.action', { reply: { rankList } }),
  });
  await player.advance(1000);
  await player.open('WinRank');
  // Eight pages need seven turns, so the last two taps must have no effect.
  for (let turn = 0; turn < 9; turn++) await player.tap('winrank.btn_right');
  await player.tap('winrank.btn_back');
  await player.open('WinRank');
  // With seven rows to a page, seven pages hold 49 of the fifty rows. The eighth page has only row
  // 50, so there is no second row to see.
  expect([pageAndButtons(player, 'winrank'), player.sees('winrank.list.1')]).toEqual([
    '8/8 false true',
    false,
  ]);
  expect(player.text('winrank.list.0')).toBe('50 一二三四五六七 Lv.50 3.00元 分红神*2');
  expect(player.run.files.asked.filter(url => url.includes('..'))).toEqual([]);
});

test.each([{ error: 1 }, { reply: {} }])(
  'if the backend replies with %j, the last known dividends stay on the screen until new ones arrive',
  async order => {
    const player = await play({ save: { level: 20 } });
    // Opens the window anew for each reading, so the text comes from the figures that the game
    // keeps now.
    const figures = async () => {
      await player.open('WinShareBonusDetails');
      return player.text('winShareBonusDetails.t_total');
    };
    await player.advance(2000);
    const before = await figures();
    player.services.answer('redTowerRank.action', order);
    // The night passes while the backend still gives the useless reply. The total must stay as it
    // was, neither emptied nor set to zero.
    await sleepOverNight(player);
    expect(await figures()).toBe(before);
    // Ends the ordered reply, so the services answer normally again. A minute must then be enough
    // for a different total to arrive.
    player.services.lift();
    await player.advance(MINUTE);
    expect(await figures()).not.toBe(before);
  },
);

test('if the first report of dividends is lost, it is requested again, and also fills windows that are already open', async () => {
  const player = await play({ before: run => run.services.answer('redTowerRank.action', 'nothing', 1) });
  // Looks at the first row in both windows, which exists only after a report with owners has
  // arrived.
  const owners = () => ['winrank.list.0', 'winShareBonusDetails.list_player.0'].map(row => player.sees(row));
  const open = async () => {
    await player.open('WinShareBonusDetails');
    await player.open('WinRank');
  };
  await open();
  expect(owners()).toEqual([false, false]);
  // Closes the ranking but leaves the details open. After the wait, the details show that an open
  // window is filled, and the ranking shows the same for a window that is opened later.
  await player.tap('winrank.btn_back');
  await player.advance(6000);
  await player.open('WinRank');
  expect(owners()).toEqual([true, true]);
});
