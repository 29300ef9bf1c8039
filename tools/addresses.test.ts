/*
 * Checks the functions that look for doubtful service addresses in the settings for the build.
 * They accept complete or partial settings and report dotted paths such as `game.serverURL`;
 * `findSimulatedServices` also tells whether all services are simulated. The tests use the real
 * settings or small objects with mistakes put in.
 */
import { expect, test } from 'vitest';
import settings from '#settings';
import {
  findAddressesWithSpace,
  findBlockedAddresses,
  findMissingAddresses,
  findSimulatedServices,
  findUnfinishedAddresses,
} from './addresses.ts';

test('`findSimulatedServices` lists the settings that lead to simulated services, and tells whether all services are simulated', () => {
  expect(findSimulatedServices(settings).areAll).toBe(true);
  const { game, sdk } = settings;
  const servers = { loginServer: 'https://a.example', cdnServer: '/services/cdn', extServer: '' };
  expect(findSimulatedServices({ game, sdk: { ...sdk, servers } }).areAll).toBe(false);
  // Only the path without a host counts as simulated. The empty address is not listed, and the
  // full one makes `areAll` false.
  expect(findSimulatedServices({ servers })).toEqual({ names: ['servers.cdnServer'], areAll: false });
});

test('the build warns of addresses that lack their last "/" or don\'t begin with "https:"', () => {
  expect([findBlockedAddresses(settings), findUnfinishedAddresses(settings)]).toEqual([[], []]);
  const game = {
    serverURL: 'https://a.example/backend',
    URL_AllServerActive: 'http://localhost.example.com/jackpot/',
    broadCastReportURL: 'a.example/news/',
    headIconURL: '',
    textMessageURL: 'http://localhost:8080/messages',
  };
  // Plain "http:" is accepted for `localhost` itself, but not for a host whose name merely begins
  // that way. An empty address is not reported here.
  expect(findBlockedAddresses({ game })).toEqual(['game.URL_AllServerActive', 'game.broadCastReportURL']);
  expect(findUnfinishedAddresses({ game })).toEqual(['game.serverURL']);
});

test('the build names addresses that are empty or missing, unless the game never asks these services', () => {
  const { friendServer: _, ...servers } = settings.sdk.servers;
  const incomplete = {
    ...settings,
    sdk: { servers: { ...servers, landingPageServer: '', boxServer: '' } },
    framework: { ...settings.framework, saveServer: '', quizServer: '' },
  };
  // `quizServer` and `boxServer` are empty too, but are not reported in either case.
  // `landingPageServer` is reported only if the second argument is `false`.
  const missing = ['sdk.servers.friendServer', 'framework.saveServer'];
  expect(findMissingAddresses(incomplete, true)).toEqual(missing);
  expect(findMissingAddresses(incomplete, false).sort()).toEqual(
    [...missing, 'sdk.servers.landingPageServer'].sort(),
  );
});

test('the build names addresses with a space, and finds no other mistake in them', () => {
  const game = {
    serverURL: 'https://a.example/backend/ ',
    headIconURL: ' https://a.example/heads/',
    textMessageURL: 'https://a.example/text messages',
    URL_AllServerActive: 'https://a.example/jackpot/',
  };
  expect(findAddressesWithSpace({ game })).toEqual([
    'game.serverURL',
    'game.headIconURL',
    'game.textMessageURL',
  ]);
  // A space after the last "/" or before "https:" must not be reported a second time as another
  // mistake.
  expect([...findBlockedAddresses({ game }), ...findUnfinishedAddresses({ game })]).toEqual([]);
});
