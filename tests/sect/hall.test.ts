import { expect, test } from 'vitest';
import { closeWindows } from '../lobby/steps.ts';
import { FOE, FRIEND, inHall, VIDEO_COINS } from './steps.ts';

const DESCRIPTION = ['t_sectName', 't_postDesc', 't_rewardBuffDesc'].map(name => `SectScene.${name}`);
const LEAVE = 'winSect.btn_outSect';

test("a player can join a sect and leave it once, but can't leave the second one", async () => {
  const player = await inHall({ save: { sect_belong: 0 }, post: { post: 2 } });
  const description = () => DESCRIPTION.map(path => player.text(path));
  const join = async (id: number) => {
    await player.tap(`SectScene.btn_sect${id}`);
    expect(player.sees(LEAVE)).toBe(false);
    await player.tap('winSect.btn_operate', 2400);
    expect([player.windows, player.canTap('SectScene.btn_close')]).toEqual([[], false]);
    await player.advance(500);
    expect(player.windows).toEqual(['winSectPersonalMessage', 'winTipCommon']);
    await player.tap('winTipCommon.btn_sure');
    await player.tap('winSectPersonalMessage.btn_close');
  };
  expect(description()).toEqual(['宗门:无', '职位:无', '仙玉加成:0%']);
  await player.tap('SectScene.btn_sectUp');
  expect(player.words).toContain('请先加入一个宗门');

  await join(3);
  expect(description()).toEqual(['宗门:丹霞宫', '职位:内门弟子', '奖励加成:5%']);
  await player.waitFor(() => player.page('SectScene.btn_message', 'redPoint') === 1);

  await player.tap('SectScene.btn_sect3');
  await player.tap(LEAVE);
  await player.tap('winOutSect.btn_outSect');
  expect(description()[0]).toBe('宗门:无');
  expect(player.stored).toMatchObject({ sect_belong: 0, sect_outSectCount: 1, sect_showMessageList: [] });

  await join(4);
  await player.tap('SectScene.btn_sect4');
  expect([player.sees(LEAVE), player.reports(4501)]).toEqual([false, ['3', '4']]);
});

test("sects on the player's own side can be visited, all others plundered, and each group has its own red dots", async () => {
  const player = await inHall();
  await player.tap(`SectScene.btn_sect${FOE}`);
  expect(player.text('winSect.btn_operate')).toBe('出手掠夺');
  expect(player.text('winSect.t_coinCount')).toBe(String(0.8 * VIDEO_COINS));
  await player.tap('winSect.btn_close');

  player.services.answer('sectLevel.action', { reply: { error: 0, VisitCount: 99_999 } });
  await player.tap(`SectScene.btn_sect${FRIEND}`);
  expect([player.text('winSect.btn_operate'), player.sees(LEAVE)]).toEqual(['登门拜访', false]);
  expect([1, 2, 3, 4, 5, 6].filter(id => player.sees(`SectScene.sect_redPoint${id}`))).toEqual([2, 4, 6]);
});

test('a finger points at the sects for 5 s in every 12 s, even if the player leaves and comes back', async () => {
  const player = await inHall();
  const seen = [];
  for (const ms of [4000, 1500, 5000, 1500]) {
    await player.advance(ms);
    seen.push(player.sees('SectScene.fingerComp'));
    if (seen.length !== 2) continue;
    await player.tap('SectScene.btn_close', 0);
    await player.open('SectScene');
  }
  expect(seen).toEqual([true, false, false, true]);
});

test('a full extra red packet is offered when the player enters the sect from the lobby, not when returning from a visit', async () => {
  const player = await inHall();
  player.services.setPlayer(player.openid, { sect: { packetCents: 30 } });
  for (const offers of [false, true]) {
    await player.tap('SectScene.btn_close');
    await player.open('SectScene', offers);
    expect(player.words.includes('恭喜获得宗门红包')).toBe(offers);
    await closeWindows(player);
  }
  player.services.setPlayer(player.openid, { sect: { packetCents: 30 } });
  player.services.answer('sectLevel.action', { delay: 1000 });
  await player.open('LobbyScene');
  await player.open('SectScene', true);
  await player.open('LobbyScene');
  await player.advance(2000);
  expect(player.words).not.toContain('恭喜获得宗门红包');
});
