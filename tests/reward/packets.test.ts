import { expect, test, vi } from 'vitest';
import type { AdOutcome } from '../../hosts/shell/ScriptedScreen.ts';
import { atLobby } from '../player/atLobby.ts';
import { withoutBlessings } from '../player/steps.ts';

const LEVEL_UP = 1;
const WHEEL = 10;

test('a red packet opens once, 1275 ms after the first tap, and its money is credited before it is closed', async () => {
  const { player, open } = await atLobby();
  const { EventMgr, EventDef } = player.game;
  const balance = () => player.stored.currency.RedBag;
  const [callBack, callBack2, flight] = [vi.fn(balance), vi.fn(balance), vi.fn()];
  EventMgr.Inst.AddListener(EventDef.FLY_REDBAG_INLOBBY, flight, null);
  await open('WinGetRedBag', { redBagValue: 0.1 + 0.2, from: LEVEL_UP, callBack, callBack2 });
  await player.tap('winGetRedBag', 600);
  await player.tap('winGetRedBag', 600);
  expect([player.windows, balance()]).toEqual([['winGetRedBag'], 0]);

  await player.advance(400);
  expect(player.words).toEqual(expect.arrayContaining(['红包+0.3元', '0.30元']));
  const toast = player.find('Tips.imgNotice').stageBounds();
  expect(toast.y + toast.height).toBeLessThan(player.find('winHasGetRedBag.g_All').stageBounds().y);
  await player.advance(3000);
  expect([callBack.mock.results, balance()]).toEqual([[{ type: 'return', value: 0 }], 0.3]);
  expect([callBack2.mock.calls.length, flight.mock.calls.length]).toEqual([0, 0]);

  await player.tap('winHasGetRedBag.btn_sure');
  expect([callBack2.mock.calls.length, flight.mock.calls.length, balance()]).toEqual([1, 1, 0.3]);
});

test.each<[string, { level?: number; from?: number; video?: AdOutcome; ms: number; videos: number }]>([
  ['for level 10 opens without a video', { level: 10, ms: 1275, videos: 0 }],
  ['from the wheel opens without a video', { level: 30, from: WHEEL, ms: 1275, videos: 0 }],
  ['for level 11 opens after its video', { ms: 3000, videos: 1 }],
  ['opens early if its video is skipped', { video: 'skipped', ms: 1500, videos: 1 }],
  ['opens after 3 s if there is no video', { video: 'none', ms: 3000, videos: 0 }],
  ['opens after 3 s if its video never starts', { video: 'waiting', ms: 3000, videos: 1 }],
  ['opens after 90 s if its video never ends', { video: 'silent', ms: 90_000, videos: 1 }],
])('a red packet %s', async (_, { level = 11, from = LEVEL_UP, video = 'watched', ms, videos }) => {
  const { player, open, ads } = await atLobby({ save: { level } });
  player.screen.adOutcomes.fullScreen = video;
  await open('WinGetRedBag', { redBagValue: 0.5, from });
  const announcesVideo = player.sees('winGetRedBag.clapper');
  await player.tap('winGetRedBag', ms - 100);
  expect(player.stored.currency.RedBag).toBe(0);
  await player.advance(500);
  expect(player.windows).toEqual(['winHasGetRedBag']);
  await player.advance(5000);
  expect([player.stored.currency.RedBag, ads('fullScreen').length]).toEqual([0.5, videos]);
  expect(announcesVideo).toBe(videos > 0 || video === 'none');
});

test("a video that comes too late for its red packet doesn't open the next one", async () => {
  const { player, open, ads } = await atLobby({ save: { level: 11 } });
  withoutBlessings(player);
  player.screen.adOutcomes.fullScreen = 'waiting';
  await open('WinGetRedBag', { redBagValue: 0.5, from: LEVEL_UP });
  await player.tap('winGetRedBag', 3300);
  await player.tap('winHasGetRedBag.btn_sure');

  await open('WinGetRedBag', { redBagValue: 0.25, from: WHEEL });
  ads('fullScreen')[0].start();
  ads('fullScreen')[0].finish();
  await player.advance(95_000);
  expect(player.find('winGetRedBag.n58').scaleX).toBeGreaterThanOrEqual(1);
  expect(player.sees('winGetRedBag.blaze')).toBe(false);
  expect(player.stored.currency.RedBag).toBe(0.5);
  await player.tap('winGetRedBag', 1500);
  expect(player.stored.currency.RedBag).toBe(0.75);
});

test('a red packet that arrives while another one is being opened is shown after it', async () => {
  const { player, open } = await atLobby();
  await open('WinGetRedBag', { redBagValue: 0.5, from: WHEEL });
  await player.tap('winGetRedBag', 500);
  await open('WinGetRedBag', { redBagValue: 0, from: WHEEL });
  await player.advance(1000);
  expect(player.text('winHasGetRedBag.t_number')).toBe('0.50元');
  await player.tap('winHasGetRedBag.btn_sure');
  expect(player.windows).toEqual(['winGetRedBag']);
});

test("the text below the money of a red packet isn't shown again in the next packet", async () => {
  const { player } = await atLobby();
  const consolation = '套牛失败不要气馁，这是给你的安慰奖励';
  const tells = [];
  for (const decWords of [consolation, undefined]) {
    await player.open('WinHasGetRedBag', { value: 1, decWords });
    tells.push(player.words.includes(consolation));
    await player.tap('winHasGetRedBag.btn_sure');
  }
  expect(tells).toEqual([true, false]);
});
