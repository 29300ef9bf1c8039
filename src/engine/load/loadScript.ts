import { platform } from '../platform/current.ts';

/** Calls `load`, which imports a module. In tests, the clock waits until the module has loaded. */
export function loadScript<Part>(load: () => Promise<Part>): Promise<Part> {
  const loading = load();
  platform().track?.(loading.catch(() => {}));
  return loading;
}
