/*
 * Compares the paths that the resource build produces with those that the game's code uses. The
 * lists of all families are collected once, before the tests run, and the tests only search the
 * resulting paths.
 */
import { expect, test } from 'vitest';
import { LoadDef } from '../src/game/def/LoadDef.ts';
import { SoundDef } from '../src/game/def/SoundDef.ts';
import { FAMILIES } from './build/families.ts';
import type { FamilyModule } from './build/resource.ts';

/**
 * Constants whose files don't exist, because the game never loads them. If the game begins to use one, make its file and remove
 * the constant from this list.
 */
const WITHOUT_FILE = `Sk_cheqiandeng Sk_cheweideng Sk_cheweiqi Sk_xiaotesi Sk_qiaoji Sk_yanwu Sk_girl Sk_boy
  BG_ZHUAN FA_GUANG SK_yaoqianshu SK_guang SK_bifanzhuan1 SK_xianshitixian SK_xianshixianshi
  COIN3 judgeopen OPENDROPBOX BUYDOG SELLDOG GETGOLD GETDIAM FLYANDTURN SUBSCRIBE GETMONEYDOG GETNEWDOG
  ENGINE ENHENG`.split(/\s+/);

const families: FamilyModule[] = await Promise.all(FAMILIES.map(family => import(`./${family}/index.ts`)));
const lists = await Promise.all(families.map(family => family.resources()));
const paths = lists.flat().map(resource => resource.path);
const missing = (wanted: string[]) => wanted.filter(path => !paths.includes(path));

test("the build creates every file whose path is in the game's code, except files that the game never loads", () => {
  // A constant counts as a file if its text ends with a dot and an extension. Other texts, arrays
  // and functions are ignored. If both classes have a constant of the same name, only the one in
  // `SoundDef` is checked.
  const lacking = Object.entries({ ...LoadDef, ...SoundDef })
    .filter(([, value]) => typeof value === 'string' && /\.\w+$/.test(value) && !paths.includes(value))
    .map(([name]) => name);
  // The comparison works in both directions. It also fails when a listed constant gets its file,
  // so the list can't become outdated. Both sides are sorted, so the order of the names doesn't
  // matter.
  expect(lacking.sort()).toEqual(WITHOUT_FILE.toSorted());
});

test.each([
  [
    'files that are loaded at start-up',
    [...LoadDef.RES_FONTS, ...LoadDef.RES_LOADING, ...LoadDef.RES_GAME].map(({ url }) => url),
  ],
  ['voices before a video', [1, 2, 3, 4, 5].map(number => SoundDef.getSoundUrlByName(`video${number}`))],
  ['portraits of players', Array.from({ length: 316 }, (_, index) => `res/rankicon/${index + 1}.jpg`)],
  [
    'a texture for each skeleton',
    paths.filter(path => path.endsWith('.sk')).map(path => path.replace(/sk$/, 'png')),
  ],
])('the resource build creates all files that the game needs: %s', (_, wanted) => {
  expect(missing(wanted)).toEqual([]);
});

test('all built files have different paths, so that none overwrites another', () => {
  // Keeps each repeated path after its first place. For a, b, a, the last index is 2 but `indexOf`
  // gives 0, so the result is a.
  expect(paths.filter((path, index) => paths.indexOf(path) < index)).toEqual([]);
});
