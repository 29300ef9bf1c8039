/*
 * Answers the game's calls for storage, files and the network. Storage goes to the phone's
 * hardware, and files that the game creates become entries of `host.files`, while `readFile` reads
 * through `host.readFile` instead. Requests and subpackage loads first check `host.networkType`.
 * Calls with callbacks go through `answer`, which turns a thrown refusal into `fail`; the
 * functions ending in `Sync` throw straight to the game.
 */
import type {
  Callbacks,
  HostFileSystem,
  HostRequest,
} from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { MessengerApi } from '../../src/libs/other/tovik/index.ts';
import { answer, refuse, Signal } from './answers.ts';
import type { Messenger } from './Messenger.ts';

/**
 * `host.files` starts with this folder, because `addEntry` refuses a path whose parent folder
 * doesn't exist.
 */
export const USER_FOLDER = 'wxfile://usr';
/** The time-out that the build writes into `game.json`. */
const REQUEST_TIMEOUT_MS = 10_000;
const MAX_REQUESTS = 10;

const utf8 = new TextDecoder();
const copyOf = structuredClone;

function fileSystem(files: Messenger['files']): Omit<HostFileSystem, 'readFile'> {
  // Refuses if the path is missing or is of the other kind. The value null marks a folder.
  const requireEntry = (path: string, isFolder: boolean) => {
    if (!files.has(path) || (files.get(path) === null) !== isFolder) refuse(`no such entry: ${path}`);
  };
  const addEntry = (path: string, content: string | null) => {
    requireEntry(path.slice(0, path.lastIndexOf('/')), true);
    files.set(path, content);
  };
  // Finds entries at any depth. The slash keeps the folder `a` from matching its neighbour `ab`.
  const below = (folder: string) => [...files.keys()].filter(path => path.startsWith(`${folder}/`));
  return {
    statSync: path => {
      // Passes the entry's own kind, so that this refuses only missing paths.
      requireEntry(path, files.get(path) === null);
      return { isDirectory: () => files.get(path) === null };
    },
    mkdirSync: path => addEntry(path, null),
    rmdirSync: path => {
      requireEntry(path, true);
      for (const entry of [path, ...below(path)]) files.delete(entry);
    },
    readdirSync: folder => below(folder).map(path => path.slice(folder.length + 1)),
    unlinkSync: path => {
      requireEntry(path, false);
      files.delete(path);
    },
    writeFileSync: addEntry,
    // The temporary path itself becomes the file's text. Nothing is read from it.
    saveFileSync: (tempPath, path) => addEntry(path, tempPath),
  };
}

function replyData(bytes: ArrayBuffer, { dataType = 'json', responseType }: HostRequest): unknown {
  if (responseType === 'arraybuffer') return bytes;
  const text = utf8.decode(bytes);
  // A reply that isn't valid JSON, such as an HTML error page, reaches the game as text instead of
  // failing the request.
  try {
    return dataType === 'json' ? JSON.parse(text) : text;
  } catch {
    return text;
  }
}

/** Simulates the messenger's functions for storage, files and the network. */
export function dataCalls(host: Messenger) {
  const { hardware } = host;
  const { storage } = hardware;
  const requireNetwork = () => host.networkType !== 'none' || refuse('no network');
  let requests = 0;

  function request(call: HostRequest) {
    const { method, url, header: headers, data } = call;
    const body = data === undefined || typeof data === 'string' ? data : JSON.stringify(data);
    let giveUp = (_reason: string) => {};
    const givenUp = new Promise<never>((_, reject) => {
      giveUp = reason => reject(new Error(reason));
    });
    // The timer is never cancelled. If the request was refused before the race below, nothing else
    // would handle this rejection.
    givenUp.catch(() => {});
    host.later(REQUEST_TIMEOUT_MS, () => giveUp('timeout'));
    // Counted at the call, before any work runs, so the eleventh request fails while ten are open.
    // It counts too until its own failure, when `finally` lowers the number again.
    const isTooMany = ++requests > MAX_REQUESTS;
    if (isTooMany) host.complain(`request:fail more than ${MAX_REQUESTS} at once`);
    const send = async () => {
      if (isTooMany) refuse('too many at once');
      requireNetwork();
      // A time-out or `abort` only ends the waiting. The hardware still finishes sending, and its
      // reply is ignored.
      const { status, bytes } = await Promise.race([hardware.send({ method, url, headers, body }), givenUp]);
      return { statusCode: status, data: replyData(bytes, call) };
    };
    answer(call, () => send().finally(() => requests--));
    return { abort: () => giveUp('abort') };
  }

  const downloadFile: MessengerApi['downloadFile'] = call =>
    answer(call, () => ({ statusCode: host.downloadStatus, tempFilePath: `copy of ${call.url}` }));
  const getNetworkType: MessengerApi['getNetworkType'] = call =>
    answer(call, () => ({ networkType: host.networkType }));

  return {
    env: { USER_DATA_PATH: USER_FOLDER },
    // Values are copied on reading and writing, so that the game can't change stored data through
    // an object that it still holds.
    getStorageSync: (key: string) => copyOf(storage.get(key) ?? ''),
    setStorageSync: (key: string, value: unknown) => void storage.set(key, copyOf(value)),
    setStorage: (call: { key: string; data: unknown } & Callbacks) =>
      answer(call, () => void storage.set(call.key, copyOf(call.data))),
    removeStorageSync: (key: string) => void storage.delete(key),
    clearStorageSync: () => storage.clear(),

    getFileSystemManager: () => ({
      ...fileSystem(host.files),
      readFile: (call: { filePath: string } & Callbacks<{ data: ArrayBuffer }>) =>
        answer(call, async () => ({ data: await host.readFile(call.filePath) })),
    }),
    loadSubpackage(call: { name: string } & Callbacks) {
      const progress = new Signal();
      answer(call, () => {
        // Comes before the counter, so that a load without a network doesn't use up one of the
        // `packageFailures`.
        requireNetwork();
        if (host.packageFailures-- > 0) refuse('download package');
        progress.send();
        // From now on, `host.readFile` accepts paths in this folder.
        host.missingSubpackages.delete(call.name);
      });
      return { onProgressUpdate: progress.on };
    },

    request,
    downloadFile,
    getNetworkType,
    onNetworkStatusChange: host.events.network.on,
  };
}
