import { expect, test } from 'vitest';
import settings from '#settings';
import { findSimulatedServices } from './addresses.ts';

test('`findSimulatedServices` lists the settings that lead to simulated services, and tells whether all services are simulated', () => {
  expect(findSimulatedServices(settings).areAll).toBe(true);
  const { game, sdk } = settings;
  const servers = { loginServer: 'https://a.example', cdnServer: '/services/cdn', extServer: '' };
  expect(findSimulatedServices({ game, sdk: { ...sdk, servers } }).areAll).toBe(false);
  expect(findSimulatedServices({ servers })).toEqual({ names: ['servers.cdnServer'], areAll: false });
});
