import { readdirSync, realpathSync } from 'node:fs';
import { join } from 'node:path';
import { normalizePath, type Plugin, parseAst } from 'vite';
import { ROOT } from '../resources/build/cache.ts';

interface SyntaxNode {
  type: string;
  start: number;
  end: number;
  name: string;
  key?: SyntaxNode;
  body: SyntaxNode[];
}

/** The new name of each private member, by its name in the source. */
type NewNames = Record<string, string>;

/**
 * Replaces private members by ordinary ones. Old web views don't support private members, and the compiler's own replacement is
 * slow. The new names differ for each class, so a subclass never overwrites a member of its base class.
 */
export function replacePrivateMembers(): Plugin {
  const files = listSourceFiles();
  let [file, classes] = [0, 0];

  /** Finds all private names in a part of the syntax tree. Yields the place of each, and its new name. */
  function* findPrivateNames(
    part: SyntaxNode,
    members: NewNames,
  ): Generator<[place: SyntaxNode, name: string]> {
    if (part.type === 'PrivateIdentifier') yield [part, members[part.name]];
    if (part.type === 'ClassBody') {
      const own = part.body.flatMap(({ key }) => (key?.type === 'PrivateIdentifier' ? key.name : []));
      const mark = '$'.repeat(++classes) + file;
      members = { ...members, ...Object.fromEntries(own.map(name => [name, mark + name])) };
    }
    for (const [role, child] of Object.entries(part)) {
      // Replace `#name in object` by `'newName' in object`, because ordinary members are looked up by a string.
      if (role === 'left' && child.type === 'PrivateIdentifier') yield [child, `'${members[child.name]}'`];
      else if (child && typeof child === 'object') yield* findPrivateNames(child, members);
    }
  }

  return {
    name: 'plain-members',
    enforce: 'pre',
    transform: {
      filter: { id: /\.ts$/, code: /\.#/ },
      handler(code, id) {
        if (!files.includes(id)) files.push(id);
        [file, classes] = [files.indexOf(id), 0];
        let [plain, from] = ['', 0];
        const program = parseAst(code, { lang: 'ts' }) as unknown as SyntaxNode;
        for (const [{ start, end }, name] of findPrivateNames(program, {})) {
          plain += code.slice(from, start) + name;
          from = end;
        }
        return { code: plain + code.slice(from), map: null };
      },
    },
  };
}

function listSourceFiles(): string[] {
  const listed = ['hosts', 'src'].flatMap(folder => {
    const home = join(realpathSync(ROOT), folder);
    return readdirSync(home, { recursive: true, encoding: 'utf8' }).map(name =>
      normalizePath(join(home, name)),
    );
  });
  return listed.filter(name => name.endsWith('.ts')).sort();
}
