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

/**
 * Starts one server for all tests in the browser. The tests run in parallel, so no test may change the settings of the
 * simulated services.
 */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  // Generate all resources now. Otherwise, parallel tests would generate the same ones several times.
  await makeAllResources();
  const server = await startServer({ watch: false, plugins: [await preparePages()] });
  const address = addressOf(server);
  await setClockToQuizHours(address);
  // Switch off the event "five blessings", because its windows would interrupt the tests.
  await commandServices(address, { do: 'setSwitches', changes: { active: '0' } });
  project.provide('address', address);
  return () => server.close();
}
