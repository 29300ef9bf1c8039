import { platform } from '../platform/current.ts';

/** Loads a part of the script that may lie in a file of its own. `load` is an `import()`. */
export function loadScript<Part>(load: () => Promise<Part>): Promise<Part> {
  const loading = load();
  platform().track?.(loading.catch(() => {}));
  return loading;
}
