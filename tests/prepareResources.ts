import type { TestProject } from 'vitest/node';
import { makeAll } from '../resources/build/deliver.ts';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';

declare module 'vitest' {
  interface ProvidedContext {
    resources: Entry[];
  }
}

/** Headless tests read all data, but of pictures and sounds only that they exist and how large they are. */
export default async function prepareResources(project: TestProject): Promise<void> {
  const workshop = await Workshop.open();
  // Throws with the mistakes in the sources.
  await makeAll(workshop, []).finally(() => workshop.close());
  project.provide('resources', [...workshop.entries.values()]);
}
