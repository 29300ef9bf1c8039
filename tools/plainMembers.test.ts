import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, type Rolldown } from 'vite';
import { expect, test } from 'vitest';
import { replacePrivateMembers } from './plainMembers.ts';
import { OLDEST_WEB_VIEWS } from './viteConfig.ts';

/**
 * Makes `Base` in `SOURCE` the first class, and `Heir` the eleventh. If the build only added a class's number to its private
 * names, `#name1` of class 1 and `#name` of class 11 would both become `name11`.
 */
const NINE_CLASSES = 'class { #other = 0 }, '.repeat(9);

const SOURCE = `
  class Base {
    #name1 = '祖';
    #greet() { return 'I am ' + this.#name1; }
    get greeting() { return this.#greet(); }
    static knows(other: object) { return #name1 in other; }
  }
  const between = [${NINE_CLASSES}];
  class Heir extends Base {
    #name = 'heir';
    get both() { return this.greeting + ' of ' + this.#name; }
  }
  globalThis.told = [new Heir().both, Base.knows(new Heir()), Base.knows({})];
`;

test('private members are compiled to ordinary ones without a WeakMap, and a subclass does not overwrite those of its base class', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'members-'));
  const input = join(folder, 'source.ts');
  writeFileSync(input, SOURCE);
  const { output } = (await build({
    configFile: false,
    root: folder,
    logLevel: 'error',
    plugins: [replacePrivateMembers()],
    build: { write: false, target: OLDEST_WEB_VIEWS, rolldownOptions: { input } },
  })) as Rolldown.RolldownOutput;
  rmSync(folder, { recursive: true });
  expect(output[0].code).not.toMatch(/#|WeakMap/);
  const scope: { told?: unknown } = {};
  new Function('globalThis', output[0].code)(scope);
  expect(scope.told).toEqual(['I am 祖 of heir', true, false]);
});
