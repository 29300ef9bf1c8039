import { expect, test, vi } from 'vitest';
import { OPENID, runSdk, runSdkInMessenger } from '../../../../tests/doubles/sdkRun.ts';
import type { ShareConfigEntry, ShareRequest } from './index.ts';

async function startSdkWithShareTexts(
  entries: Partial<ShareConfigEntry>[],
  switches: Record<string, string> = {},
) {
  const run = await runSdk();
  const list = entries.map((entry, index) => ({
    id: index + 1,
    text: `text ${index + 1}`,
    table: 1,
    ...entry,
  }));
  run.control.answer('share.json', { reply: list });
  run.control.setSwitches(switches);
  run.control.setPlayer(OPENID, { account: { createTime: 1612345670000 } });
  await run.logIn();
  await run.tovik.getOpenLevel('1.3.2');
  return run;
}

test('the text of a share comes from the configuration, and its link leads back into the game', async () => {
  const { tovik, host, sent } = await startSdkWithShareTexts([
    { text: '{nickname}来了', content: 'more', image: 'a.png' },
  ]);
  const time = host.wallTime();
  const query = `userid=${OPENID}&haggle=3&type=share&shareid=share_77_8&sharetime=${time}&gameid=77&shareinfoid=1`;
  expect(tovik.Share.commonShare({ serial: 8, nickName: '$&', params: { userid: 'x', haggle: 3 } })).toEqual({
    title: '$&来了',
    imageUrl: 'a.png',
    prefix: '',
    text: 'more',
    query,
    url: `/services/landing/test/index?${query}&spt=wx`,
  });
  await host.advance(50);
  expect(sent('shareOut.action')).toEqual([
    `gameid=77&userid=${OPENID}&share_char_id=share_77_8&share_pic_id=1&sing_or_group=&param1=&param2=${time}&channel=wx`,
  ]);
  expect(tovik.Share.commonShare({ serial: 8 }, '').url).toMatch(/&spt=$/);
});

test('using the same share request twice gives the same title and picture', async () => {
  const { tovik } = await startSdkWithShareTexts([{ image: 'a.png' }], { sdkShareFrontWordOnOff: '1' });
  const request = { serial: 1, title: 'own', image: 'own.png' };
  const expected = { title: '[主厀@你,WXYZ]text 1', imageUrl: 'a.png' };
  expect([tovik.Share.commonShare(request), tovik.Share.commonShare(request)]).toMatchObject([
    expected,
    expected,
  ]);
  expect(request).toEqual({ serial: 1, title: 'own', image: 'own.png' });
});

test.each<[Partial<ShareConfigEntry>[], ShareRequest, string]>([
  [[{}], { imageId: 0 }, 'own'],
  [[{}, { table: 0 }], { imageId: 2 }, 'text 2'],
  [[{}], { imageId: 9 }, 'text 1'],
  [[], { imageId: 9 }, 'own'],
  [[{ table: 0 }], {}, 'own'],
  [[{}, { version: '2' }], { version: '2' }, 'text 2'],
  [[{}, { version: '2' }], { version: '3' }, 'text 1'],
  [[{ version: '2' }], {}, 'own'],
  [[{ number: 5 }], { scoreValue: 5 }, 'text 1'],
  [[{ number: 5 }, { openTimes: '11-12' }, { city: '杭州' }, { illegal: 1 }], { scoreValue: 4 }, 'own'],
])(
  'the title of a share is a configured text for its version, score, time and city, or else its own: texts %j, share %j, title "%s"',
  async (entries, request, title) => {
    const { tovik } = await startSdkWithShareTexts(entries, { codeVer: '1.3.2', status: '0' });
    expect(tovik.Share.genShareInfo({ title: 'own', ...request }).title).toBe(title);
  },
);

test('the stored share texts are used if the download fails', async () => {
  const first = await startSdkWithShareTexts([{}]);
  const { tovik, control, logIn } = await runSdk({ storage: first.host.storage });
  control.answer('share.json', 'nonsense');
  await logIn();
  expect(await tovik.Share.getShareImage(1)).toMatchObject({ text: 'text 1' });
  await expect(tovik.Share.getShareImage(2)).rejects.toBe('未找到指定分享图：2');
});

test('if the service cannot create a QR code, the share continues without it', async () => {
  const { tovik, control, finish, params } = await startSdkWithShareTexts([]);
  const share = () => finish(tovik.Share.shareWithQRCode({ serial: 1 }, 'wx', true));
  control.answer('create.do', { reply: { code: 0, data: 'code.png' } }, 1);
  const { qrcodeUrl, query } = await share();
  expect(qrcodeUrl).toBe('code.png');
  expect(params('create.do')).toEqual([
    { scale: '4', url: `/services/share/share/in.do?${query}&spt=wx&down_url=/services/landing/test/index` },
  ]);
  expect(await share()).not.toHaveProperty('qrcodeUrl');
});

test('on Android, checkValidShare tells whether anybody has loaded the picture of the last share', async () => {
  const { tovik, wx, host, control, logIn, finish } = await runSdkInMessenger();
  await logIn();
  await expect(tovik.Share.checkValidShare()).rejects.toBeUndefined();
  const share = new tovik.MinaPlatform().share({ serial: 1 });
  expect(share.imageUrl).toBe(`/services/photo/ad/images/share.png?openid=${OPENID}&ran=${host.wallTime()}`);
  control.answer('check.php', { reply: 1 }, 1);
  control.answer('check.php', { reply: 0 });
  expect(await finish(tovik.Share.checkValidShare())).toBe(true);
  expect(await finish(tovik.Share.checkValidShare())).toBe(false);
  wx.platform = 'ios';
  await expect(tovik.Share.checkValidShare()).rejects.toBeUndefined();
});

test('genShareImage draws the inner picture as a square on the left of the background', async () => {
  const { tovik, wx } = await runSdkInMessenger();
  const pen = { drawImage: vi.fn(), beginPath() {}, arc() {}, closePath() {}, stroke() {} };
  wx.hardware.createCanvas = () => ({ width: 0, height: 0, getContext: () => pen });
  expect(await tovik.Share.genShareImage('ground.png', 'code.png')).toBe('wxfile://tmp/canvas.png');
  expect(pen.drawImage.mock.calls).toMatchObject([
    [{ src: 'ground.png' }, 0, 0, 500, 400],
    [{ src: 'code.png' }, 50, 120, 160, 160],
  ]);
});
