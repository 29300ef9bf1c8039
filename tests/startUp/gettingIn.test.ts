import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import type { Run } from '../player/boot.ts';
import { play } from '../player/play.ts';
import { wakeAt } from '../player/steps.ts';
import { HOUR, MINUTE } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { putServerCopy } from '../save/steps.ts';
import { watchVideo } from '../videos/steps.ts';

const SAVE_VERSION_REQUEST = 'getBigDataVersion.action';

test.each<[string, Order, 'android' | 'ios' | 'messenger']>([
  ['vrkLogin.action', { delay: 6000 }, 'messenger'],
  ['save', { delay: 6000 }, 'ios'],
  ['save', { delay: 6000 }, 'messenger'],
  ['getBigData.action', { delay: 3000 }, 'android'],
  ['setAccountLogin.action', { status: 500 }, 'android'],
  ['setAccountLogin.action', 'nothing', 'ios'],
])(
  "the player's saved progress is in the lobby within a minute, even if %s is answered with %j on %s",
  async (action, order, host) => {
    const [world, device] = [new World(), newDevice()];
    putServerCopy(world, device, 5, { level: 30, currency: {} });
    world.services.control.answer(action, order);
    const player = await play({ world, device, host, toLobby: false });
    await player.waitFor('lobbyscene', MINUTE);
    expect(player.stored.level).toBe(30);
  },
);

test.each([
  ['all services are down for a minute', '*', MINUTE, 0],
  ['the save service is down and the loading scene appears late', 'save', 30_000, 40_000],
])("the game starts with the server's newer save record, even if %s", async (_, action, awayMs, sceneMs) => {
  const [world, device] = [new World(), newDevice()];
  putServerCopy(world, device, 5, { level: 30, currency: {} });
  world.services.control.answer(action, 'nothing');
  const before = ({ files }: Run) => void files.late.set('res/fui/loading.obj', sceneMs);
  const player = await play({ world, device, save: { level: 12 }, toLobby: false, before });
  await player.advance(awayMs);
  player.services.lift();
  await player.waitFor('lobbyscene', MINUTE);
  expect(player.stored.level).toBe(30);
});

test.each([
  ['android', 'none', Number.POSITIVE_INFINITY, 2],
  ['ios', 'none', Number.POSITIVE_INFINITY, 2],
  ['android', 'late', 13_000, 1],
] as const)(
  'a player who switches to another app during the login still reaches the lobby (phone: %s, reply to the login: %s)',
  async (host, _, answerMs, calls) => {
    let called = 0;
    const player = await play({
      host,
      toLobby: false,
      before({ engine, screen }) {
        screen.login = async () => {
          if (++called === 1) await engine.clock.wait(answerMs);
          return 'complete';
        };
      },
    });
    const { shell, host: phone } = player.run;
    await player.advance(1000);
    shell?.toBackground();
    phone.setForeground(false);
    await player.advance(3000);
    phone.setForeground(true);
    shell?.toForeground();
    await player.waitFor('lobbyscene');
    await player.advance(20_000);
    expect(called).toBe(calls);
  },
);

test.each(['android', 'ios'] as const)(
  'while the backend is down, a player on %s sees an error message, and no second login page',
  async host => {
    const player = await play({
      host,
      toLobby: false,
      before: ({ services }) => services.answer('vrkLogin.action', { status: 500 }),
    });
    await player.advance(14_000);
    expect(player.screen.toasts).toEqual(Array(3).fill('登陆失败，5秒后尝试重新进入游戏'));
    player.services.lift();
    await player.waitFor('lobbyscene');
    expect(player.run.calls.filter(({ name }) => name.includes('loginplatform'))).toHaveLength(1);
  },
);

test.each([
  ['messenger', false, 20],
  ['messenger', false, 45],
  ['android', true, 45],
] as const)(
  'on %s (visitor: %s), a login service that was down for %i s is reported to the log only once',
  async (host, visitor, seconds) => {
    const player = await play({
      host,
      visitor,
      toLobby: false,
      before: ({ services }) => services.answer('login', { status: 500 }),
    });
    await player.advance(seconds * 1000);
    player.services.lift();
    await player.waitFor('lobbyscene', MINUTE);
    await player.advance(1000);
    expect(player.reports(-1).filter(report => report.startsWith('0'))).toHaveLength(1);
  },
);

test('a start through a shared link counts as one arrival and one login, even if the account service was away for minutes', async () => {
  const master = await play();
  const friend = await play({
    world: master.run.world,
    device: newDevice(),
    launchQuery: `type=share&userid=${master.openid}`,
    toLobby: false,
    before({ services }) {
      services.clearRequests();
      services.answer('setAccountLogin.action', { status: 500 });
    },
  });
  await friend.advance(2 * MINUTE);
  friend.services.lift();
  await friend.advance(MINUTE);
  const logged = (action: string) => friend.services.requests(action).length;
  const succeeded = (step: number) => friend.reports(step).filter(report => report.startsWith('1')).length;
  expect([logged('shareIn.action'), logged('login.action'), succeeded(-1), succeeded(-2)]).toEqual([
    1, 1, 1, 1,
  ]);
});

