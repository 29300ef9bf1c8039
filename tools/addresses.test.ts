import { expect, test } from 'vitest';
import settings from '#settings';
import { findStandIns } from './addresses.ts';

test('settings with one real service count as a release, and the services that are still simulated are listed', () => {
  expect(findStandIns(settings).areAll).toBe(true);
  const { game, sdk } = settings;
  const servers = { loginServer: 'https://a.example', cdnServer: '/services/cdn', extServer: '' };
  expect(findStandIns({ game, sdk: { ...sdk, servers } }).areAll).toBe(false);
  expect(findStandIns({ servers })).toEqual({ names: ['servers.cdnServer'], areAll: false });
});
