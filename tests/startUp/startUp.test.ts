import { describe, expect, test, vi } from 'vitest';
import type { Run } from '../player/boot.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { newDevice, World } from '../player/World.ts';

const LOGIN_FAILED = '登陆失败，5秒后尝试重新进入游戏';
const NO_NETWORK = '网络连接失败，请重试';
const LOADING_PACKAGE = 'res/fui/loading.obj';
const GAME_PACKAGE = 'res/fui/game.obj';
const ARCHIVE = 'res/config/config.zip';
const VISITOR_LOGIN = 'tovik';

const start = (before: PlayOptions['before'], options?: PlayOptions) =>
  play({ toLobby: false, before, ...options });
const logins = (player: HeadlessPlayer) => player.services.requests('vrkLogin.action');
const reportsOf = (player: HeadlessPlayer, id: number) =>
  player.services.requests('log').filter(({ params }) => params.eventid === String(id));

test.each(['android', 'ios', 'browser'] as const)(
  'on %s, the start shows the loading scene and then the lobby',
  async host => {
    const player = await start(undefined, { host });
    await player.waitFor('loadingscene');
    await player.waitFor('lobbyscene', 1000);
    await player.advance(3000);
    expect(player.sees('loadingscene')).toBe(false);
    expect(player.screen.toasts).toEqual([]);
    expect(player.run.host.sounds.map(({ url }) => url)).toContain('res/sound/bgm.mp3');
    expect(player.run.files.missed).toEqual([]);
    expect(logins(player)).toHaveLength(1);
  },
);

test.each([
  [0, 600, 1200],
  [0, 1200, 600],
  [600, 0, 1200],
  [600, 1200, 0],
  [1200, 0, 600],
  [1200, 600, 0],
])(
  'the game loads only once if the save record, the login and the loading scene come after %i, %i and %i ms',
  async (save, login, scene) => {
    const player = await start(({ services, files }) => {
      services.answer('getBigDataVersion.action', { delay: save });
      services.answer('vrkLogin.action', { delay: login });
      files.late.set(LOADING_PACKAGE, scene);
    });
    await player.advance(1150);
    expect(player.run.files.asked).not.toContain(GAME_PACKAGE);
    await player.waitFor('lobbyscene', 1000);
    expect(player.services.requests('checkUserData.action')).toHaveLength(1);
  },
);

describe('a start that fails', () => {
  const NOT_A_FILE = new TextEncoder().encode('<html>Please sign in to this network</html>');
  const service = (action: string, order: Parameters<Run['services']['answer']>[1]) => (run: Run) => {
    run.services.answer(action, order);
    return () => run.services.lift();
  };
  const missing = (url: string) => (run: Run) => {
    run.files.broken.add(url);
    return () => run.files.broken.clear();
  };
  const damaged = (url: string) => (run: Run) => {
    run.files.replaced.set(url, NOT_A_FILE);
    return () => run.files.replaced.clear();
  };
  const refusedByHost = (run: Run) => {
    run.screen.loginEnding = 'cancel';
    return () => Object.assign(run.screen, { loginEnding: 'complete' });
  };

  test.each([
    ['the host refuses the login', refusedByHost, LOGIN_FAILED],
    ['the account service is down', service('setAccountLogin.action', { status: 500 }), LOGIN_FAILED],
    ['the backend is silent', service('vrkLogin.action', 'nothing'), LOGIN_FAILED],
    ['the backend answers too late', service('vrkLogin.action', { delay: 20_000 }), LOGIN_FAILED],
    ['the backend talks nonsense', service('vrkLogin.action', 'nonsense'), LOGIN_FAILED],
    ['the backend answers with null', service('vrkLogin.action', { reply: null }), LOGIN_FAILED],
    ['the remote save is down', service('save', { status: 503 }), NO_NETWORK],
    ['the loading package is missing', missing(LOADING_PACKAGE), NO_NETWORK],
    ['the loading package is damaged', damaged(LOADING_PACKAGE), NO_NETWORK],
    ['an atlas is missing', missing('res/fui/game_atlas1.png'), NO_NETWORK],
    ['the game package is damaged', damaged(GAME_PACKAGE), NO_NETWORK],
    ['the tables are damaged', damaged(ARCHIVE), NO_NETWORK],
  ])(
    "if the game can't start, it shows a message, and starts by itself once the cause is gone (%s)",
    async (_, breakIt, toast) => {
      let mend = (): unknown => undefined;
      const player = await start(run => {
        mend = breakIt(run);
      });
      await player.advance(16_000);
      expect(player.sees('lobbyscene')).toBe(false);
      expect(new Set(player.screen.toasts)).toEqual(new Set([toast]));
      expect(player.screen.toasts.length).toBeGreaterThanOrEqual(2);
      expect(player.screen.toasts.length).toBeLessThanOrEqual(4);
      mend();
      await player.waitFor('lobbyscene', 8000);
      await player.advance(12_000);
      expect(player.services.requests('checkUserData.action')).toHaveLength(1);
    },
  );
});

