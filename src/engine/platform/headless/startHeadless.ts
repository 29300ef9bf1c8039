import { onTestFinished, TestRunner, vi } from 'vitest';
import { startEngine } from '../../startEngine.ts';
import { type HeadlessOptions, HeadlessPlatform } from './HeadlessPlatform.ts';

/**
 * Starts the engine that the test file has imported. If an earlier test of the file has used this engine, its state remains.
 */
export function startHeadless(options?: HeadlessOptions): HeadlessPlatform {
  const host = watchedPlatform(options);
  startEngine(host);
  return host;
}

/** Forgets all loaded modules and starts a new engine; import the modules under test afterwards. */
export async function freshEngine(options?: HeadlessOptions) {
  const host = watchedPlatform(options);
  vi.resetModules();
  const engine = await import('../../index.ts');
  engine.startEngine(host);
  return { host, engine };
}

/**
 * Creates a headless platform. If a callback throws, the current test fails, unless the test removes the exception from
 * `errors`.
 */
export function watchedPlatform(options?: HeadlessOptions): HeadlessPlatform {
  const host = new HeadlessPlatform(options);
  if (!TestRunner.getCurrentTest()) return host;
  onTestFinished(() => {
    if (host.errors.length) throw host.errors[0];
  });
  return host;
}
