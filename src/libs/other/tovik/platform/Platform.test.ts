/*
 * Shows that importing any adapter module first still yields `H5Platform` here.
 */
import { expect, test, vi } from 'vitest';

const adapters = import.meta.glob(['./*Platform.ts']);

test('the SDK selects the right adapter, no matter which adapter file is imported first', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  expect(Object.keys(adapters)).toContain('./MinaPlatform.ts');
  for (const load of Object.values(adapters)) {
    // A module cached in the previous round would otherwise hide the effect of this round's import
    // order.
    vi.resetModules();
    await load();
    const { tovik } = await import('../index.ts');
    expect(tovik.Platform.instance).toBeInstanceOf(tovik.H5Platform);
  }
});
