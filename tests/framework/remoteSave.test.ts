import { strFromU8, unzipSync } from 'fflate';
import { expect, test } from 'vitest';
import type { Device } from '../player/World.ts';
import { newDevice } from '../player/World.ts';
import { UPLOAD } from '../save/steps.ts';
import { type LaunchOptions, launch, loggedIn } from './launch.ts';

const VERSION_REQUEST = 'getBigDataVersion.action';
const DOWNLOAD_REQUEST = 'getBigData.action';
const RECORD_READY_EVENT = 'EVT_SD_SERVERDATA_OK';
const NETWORK_FAILURE = '网络连接失败，请重试';
const SAVED_RECORD = { level: 30, title: '元婴真君' };

const versionKey = (device: Device) => `qjSdVer_1001${device.phone.user.openid}`;

/** Uploads the save record this many times from a player's first phone. Returns the options to start their second phone. */
async function playerWithServerCopy(uploads: number, host?: LaunchOptions['host']) {
  const first = await loggedIn({ host });
  for (let count = 0; count < uploads; count++) first.qj_common.serverdata.sendDataToServer(SAVED_RECORD);
  await first.advance(100);
  return { host, world: first.world, device: newDevice(first.device.phone.user) };
}

test.each(['android', 'ios', 'browser'] as const)(
  "a save record that was uploaded from %s is loaded on the player's second device",
  async host => {
    const second = await launch(await playerWithServerCopy(2, host));
    await second.start();
    expect(second.heard(RECORD_READY_EVENT)).toEqual([SAVED_RECORD]);
    expect(second.reports()).toContainEqual(expect.stringMatching(/^-4 1 /));

    second.qj_common.serverdata.markCopyCompared({ needsNoUpload: true });
    second.qj_common.serverdata.sendDataToServer({ level: 31 });
    await second.advance(100);
    const third = await loggedIn({ host, world: second.world, device: newDevice(second.device.phone.user) });
    expect(third.heard(RECORD_READY_EVENT)).toEqual([{ level: 31 }]);
  },
);

test('each upload of the save record has a higher version number than the upload before, even if that one has failed', async () => {
  const device = newDevice();
  device.storage.set(versionKey(device), '7');
  const run = await loggedIn({ device });
  run.services.answer(UPLOAD, { status: 500 }, 1);
  const circular: Record<string, unknown> = {};
  circular.self = circular;
  for (const record of [SAVED_RECORD, null, circular, SAVED_RECORD])
    run.qj_common.serverdata.sendDataToServer(record);
  await run.advance(6000);

  const uploads = run.host.requests.filter(request => request.url.endsWith(UPLOAD));
  const envelopes = uploads.map(request => JSON.parse(request.body!));
  const fixed = { gameId: '1001', openId: device.phone.user.openid, dataKey: 'idle' };
  expect(envelopes).toMatchObject([
    { ...fixed, version: '8' },
    { ...fixed, version: '9' },
  ]);
  expect(uploads[0].headers).toEqual({ 'Content-Type': 'text/plain;charset=UTF-8' });
  const archive = unzipSync(Buffer.from(envelopes[0].data, 'base64'));
  expect(JSON.parse(strFromU8(archive['data.txt']))).toEqual(SAVED_RECORD);
});

test.each([
  { local: '5', server: 3, delivered: undefined, stored: '5' },
  { local: '5', server: 5, delivered: undefined, stored: '5' },
  { local: '5', server: 0, delivered: undefined, stored: '5' },
  { local: '5', server: 7, delivered: SAVED_RECORD, stored: '7' },
  { local: 'five', server: 4, delivered: SAVED_RECORD, stored: '4' },
])(
  'when the game starts, the newer version of the save record wins: $local on the device, $server on the server',
  async ({ local, server, delivered, stored }) => {
    const player = await playerWithServerCopy(server);
    player.device.storage.set(versionKey(player.device), local);
    const run = await loggedIn(player);
    run.qj_common.serverdata.markCopyCompared({ needsNoUpload: true });
    expect(run.heard(RECORD_READY_EVENT)).toEqual([delivered]);
    expect(player.device.storage.get(versionKey(player.device))).toBe(stored);
  },
);

