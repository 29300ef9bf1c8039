import { log } from '../log.ts';
import { ask, wx } from './messenger.ts';

const SECURE = /^https:\/\//i;

/** The addresses that are being downloaded. */
export const downloadQueue: string[] = [];

const files = () => wx().getFileSystemManager();

function kindOf(path: string): 'file' | 'folder' | undefined {
  try {
    return files().statSync(path).isDirectory() ? 'folder' : 'file';
  } catch {
    return undefined;
  }
}

/** Makes every folder of a path below the user data folder, in place of any file that stands in the way. */
export function mkdirRecursiveSync(path: string): string {
  let folder = wx().env.USER_DATA_PATH;
  const below = path.startsWith(folder) ? path.slice(folder.length) : path;
  for (const name of below.split('/').filter(Boolean)) {
    folder += `/${name}`;
    const kind = kindOf(folder);
    if (kind === 'file') files().unlinkSync(folder);
    if (kind !== 'folder') files().mkdirSync(folder);
  }
  return folder;
}

/** Stores a text once. It replaces the file whose name has the same part before the "_": its older version. */
export function writeFile(name: string, content: string): string {
  if (!name || !content || /[/\\]|\.\./.test(name)) return '';
  try {
    const folder = mkdirRecursiveSync('tovikadwx');
    const path = `${folder}/${name}`;
    if (kindOf(path)) return path;
    const group = `${name.split('_')[0]}_`;
    const older = files()
      .readdirSync(folder)
      .find(other => other.startsWith(group));
    if (older) files().unlinkSync(`${folder}/${older}`);
    files().writeFileSync(path, content, 'utf8');
    return path;
  } catch (error) {
    log('write file fail. filename:', name, ' error:', error);
    return '';
  }
}

/** Addresses come from downloaded lists, so one that would name a folder or climb out of ours gets no copy. */
function copyPathOf(url: string): string | undefined {
  if (!SECURE.test(url)) return undefined;
  const place = url.replace(SECURE, '');
  const segments = place.split(/[/\\]/);
  if (segments.length < 2 || segments.some(segment => /^\.{0,2}$/.test(segment))) return undefined;
  return `${wx().env.USER_DATA_PATH}/tovik/${place}`;
}

async function download(url: string, path: string): Promise<string> {
  downloadQueue.push(url);
  try {
    if (kindOf(path) === 'folder') files().rmdirSync(path, true);
    const { statusCode, tempFilePath } = await ask<{ statusCode: number; tempFilePath: string }>(callbacks =>
      wx().downloadFile({ url, ...callbacks }),
    );
    if (statusCode !== 200) return url;
    mkdirRecursiveSync(path.slice(0, path.lastIndexOf('/')));
    files().saveFileSync(tempFilePath, path);
    return path;
  } catch {
    return url;
  } finally {
    downloadQueue.splice(downloadQueue.indexOf(url), 1);
  }
}

/** The local copy of a picture, or its address while the copy is made for the next time. */
export async function getCacheRes(url: string, wait: boolean): Promise<string> {
  const path = copyPathOf(url);
  if (!path) return url;
  if (kindOf(path) === 'file') return path;
  if (downloadQueue.includes(url)) return url;
  const copy = download(url, path);
  return wait ? copy : url;
}
