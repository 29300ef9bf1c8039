import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/index.ts';
import { promotedApps } from '../../services/outside/catalogue.ts';
import { atLobby } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';

const [, TEAHOUSE, PANDA] = promotedApps;
const LIST = 'winplayothergame.list';
const NOT_INSTALLED_PANE = 'winExcitationGame.noInstall';
const DOWNLOAD_MS = 4000;
const FAILED = '下载失败，请检查网络后重试';

async function atGames(options: PlayOptions = {}) {
  const { player } = await atLobby({ save: { level: 5 }, ...options });
  await player.tap('lobbyscene.btn_outGame', 500);
  return player;
}

const rows = (player: HeadlessPlayer) =>
  [0, 1, 2].map(row => `${player.text(`${LIST}.${row}.txt_name`)} ${player.page(`${LIST}.${row}`, 'c1')}`);

/** Returns the path of the card in front, in the window that shows promoted apps as cards. */
const frontCard = (player: HeadlessPlayer) =>
  `${NOT_INSTALLED_PANE}.list_game.${Reflect.get(player.find(`${NOT_INSTALLED_PANE}.list_game`), 'firstIndexInView')}`;

const rowOf = (player: HeadlessPlayer, { title }: { title: string }) =>
  `${LIST}.${rows(player).findIndex(row => row.startsWith(title))}`;

test('a promoted app whose download failed can be downloaded again, installed and opened, and pays one red packet', async () => {
  const player = await atGames();
  await player.tap('winplayothergame.btn_toGetRedBag');
  expect(player.screen.toasts).toContain('再试玩1个游戏，可领取现金红包');

  player.screen.brokenDownloads = [TEAHOUSE.appid];
  await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, 1650);
  expect(player.text(`${rowOf(player, TEAHOUSE)}.prog_text`)).toBe('50.00%');
  await player.tap(`${rowOf(player, PANDA)}.btn_download`);
  expect(player.words).toContain('正在下载其他游戏');
  await player.waitFor(() => player.words.includes(FAILED), DOWNLOAD_MS);
  expect(player.stored.downloadGameCount).toBe(0);

  player.screen.brokenDownloads = [];
  await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, DOWNLOAD_MS);
  await player.tap(`${rowOf(player, TEAHOUSE)}.btn_go`);
  expect([rows(player)[0], player.screen.opened]).toEqual([`${PANDA.title} 0`, [TEAHOUSE.appid]]);
  await player.tap('winplayothergame.btn_toGetRedBag');
  await player.tap('winGetRedBag');
  await player.waitFor('winHasGetRedBag');
  expect(player.stored).toMatchObject({ downloadGameCount: 0, downloadGamePkgList: [TEAHOUSE.appid] });
});

test('the progress of a download stays with its app when the list of apps is sorted again', async () => {
  const player = await atGames();
  const [first, second] = rows(player).map(row => promotedApps.find(({ title }) => row.startsWith(title))!);
  await player.tap(`${LIST}.1.btn_download`);
  player.run.device.phone.installedApps.push(first.appid);
  await player.tap('winplayothergame.btn_back');
  await player.tap('lobbyscene.btn_outGame', 500);
  expect(rows(player)[0]).toBe(`${second.title} 1`);
  await player.advance(DOWNLOAD_MS);
  expect(player.stored.downloadGamePkgList).toEqual([second.appid]);
});

test.each([
  { meanwhile: 'the player waits', atFirst: [TEAHOUSE.appid], atLast: [TEAHOUSE.appid] },
  {
    meanwhile: 'the player starts the same download again',
    next: TEAHOUSE,
    atFirst: [TEAHOUSE.appid],
    atLast: [TEAHOUSE.appid],
  },
  {
    meanwhile: 'the player starts another download',
    next: PANDA,
    atFirst: [TEAHOUSE.appid],
    atLast: [TEAHOUSE.appid, PANDA.appid],
  },
  {
    meanwhile: 'the player starts another download, and the first one fails',
    next: PANDA,
    fails: true,
    atFirst: undefined,
    atLast: [PANDA.appid],
  },
])(
  'after a stalled download continues, each completely downloaded app is counted exactly once (during the stall, $meanwhile)',
  async row => {
    const player = await atGames();
    const steps: (() => void)[] = [];
    const later = vi.spyOn(player.run.shell!, 'later');
    later.mockImplementation((_, step) => void steps.push(step));
    await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, 62_000);
    if (row.next) await player.tap(`${rowOf(player, row.next)}.btn_download`);
    later.mockRestore();
    if (row.fails) player.screen.brokenDownloads = [TEAHOUSE.appid];

    const [first, second] = steps;
    first();
    await player.advance(DOWNLOAD_MS);
    expect([player.stored.downloadGamePkgList, player.page(rowOf(player, PANDA), 'c1')]).toEqual([
      row.atFirst,
      Number(row.next === PANDA),
    ]);
    second?.();
    await player.advance(DOWNLOAD_MS);
    const { downloadGamePkgList, downloadGameCount } = player.stored;
    expect([downloadGamePkgList, downloadGameCount]).toEqual([row.atLast, row.atLast.length]);
  },
);

test("a promoted app counts as downloaded, even if the native shell never reported the download's progress", async () => {
  const player = await atGames();
  const shell = player.run.shell!;
  const { answer } = shell;
  shell.answer = (name, text) => name !== 'qj_jsbridge_downloadprogress' && answer.call(shell, name, text);
  const steps: (() => void)[] = [];
  const later = vi.spyOn(shell, 'later').mockImplementation((_, step) => void steps.push(step));
  await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, 62_000);
  later.mockRestore();
  for (const step of steps) step();
  await player.advance(DOWNLOAD_MS);
  expect(player.stored.downloadGamePkgList).toEqual([TEAHOUSE.appid]);
});

