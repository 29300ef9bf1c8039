import type { TestProject } from 'vitest/node';
import { makeAll } from '../resources/build/deliver.ts';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';

declare module 'vitest' {
  interface ProvidedContext {
    resources: Entry[];
  }
}

/**
 * Builds the resources for headless tests. The tests read all data files, but of pictures and sounds only the size or length.
 */
export default async function prepareResources(project: TestProject): Promise<void> {
  const workshop = await Workshop.open();
  const mistakes = await makeAll(workshop, []).catch((error: Error) => error.message);
  workshop.close();
  if (mistakes) {
    // Print the mistakes here. As a thrown error, they would stand far below the message "No test files found".
    console.error(`Mistakes in the resources, so no test runs:\n${mistakes}`);
    process.exit(1);
  }
  project.provide('resources', [...workshop.entries.values()]);
}
