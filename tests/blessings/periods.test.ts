// The "five blessings" activity runs in periods. The backend sets their start and end, and the game must follow every change.
import { expect, test } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import { closeWindows } from '../lobby/steps.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { collector, eachPart, enter, GRANT, MAIN } from './steps.ts';

const PERIOD_REQUEST = 'vrkGetActiveData.action';

/**
 * Reporting stops six days after the start, one day before the period ends. The countdown in the
 * window runs to the earlier of these two times.
 */
const periodReply = (startDataTime: number) => ({
  reply: {
    error: 0,
    lastActiveKey: 'last',
    activityData: {
      activeRankKey: 'next',
      startDataTime,
      stopReportDataTime: startDataTime + 6 * DAY,
      endDataTime: startDataTime + 7 * DAY,
    },
  },
});

async function makeGod(player: HeadlessPlayer): Promise<void> {
  // Marks the previous prize as taken and hands out a full set of parts. Every call fills the set
  // again, so a second attempt doesn't depend on what the first one did with the parts.
  Object.assign(player.game.GameMgr.Inst.data, { lastActiveGet: true, fiveBlessCarPart: eachPart(1) });
  await player.tap(`${MAIN}.synthesis`);
}

test('a blessings period that was announced in advance starts on time, even while the blessings window is open', async () => {
  const start = june(11, 10);
  const player = await play({
    save: { level: 8 },
    world: new World(start),
    before: ({ services }) => services.answer(PERIOD_REQUEST, periodReply(start + 5 * MINUTE)),
  });
  await enter(player);
  await closeWindows(player, [`${MAIN}.synthesis`]);
  await makeGod(player);
  expect([player.words.includes('结算期不能再合成'), player.text(`${MAIN}.active_time`)]).toEqual([
    true,
    '活动已结束',
  ]);
  // The window stays open and isn't entered again, so the game itself has to notice the start.
  await player.advance(5 * MINUTE);
  // The period has just begun, so slightly less than six days remain until reporting stops: 5 days
  // and 23 hours.
  expect(player.text(`${MAIN}.active_time`)).toMatch(/^活动结束倒计时 {2}5天23小时/);
  await makeGod(player);
  await player.waitFor(GRANT, 5000);
});

test.each([
  ['at first refuses to send the dates of the blessings activity', { error: 1 }, 2],
  ['already announces the next blessings activity', periodReply(june(16)), 1],
])(
  'the player keeps all collected blessing parts after a restart, even if the backend %s',
  async (_, order, asked) => {
    const player = await collector({ fiveBlessCarPart: eachPart(1) });
    player.game.GameMgr.Inst.SaveData();
    await player.advance(0);
    // Only requests after the restart should count. A refusal must lead to one more request, while
    // a valid announcement needs none.
    player.services.clearRequests();
    await player.restart({ before: ({ services }) => services.answer(PERIOD_REQUEST, order, 1) });
    await enter(player);
    expect(player.text(`${MAIN}.active_time`)).toMatch(/^活动结束倒计时/);
    // Gives the game time to ask again after a refusal, and would also reveal needless requests.
    await player.advance(5000);
    expect([player.services.requests(PERIOD_REQUEST).length, player.stored.fiveBlessCarPart]).toEqual([
      asked,
      eachPart(1),
    ]);
  },
);

test('the cash prize of the previous blessings period is offered once, even if the backend settled it late', async () => {
  const player = await collector({ lastActiveGet: false }, { world: new World(june(16, 0, 1)) });
  await enter(player);
  await closeWindows(player);
  // The backend settles the old period only now, after the player has already visited the
  // blessings once in the new one.
  player.services.setPlayer(player.openid, { blessings: { lastGods: 40 } });
  await player.restart({ awayMs: HOUR });
  await enter(player);
  await player.tap('winGetRankRedBag', OPENED_MS);
  await player.restart({ awayMs: HOUR });
  await enter(player);
  // A single payment of 88 and no window besides the main one show that the second restart brought
  // no further offer.
  expect([wallet(player), player.windows]).toEqual([[88], [MAIN]]);
});