test("if the game is closed while it loads the server's copy of the save record, the next start loads the copy again", async () => {
  const player = await playerWithServerCopy(5);
  await loggedIn(player);
  const next = await loggedIn(player);
  expect(next.heard(RECORD_READY_EVENT)).toEqual([SAVED_RECORD]);
});

test("a device without a usable save record loads the server's copy, even if the version numbers are the same", async () => {
  const player = await playerWithServerCopy(5);
  player.device.storage.set(versionKey(player.device), '5');
  const run = await launch(player);
  run.qj_common.serverdata.setLocalRecordTest(openid => openid !== player.device.phone.user.openid);
  await run.start();
  expect(run.heard(RECORD_READY_EVENT)).toEqual([SAVED_RECORD]);
});

test('nothing is uploaded until the server has replied and its copy of the save record is stored', async () => {
  const player = await playerWithServerCopy(5);
  player.device.storage.set(versionKey(player.device), '9');
  const run = await launch(player);
  run.qj_common.serverdata.setLocalRecordTest(() => false);
  run.services.answer(VERSION_REQUEST, { delay: 1500 });
  await run.start();
  run.qj_common.serverdata.sendDataToServer({ level: 1 });
  await run.advance(1000);
  expect(run.heard(RECORD_READY_EVENT)).toEqual([SAVED_RECORD]);
  run.qj_common.serverdata.sendDataToServer({ level: 1 });
  await run.advance(100);
  expect(run.host.requests.filter(request => request.url.endsWith(UPLOAD))).toEqual([]);
});

const OUTAGES = [
  ['is down', { status: 500 }],
  ['is silent', 'nothing'],
  ['is too late', { delay: 15_000 }],
  ['sends an empty body', 'empty'],
  ['talks nonsense', 'nonsense'],
  ['answers with an error', { reply: { error: 1 } }],
] as const;

test.each(
  [VERSION_REQUEST, DOWNLOAD_REQUEST].flatMap(action =>
    OUTAGES.map(([how, order]) => ({ action, how, order })),
  ),
)(
  "while the service for $action $how, the player sees an error, and the server's save record is loaded later",
  async ({ action, order }) => {
    const run = await launch(await playerWithServerCopy(5));
    run.qj_common.serverdata.setLocalRecordTest(() => false);
    run.services.answer(action, order);
    await run.start();
    await run.advance(24_000);
    expect(run.heard(RECORD_READY_EVENT)).toEqual([]);
    expect(run.toasts().length).toBeGreaterThanOrEqual(3);
    expect(new Set(run.toasts())).toEqual(new Set([NETWORK_FAILURE]));

    run.services.lift();
    await run.advance(7500);
    expect(run.heard(RECORD_READY_EVENT)).toEqual([SAVED_RECORD]);
  },
);

test("in a plain browser, a failed request for the server's save record is written to the log and repeated", async () => {
  const run = await launch({ host: 'browser' });
  run.services.answer(VERSION_REQUEST, { status: 500 }, 2);
  await run.start();
  await run.advance(10_000);
  expect(run.toasts()).toEqual([NETWORK_FAILURE, NETWORK_FAILURE]);
  expect(run.heard(RECORD_READY_EVENT)).toEqual([undefined]);
});

test("on iOS, a failed request for the server's save record is repeated behind one dialog, whose button closes the game", async () => {
  const run = await launch({ host: 'ios' });
  run.services.answer(VERSION_REQUEST, { status: 500 }, 2);
  await run.start();
  await run.advance(10_000);
  expect(run.heard(RECORD_READY_EVENT)).toEqual([undefined]);
  expect(run.toasts()).toEqual([]);
  expect(run.screen.modals).toMatchObject([{ content: NETWORK_FAILURE }]);
  run.screen.modals[0].answer(true);
  await run.advance(100);
  expect(run.screen.hasExited).toBe(true);
});

const nestedRecord = (lists: number) => `{"level":30,"note":${'['.repeat(lists)}${']'.repeat(lists)}}`;

