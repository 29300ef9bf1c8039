import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ComponentKind } from '../../../src/ui/package/format.ts';
import { cached, digest, ROOT } from '../../build/cache.ts';

export type Members = Record<ComponentKind, string[]>;

const CLASSES = join(ROOT, 'src/ui/object');

/** The names that a field would hide. Loading the runtime takes longer than compiling, so the answer is kept. */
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
