// The game often asks for the state of the sect just before the player changes it. The older reply can arrive last.
import { expect, test } from 'vitest';
import { doDeed, FOE, FRIEND, inHall, travelTo } from './steps.ts';

const STATE = 'sectLevel.action';

test.each([
  ['visit', FRIEND],
  ['plunder', FOE],
])('the point for a free %s of another sect is not taken back by an older reply', async (_, sect) => {
  const player = await inHall({ post: { points: 9 } });
  await travelTo(player, sect);
  player.services.answer(STATE, { delay: 700 }, 1);
  await doDeed(player);
  await player.advance(3000);
  expect(player.game.SectMgr.Inst.sectServerMessage.SectPoint).toBe(10);
});

test('the cash for a promotion in the sect can be taken, even if an older reply arrives after the promotion', async () => {
  const player = await inHall({ post: { points: 200 } });
  await player.open('LobbyScene');
  player.services.answer(STATE, { delay: 1900 }, 1);
  await player.open('SectScene', true);
  await player.tap('SectScene.btn_sectUp', 100);
  await player.tap('winSectPersonalMessage.btn_sectUp', 10_000);
  expect(player.text('winSectPersonalMessage.t_remainDesc')).toBe('已达成领取条件');
});

test.each([
  { fate: 'is answered', order: { delay: 0 }, outcome: 'done' },
  { fate: 'is lost', order: 'nothing', outcome: 'lost' },
  { fate: 'is refused', order: { error: 5 }, outcome: 'refused' },
] as const)(
  'if the state of the sect changes before a reply arrives, the game asks once more, and goes on once (the second question $fate)',
  async ({ order, outcome }) => {
    const player = await inHall();
    await player.advance(3000);
    const { Inst: sect } = player.game.SectMgr;
    const outcomes: string[] = [];
    player.services.clearRequests();
    player.services.answer(STATE, { delay: 500 }, 1);
    sect.reqSectServerMessage(
      () => outcomes.push('done'),
      isLost => outcomes.push(isLost ? 'lost' : 'refused'),
    );
    await player.advance(100);
    sect.updateFromReply({ SectPoint: 1 });
    player.services.answer(STATE, order, 1);
    await player.advance(10_000);
    expect([outcomes, player.services.requests(STATE).length]).toEqual([[outcome], 2]);
  },
);
