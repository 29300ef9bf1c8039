import type { Plugin } from 'vite';

const IMPORT_CALL = /\bimport\((["'`]\.\.?\/[^"'`]+["'`])\)/g;
const IMPORT_WITH_RETRY = 'import($1).catch(() => import($1 + "?" + Date.now()))';

/**
 * Lets a part of the script be loaded again after a failure. Old browsers remember that an address has failed, and a cache may
 * hold a file that was cut short. So a failed `import()` is repeated with a query that makes the address new.
 */
export const retryFailedImports = (): Plugin => ({
  name: 'retry-failed-imports',
  // Files are named after their content before this plugin changes them.
  augmentChunkHash: () => IMPORT_WITH_RETRY,
  generateBundle: {
    // Vite looks for the imports first, to load their styles with them.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk') file.code = file.code.replace(IMPORT_CALL, IMPORT_WITH_RETRY);
    },
  },
});
