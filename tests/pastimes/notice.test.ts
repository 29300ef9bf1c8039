/*
 * Checks when the notice to all players appears, how its text splits into pages and how its gift
 * is read from the switches. Headless games are started with switches of their own, and then
 * either NoticeMgr or the texts of the open window are read. The first test needs its order: the
 * gift is taken, then the game restarts with the same version, and then with a new one.
 */
import { expect, test } from 'vitest';
import { play } from '../player/play.ts';

const NOTICE = { notice_open: '1', notice_content: '新年快乐<dr>送你红包', notice_reward: '2_5' };

test('a notice is shown with its pages and its reward, once for each version of the notice', async () => {
  const player = await play({ switches: NOTICE });
  const { showNotice, notices, reward } = player.game.NoticeMgr.Inst;
  // The mark <dr> splits the text into two pages. The gift 2_5 becomes type 2 with the value 1, so
  // for this type the number after the underscore isn't the sum.
  expect([showNotice, notices, reward]).toEqual([true, ['新年快乐', '送你红包'], { type: 2, value: 1 }]);
  player.game.NoticeMgr.Inst.getReward();
  await player.restart();
  expect(player.game.NoticeMgr.Inst.showNotice).toBe(false);
  await player.restart({ switches: { notice_version: '0.0.2' } });
  expect(player.game.NoticeMgr.Inst.showNotice).toBe(true);
});

test('the first paragraph of a notice is as indented as the others', async () => {
  const player = await play({
    switches: { ...NOTICE, notice_content: '\u3000\u3000各位道友：<dr>\u3000\u3000今晚更新。' },
  });
  await player.open('WinNotice');
  expect(player.text('winNotice.list.0')).toBe('\u3000\u3000各位道友：');
  expect(player.text('winNotice.list.1')).toBe('\u3000\u3000今晚更新。');
});

test.each([
  ['notices are switched off', { notice_open: '0' }],
  ['the switch for notices is missing', { notice_open: null }],
  ['the notice has no text', { notice_content: null }],
])(
  'a notice to all players stays hidden if %s, and its gift is kept until the notice appears',
  async (_, change) => {
    const { game } = await play({ switches: { ...NOTICE, ...change } });
    expect([game.NoticeMgr.Inst.showNotice, game.NoticeMgr.Inst.hasReward]).toEqual([false, true]);
  },
);
