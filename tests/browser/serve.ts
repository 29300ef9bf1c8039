import type { TestProject } from 'vitest/node';
import { makeAllResources } from '../../tools/bundle.ts';
import { commandServices, setClockToQuizHours } from '../../tools/commandServices.ts';
import { addressOf, startServer } from '../../tools/server.ts';
import { preparePages } from './preparePages.ts';

declare module 'vitest' {
  interface ProvidedContext {
    address: string;
  }
}

/** One server for all tests in the browser. They run side by side, so none of them commands its services. */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  // Some tests need them all, and several that made them at once would do the work several times.
  await makeAllResources();
  const server = await startServer({ watch: false, plugins: [await preparePages()] });
  const address = addressOf(server);
  await setClockToQuizHours(address);
  // Switch the five blessings off, because their windows would interrupt the tests.
  await commandServices(address, { do: 'setSwitches', changes: { active: '0' } });
  project.provide('address', address);
  return () => server.close();
}
