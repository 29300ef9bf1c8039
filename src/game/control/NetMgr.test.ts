import { expect, test, vi } from 'vitest';
import { freshEngine } from '../../engine/platform/headless/startHeadless.ts';
import { EventDef } from '../def/EventDef.ts';

type Answer = { status: number; body: string; delay?: number } | 'silence';

const PLAYER = 'openId=me&gameId=7';

async function connect(answer: Answer = { status: 200, body: 'reply' }) {
  const { host, engine } = await freshEngine({ serve: () => answer, wallTime: 1_000_900_500 });
  const { qj_common } = await import('../../com/index.ts');
  vi.spyOn(qj_common.tovik, 'openid', 'get').mockReturnValue('me');
  vi.spyOn(qj_common.config, 'gameid', 'get').mockReturnValue(7);
  const { NetMgr } = await import('./NetMgr.ts');
  const { EventMgr } = await import('./event/EventMgr.ts');
  const serverErrors = vi.fn();
  EventMgr.Inst.AddListener(EventDef.Server_Error, serverErrors, null);
  const records = {
    ...(await import('../model/netvo/account.ts')),
    ...(await import('../model/netvo/activities.ts')),
    ...(await import('../model/netvo/broadcast.ts')),
    ...(await import('../model/netvo/campaign.ts')),
    ...(await import('../model/netvo/cashOut.ts')),
    ...(await import('../model/netvo/miniGames.ts')),
    ...(await import('../model/netvo/quiz.ts')),
    ...(await import('../model/netvo/sect.ts')),
    ...(await import('../model/netvo/video.ts')),
  };
  return { host, engine, net: NetMgr.Inst, records, serverErrors };
}

