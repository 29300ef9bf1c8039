// While the backend restarts, it can't answer for some seconds. The server in front of it then sends errors, or the backend
// itself fails at every request.
import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import { atGame } from '../arcade/steps.ts';
import { atCenter } from '../cashOut/steps.ts';
import { MINUTE } from '../player/time.ts';
import { atCourt } from '../quiz/steps.ts';
import { OPENED_MS, wallet } from './steps.ts';

const FIELD = 'CattleGame.clickMask';
const OX_PACKET = 'winGetExtraRedBag';

test.each<[Order, number]>([
  [{ status: 502 }, 5000],
  [{ status: 503 }, 11_000],
  [{ status: 500 }, 5000],
  ['nonsense', 20_000],
])(
  'the cash for a caught ox is paid even if the backend answers everything with %j for %i ms',
  async (order, ms) => {
    const { player } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
    await player.tap(FIELD, 1000);
    player.services.answer('game', order);
    await player.tap(FIELD);
    await player.advance(ms);
    player.services.lift();
    await player.waitFor(OX_PACKET);
    await player.advance(500);
    await player.tap(OX_PACKET, OPENED_MS);
    expect(wallet(player)).toEqual([1]);
  },
);

test.each<Order>([{ status: 503 }, { status: 500 }, 'nonsense'])(
  'the backend learns the new balance even if it answered with %j when the player got a red packet',
  async order => {
    const player = await atCenter({ profile: { loginDays: 3, balance: 0.1 } });
    player.closeWindows();
    player.services.answer('game', order);
    player.game.GameDataMgr.Inst.AddRedBag(1);
    await player.advance(MINUTE);
    player.services.lift();
    await player.advance(MINUTE);
    expect(player.services.player(player.openid).profile.balance).toBe(player.stored.currency.RedBag);
  },
);

test.each<Order>([{ status: 502 }, { status: 500 }, 'nonsense'])(
  'quiz answers that are given while the backend replies with %j are counted later',
  async order => {
    const { player, start, answer } = await atCourt({ switches: { active: '0' } });
    await start();
    for (let question = 0; question < 20; question++) {
      if (question === 5) player.services.answer('game', order);
      if (question === 12) player.services.lift();
      await answer(true);
    }
    await player.waitFor('winJudgeResult');
    await player.advance(MINUTE);
    expect(player.services.player(player.openid).quiz.best?.rightCount).toBe(20);
  },
);