test.each<[string, Order]>([
  ['vrkLogin.action', { error: 1 }],
  ['vrkLogin.action', { reply: { error: 0 } }],
  ['getIp.action', { status: 502 }],
  ['getIp.action', 'nonsense'],
  ['cdn', { status: 502 }],
  ['cdn', { error: 1 }],
  ['userLogin.action', { error: 1 }],
  ['userLogin.action', 'empty'],
])(
  'all buttons appear in the lobby, even if a service gives a wrong reply at the start (%s: %j)',
  async (action, order) => {
    const player = await play({
      save: { level: 14 },
      before: ({ services }) => services.answer(action, order, action === 'cdn' ? 3 : 1),
    });
    for (const _video of [1, 2]) await watchVideo(player);
    await player.advance(MINUTE);
    const entrances = ['btn_bless', 'btn_newPlayerWelfare', 'btn_newCashEnter', 'btn_excitation'];
    expect(entrances.filter(name => !player.sees(`lobbyscene.${name}`))).toEqual([]);
    expect(player.services.player(player.openid).newcomer.videos).toBe(2);
    await player.tap('lobbyscene.btn_allServerAward');
    expect(player.windows).toEqual(['SuperRewardMain']);
  },
);

test.each(['setSource.action', 'vrkAddDisciple.action'])(
  'an invitation is accepted even if its %s fails at first, and the player sees no error',
  async action => {
    const master = await play();
    const friend = await play({
      world: master.run.world,
      device: newDevice(),
      launchQuery: `userid=${master.openid}`,
      before: ({ services }) => services.answer(action, { status: 502 }, 2),
    });
    await friend.advance(MINUTE);
    const { invitations, profile } = friend.services.player(friend.openid);
    expect([invitations, profile.master]).toMatchObject([[{ inviter: master.openid }], master.openid]);
    expect(friend.screen.toasts).not.toContain('网络异常，请稍后再试');
  },
);

test.each([
  ['an hour fast', 3_600_000],
  ['30 days slow', -30 * 24 * 3_600_000],
])(
  "on a phone whose clock is %s, the game uses the server's time, even if the save service fails",
  async (_, ahead) => {
    const player = await play({
      save: { level: 5 },
      toLobby: false,
      before({ world, host, services }) {
        world.now = () => host.wallTime() - ahead;
        services.answer(SAVE_VERSION_REQUEST, { error: 1 });
      },
    });
    await player.waitFor('lobbyscene');
    await watchVideo(player);
    expect(player.services.player(player.openid).newcomer.videos).toBe(1);
  },
);

test.each([
  ['android', 3 * HOUR],
  ['android', -3 * HOUR],
  ['messenger', 3 * HOUR],
] as const)(
  "on %s, videos still count after the phone's clock changed by %i ms, because the game uses the server's time",
  async (system, change) => {
    const player = await play({ host: system, save: { level: 5 } });
    const { device, engine, host } = player.run;
    host.jumpWallTime(change);
    device.clockAhead += change;
    // In the messenger, the engine's time depends on the phone's clock, so it must change, too.
    if (system === 'messenger') engine.clock.pass(change);
    await player.advance(10_000);
    await watchVideo(player);
    expect(player.services.player(player.openid).newcomer.videos).toBe(1);
  },
);

test("the game still notices changes of the phone's clock after a reply that lacks the server's time", async () => {
  const player = await play({ save: { level: 5 } });
  const { device, host, world } = player.run;
  player.services.answer(SAVE_VERSION_REQUEST, { reply: { version: 0 } }, 1);
  for (let change = 0; change < 2; change++) {
    host.jumpWallTime(3 * HOUR);
    device.clockAhead += 3 * HOUR;
    await player.advance(10_000);
  }
  expect(Math.abs(player.game.qj_common.servertime.now - world.now())).toBeLessThan(1000);
});

test('if a phone falls asleep while the game requests the time, the game has the right time after the phone wakes up', async () => {
  const player = await play({ save: { level: 5 } });
  const { services, world } = player.run;
  services.answer(SAVE_VERSION_REQUEST, { delay: 300 });
  const sleep = () => wakeAt(player, world.now() + 20 * MINUTE);
  services.clearRequests();
  sleep();
  await player.waitFor(() => services.requests(SAVE_VERSION_REQUEST).length);
  sleep();
  // The reply with the time arrives only now, after the phone has slept. The game must ignore this outdated time. Otherwise a
  // day that has begun meanwhile would begin twice.
  await player.advance(500);
  expect(Math.abs(player.game.qj_common.servertime.now - world.now())).toBeLessThan(1000);
  await player.advance(15_000);
  await watchVideo(player);
  expect(services.player(player.openid).newcomer.videos).toBe(1);
});

test.each(['at once', 'never'])(
  "a player who leaves the app while the game loads hears nothing until they return (the app answers the game's first call %s)",
  async answer => {
    const player = await play({
      save: { level: 12 },
      toLobby: false,
      before: ({ shell }) => answer === 'never' && Object.assign(shell!, { handshake: undefined }),
    });
    const { host, shell } = player.run;
    const isMusicHeard = () => host.sounds.some(({ loop, volume }) => loop && volume > 0);
    shell!.toBackground();
    await player.waitFor('lobbyscene', MINUTE);
    await player.advance(1000);
    const heard = [isMusicHeard()];
    shell!.toForeground();
    await player.advance(1000);
    expect([...heard, isMusicHeard()]).toEqual([false, true]);
  },
);
