import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { normalizePath, type Plugin } from 'vite';
import { ROOT } from '../resources/build/cache.ts';

const MODULES = normalizePath(join(ROOT, 'node_modules/'));
/** Theirs is the MIT License, but they are installed without it, or not at all: the second comes within the bundler. */
const WITHOUT_TEXT: Record<string, string> = {
  '@iconify-json/fluent-emoji': 'Copyright (c) Microsoft Corporation.',
  '@oxc-project/runtime': 'Copyright (c) 2014-present Sebastian McKenzie and other contributors',
};

const read = (...path: string[]) => readFileSync(join(...path), 'utf8');

/** The bundler's own modules have no path, but a mark and their package: "\0@oxc-project+runtime@0.164.0/helpers/typeof.js". */
function folderOf(module: string): string[] {
  const path = module.startsWith('\0') ? MODULES + module.slice(1).replace('+', '/') : module;
  return path.match(/.*node_modules\/(?:@[^/]+\/)?[^/@]+/g) ?? [];
}

function noticeOf(folder: string): string {
  const name = folder.split('node_modules/').at(-1)!;
  const isInstalled = existsSync(folder);
  const { license } = isInstalled ? JSON.parse(read(folder, 'package.json')) : { license: 'MIT' };
  const files = isInstalled ? readdirSync(folder).filter(file => /licen[cs]e|notice/i.test(file)) : [];
  // The build tool's goes on with those of its own parts, which are not in the script.
  const texts = files.map(file => read(folder, file).split('\n# Licenses of bundled dependencies')[0]);
  if (name in WITHOUT_TEXT) {
    const [terms] = /Permission is hereby.*?SOFTWARE\./s.exec(read(MODULES, 'rolldown/LICENSE'))!;
    texts.push(`${WITHOUT_TEXT[name]}\n\n${terms}`);
  }
  return `## ${name} - ${license}\n\n${texts.join('\n')}\n`;
}

/**
 * Writes into the folder, as `licenses.txt`, the notices of all that others have made of its scripts and resources. Where
 * several scripts are built for one folder, all builds need the same plugin.
 */
export function notices(outDir: string): Plugin {
  const credited = read(ROOT, 'CREDITS.md').match(/(?<=`)@.+?(?=`)/g)!;
  const folders = new Set(credited.map(name => MODULES + name));
  return {
    name: 'notices',
    writeBundle(_, bundle) {
      const modules = Object.values(bundle).flatMap(file => (file.type === 'chunk' ? file.moduleIds : []));
      for (const folder of modules.flatMap(folderOf)) folders.add(folder);
      writeFileSync(join(outDir, 'licenses.txt'), [...folders].sort().map(noticeOf).join('\n'));
    },
  };
}
