import { readdirSync, readFileSync } from 'node:fs';
import { join, posix } from 'node:path';
import { ROOT } from '../../resources/build/cache.ts';
import type { PackingList } from '../../src/engine/platform/messenger/Packages.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';

export interface GameFile {
  /** The path with which the game requests the file. */
  url: string;
  content: Buffer;
  isMusic?: boolean;
}

/** Kept small, because the player waits for a whole subpackage when the game needs one of its files. */
const SUBPACKAGE_MAX_BYTES = 768 * 1024;
const LOBBY_SOURCE_FOLDER = 'src/game/view/scenes/lobby';
const LOBBY_MUSIC = `${LoadDef.GAME_SOUND}bgm.mp3`;

const withoutEnding = (url: string) => url.replace(/\.\w+$/, '');

/**
 * Returns the path under which the messenger's package stores a file. Its ending must be right, because the messenger chooses a
 * decoder by the ending, but the game requests some files with a wrong one.
 */
function nameWithTrueEnding({ url, content }: GameFile): string {
  // `bundleForMessenger` has already converted the fonts.
  if (url.endsWith('.woff2')) return `${withoutEnding(url)}.ttf`;
  if (!url.startsWith(LoadDef.GAME_SOUND)) return url;
  // Add the new ending to the old one, because the names of two sounds can differ in their ending only.
  const ending = content.toString('latin1', 0, 4) === 'RIFF' ? '.wav' : '.mp3';
  return url.endsWith(ending) ? url : url + ending;
}

/** Returns the paths, without endings, of all skeleton animations that the lobby's code mentions. */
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

/**
 * Returns the subpackage of each file. A folder becomes one subpackage, or several if it is large. A skeleton and its picture
 * stay together.
 */
function assignByFolder(files: GameFile[]): Map<string, string> {
  const subpackages = new Map<string, string>();
  const open = new Map<string, { part: number; bytes: number; stem: string }>();
  for (const { url, content } of files.toSorted((a, b) =>
    a.url.localeCompare(b.url, 'en', { numeric: true }),
  )) {
    // Put the backgrounds of all landscapes into one subpackage, because they are small.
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

/**
 * Chooses the subpackage of each file. The main package contains the loading scene, and the subpackage "lobby" the lobby. All
 * other subpackages are loaded when the game first needs them.
 */
export function pack(files: GameFile[]): PackingList {
  const main = new Set([...LoadDef.RES_LOADING, ...LoadDef.RES_FONTS].map(({ url }) => url));
  const lobbyStems = new Set([
    ...LoadDef.RES_GAME.map(({ url }) => withoutEnding(url)),
    ...findLobbySkeletons(),
  ]);
  // Load all sound effects with the lobby, because an effect that arrives late is never played.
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