test('if the game starts slowly, a message on the loading scene says that the network is slow', async () => {
  const player = await start(({ services }) => services.answer('vrkLogin.action', 'nothing'), {
    host: 'browser',
  });
  await player.advance(17_000);
  expect(player.words).toContain('网络较慢，还在努力连接…');
});

test("pictures that a scene couldn't load without a network are loaded once the network is back", async () => {
  const player = await play({ save: { level: 14 } });
  const { files, engine } = player.run;
  const isOffline = vi.spyOn(files.broken, 'has').mockReturnValue(true);
  await player.open('SectScene');
  expect(player.words).toContain('网络连接失败，恢复后画面会自动补全');
  await player.advance(100_000);
  isOffline.mockRestore();
  await player.advance(21_000);
  expect(engine.loader.getImage('res/bg/backdrop-lake.jpg')).toBeDefined();
});

test('a window says that it still waits for its data, but only while the reply is missing', async () => {
  const player = await play({ save: { level: 14 } });
  const retrying = '网络连接失败，正在重试…';
  for (const isOffline of [false, true]) {
    if (isOffline) player.services.answer('mkRankList.action', 'nothing');
    await player.open('WinJudgeRank');
    await player.advance(3000);
    expect(player.words.includes(retrying)).toBe(isOffline);
    player.closeWindows();
  }
});

test.each([
  ['leaves the game', () => {}],
  ['starts a video', (player: HeadlessPlayer) => player.game.QJCommonMgr.Inst.playVideo({ id: 301 })],
])(
  'if a player %s right after opening a window, it waits 3 s for its data after the return before it mentions the network',
  async (_, leave) => {
    const player = await play({ save: { level: 14 } });
    const { host } = player.run;
    player.services.answer('mkRankList.action', 'nothing');
    await player.open('WinJudgeRank');
    await player.advance(1500);
    leave(player);
    await player.advance(100);
    host.setForeground(false);
    await player.advance(10_000);
    host.setForeground(true);
    for (const isTold of [false, true]) {
      await player.advance(isTold ? 300 : 2800);
      expect(player.words.includes('网络连接失败，正在重试…')).toBe(isTold);
    }
  },
);

test('the loading scene is shown before the fonts are loaded, and the lobby only after that', async () => {
  const player = await start(({ files }) => files.late.set('res/fonts/GameSans.woff2', 5000));
  await player.waitFor('loadingscene', 500);
  expect(player.words).toEqual([]);
  await player.advance(4000);
  expect(player.sees('lobbyscene')).toBe(false);
  await player.waitFor('lobbyscene', 2000);
});

test("the game starts even if its fonts can't be loaded", async () => {
  const player = await play({ before: ({ files }) => files.broken.add('res/fonts/GameSans.woff2') });
  expect(player.screen.toasts).toEqual([]);
});

describe("the Android shell's handshake", () => {
  test.each([
    ['nothing', '{"gameid":777,"gamepath":"other"}', [777, 'other']],
    ['the path', '{"gameid":"777"}', [777, 'qorlunmebtz4']],
    ['both', 'ready!', [10001, 'qorlunmebtz4']],
  ])(
    "the game takes its id and path from the Android shell's first message, or uses defaults (missing: %s)",
    async (_, handshake, [id, path]) => {
      const player = await play({ before: ({ shell }) => Object.assign(shell!, { handshake }) });
      expect(logins(player)[0].params.gameId).toBe(String(id));
      expect(player.game.GameDef.GAMEPATH).toBe(path);
    },
  );

  test.each([undefined, ''])(
    'if the Android shell answers only %j for five seconds, the game starts with its defaults and ignores a late answer',
    async handshake => {
      const player = await start(({ shell }) => Object.assign(shell!, { handshake }));
      await player.advance(4900);
      expect(logins(player)).toEqual([]);
      await player.waitFor('lobbyscene', 1000);
      player.run.shell!.answer('qj_jsbridge_clientreadyback', '{"gameid":777}');
      await player.advance(1000);
      expect(player.game.GameDef.GAMEID).toBe(10001);
      expect(logins(player)).toHaveLength(1);
    },
  );
});

