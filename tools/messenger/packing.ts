import { readdirSync, readFileSync } from 'node:fs';
import { join, posix } from 'node:path';
import { ROOT } from '../../resources/build/cache.ts';
import type { PackingList } from '../../src/engine/platform/messenger/Packages.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';

export interface GameFile {
  /** As the game asks for it. */
  url: string;
  content: Buffer;
  isMusic?: boolean;
}

/** A player waits for a whole subpackage when he needs one file of it. */
const SUBPACKAGE_MAX_BYTES = 768 * 1024;
const LOBBY_SOURCE_FOLDER = 'src/game/view/scenes/lobby';
const LOBBY_MUSIC = `${LoadDef.GAME_SOUND}bgm.mp3`;

const withoutEnding = (url: string) => url.replace(/\.\w+$/, '');

/** The host picks a decoder by the ending, and ours are those that the game has always asked for. */
function nameWithTrueEnding({ url, content }: GameFile): string {
  if (url.endsWith('.woff2')) return `${withoutEnding(url)}.ttf`;
  if (!url.startsWith(LoadDef.GAME_SOUND)) return url;
  // The old ending stays in the name: two sounds may differ in nothing else.
  const ending = content.toString('latin1', 0, 4) === 'RIFF' ? '.wav' : '.mp3';
  return url.endsWith(ending) ? url : url + ending;
}

/** The skeletons that the lobby's code names, without their endings. */
function findLobbySkeletons(): string[] {
  const folder = join(ROOT, LOBBY_SOURCE_FOLDER);
  const sources = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file =>
    file.endsWith('.ts'),
  );
  const code = sources.map(file => readFileSync(join(folder, file), 'utf8')).join();
  const named = new Set(code.match(/(?<=LoadDef\.)\w+/g));
  return Object.entries(LoadDef).flatMap(([name, url]) =>
    named.has(name) && typeof url === 'string' && url.endsWith('.sk') ? withoutEnding(url) : [],
  );
}

/** A folder is one subpackage, or several when it is large. A skeleton stays with its picture. */
function assignByFolder(files: GameFile[]): Map<string, string> {
  const subpackages = new Map<string, string>();
  const open = new Map<string, { part: number; bytes: number; stem: string }>();
  for (const { url, content } of files.toSorted((a, b) =>
    a.url.localeCompare(b.url, 'en', { numeric: true }),
  )) {
    // The scenery of all landscapes is small, and shares one.
    const folder = posix
      .dirname(url)
      .split('/')
      .slice(1, 3)
      .join('-')
      .replace(/-bg\w+$/, '-bg');
    const pack = open.get(folder) ?? { part: 1, bytes: 0, stem: withoutEnding(url) };
    if (pack.stem !== withoutEnding(url) && pack.bytes + content.length > SUBPACKAGE_MAX_BYTES) {
      pack.part++;
      pack.bytes = 0;
    }
    open.set(folder, { ...pack, bytes: pack.bytes + content.length, stem: withoutEnding(url) });
    subpackages.set(url, `${folder}-${pack.part}`);
  }
  return subpackages;
}

/** The main package shows the loading scene, "lobby" brings the lobby, and the rest comes when it is first used. */
export function pack(files: GameFile[]): PackingList {
  const main = new Set([...LoadDef.RES_LOADING, ...LoadDef.RES_FONTS].map(({ url }) => url));
  const lobbyStems = new Set([
    ...LoadDef.RES_GAME.map(({ url }) => withoutEnding(url)),
    ...findLobbySkeletons(),
  ]);
  // An effect that came late would not be played at all.
  const isForLobby = ({ url, isMusic }: GameFile) =>
    lobbyStems.has(withoutEnding(url)) ||
    url === LOBBY_MUSIC ||
    (url.startsWith(LoadDef.GAME_SOUND) && !isMusic);
  const later = assignByFolder(files.filter(file => !main.has(file.url) && !isForLobby(file)));

  return Object.fromEntries(
    files.map(file => {
      const subpackage = main.has(file.url) ? undefined : (later.get(file.url) ?? 'lobby');
      const name = nameWithTrueEnding(file);
      return [file.url, { subpackage, name: name === file.url ? undefined : name }];
    }),
  );
}
