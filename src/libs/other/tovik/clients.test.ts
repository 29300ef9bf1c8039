import { describe, expect, test, vi } from 'vitest';
import { OPENID, runSdk, runSdkInMessenger } from '../../../../tests/doubles/sdkRun.ts';

async function startLoggedInSdk() {
  const run = await runSdk();
  await run.logIn();
  return { ...run, tovik: (await import('./extras.ts')).tovik };
}

const outcomeOf = (work: Promise<unknown>) => work.catch(() => 'rejected');

test.each([
  [
    { reply: { giftValue: 2, gifts: [{ id: 1 }] } },
    [{ giftValue: 2, gifts: [{ id: 1 }] }, 2, 2, [{ id: 1 }]],
  ],
  [{ reply: { giftValue: 0 } }, ['rejected', 'rejected', 0, []]],
  [{ status: 500 }, ['rejected', 'rejected', 0, []]],
])('if the friend service replies %j, the four requests for gifts return %j', async (order, outcomes) => {
  const { tovik, control, finish } = await startLoggedInSdk();
  const { hbAdd, hbDouble, hbAmount, hbList } = tovik.Reward;
  control.answer('friend', order);
  expect(await finish(Promise.all([hbAdd(), hbDouble(1), hbAmount(), hbList()].map(outcomeOf)))).toEqual(
    outcomes,
  );
});

test('a text that a player enters for a quiz cannot add parameters to the request', async () => {
  const { tovik, control, finish, params } = await startLoggedInSdk();
  const text = 'a b&openId=victim';
  control.answer('friend', { status: 500 });
  tovik.Quiz.uploadCustomizeQuiz(text, text);
  tovik.Quiz.uploadCustomizeQuiz(text, '');
  tovik.Quiz.uploadAnswerQuizScore(text, 5, text);
  const reads = [tovik.Quiz.getRandomQuiz(), tovik.Quiz.getQuizRank(text), tovik.Quiz.getQuizRank('')];
  expect(await finish(Promise.all(reads.map(outcomeOf)))).toEqual(Array(3).fill('rejected'));
  expect(params('uploadQuiz.action')).toEqual([{ gameId: '77', openId: OPENID, show: text, quiz: text }]);
  expect(params('answerQuiz.action')).toEqual([
    { gameId: '77', openId: OPENID, quizOpenId: text, score: '5', show: text },
  ]);
  expect(params('getQuizRank.action')).toEqual([{ gameId: '77', openId: text }]);
});

test('in the messenger, the text of a quiz that a player has written is sent without URL encoding', async () => {
  const { wx, control, logIn, finish } = await runSdkInMessenger();
  await logIn();
  control.answer('friend', { reply: {} });
  const { tovik } = await import('./extras.ts');
  const request = vi.spyOn(wx.api, 'request');
  tovik.Quiz.uploadCustomizeQuiz('a b', '1 + 1 = ?');
  await finish(tovik.Quiz.getRandomQuiz());
  const upload = request.mock.calls.flat().find(({ url }) => url.endsWith('uploadQuiz.action'));
  expect(upload?.data).toMatchObject({ show: 'a b', quiz: '1 + 1 = ?' });
});

describe('promoted products', () => {
  const goods = (...entries: [id: number, discount: number][]) =>
    entries.map(([goods_id, coupon_discount]) => ({ goods_id, coupon_discount }));

  test('promoted products are listed with the largest discount first', async () => {
    const { tovik, control, finish } = await startLoggedInSdk();
    const { getGoodsList, getRandomGoods, getRedbagGoods } = tovik.ext.PDD;
    control.answer('recommend', { reply: { data: goods([1, 3], [2, 9], [3, 5], [2, 9]) } }, 1);
    expect(await finish(getGoodsList())).toEqual(goods([2, 9], [1, 3], [3, 5]));
    control.answer('goods', { reply: {} });
    expect(
      await finish(Promise.all([getGoodsList(), getRandomGoods(9), getRedbagGoods()].map(outcomeOf))),
    ).toEqual([[], 'rejected', 'rejected']);
  });

  test('a promoted product is not picked again until more than 50 products have been picked', async () => {
    const { tovik } = await startLoggedInSdk();
    const next = () =>
      tovik.ext.PDD.getNeedGoods(goods([1, 0], [2, 5], [3, 10], [4, 7], [5, 11]), 5, 10, false)?.goods_id;
    expect([next(), next(), next()]).toEqual([3, 4, undefined]);
    tovik.Platform.instance.setStorage('pdd_repeat_goods', Array(50).fill(3));
    expect([next(), next()]).toEqual([4, 3]);
  });
});