test.each([
  ['no archive', () => 'bm8gemlw'],
  ['an archive without the entry', zip => zip('other.txt', '{}')],
  ['an entry that is no record', zip => zip('data.txt', 'null')],
  // The game must refuse both of these, although `JSON.stringify` accepts the first, and in new browsers also the second.
  ['a record with 1000 nested lists', zip => zip('data.txt', nestedRecord(1000))],
  ['a record with 100,000 nested lists', zip => zip('data.txt', nestedRecord(1e5))],
] as [string, (zip: (name: string, text: string) => string) => string][])(
  'if the server sends a damaged save record three times in a row, the game starts without that record: %s',
  async (_what, damaged) => {
    const run = await launch(await playerWithServerCopy(5));
    run.services.answer(DOWNLOAD_REQUEST, { reply: { data: damaged(run.engine.zipToBase64) } });
    await run.start();
    await run.advance(5000);
    expect(run.heard(RECORD_READY_EVENT)).toEqual([]);
    await run.advance(5000);
    expect(run.heard(RECORD_READY_EVENT)).toEqual([undefined]);
    expect(run.services.requests(DOWNLOAD_REQUEST)).toHaveLength(3);
  },
);

test("the game gives up loading the server's save record only after several damaged replies in a row", async () => {
  const run = await launch(await playerWithServerCopy(5));
  const damaged = { reply: { data: 'bm8gemlw' } };
  run.services.answer(DOWNLOAD_REQUEST, damaged);
  await run.start();
  for (const order of [damaged, 'empty', damaged, damaged] as const) {
    run.services.lift();
    run.services.answer(DOWNLOAD_REQUEST, order);
    await run.advance(5000);
  }
  run.services.lift();
  await run.advance(5000);
  expect(run.heard(RECORD_READY_EVENT)).toEqual([SAVED_RECORD]);
});

test("a test build ignores the server's copy of the save record, and uses the device's clock", async () => {
  const run = await launch(await playerWithServerCopy(5));
  run.platform.testDebug = true;
  await run.start();
  expect(run.heard(RECORD_READY_EVENT)).toEqual([undefined]);
  expect(run.qj_common.servertime.loginTime).toBeUndefined();
});

test('if saving on the server is switched off, the game neither loads nor uploads a save record there', async () => {
  const run = await launch();
  run.qj_common_def_config.OPEN_SERVERDATA = false;
  await run.start();
  run.qj_common.serverdata.sendDataToServer(SAVED_RECORD);
  await run.advance(100);
  expect(run.heard(RECORD_READY_EVENT)).toEqual([undefined]);
  expect(run.services.requests('save')).toEqual([]);
});

test.each([
  [
    'the questions from a valid reply',
    { reply: { error: 0, Ques: { quiz: ['一心一意'] } } },
    { quiz: ['一心一意'] },
    '-5 12 0',
  ],
  ['an error if the server refuses', { reply: { error: 1003 } }, { refusal: { error: 1003 } }, '-5 12 1003'],
  ['an error if the reply is unreadable', 'nonsense', { refusal: { error: 1004 } }, '-5 12 1003'],
] as const)('a request for quiz questions returns %s', async (_, order, outcome, report) => {
  const run = await loggedIn();
  run.services.answer('getMiniQues.action', order);
  const asked = run.qj_common.serverdata.loadQuiz(12).then(
    quiz => ({ quiz }),
    refusal => ({ refusal }),
  );
  await run.advance(200);
  expect(await asked).toEqual(outcome);
  expect(run.reports()).toEqual([report]);
});

test.each([
  [{ reply: { result: '1' } }, true],
  [{ reply: { result: 0 } }, false],
  [{ status: 500 }, false],
] as const)('a gift is granted only if the server confirms the claim (reply: %j)', async (order, granted) => {
  const run = await loggedIn();
  run.services.answer('getCSBonus.action', order);
  const claim = run.qj_common.serverdata.getOpenCSGift().then(
    () => true,
    () => false,
  );
  await run.advance(200);
  expect(await claim).toBe(granted);
});