test.each([
  { when: 'after the game has started again', installed: [], reports: [0.5, 1, 1] },
  { when: 'while the game is starting again', installed: [TEAHOUSE.appid], reports: [] },
])('a promoted app whose download ends $when counts as downloaded once', async ({ installed, reports }) => {
  const player = await atGames();
  await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, 1000);
  player.run.device.phone.installedApps.push(...installed);
  await player.restart();
  for (const percent of reports) {
    const progress = JSON.stringify({ appid: TEAHOUSE.appid, percent });
    player.run.shell!.answer('qj_jsbridge_downloadprogress', progress);
  }
  await player.advance(100);
  expect(player.stored).toMatchObject({ downloadGameCount: 1, downloadGamePkgList: [TEAHOUSE.appid] });
});

test('if the game starts again during a download, the list of apps goes on showing its progress', async () => {
  const player = await atGames();
  await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, 1000);
  await player.restart();
  await player.tap('lobbyscene.btn_outGame', 500);
  const progress = JSON.stringify({ appid: TEAHOUSE.appid, percent: 0.5 });
  player.run.shell!.answer('qj_jsbridge_downloadprogress', progress);
  await player.advance(100);
  expect(player.text(`${rowOf(player, TEAHOUSE)}.prog_text`)).toBe('50.00%');
});

test.each([
  ['an unencrypted address', 'http://apps.example.com/com.example.panda.apk', 0],
  ['no address', undefined, 0],
  ["another app's package", 'https://apps.example.com/com.example.other.apk', 1],
])('a promoted app with %s counts as a failed download', async (_, download_url, handedOver) => {
  const { player } = await atLobby();
  await player.open('WinExcitationGame', {
    noInstallList: [{ ...PANDA, download_url }],
    installedList: [],
    isNoInstall: true,
    pkgName: PANDA.appid,
  });
  await player.tap(`${NOT_INSTALLED_PANE}.list_game.0.btn_down`, DOWNLOAD_MS);
  expect(player.run.calls.filter(({ name }) => name === 'qj_jsbridge_downloadgame')).toHaveLength(handedOver);
  expect([
    player.canTap(`${NOT_INSTALLED_PANE}.list_game.0.btn_down`),
    player.stored.downloadGameCount,
  ]).toEqual([true, 0]);
});

test("while one promoted app is downloading, the player can't start another download in a different window", async () => {
  const player = await atGames();
  player.screen.brokenDownloads = [PANDA.appid];
  await player.tap(`${rowOf(player, PANDA)}.btn_download`);
  await player.tap('winplayothergame.btn_back');
  await player.tap('lobbyscene.btn_excitation', 500);
  await player.tap(`${frontCard(player)}.btn_down`, 1000);
  expect(player.words).toContain('正在下载其他游戏');

  const titles = new Set([player.text(`${NOT_INSTALLED_PANE}.txt_title`)]);
  await player.advance(4500);
  titles.add(player.text(`${NOT_INSTALLED_PANE}.txt_title`));
  expect(titles).toEqual(new Set([TEAHOUSE.title, PANDA.title]));

  player.screen.brokenDownloads = [];
  const title = player.text(`${NOT_INSTALLED_PANE}.txt_title`);
  await player.tap(`${frontCard(player)}.btn_down`, DOWNLOAD_MS);
  expect(player.find('winExcitationGame.install.list_game')).toHaveProperty('numItems', 2);
  expect(player.text(`${NOT_INSTALLED_PANE}.txt_title`)).not.toBe(title);
});

test.each([
  ['before the download has made progress', 100, 'none'],
  ['after the download has stalled', 62_000, 'none'],
  ['after the download has stalled in an older native shell', 62_000, 'qj_jsbridge_downloadprogress'],
])(
  'if the player taps the same promoted app in the other window %s, its failure is shown only once',
  async (_, waitMs, missingCallback) => {
    const player = await atGames();
    player.screen.brokenDownloads = [TEAHOUSE.appid];
    const shell = player.run.shell!;
    const { answer } = shell;
    shell.answer = (name, text) => name !== missingCallback && answer.call(shell, name, text);
    const steps: (() => void)[] = [];
    const later = vi.spyOn(shell, 'later').mockImplementation((_, step) => void steps.push(step));
    await player.tap(`${rowOf(player, TEAHOUSE)}.btn_download`, waitMs);
    await player.tap('winplayothergame.btn_back');
    await player.tap('lobbyscene.btn_excitation');
    await player.waitFor(() => player.text(`${NOT_INSTALLED_PANE}.txt_title`) === TEAHOUSE.title, 10_000);
    await player.tap(`${frontCard(player)}.btn_down`);
    later.mockRestore();
    for (const step of steps) step();
    await player.waitFor(() => player.words.includes(FAILED), DOWNLOAD_MS);
    expect(player.words.filter(words => words === FAILED)).toHaveLength(1);
  },
);

test.each<[string, Order]>([
  ['an empty list', { reply: { ver: 'none.json' } }],
  ['no file', { status: 404 }],
])(
  'if there are no apps to promote (%s), the game requests them again at most once in five minutes',
  async (_, order) => {
    const player = await play({
      save: { level: 14 },
      before: ({ services }) => {
        services.answer('version.json', order);
        services.answer('none.json', { reply: [] });
      },
    });
    await player.advance(10 * MINUTE);
    player.services.clearRequests();
    await player.advance(5 * MINUTE);
    expect(player.services.requests('cdn').length).toBeLessThanOrEqual(1);
  },
);
