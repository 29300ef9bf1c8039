import sharp from 'sharp';
import { describe, expect, test } from 'vitest';
import { resources as landscapes } from '../landscapes/index.ts';
import { BARGAIN_GOALS, COMPANIONS, POSTS, SECTS } from '../tables/names.ts';
import { drawAtlas } from './drawAtlas.ts';
import { resources } from './index.ts';
import { box } from './kit/soft.ts';
import { whole } from './picture.ts';
import { atlasesOf, GUTTER, LARGEST_ATLAS, packAtlas, placementsOf } from './placements.ts';

const numbered = (stem: string, first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, i) => stem + (first + i));
const filled = (colour: string, side: number) =>
  whole(colour, side, side, () => box(0, 0, side, side, 0, `fill="${colour}"`), 0);

test('the package `game` contains every picture that the game requests by name', () => {
  const addressed = [
    ...['defaultHead', 'dollar', 'redBag', 'rain_GO'],
    ...numbered('', 1, 3),
    ...numbered('rain_', 1, 3),
    ...numbered('TN_cj', 1, 2),
    ...numbered('dzt_qiu', 1, 5),
    ...numbered('imgTurtle_', 0, 4),
    ...numbered('rankhat_', 0, 2),
    ...['chassis', 'engine', 'body', 'tyre', 'gear'].flatMap(god => [`wufu_${god}`, `wufu_${god}_off`]),
    ...BARGAIN_GOALS.map(yuan => `haggle_${yuan}`),
    ...POSTS.map(post => `level_${post}`),
    ...SECTS.flatMap(({ sect, leader }) => [`name_${sect}`, leader]),
    ...Object.keys(COMPANIONS),
  ];
  const pictures = placementsOf('game');
  expect(addressed.filter(name => !pictures[name])).toEqual([]);
});

test('the build makes exactly the atlases that the game loads at start-up', () => {
  const ofGame = ['0', ...numbered('0_', 1, 9), '1', '_jjcs25v', '_10d752f4'].map(end => `game_atlas${end}`);
  const made = resources()
    .map(({ path }) => path)
    .filter(path => path.startsWith('res/fui/'));
  expect(made.sort()).toEqual([...ofGame, 'loading_atlas0'].map(name => `res/fui/${name}.png`).sort());
});

describe.each(['game', 'loading'] as const)('the package %s', name => {
  test('every picture of a package lies inside one of the image files that the build makes', () => {
    const sizes = new Map([...resources(), ...landscapes()].map(({ path, size }) => [path, size]));
    const outside = Object.entries(placementsOf(name)).filter(
      ([
        ,
        {
          atlas,
          frame: [x, y, w, h],
        },
      ]) => {
        const { width = 0, height = 0 } = sizes.get(atlas) ?? {};
        return x + w > width || y + h > height || Math.max(width, height) > LARGEST_ATLAS;
      },
    );
    expect(outside).toEqual([]);
  });

  test('any two pictures of an atlas have enough space between them', () => {
    const apart = (a: number[], b: number[], axis: number) => a[axis] + a[axis + 2] + 2 * GUTTER <= b[axis];
    const touching = atlasesOf(name).flatMap(({ placed }) =>
      placed.flatMap((one, i) =>
        placed
          .slice(0, i)
          .filter(
            ({ frame }) =>
              ![0, 1].some(axis => apart(frame, one.frame, axis) || apart(one.frame, frame, axis)),
          )
          .map(other => `${one.picture.name} and ${other.picture.name}`),
      ),
    );
    expect(touching).toEqual([]);
  });
});

test.each([
  ['a picture that is too large', [filled('red', 1400)]],
  ['too many pictures', [filled('red', 900), filled('blue', 900)]],
])('packing an atlas with %s throws an error that names the file of the atlas', (_, pictures) => {
  expect(() => packAtlas('res/fui/full.png', pictures)).toThrow(/catalog\.ts: res\/fui\/full\.png is full/);
});

test("in an atlas, the outermost pixels of each picture are repeated around the picture's frame", async () => {
  const atlas = packAtlas('res/fui/two.png', [filled('black', 21), filled('white', 40)]);
  const { data, info } = await sharp(await drawAtlas(atlas))
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  const shadeAt = (x: number, y: number) => {
    const [, green, , alpha] = data.subarray((y * info.width + x) * 4);
    if (alpha < 250) return 'clear';
    return green < 128 ? 'black' : 'white';
  };
  expect([info.width, info.height]).toEqual([atlas.width, atlas.height]);
  for (const {
    picture,
    frame: [x, y, w, h],
  } of atlas.placed)
    expect([shadeAt(x - 1, y - 1), shadeAt(x + w, y + h)]).toEqual([picture.name, picture.name]);
});
