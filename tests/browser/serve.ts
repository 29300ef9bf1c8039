import type { TestProject } from 'vitest/node';
import { addressOf, startServer } from '../../tools/server.ts';

declare module 'vitest' {
  interface ProvidedContext {
    address: string;
  }
}

/** One development server for all tests in the browser. */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  const server = await startServer({ watch: false });
  project.provide('address', addressOf(server));
  return () => server.close();
}