test('only a new player is reported as new, and only once, even if they left while the game was loading', async () => {
  const player = await start(({ files }) => files.late.set(ARCHIVE, 60_000));
  await player.advance(5000);
  expect(player.sees('lobbyscene')).toBe(false);
  const counts = () => [1, 4, 5].map(id => reportsOf(player, id).length);
  const next = async (device = player.run.device) => {
    player.services.clearRequests();
    await player.restart({ device });
    player.game.GameMgr.Inst.LevelUp();
    await player.advance(1000);
    return counts();
  };
  const first = await next();
  expect(first).toEqual([1, 1, 1]);
  expect(await next()).toEqual([0, 0, 0]);
  expect(await next(newDevice(player.run.device.phone.user))).toEqual([0, 0, 0]);
});

test.each([
  ['2', 2],
  [0, 0],
])(
  'when the game starts, it gets the number of friends invited today from the backend (%s)',
  async (invited, count) => {
    const player = await play({
      before: ({ services }) =>
        services.answer('vrkGetPlayerShow2.action', { reply: { DailyFriendCount: invited } }),
    });
    expect(player.game.GameMgr.Inst.dailyInviteNewCount).toBe(count);
  },
);

test("a debug build starts without waiting for the backend, and a late reply doesn't start it a second time", async () => {
  const player = await start(({ services }, game) => {
    game.platform.debug = true;
    services.answer('vrkLogin.action', { delay: 1900 });
  });
  await player.waitFor('lobbyscene', 1500);
  await player.advance(3000);
  expect(player.services.requests('checkUserData.action')).toHaveLength(1);
});

test("a player's name with characters like & and = reaches the backend unchanged", async () => {
  const device = newDevice();
  device.phone.user.nickname = 'a&openId=b #道';
  const player = await play({ device });
  expect(logins(player)[0].params).toMatchObject({ nickName: 'a&openId=b #道', openId: player.openid });
});

test('no line of the log contains an id of the player or of the phone', async () => {
  const player = await play();
  await player.advance(5000);
  const { user, deviceId } = player.run.device.phone;
  const log = player.run.host.logs.map(({ text }) => text).join('\n');
  expect(log).toContain('vrkLogin.action');
  for (const secret of [user.openid, user.unionid, deviceId]) expect(log).not.toContain(secret);
});

describe('a link that opens the game', () => {
  async function invitedBy(query: (master: string) => string) {
    const world = new World();
    const master = (await play({ world })).openid;
    const player = await play({ world, launchQuery: query(master) });
    await player.advance(1000);
    return { player, master, bindings: player.services.requests('vrkAddDisciple.action') };
  }

  test.each([
    ['without a bargain', ''],
    ['with the bargain 0', '&haggle=0'],
    ['with an invalid bargain', '&haggle=x'],
  ])("a friend's link to the game counts as an invitation by that friend (a link %s)", async (_, more) => {
    const { player, master, bindings } = await invitedBy(master => `userid=${master}${more}`);
    expect(bindings).toHaveLength(1);
    expect(player.game.GameMgr.Inst.serverdata.Teacher).toBe(master);
  });

  test("a friend's link counts once, even if it opens the mini-game while this is still running in the background", async () => {
    const world = new World();
    const { openid: userid } = await play({ world });
    const player = await play({ world, device: newDevice(), host: 'messenger' });
    for (const query of [{ userid }, {}]) {
      player.run.messenger!.hide();
      player.run.messenger!.show({ query });
      await player.advance(1000);
    }
    expect(player.game.GameMgr.Inst.serverdata.Teacher).toBe(userid);
    expect(player.services.requests('vrkAddDisciple.action')).toHaveLength(1);
  });

  test("the game stores which bargain's link a visitor has followed, because binding an account lowers its price again", async () => {
    const world = new World();
    const master = (await play({ world })).openid;
    const player = await play({ world, launchQuery: `userid=${master}&haggle=3`, toLobby: false });
    player.game.GameDef.LOGINTYPE = VISITOR_LOGIN;
    await player.waitFor('lobbyscene');
    expect(player.run.device.storage.get('HAGGLE_TOURIST_HAGGLE_INVITE_DATA')).toBe('3');
    expect(logins(player).at(-1)?.params.isVisitor).toBe('1');
  });

  test("a friend's link to a bargain doesn't count as an invitation to the game", async () => {
    const { player, bindings } = await invitedBy(master => `userid=${master}&haggle=3`);
    expect(bindings).toEqual([]);
    expect(player.game.GameMgr.Inst.serverdata.Teacher).toBeFalsy();
    expect(player.services.requests('friend').map(({ params }) => params.param)).toContain('3');
  });
});
