import { ask, type MiniGameHost } from './MiniGameHost.ts';
import { RequestLane } from './RequestLane.ts';

interface PackedFile {
  /** None for the main package. */
  subpackage?: string;
  /** Where it differs from the file's address. */
  name?: string;
}

/** By the address that the game asks for. */
export type PackingList = Record<string, PackedFile>;

/** Where a file lies in the built game. */
export const packedPath = (url: string, { subpackage, name = url }: PackedFile): string =>
  subpackage ? `${subpackage}/${name}` : name;

interface Arrival {
  whole: Promise<unknown>;
  /** They hear of every piece. */
  watchers: (() => void)[];
}

/** The game's own files, which the host fetches a subpackage at a time. */
export class Packages {
  private readonly arrivals = new Map<string, Arrival>();

  constructor(
    private readonly host: MiniGameHost,
    private readonly list: PackingList,
    private readonly requests = new RequestLane(),
  ) {}

  /** The path under which the host can open the file from now on. An address that is not ours stays as it is. */
  async open(url: string, came = () => {}): Promise<string> {
    const file = this.list[url];
    if (!file) return url;
    if (file.subpackage) await this.arrivalOf(file.subpackage, came);
    return packedPath(url, file);
  }

  async read(url: string, came?: () => void): Promise<ArrayBuffer> {
    const { host } = this;
    if (!/^(https?:)?\//.test(url)) {
      const filePath = await this.open(url, came);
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

  private arrivalOf(name: string, came: () => void): Promise<unknown> {
    const arrival = this.arrivals.get(name) ?? this.fetch(name);
    arrival.watchers.push(came);
    return arrival.whole;
  }

  private fetch(name: string): Arrival {
    const watchers: Arrival['watchers'] = [];
    const whole = ask(callbacks => {
      const task = this.host.loadSubpackage({ name, ...callbacks });
      task?.onProgressUpdate(() => {
        for (const came of watchers) came();
      });
    });
    const arrival = { whole, watchers };
    this.arrivals.set(name, arrival);
    // The next file of it tries again.
    whole.catch(() => this.arrivals.delete(name));
    return arrival;
  }
}