test('every request has the URL that the servers expect, with its parameters in the right order', async () => {
  const { host, engine, net, records: r } = await connect();
  // The signed text ends with the number of 300-second steps since the login. In this test, the login was 900 seconds ago, so
  // the number is 3.
  const sign = engine.md5('7mevrkendVideo2.action3');
  const lines = [
    [r.CSLoginNetVO.creat('u', 'n', 'a', 1), 'vrkLogin', 'unionId=u&nickName=n&avatarUrl=a&isVisitor=1&'],
    [r.CSLoginNetVO.ofHostUser(), 'vrkLogin', 'unionId=null&nickName=null&avatarUrl=null&isVisitor=0&'],
    [
      r.CSBindWXNetVO.creat('w', 'u', 'n', 'a', 1),
      'bindWX',
      'wxId=w&unionId=u&nickName=n&avatarUrl=a&gender=1&',
    ],
    [
      r.CSBindWXNetVO.creat('w', 'u', 'n', 'a', 0, 103),
      'bindWX',
      'wxId=w&unionId=u&nickName=n&avatarUrl=a&gender=0&extId=103&',
    ],
    [r.CSAddDiscipleNetVO.creat('a&b=cdef'), 'vrkAddDisciple', 'code=a%26b%3Dcdef&'],
    [r.CSGetPlayerShowVO.creat('x&openId=y'), 'vrkGetPlayerShow', 'id=x%26openId%3Dy&'],
    [r.CSGetPlayerShowVOType2.creat(), 'vrkGetPlayerShow2', 'checkTag=disciple&'],
    [r.CSGetPlayerShow2VO.creat('tag'), 'vrkGetPlayerShow2', 'checkTag=tag&'],
    [r.CSCheckUserDataNetVO.creat(-5), 'checkUserData', 'gameCoin=-5&'],
    [r.CSCheckUserDataNetVO.creat(4e8), 'checkUserData', 'gameCoin=300000000&'],
    [r.CSCheckUserDataNetVO.creat(Number.NaN), 'checkUserData', 'gameCoin=0&'],
    [r.CSSyncUserDataNetVO.creat(9, 0.3), 'zubSyncData', 'level=9&redBag=0.3&'],
    [r.CSvrkstartVideoNetVO.creat(), 'vrkstartVideo', ''],
    [r.CSEndVideoNetVO.creat(1_000_000), 'vrkendVideo2', `sign=${sign}&`],
    [r.CSEndVideoNetVO.creat(1_000_000, 110), 'vrkendVideo2', `extId=110&sign=${sign}&`],
    [r.CSRedMoneyDrawNetVO.creat(3, true), 'redMoneyDrawNew', 'cashId=3&channel=WX&isDouble=1&isVisitor=0&'],
    [r.CSRedBagDrawNetVO.creat('f', 8), 'redBagDraw', 'channel=WX&friendId=f&cashId=8&isVisitor=0&'],
    [r.CSLevelUpFailDrawNetVO.creat(), 'levelUpFailDraw', 'channel=WX&isVisitor=0&'],
    [r.CSNewPlayerCashOutDataLoginNetVO.creat(), 'newPlayerDataLogin', ''],
    [r.CSNewPlayerCashOutNetVO.creat(0), 'newPlayerDrawNew', 'cashId=0&'],
    [r.CSNewPlayerWelfareCashOutNetVO.creat(), 'missionDraw', ''],
    [r.CSGetActiveDataNetVO.creat(), 'vrkGetActiveData', 'unionId=test&'],
    [r.CSGetActiveRankNetVO.creat('k'), 'vrkGetActiveRank', 'activeKey=k&'],
    [r.CSGetActiveRankDrawNetVO.creat('k'), 'vrkActiveRankDraw', 'channel=WX&activeKey=k&isVisitor=0&'],
    [r.CSSynthesisNetVO.creat(), 'vrkSynthesis', ''],
    [r.CSRedTowerRankNetVO.creat(), 'redTowerRank', ''],
    [r.CSHaggleListNetVO.creat(), 'vrkBarginList', ''],
    [r.CSHaggleNetVO.creat(2), 'vrkBargin', 'barginId=2&'],
    [r.CSHaggleCashOutNetVO.creat(2), 'vrkBarginDraw', 'barginId=2&channel=WX&isVisitor=0&'],
    [r.CSHaggleHelpListNetVO.creat(), 'vrkBarginHelpTip', ''],
    [r.CSActiveGetNetVO.creat(2, 'k', 5), 'vrkActiveGetMsg', 'type=2&activeKey=k&getNum=5&'],
    [r.CSActivePushNetVO.creat(1, 'k', 'n', 's'), 'vrkActivePush', 'type=1&activeKey=k&roleName=n&show=s&'],
    [r.CSAllServerActiveLoginNetVO.creat(), 'userLogin', ''],
    [r.CSAllServerAwardNetVO.creat(), 'millionCash', ''],
    [r.CSAllServerAwardBroadcastNetVO.creat(), 'millionMsg', ''],
    [r.CSAllServerAwardCashOutNetVO.creat(), 'millionCashDraw', 'cashId=0&'],
    [r.CSCattleNetVO.creat(1), 'cattle', 'type=1&isClick=0&'],
    [r.CSCattleDrawNetVO.creat(2), 'cattleDraw', 'channel=WX&cashId=2&'],
    [r.CSPelletNetVO.creat(0), 'pelletNew', 'type=0&'],
    [r.CSPelletDrawNetVO.creat(2), 'pelletDraw', 'channel=WX&cashId=2&'],
    [r.CSTortoiseNetVO.creat(1), 'tortoise', 'type=1&isSix=0&'],
    [r.CSTortoiseDrawNetVO.creat(2), 'tortoiseDraw', 'channel=WX&cashId=2&'],
    [r.CSMkStartNetVO.creat(), 'mkStart', ''],
    [r.CSMkIndexNetVO.creat(), 'mkIndex', ''],
    [r.CSMkAnswerNetVO.creat(4, 'w', 0), 'mkAnswer', 'qid=4&word=w&sort=0&'],
    [r.CSMkEndNetVO.creat(), 'mkEnd', ''],
    [r.CSMkRankListNetVO.creat(), 'mkRankList', ''],
    [r.CSMkDrawNetVO.creat(1), 'mkDraw', 'cashId=1&'],
    [r.CSSectLevelNetVO.creat(2), 'sectLevel', 'type=2&'],
    [r.CSSectDrawNetVO.creat(), 'sectDraw', 'channel=WX&type=0&'],
  ] as const;
  for (const [record] of lines) net.sendUrlMsg('/base/', record);
  await host.advance(50);
  expect(host.requests.map(({ url }) => url)).toEqual(
    lines.map(([, action, query]) => `/base/${action}.action?${query}${PLAYER}`),
  );
});

test('sendMsg sends a request to the backend by default, and passes the text of the reply to the callback', async () => {
  const { host, net, records } = await connect();
  const [sender, onReply] = [{ name: 'window' }, vi.fn()];
  net.sendMsg(records.CSMkEndNetVO.creat(), sender, onReply, null, 'get', '');
  await host.advance(50);
  expect([onReply.mock.contexts, onReply.mock.calls]).toEqual([[sender], [['reply']]]);
  expect(host.requests[0].url).toBe(`/services/game/mkEnd.action?${PLAYER}`);
});

test.each<[string, Answer]>([
  ['an error status', { status: 500, body: '' }],
  ['no reply', 'silence'],
  ['a reply after two seconds', { status: 200, body: 'reply', delay: 2100 }],
])(
  '%s makes a request fail, and only requests with callbacks send the event Server_Error',
  async (_, answer) => {
    const { host, net, records, serverErrors } = await connect(answer);
    const [onReply, onError] = [vi.fn(), vi.fn()];
    net.sendMsg(records.CSMkEndNetVO.creat()).then(onReply, onError);
    net.sendMsg(records.CSSyncUserDataNetVO.creat(1, 0), null, onReply, onError);
    await host.advance(3000);
    expect([onError.mock.calls.length, serverErrors.mock.calls.length]).toEqual([2, 0]);

    net.sendMsg(records.CSMkEndNetVO.creat(), null, onReply);
    await host.advance(3000);
    expect(serverErrors.mock.calls).toEqual([[]]);
    expect(onReply).not.toHaveBeenCalled();
  },
);
