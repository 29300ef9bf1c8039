import { packJson } from '../../src/engine/codec/zip.ts';
import type { Resource } from '../build/resource.ts';
import { placementsOf } from '../pictures/placements.ts';
import { bindingModule } from './compiler/bindingModule.ts';
import { compilePackages } from './compiler/compilePackages.ts';
import { findDescriptions } from './compiler/findDescriptions.ts';
import { runtimeMembers } from './compiler/runtimeMembers.ts';
import type { Description } from './language/component.ts';

const PACKAGES = ['game', 'loading'] as const;

async function compileAll() {
  const [descriptions, members] = await Promise.all([findDescriptions(), runtimeMembers()]);
  return { descriptions, packages: compilePackages({ descriptions, members, picturesOf: placementsOf }) };
}

/**
 * Returns a module that names the folder of each component. The gallery groups components by these folders, and leaves out the
 * spare components, which are in none.
 */
function foldersModule(descriptions: Description[]): string {
  const folders = descriptions.map(({ name, file }) => [name, file?.match(/^(.+?)\//)?.[1]]);
  const table = JSON.stringify(Object.fromEntries(folders), null, 2);
  return `export const FOLDERS: Record<string, string | undefined> = ${table};\n`;
}

/** Lists the two package files, and for each the module with its generated classes. */
export function resources(): Resource[] {
  let compiling: ReturnType<typeof compileAll> | undefined;
  const compiled = () => {
    compiling ??= compileAll();
    return compiling;
  };
  const folders: Resource = {
    path: 'src/game/view/fui/folders.ts',
    make: async () => foldersModule((await compiled()).descriptions),
  };
  const packages = PACKAGES.flatMap((name): Resource[] => [
    {
      path: `res/fui/${name}.obj`,
      make: async () => packJson((await compiled()).packages[name]),
    },
    {
      path: `src/game/view/fui/${name}.ts`,
      make: async () => {
        const { descriptions, packages } = await compiled();
        return bindingModule(packages[name], descriptions);
      },
    },
  ]);
  return [...packages, folders];
}
