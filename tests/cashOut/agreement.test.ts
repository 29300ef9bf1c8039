import { expect, test } from 'vitest';
import { play } from '../player/play.ts';
import { oneOf } from '../wholeGame/chance.ts';
import { DRAW } from './steps.ts';

const TIER_KEYS = [1, 2, 3, 8, 9, 11, 12];
const ROUNDS = 60;

const randomCounts = (...values: number[]) => Object.fromEntries(TIER_KEYS.map(key => [key, oneOf(values)]));

/** Returns a player with random counters, each within the range that a real player can have. */
function randomPlayer() {
  const loginDays = oneOf([1, 2, 5, 7, 10, 15, 19, 20, 25]);
  const drawn = [1, 2, 3, 8].slice(0, oneOf([0, 1, 2, 3, 4]));
  return {
    drawn,
    known: {
      profile: { isOld: oneOf([true, false]), loginDays, level: oneOf([14, 40, 49]), balance: null },
      account: { createTime: 0 },
      newcomer: { drawIndex: 8 },
      cashOut: {
        signIns: oneOf([0, 1]),
        videos: randomCounts(0, 1, 10, 60, 130, 260),
        ladderDays: randomCounts(...(loginDays > 20 ? [0, 1, 2] : [0])),
        doubled: randomCounts(0, 0, 1),
        doubleDays: randomCounts(0, 2, 5),
        doubleVideos: randomCounts(0, 10, 60, 130, 260),
        draws: { ...randomCounts(0), 18: oneOf([0, 1]), ...Object.fromEntries(drawn.map(key => [key, 1])) },
        limits: { timesADay: 999, yuanADay: 9999, yuanInAll: 9999 },
      },
    },
  };
}

test('the backend pays exactly those withdrawals that the cash-out center shows as ready, and refuses all others', async () => {
  const player = await play({ save: { level: 40, currency: { RedBag: 100 } } });
  const { centerTiers } = await import('../../src/game/control/game/cashOut/cashTiers.ts');
  const { statusOfTier, statusOfStep } = await import(
    '../../src/game/control/game/cashOut/withdrawalStatus.ts'
  );
  const { tierTerms } = await import('../../src/game/control/game/cashOut/tierTerms.ts');
  const { CSRedMoneyDrawNetVO } = await import('../../src/game/model/netvo/cashOut.ts');
  const { ConfigMgr, GameMgr, NetMgr } = player.game;
  const outcomes = { paid: 0, refused: 0 };

  for (let round = 0; round < ROUNDS; round++) {
    const { known, drawn } = randomPlayer();
    player.services.setPlayer(player.openid, known);
    GameMgr.Inst.data.cashlist = drawn.map(key => (key === 8 ? 30 : key));
    GameMgr.Inst.loginAgain();
    await player.advance(200);
    const [step] = ConfigMgr.Inst.GetNewPlayerCashOutConfigList();
    const offers = centerTiers().map(tier => ({
      key: tierTerms(tier.id, GameMgr.Inst.cashServerMessage)?.key ?? tier.id,
      standing: statusOfTier(tier)!,
    }));
    for (const { key, standing } of [...offers, { key: step.serverID, standing: statusOfStep(step) }]) {
      const isReady = standing.missing.length === 0;
      const reply = NetMgr.Inst.sendMsg(CSRedMoneyDrawNetVO.creat(key, standing.isDouble));
      await player.advance(200);
      expect([key, JSON.parse(await reply).error === 0], JSON.stringify({ known, standing })).toEqual([
        key,
        isReady,
      ]);
      outcomes[isReady ? 'paid' : 'refused']++;
      player.services.setPlayer(player.openid, { cashOut: { draws: known.cashOut.draws } });
    }
  }
  expect(player.services.requests(DRAW).length).toBe(outcomes.paid + outcomes.refused);
  expect(Math.min(outcomes.paid, outcomes.refused)).toBeGreaterThan(10);
});
