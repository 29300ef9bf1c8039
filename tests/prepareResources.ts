import type { TestProject } from 'vitest/node';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';

declare module 'vitest' {
  interface ProvidedContext {
    resources: Entry[];
  }
}

/** Headless tests read all data, but of pictures and sounds only that they exist and how large they are. */
export default async function prepareResources(project: TestProject): Promise<void> {
  const workshop = await Workshop.open();
  workshop.close();
  for (const failure of workshop.failures) console.error(failure);
  project.provide('resources', [...workshop.entries.values()]);
}
