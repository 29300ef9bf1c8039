import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { normalizePath, type Plugin } from 'vite';
import { ROOT } from '../resources/build/cache.ts';

const MODULES_FOLDER = normalizePath(join(ROOT, 'node_modules/'));
/** The copyright lines of packages that come without a license text. Both have the MIT License. */
const COPYRIGHT_OF_PACKAGES_WITHOUT_LICENSE: Record<string, string> = {
  '@iconify-json/fluent-emoji': 'Copyright (c) Microsoft Corporation.',
  '@oxc-project/runtime': 'Copyright (c) 2014-present Sebastian McKenzie and other contributors',
};

const readText = (...path: string[]) => readFileSync(join(...path), 'utf8');

/**
 * Returns a list with the folder of the package that contains the module, or an empty list if there is none. The bundler's own
 * modules have no path, but an id such as "\0@oxc-project+runtime@0.164.0/helpers/typeof.js".
 */
function packageFoldersOf(module: string): string[] {
  const path = module.startsWith('\0') ? MODULES_FOLDER + module.slice(1).replace('+', '/') : module;
  return path.match(/.*node_modules\/(?:@[^/]+\/)?[^/@]+/g) ?? [];
}

function noticeOf(folder: string): string {
  const name = folder.split('node_modules/').at(-1)!;
  const isInstalled = existsSync(folder);
  const { license } = isInstalled ? JSON.parse(readText(folder, 'package.json')) : { license: 'MIT' };
  const files = isInstalled ? readdirSync(folder).filter(file => /licen[cs]e|notice/i.test(file)) : [];
  // Vite's license text also lists the packages inside Vite. Cut them off, because they are not part of the built script.
  const texts = files.map(file => readText(folder, file).split('\n# Licenses of bundled dependencies')[0]);
  if (name in COPYRIGHT_OF_PACKAGES_WITHOUT_LICENSE) {
    const [terms] = /Permission is hereby.*?SOFTWARE\./s.exec(readText(MODULES_FOLDER, 'rolldown/LICENSE'))!;
    texts.push(`${COPYRIGHT_OF_PACKAGES_WITHOUT_LICENSE[name]}\n\n${terms}`);
  }
  return `## ${name} - ${license}\n\n${texts.join('\n')}\n`;
}

/**
 * Writes `licenses.txt` with the licenses of all packages whose code or resources the build contains. If several scripts are
 * built into one folder, share one instance of this plugin.
 */
export function writeLicenseNotices(outDir: string): Plugin {
  const credited = readText(ROOT, 'CREDITS.md').match(/(?<=`)@.+?(?=`)/g)!;
  const folders = new Set(credited.map(name => MODULES_FOLDER + name));
  return {
    name: 'license-notices',
    writeBundle(_, bundle) {
      const modules = Object.values(bundle).flatMap(file => (file.type === 'chunk' ? file.moduleIds : []));
      for (const folder of modules.flatMap(packageFoldersOf)) folders.add(folder);
      writeFileSync(join(outDir, 'licenses.txt'), [...folders].sort().map(noticeOf).join('\n'));
    },
  };
}
