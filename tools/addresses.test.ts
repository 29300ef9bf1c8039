import { expect, test } from 'vitest';
import settings from '#settings';
import { findStandIns } from './addresses.ts';

test('a page with only one real service is a release already, and the stand-ins that are left are named', () => {
  expect(findStandIns(settings).areAll).toBe(true);
  const { game, sdk } = settings;
  const servers = { loginServer: 'https://a.example', cdnServer: '/services/cdn', extServer: '' };
  expect(findStandIns({ game, sdk: { ...sdk, servers } }).areAll).toBe(false);
  expect(findStandIns({ servers })).toEqual({ names: ['servers.cdnServer'], areAll: false });
});
