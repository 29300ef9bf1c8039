import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ComponentKind } from '../../../src/ui/package/format.ts';
import { cached, digest, ROOT } from '../../build/cache.ts';

export type Members = Record<ComponentKind, string[]>;

const CLASSES = join(ROOT, 'src/ui/object');

/**
 * Returns the members of the runtime's classes. Children can't have these names, because the generated class would overwrite
 * the members. The result is cached, because loading the runtime is slow.
 */
export async function runtimeMembers(): Promise<Members> {
  const sources = readdirSync(CLASSES).map(file => readFileSync(join(CLASSES, file)));
  const answer = await cached(`members of ${digest(...sources)}`, async () => {
    const { Button, Component, ProgressBar } = await import('../../../src/ui/index.ts');
    const members: Members = {
      component: namesOf(new Component()),
      button: namesOf(new Button()),
      progress: namesOf(new ProgressBar()),
    };
    return Buffer.from(JSON.stringify(members));
  });
  return JSON.parse(answer.toString());
}

function namesOf(object: object | null): string[] {
  return object ? [...Object.getOwnPropertyNames(object), ...namesOf(Object.getPrototypeOf(object))] : [];
}
