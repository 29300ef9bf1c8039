import type { Plugin } from 'vite';

const IMPORT_CALL = /\bimport\((["'`]\.\.?\/[^"'`]+["'`])\)/g;
const IMPORT_WITH_RETRY = 'import($1).catch(() => import($1 + "?" + Date.now()))';

/**
 * Retries each failed `import()` with a new query in its address. With the same address, old browsers would repeat the failure,
 * and a cache could return the same incomplete file again.
 */
export const retryFailedImports = (): Plugin => ({
  name: 'retry-failed-imports',
  // Add this plugin's code to the hash in the files' names. Otherwise, a change to the plugin would not change the names.
  augmentChunkHash: () => IMPORT_WITH_RETRY,
  generateBundle: {
    // Run after the plugins of Vite, because they must find the original `import()` calls.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk') file.code = file.code.replace(IMPORT_CALL, IMPORT_WITH_RETRY);
    },
  },
});
