import { expect, test, vi } from 'vitest';
import { overhearEvents } from '../../../tests/player/overhear.ts';
import { play } from '../../../tests/player/play.ts';

const AVATAR = 'res/ani/role/role_40.sk';

async function withCaches() {
  const player = await play();
  const { AniMgr } = await import('./AniMgr.ts');
  const { SkeletonUtil } = await import('./SkeletonUtil.ts');
  await player.advance(500);
  const heard = overhearEvents(player, 'RES_ANIPARSED', 'RES_ROLE_ERR', 'RES_WIFE_ERR');
  return { player, AniMgr, SkeletonUtil, heard };
}

test('after an animation file is loaded, one event is sent, and animations can be created from the file until it is removed', async () => {
  const { player, AniMgr, heard } = await withCaches();
  expect(AniMgr.createAniByTemplet(AVATAR)).toBeNull();
  await player.advance(200);
  expect(player.run.files.asked).not.toContain(AVATAR);

  const onParsed = vi.fn(() => AniMgr.createAniByTemplet(AVATAR)?.url);
  AniMgr.createAniByTemplet(AVATAR, true, onParsed);
  await player.advance(200);
  AniMgr.loadAni4Templet(AVATAR);
  await player.advance(200);
  expect(onParsed).toHaveReturnedWith(AVATAR);
  expect(heard).toEqual(['RES_ANIPARSED']);

  AniMgr.clearAniRes(AVATAR);
  expect([AniMgr.getTemplet(AVATAR), player.run.engine.loader.getBytes(AVATAR)]).toEqual([
    undefined,
    undefined,
  ]);
});

test.each([
  { url: AVATAR, missing: 'res/ani/role/role_40.png', events: ['RES_ROLE_ERR'] },
  { url: 'res/ani/wife/pusa.sk', missing: 'res/ani/wife/pusa.sk', events: ['RES_WIFE_ERR'] },
  { url: 'res/ani/dongfu.sk', missing: 'res/ani/dongfu.sk', events: [] },
  { url: AVATAR, damaged: true, events: [] },
])(
  'if $url fails to load, nothing is cached, and the events $events are sent',
  async ({ url, missing, damaged, events }) => {
    const { player, AniMgr, heard } = await withCaches();
    AniMgr.clearAniRes(url);
    if (missing) player.run.files.broken.add(missing);
    if (damaged) player.run.files.replaced.set(url, new Uint8Array([1, 2, 3]));
    const onParsed = vi.fn();
    AniMgr.doloadAni(url, onParsed);
    await player.advance(200);
    expect([AniMgr.getTemplet(url), onParsed.mock.calls, heard]).toEqual([undefined, [], events]);
  },
);

test('SkeletonUtil shows an alert for a missing skeleton, and runs the callback at once for a cached one', async () => {
  const { player, SkeletonUtil } = await withCaches();
  const onDone = vi.fn();
  SkeletonUtil.loadTemplet(AVATAR, onDone);
  SkeletonUtil.loadTemplet('res/none.sk', onDone);
  expect(SkeletonUtil.getSkeleton(AVATAR)).toBeUndefined();
  await player.advance(200);
  SkeletonUtil.loadTemplet(AVATAR, onDone);
  expect([onDone.mock.calls.length, SkeletonUtil.getSkeleton(AVATAR)?.url]).toEqual([2, AVATAR]);
  expect(player.run.host.alerts).toEqual([
    `Templet is not loaded, skin = ${AVATAR}`,
    'load templet:res/none.skerror!',
  ]);
});
