import { expect, test } from 'vitest';
import settings from '#settings';
import { findBlockedAddresses, findSimulatedServices, findUnfinishedAddresses } from './addresses.ts';

test('`findSimulatedServices` lists the settings that lead to simulated services, and tells whether all services are simulated', () => {
  expect(findSimulatedServices(settings).areAll).toBe(true);
  const { game, sdk } = settings;
  const servers = { loginServer: 'https://a.example', cdnServer: '/services/cdn', extServer: '' };
  expect(findSimulatedServices({ game, sdk: { ...sdk, servers } }).areAll).toBe(false);
  expect(findSimulatedServices({ servers })).toEqual({ names: ['servers.cdnServer'], areAll: false });
});

test('the build warns of addresses that lack their last "/" or don\'t begin with "https:"', () => {
  expect([findBlockedAddresses(settings), findUnfinishedAddresses(settings)]).toEqual([[], []]);
  const game = {
    serverURL: 'https://a.example/backend',
    URL_AllServerActive: 'http://a.example/jackpot/',
    broadCastReportURL: 'a.example/news/',
    headIconURL: '',
    textMessageURL: 'http://localhost:8080/messages',
  };
  expect(findBlockedAddresses({ game })).toEqual(['game.URL_AllServerActive', 'game.broadCastReportURL']);
  expect(findUnfinishedAddresses({ game })).toEqual(['game.serverURL']);
});
