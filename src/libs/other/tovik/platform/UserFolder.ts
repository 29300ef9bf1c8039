import { log } from '../log.ts';
import type { MessengerApi } from './MessengerApi.ts';
import { ask } from './messenger.ts';

const SECURE = /^https:\/\//i;

/** What the SDK keeps in the user data folder of a messenger. */
export class UserFolder {
  /** The addresses that are being downloaded. */
  readonly downloadQueue: string[] = [];

  constructor(
    private readonly host: () => MessengerApi,
    private readonly textFolder: string,
    private readonly makesRecursively = false,
  ) {}

  private get files() {
    return this.host().getFileSystemManager();
  }

  /** Makes every folder of a path below the user data folder, in place of any file that stands in the way. */
  mkdirRecursiveSync(path: string): string {
    let folder = this.host().env.USER_DATA_PATH;
    const below = path.startsWith(folder) ? path.slice(folder.length) : path;
    for (const name of below.split('/').filter(Boolean)) {
      folder += `/${name}`;
      const kind = this.kindOf(folder);
      if (kind === 'file') this.files.unlinkSync(folder);
      if (kind !== 'folder') this.files.mkdirSync(folder, this.makesRecursively);
    }
    return folder;
  }

  /** Stores a text once. It replaces the file whose name has the same part before the "_": its older version. */
  writeFile(name: string, content: string): string {
    if (!name || !content || /[/\\]|\.\./.test(name)) return '';
    try {
      const folder = this.mkdirRecursiveSync(this.textFolder);
      const path = `${folder}/${name}`;
      if (this.kindOf(path)) return path;
      const group = `${name.split('_')[0]}_`;
      const older = this.files.readdirSync(folder).find(other => other.startsWith(group));
      if (older) this.files.unlinkSync(`${folder}/${older}`);
      this.files.writeFileSync(path, content, 'utf8');
      return path;
    } catch (error) {
      log('write file fail. filename:', name, ' error:', error);
      return '';
    }
  }

  /** The local copy of a picture, or its address while the copy is made for the next time. */
  async getCacheRes(url: string, wait: boolean): Promise<string> {
    const path = this.copyPathOf(url);
    if (!path) return url;
    if (this.kindOf(path) === 'file') return path;
    if (this.downloadQueue.includes(url)) return url;
    const copy = this.download(url, path);
    return wait ? copy : url;
  }

  private kindOf(path: string): 'file' | 'folder' | undefined {
    try {
      return this.files.statSync(path).isDirectory() ? 'folder' : 'file';
    } catch {
      return undefined;
    }
  }

  /** Addresses come from downloaded lists, so one that would name a folder or climb out of ours gets no copy. */
  private copyPathOf(url: string): string | undefined {
    if (!SECURE.test(url)) return undefined;
    const place = url.replace(SECURE, '');
    const segments = place.split(/[/\\]/);
    if (segments.length < 2 || segments.some(segment => /^\.{0,2}$/.test(segment))) return undefined;
    return `${this.host().env.USER_DATA_PATH}/tovik/${place}`;
  }

  private async download(url: string, path: string): Promise<string> {
    const { downloadQueue } = this;
    downloadQueue.push(url);
    try {
      if (this.kindOf(path) === 'folder') this.files.rmdirSync(path, true);
      const { statusCode, tempFilePath } = await ask<{ statusCode: number; tempFilePath: string }>(
        callbacks => this.host().downloadFile({ url, ...callbacks }),
      );
      if (statusCode !== 200) return url;
      this.mkdirRecursiveSync(path.slice(0, path.lastIndexOf('/')));
      this.files.saveFileSync(tempFilePath, path);
      return path;
    } catch {
      return url;
    } finally {
      downloadQueue.splice(downloadQueue.indexOf(url), 1);
    }
  }
}
