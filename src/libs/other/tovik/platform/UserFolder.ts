import { log } from '../log.ts';
import type { MessengerApi } from './MessengerApi.ts';
import { ask } from './messenger.ts';

const HTTPS_PREFIX = /^https:\/\//i;

/** The files that the SDK stores in the messenger's user folder. */
export class UserFolder {
  /** The addresses of all running downloads. */
  readonly downloadQueue: string[] = [];

  constructor(
    private readonly _host: () => MessengerApi,
    private readonly _textFolder: string,
    private readonly _makesRecursively = false,
  ) {}

  private get _files() {
    return this._host().getFileSystemManager();
  }

  /** Creates all folders of a path in the user folder. Deletes files that have the name of a needed folder. */
  mkdirRecursiveSync(path: string): string {
    let folder = this._host().env.USER_DATA_PATH;
    const below = path.startsWith(folder) ? path.slice(folder.length) : path;
    for (const name of below.split('/').filter(Boolean)) {
      folder += `/${name}`;
      const kind = this._kindOf(folder);
      if (kind === 'file') this._files.unlinkSync(folder);
      if (kind !== 'folder') this._files.mkdirSync(folder, this._makesRecursively);
    }
    return folder;
  }

  /** Stores a text file, unless it already exists. Deletes the older version, which has the same name up to the "_". */
  writeFile(name: string, content: string): string {
    if (!name || !content || /[/\\]|\.\./.test(name)) return '';
    try {
      const folder = this.mkdirRecursiveSync(this._textFolder);
      const path = `${folder}/${name}`;
      if (this._kindOf(path)) return path;
      const group = `${name.split('_')[0]}_`;
      const older = this._files.readdirSync(folder).find(other => other.startsWith(group));
      if (older) this._files.unlinkSync(`${folder}/${older}`);
      this._files.writeFileSync(path, content, 'utf8');
      return path;
    } catch (error) {
      log('write file fail. filename:', name, ' error:', error);
      return '';
    }
  }

  /**
   * Returns the path of the picture's local copy, or `url` if there is none yet. With `wait`, first waits for the download that
   * this call starts.
   */
  async getCacheRes(url: string, wait: boolean): Promise<string> {
    const path = this._safePathForCopy(url);
    if (!path) return url;
    if (this._kindOf(path) === 'file') return path;
    if (this.downloadQueue.includes(url)) return url;
    const copy = this._download(url, path);
    return wait ? copy : url;
  }

  private _kindOf(path: string): 'file' | 'folder' | undefined {
    try {
      return this._files.statSync(path).isDirectory() ? 'folder' : 'file';
    } catch {
      return undefined;
    }
  }

  /** Returns where to store the picture's copy. Returns undefined if the address could lead outside our folder. */
  private _safePathForCopy(url: string): string | undefined {
    if (!HTTPS_PREFIX.test(url)) return undefined;
    const place = url.replace(HTTPS_PREFIX, '');
    const segments = place.split(/[/\\]/);
    if (segments.length < 2 || segments.some(segment => /^\.{0,2}$/.test(segment))) return undefined;
    return `${this._host().env.USER_DATA_PATH}/tovik/${place}`;
  }

  private async _download(url: string, path: string): Promise<string> {
    const { downloadQueue } = this;
    downloadQueue.push(url);
    try {
      if (this._kindOf(path) === 'folder') this._files.rmdirSync(path, true);
      const { statusCode, tempFilePath } = await ask<{ statusCode: number; tempFilePath: string }>(
        callbacks => this._host().downloadFile({ url, ...callbacks }),
      );
      if (statusCode !== 200) return url;
      this.mkdirRecursiveSync(path.slice(0, path.lastIndexOf('/')));
      this._files.saveFileSync(tempFilePath, path);
      return path;
    } catch {
      return url;
    } finally {
      downloadQueue.splice(downloadQueue.indexOf(url), 1);
    }
  }
}
