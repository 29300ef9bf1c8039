import { ask, type MiniGameHost } from './MiniGameHost.ts';
import { RequestLane } from './RequestLane.ts';

interface PackedFile {
  /** Undefined for files of the main package. */
  subpackage?: string;
  /** The file's name in its package, if it differs from its address. */
  name?: string;
}

/** The package of each file, by the address that the game uses. */
export type PackingList = Record<string, PackedFile>;

export const pathInBuiltGame = (url: string, { subpackage, name = url }: PackedFile): string =>
  subpackage ? `${subpackage}/${name}` : name;

interface PackageLoad {
  finished: Promise<unknown>;
  /** Run each time a part of the package has arrived. */
  progressListeners: (() => void)[];
}

/** Opens the game's own files. The host loads them in subpackages. */
export class Packages {
  private readonly packageLoads = new Map<string, PackageLoad>();

  constructor(
    private readonly host: MiniGameHost,
    private readonly list: PackingList,
    private readonly requests = new RequestLane(),
  ) {}

  /**
   * Loads the file's subpackage, and returns the path by which the host can open the file. If the file isn't in the packing
   * list, returns its address unchanged.
   */
  async open(url: string, onProgress = () => {}): Promise<string> {
    const file = this.list[url];
    if (!file) return url;
    if (file.subpackage) await this.loadPackage(file.subpackage, onProgress);
    return pathInBuiltGame(url, file);
  }

  async read(url: string, onProgress?: () => void): Promise<ArrayBuffer> {
    const { host } = this;
    if (!/^(https?:)?\//.test(url)) {
      const filePath = await this.open(url, onProgress);
      const files = host.getFileSystemManager();
      return (await ask<{ data: ArrayBuffer }>(callbacks => files.readFile({ filePath, ...callbacks }))).data;
    }
    const { statusCode, data } = await ask<{ statusCode: number; data: unknown }>(callbacks =>
      this.requests.send(host, {
        url,
        method: 'GET',
        dataType: 'bytes',
        responseType: 'arraybuffer',
        ...callbacks,
      }),
    );
    if (statusCode !== 200) throw new Error(`${url}: status ${statusCode}`);
    return data as ArrayBuffer;
  }

  private loadPackage(name: string, onProgress: () => void): Promise<unknown> {
    const packageLoad = this.packageLoads.get(name) ?? this.startLoading(name);
    packageLoad.progressListeners.push(onProgress);
    return packageLoad.finished;
  }

  private startLoading(name: string): PackageLoad {
    const progressListeners: PackageLoad['progressListeners'] = [];
    const finished = ask(callbacks => {
      const task = this.host.loadSubpackage({ name, ...callbacks });
      task?.onProgressUpdate(() => {
        for (const onProgress of progressListeners) onProgress();
      });
    });
    const packageLoad = { finished, progressListeners };
    this.packageLoads.set(name, packageLoad);
    // Forget a failed load, so that the next file of this package loads the package again.
    finished.catch(() => this.packageLoads.delete(name));
    return packageLoad;
  }
}
