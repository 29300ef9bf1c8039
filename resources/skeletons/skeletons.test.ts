import { describe, expect, test } from 'vitest';
import { unpackJson } from '../../src/engine/codec/zip.ts';
import { Texture, TextureSource } from '../../src/engine/pixi.ts';
import { readArmatures } from '../../src/engine/skeleton/armature.ts';
import type { SkeletonFile } from '../../src/engine/skeleton/format.ts';
import { Puppet } from '../../src/engine/skeleton/Puppet.ts';
import { resources as figures } from '../figures/index.ts';
import { resources } from './index.ts';

const files = [...resources(), ...figures()];
const skeletons = files
  .filter(({ path }) => path.endsWith('.sk'))
  .map(({ path, make }) => {
    const file: SkeletonFile = unpackJson(make() as Uint8Array);
    const size = files.find(picture => picture.path === path.replace(/sk$/, 'png'))!.size!;
    const [armature] = readArmatures(file, new Texture({ source: new TextureSource(size) }));
    return { address: path.slice('res/'.length, -'.sk'.length), file, size, armature };
  });
type Built = (typeof skeletons)[number];

const matching = (pattern: string) =>
  skeletons.filter(({ address }) => new RegExp(`^${pattern}$`).test(address));
const clipsOf = ({ file }: Built) => file.skeleton.armature[0].animation!;
const addressesOf = (faulty: (skeleton: Built) => boolean) =>
  skeletons.filter(faulty).map(({ address }) => address);

/** Returns opacity, place and size of everything that is visible in a frame. */
function seen({ armature }: Built, clip: number, frame: number): number[][] {
  const puppet = new Puppet(armature);
  puppet.pose(armature.animations[clip], frame, false);
  return puppet.children
    .map(sprite => {
      const { x, y, width, height } = sprite.getBounds();
      return [sprite.alpha, x, y, width, height];
    })
    .filter(([alpha, , , width, height]) => alpha > 0.02 && width > 1 && height > 1);
}

describe('all skeletons', () => {
  test('the pictures of every skeleton lie inside its texture and do not overlap', () => {
    const misplaced = ({ file: { atlas }, size }: Built) =>
      atlas.SubTexture.some(
        (a, i) =>
          a.x + a.width > size.width ||
          a.y + a.height > size.height ||
          atlas.SubTexture.slice(0, i).some(
            b => a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height,
          ),
      );
    expect(addressesOf(misplaced)).toEqual([]);
  });

  test('about halfway through each animation, at least one picture of the skeleton is visible', () => {
    const empty = (skeleton: Built) =>
      clipsOf(skeleton).some(({ duration }, i) => !seen(skeleton, i, duration! * 0.45).length);
    expect(addressesOf(empty)).toEqual([]);
  });

  test('every looping animation of a skeleton ends in the pose in which the animation began', () => {
    const jumps = (skeleton: Built) =>
      clipsOf(skeleton).some(({ playTimes, duration }, i) => {
        const [first, last] = [0, duration!].map(frame => seen(skeleton, i, frame).flat());
        return (
          playTimes === 0 &&
          (first.length !== last.length || first.some((value, k) => Math.abs(value - last[k]) > 0.2))
        );
      });
    expect(addressesOf(jumps)).toEqual([]);
  });
});

test.each([
  ['ani/(role|wife)/.*', 'idle'],
  ['ani/baozhufaguang', 'bufaguang faguang'],
  ['ani/(dailinghongbao|guangquan3|jinsheng|penwoldbang|shengji)', 'move'],
  ['ani/guangzhu', 'move idle close'],
  ['ani/hongbao', 'ting dong'],
  ['ani/(hongbaolingqu|yaoyiyao)', 'idle yao'],
  ['ani/judge/sunwukong_ske', 'idle laugh cry'],
  ['ani/libao', 'newAnimation ajar wide open'],
  ['ani/kaihongbao3', 'idle_wu idle move open open_wu'],
  ['ani/kapianshengqi', 'move up'],
  ['ani/(lingzi|xinrentixian)|animation/cattle(Click|Title.*)', 'move idle'],
  ['ani/levelUpAni/.*', 'newAnimation'],
  ['animation/Lasso', 'ready go pull pull_2 crack success'],
  ['animation/cattleAward_.', 'move sui'],
  ['animation/cattle_.', 'move struggle1 struggle2 struggle3 fly fall success_idle'],
  ['animation/g\\d', 'fear happy pain terrified usual weep shock asleep'],
  ['animation/pangxie', 'idle walk'],
])('every skeleton that matches %s has exactly the animations that the game plays: %s', (pattern, names) => {
  const found = matching(pattern).map(skeleton =>
    clipsOf(skeleton)
      .map(clip => clip.name)
      .join(' '),
  );
  expect([...new Set(found)]).toEqual([names]);
});

test.each([
  { pattern: 'ani/saoguang', clip: 0, why: 'it ends before the next gleam', from: 1, to: 999 },
  {
    pattern: 'ani/hecheng',
    clip: 0,
    why: 'it outlasts the flight of the parts',
    from: 1350,
    to: 3000,
  },
  { pattern: 'ani/bx_.', clip: 0, why: 'it ends before the prize is shown', from: 1500, to: 2200 },
  {
    pattern: 'animation/g1',
    clip: 6,
    // The game plays this animation at 0.8 times the speed.
    why: 'it lasts until the outcome is shown',
    from: 500,
    to: 560,
  },
])(
  'the animation of the skeleton $pattern lasts $from to $to ms, as the game requires: $why',
  ({ pattern, clip, from, to }) => {
    const [skeleton] = matching(pattern);
    const ms = (clipsOf(skeleton)[clip].duration! / skeleton.armature.frameRate) * 1000;
    expect(ms).toBeGreaterThanOrEqual(from);
    expect(ms).toBeLessThanOrEqual(to);
  },
);

test.each([
  { address: 'ani/wufushen', x: -5, y: 18, scale: 1 },
  { address: 'ani/hongbao', x: 0, y: 0, scale: 0.7 },
  { address: 'ani/xianjintixian', x: 0, y: 36, scale: 0.5 },
])(
  'in the lobby, the icon $address has the same size, and the same place in its button, as the missions icon',
  ({ address, x, y, scale }) => {
    const [[, left, top, width]] = seen(matching(address)[0], 0, 0);
    const [[, ...plain]] = seen(matching('ani/renwu')[0], 0, 0);
    expect([x + left * scale, y + top * scale, width * scale]).toEqual(
      plain.slice(0, 3).map(px => expect.closeTo(px, 0)),
    );
  },
);
