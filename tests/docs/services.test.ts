// People who build the services and the shells have only `docs/services.md` and `docs/shells.md`. So these tests compare both
// guides with what the game really needs.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { Answer } from '../../services/http.ts';
import type { ReceivedRequest } from '../../services/index.ts';
import { routes } from '../../services/routes.ts';
import type { NativeRuntime, NativeScript } from '../../src/engine/index.ts';
import { freshEngine } from '../../src/engine/platform/headless/startHeadless.ts';
import type { CSBaseNetVO } from '../../src/game/model/netvo/CSBaseNetVO.ts';
import { findMissingAddresses } from '../../tools/addresses.ts';
import { play } from '../player/play.ts';

const servicesGuide = readFileSync('docs/services.md', 'utf8');
const shellsGuide = readFileSync('docs/shells.md', 'utf8');
const guides = servicesGuide + shellsGuide;
/**
 * Returns the pieces of text between backquotes, without the quotes. The default text gives an
 * empty list for a table cell that is missing.
 */
const codeIn = (text = '') => [...text.matchAll(/`([^`\n]+)`/g)].map(([, code]) => code);

test('the documentation of the services lists every request of the game with all its parameters', async () => {
  await freshEngine();
  // Yields a loader for each file in the folder, so a request in a new file is compared without
  // any change here.
  const modules = import.meta.glob<object>('../../src/game/model/netvo/*.ts');
  const exported = (await Promise.all(Object.values(modules).map(load => load()))).flatMap(Object.values);
  // Spreading the text passes six arguments of `'1'`, enough to give the parameters of `creat` a
  // value. Exports without `creat` add nothing to the list.
  const requests: CSBaseNetVO[] = exported.flatMap(({ creat }) => creat?.(...'111111') ?? []);
  // A table row starts with a bar, so cell 0 is empty, cell 1 has the actions and cell 2 the
  // parameters.
  const rows = servicesGuide.split('\n').map(line => line.split('|').map(codeIn));
  // `msgType` is put first as the name of the action, and `showlog` is dropped from the
  // comparison. The remaining names are sorted on both sides, so their order in the guide doesn't
  // matter.
  const asked = requests.map(({ msgType, showlog: _, ...own }) => [msgType, ...Object.keys(own).sort()]);
  const told = asked.map(([action]) => {
    const row = rows.find(([, actions = []]) => actions.includes(action));
    // A missing row gives a text that can't match, so the failure names the action concerned.
    return [action, ...(row?.[2].sort() ?? ['has no row'])];
  });
  expect(told).toEqual(asked);
});

test('the documentation of services and shells names all addresses and calls that the game uses, and no unknown ones', () => {
  // Takes the TypeScript files of the game but not its tests, whose strings would otherwise count
  // as names that the game uses.
  const source = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.ts$/.test(file))
    .map(file => readFileSync(join('src', file), 'utf8'))
    .join();
  const settings = readFileSync('settings.json', 'utf8');
  // Collects names from three sources: the settings that lead to simulated services, the actions
  // in the routes, and the calls between game and native app that appear as strings in the source.
  const needed = [
    ...settings.matchAll(/"(\w+)": "\/services\//g),
    ...Object.values(routes).flatMap(actions => [
      ...Object.keys(actions)
        .join()
        .matchAll(/(\w+\.action)/g),
    ]),
    ...source.matchAll(/'((?:qj_jsbridge|qj_common_sync|lurvnative)_\w+:?)'/g),
  ].map(([, name]) => name);
  // The optional ending is part of the match, so a call with a colon must also be written with its
  // colon in the guides.
  const told = new Set(guides.match(/\w+(\.action|:)?/g));
  expect(needed.filter(name => !told.has(name))).toEqual([]);

  const known = new Set(`${source}${settings}`.match(/\w+/g));
  // Checks only code that consists of a single name, perhaps with `.action` or a colon. Longer
  // pieces such as paths or examples are left out.
  const names = codeIn(guides).filter(code => /^\w+(\.action|:)?$/.test(code));
  // The source is split into plain words, so the ending has to go before the lookup:
  // `login.action` is searched as `login`.
  expect(names.filter(name => !known.has(name.replace(/\W.*/, '')))).toEqual([]);
});

test.each(['android', 'messenger'] as const)(
  'if operators check the sender of requests as the guide says, they refuse no request of the game on %s',
  async host => {
    const player = await play({ host, visitor: host === 'android' });
    // Forces an upload, so that the rule for `saveBigData.action` is tested on a real request. The
    // expectation below fails if none was sent.
    player.game.GameMgr.Inst.SaveData(true);
    await player.advance(1000);
    expect(player.services.requests('saveBigData.action')).not.toEqual([]);

    const settings = readFileSync('settings.json', 'utf8');
    const [, upload] = /```regex\n\s*(.*)\n/.exec(servicesGuide)!;
    // Applies the guide's rules to one request. An upload must be a POST without a query, and its
    // whole body must match the guide's pattern. Other requests must be a GET with a query and no
    // body.
    const isAllowed = ({ method, url, path, body }: ReceivedRequest) => {
      const [, query] = url.split('?');
      if (path.endsWith('saveBigData.action'))
        return method === 'POST' && query === undefined && new RegExp(`^${upload}$`).test(body);
      const names = query.split('&').map(parameter => parameter.split('=')[0]);
      // Finds the spellings `openId`, `openid` and `open_id`. The joined text must equal `openId`,
      // so another spelling or a second id is refused as well.
      const ids = names.filter(name => /^open_?id$/i.test(name)).join();
      const expectedIds = path.endsWith('getOpenId2.action') ? '' : 'openId';
      return method === 'GET' && !body && ids === expectedIds && names.every(name => /^\w+$/.test(name));
    };
    // The guide's table lists each service's key in the settings, its address, and its path at the check.
    const services = [...servicesGuide.matchAll(/\| `(\w+)` \| `\/api(\/\w+)\/?` \| `(.*?)` \|/g)];
    // Makes sure that the pattern still fits the guide's table. Without this, a changed table
    // could give no rows, and the loop would pass without checking a request.
    expect(services).toHaveLength(5);
    for (const [, key, address, folder] of services) {
      const [, service] = new RegExp(`"${key}": "/services/(.*?)/?"`).exec(settings)!;
      // Removes the action from the full path and compares the rest with the folder in the guide.
      // With the address `/x`, the path `y/z.action` gives `/x/y/`.
      const isInFolder = (path: string) => `${address}/${path}`.replace(/\w+\.action$/, '') === folder;
      const refused = player.services
        .requests(service)
        .filter(request => !isAllowed(request) || !isInFolder(request.path));
      expect(refused).toEqual([]);
    }
  },
);

