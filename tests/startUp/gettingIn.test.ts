import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import { play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { putServerCopy } from '../save/steps.ts';
import { watchVideo } from '../videos/steps.ts';

const VERSION = 'getBigDataVersion.action';

test.each<[string, Order, 'android' | 'ios' | 'messenger']>([
  ['vrkLogin.action', { delay: 6000 }, 'messenger'],
  ['save', { delay: 6000 }, 'ios'],
  ['save', { delay: 6000 }, 'messenger'],
  ['setAccountLogin.action', { status: 500 }, 'android'],
  ['setAccountLogin.action', 'nothing', 'ios'],
])(
  'all progress is in the lobby within a minute, though %s is answered with %j on %s',
  async (action, order, host) => {
    const [world, device] = [new World(), newDevice()];
    putServerCopy(world, device, 5, { level: 30, currency: {} });
    world.services.control.answer(action, order);
    const player = await play({ world, device, host, toLobby: false });
    await player.waitFor('lobbyscene', MINUTE);
    expect(player.stored.level).toBe(30);
  },
);

test.each(['android', 'ios'] as const)(
  'who leaves the login page of his %s phone without an answer is asked again when he returns',
  async host => {
    const player = await play({
      host,
      toLobby: false,
      before({ screen }) {
        const { login } = screen;
        screen.login = () => {
          screen.login = login;
          return new Promise(() => {});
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
  },
);

test.each<[string, Order]>([
  ['vrkLogin.action', { error: 1 }],
  ['vrkLogin.action', { reply: { error: 0 } }],
  ['getIp.action', { status: 502 }],
  ['getIp.action', 'nonsense'],
  ['cdn', { status: 502 }],
  ['cdn', { error: 1 }],
  ['userLogin.action', { error: 1 }],
  ['userLogin.action', 'empty'],
])('a start whose %s is answered with %j at first lacks nothing soon after', async (action, order) => {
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
});

test.each(['setSource.action', 'vrkAddDisciple.action'])(
  'an invitation holds though its %s fails at first, and nobody hears of that',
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
  'on a phone whose clock is %s the game goes by the server’s, also without the save service',
  async (_, ahead) => {
    const player = await play({
      save: { level: 5 },
      toLobby: false,
      before({ world, host, services }) {
        world.now = () => host.wallTime() - ahead;
        services.answer(VERSION, { error: 1 });
      },
    });
    await player.waitFor('lobbyscene');
    await watchVideo(player);
    expect(player.services.player(player.openid).newcomer.videos).toBe(1);
  },
);
