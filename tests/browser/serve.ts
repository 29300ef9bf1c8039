import type { TestProject } from 'vitest/node';
import type { Command } from '../../services/control/commands.ts';
import { allResources } from '../../tools/bundle.ts';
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
  await allResources();
  const server = await startServer({ watch: false, plugins: [await preparePages()] });
  const address = addressOf(server);
  const command = (order: Command) =>
    fetch(`${address}services/control/state`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(order),
    });
  // The quiz keeps opening hours, and this machine's clock may stand anywhere. No blessing is to interrupt.
  await command({ do: 'setClock', time: new Date().setHours(10) });
  await command({ do: 'setSwitches', changes: { active: '0' } });
  project.provide('address', address);
  return () => server.close();
}