test('the guides let operators leave out exactly those addresses that the build does not ask for', () => {
  const messengerGuide = readFileSync('hosts/messenger/README.md', 'utf8');
  const [, unused] = /never sends a request to these addresses: (.*?)\.\s/s.exec(servicesGuide)!;
  const [, forNativeApps] = /So do (.*?), which only the native apps need/s.exec(messengerGuide)!;
  // `settings.json` leaves `cdnURL` empty, and all other addresses lead to simulated services.
  const simulated = readFileSync('settings.json', 'utf8').matchAll(/"(\w+)": "\/services\//g);
  const names = ['cdnURL', ...[...simulated].map(([, name]) => name)];
  const optional = (isForMessenger: boolean) => {
    // With empty settings, every address that the build needs is reported as missing. The names
    // are dotted paths, and their last part is the key in the settings.
    const needed = findMissingAddresses({}, isForMessenger).map(name => name.split('.').at(-1));
    return names.filter(name => !needed.includes(name)).sort();
  };
  expect(optional(false)).toEqual(codeIn(unused).sort());
  expect(optional(true)).toEqual([...codeIn(unused), ...codeIn(forNativeApps)].sort());
});

test('the example shell and example replies in the documentation are enough to start the game', async () => {
  const [, answers] = /```json\n(.*?)```/s.exec(servicesGuide)!;
  const [, shell] = /```js\n(.*?)```/s.exec(shellsGuide)!;
  // Keys the example replies by action, which is how the simulated services look them up below.
  const replies = new Map(Object.entries(JSON.parse(answers)));
  // Stands in for the browser's `window` in the guide's example, so that the example can set its
  // properties without touching the real global.
  const page: { nativeRuntime?: NativeRuntime; script?: NativeScript } = {};
  const player = await play({
    host: 'android',
    toLobby: false,
    before({ world, shell: simulated, device }) {
      // Replaces the usual services entirely. An action without an example in the guide gets a
      // 404, so the game must be able to start with the documented replies alone.
      world.services.handle = ({ url }) => {
        const action = new URL(url, 'http://localhost').pathname.split('/').at(-1)!;
        return replies.has(action) ? Answer.json(replies.get(action)) : new Answer(404, '');
      };
      const app = {
        call(_class: string, name: string) {
          const user = JSON.stringify(device.phone.user);
          // Login is answered by a call back into the page, not by the return value. The example
          // must therefore have provided `page.script` by then.
          if (name === 'qj_jsbridge_loginplatform') page.script!.invoke('qj_jsbridge_logincomplete', user);
          return '';
        },
      };
      // Runs the example with `window` and `app` as parameters, so these names in its code refer
      // to the two objects prepared here.
      new Function('window', 'app', shell)(page, app);
      // Puts the runtime from the example into the simulated shell before the game starts, so the
      // game calls the guide's code.
      Object.assign(simulated!, page.nativeRuntime);
    },
  });
  // The start was asked not to go to the lobby by itself, so the test waits for it here. Reaching
  // it proves that login and loading worked.
  await player.waitFor('lobbyscene', 10_000);
});
