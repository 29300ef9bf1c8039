import { expect, test } from 'vitest';
import settings from '#settings';
import { findStandIns } from './addresses.ts';

test('`findStandIns` lists the settings that lead to simulated services, and tells whether all services are simulated', () => {
  expect(findStandIns(settings).areAll).toBe(true);
  const { game, sdk } = settings;
  const servers = { loginServer: 'https://a.example', cdnServer: '/services/cdn', extServer: '' };
  expect(findStandIns({ game, sdk: { ...sdk, servers } }).areAll).toBe(false);
  expect(findStandIns({ servers })).toEqual({ names: ['servers.cdnServer'], areAll: false });
});
