import { platform } from '../platform/current.ts';

/** Loads a module that the build may put into a separate file. `load` calls `import()`. */
export function loadScript<Part>(load: () => Promise<Part>): Promise<Part> {
  const loading = load();
  platform().track?.(loading.catch(() => {}));
  return loading;
}
