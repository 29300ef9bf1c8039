import { expect, test } from 'vitest';
import { OPENID, runSdk } from '../../../../tests/doubles/sdkRun.ts';

test('an analytics event is sent only if the SDK has been initialised before it happens', async () => {
  const { tovik, host, logIn, sent } = await runSdk();
  tovik.Report.reportEvent(1000);
  await logIn();
  tovik.Report.reportEvent(1001);
  tovik.Report.reportEvent(1002, null, null);
  tovik.Report.reportEvent('-2001', 'a&b c', '\ud83d');
  tovik.Report.reportEventDownloadSuccess({ aid: '5', adid: '77' }, 3);
  tovik.Report.reportEventDownloadFail({ aid: '5' });
  await host.advance(50);
  expect(sent('event.action').map(query => query.replace(`gameid=77&userid=${OPENID}&`, ''))).toEqual([
    'eventid=1001&param1=&param2=',
    'eventid=1002&param1=null&param2=null',
    'eventid=-2001&param1=a%26b%20c&param2=%EF%BF%BD',
    'eventid=-992&param1=5&param2=77_3',
  ]);
});

test.each([
  [
    { type: 'share', shareid: 's', userid: 'u', sharetime: '9' },
    'log/MiniGameLog/log/shareIn.action',
    'from_share_id=s&from_sing_or_group=0&from_share_userid=u&param1=&param2=9&channel=&pageId=',
  ],
  [
    { type: 'wxad', adid: '4', gdt_vid: 'g', weixinadinfo: 'w' },
    'promotion-log/MiniGameLog/log/wxadIn.action',
    'my_adid=4&gdt_vid=g&weixinadinfo=w&param1=',
  ],
  [
    { type: 'link', adid: '4' },
    'promotion-log/MiniGameLog/log/linkIn.action',
    'my_adid=4&from_appid=&param1=',
  ],
])('the SDK reports how the player found the game: %j', async (query, action, fields) => {
  const { tovik, host, logIn, sent } = await runSdk();
  await logIn();
  tovik.Report.reportAppRun({ query });
  await host.advance(50);
  expect(sent(action)).toEqual([`gameid=77&userid=${OPENID}&${fields}`]);
});

test('after each watched video, the SDK asks the server again which list of ads the player gets', async () => {
  const { tovik, host, control, logIn } = await runSdk();
  await logIn();
  control.setPlayer(OPENID, { ads: { tag: 2 } });
  tovik.Report.reportVideoTimeEvent(true);
  await host.advance(200);
  expect(control.player(OPENID).ads).toMatchObject({ videos: 1, taps: 1 });
  expect(tovik.Account.getADTag()).toBe(2);
});

test('login steps are no longer reported after setNewUserLogPass', async () => {
  const { tovik, host, logIn, params } = await runSdk();
  await logIn();
  tovik.Report.reportNewUserLog(4, '0', `${host.wallTime() - 30}_no_route`);
  tovik.Report.setNewUserLogPass(true);
  tovik.Report.reportNewUserLog(3);
  expect(params('newUser.action')).toMatchObject([{ param2: `${tovik.Account.getClientUUID()}_fail_30_no` }]);
});

test('online time is reported about every minute at first, and every five minutes after the first five minutes of a day', async () => {
  const { tovik, host, logIn, params } = await runSdk();
  await logIn();
  for (let second = 0; second < 700; second++) {
    tovik.Report.reportOnlineTimeCount();
    // The player sets the device's clock back by ten minutes.
    host.jumpWallTime(second === 300 ? -600_000 : 1000);
    await host.advance(0);
  }
  expect(params('online-time').map(({ pastTime }) => Number(pastTime))).toEqual([1, 61, 122, 183, 244, 545]);
});
