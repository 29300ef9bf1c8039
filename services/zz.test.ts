/*
 * Plays a session with one switch set, requests a video and then two express ads, and logs the
 * requests and ads on the way. The server's record must count exactly one video.
 */
import { expect, test } from 'vitest';
import { play } from '../tests/player/play.ts';
test('probe', async () => {
  const p = await play({ switches: { xinxiliu_and_daochu: '1,1' } });
  await p.advance(6000);
  p.game.QJCommonMgr.Inst.showVideo(101, '', null, null, null, null);
  await p.advance(6000);
  console.log(p.game.GameMgr.Inst.cashServerMessage, [...new Set(p.services.requests().filter(r => /game|campaign/.test(r.service)).map(r => r.path))]);
  for (const _ of [1,2]) { p.game.qj_common.rule_express.show({ top: 900 }); await p.advance(1000); console.log(p.screen.ads.at(-1)?.channel, p.screen.ads.at(-1)?.code); }
  expect(p.services.player(p.openid).newcomer.videos).toBe(1);
});
