import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Store } from './store.ts';

interface PlayerFile {
  openid: string;
  record: unknown;
}

/** Stores each player's record in its own file, so that players survive a restart of the development server. */
export class FolderStore implements Store {
  constructor(private readonly folder: string) {}

  get(openid: string): string | undefined {
    const file = this.read(this.pathOf(openid));
    return file && JSON.stringify(file.record);
  }

  set(openid: string, record: string): void {
    const path = this.pathOf(openid);
    const draft = `${path}.${process.pid}`;
    mkdirSync(this.folder, { recursive: true });
    // Write a temporary file, then rename it. Otherwise, another server that uses the same folder could read half a file.
    writeFileSync(draft, JSON.stringify({ openid, record: JSON.parse(record) }, null, 2));
    renameSync(draft, path);
  }

  delete(openid: string): void {
    rmSync(this.pathOf(openid), { force: true });
  }

  keys(): string[] {
    if (!existsSync(this.folder)) return [];
    const names = readdirSync(this.folder).filter(name => name.endsWith('.json'));
    return names.flatMap(name => this.read(join(this.folder, name))?.openid ?? []);
  }

  /** Names the file after a hash of the openid. The openid comes from a request, so it could contain "../". */
  private pathOf(openid: string): string {
    return join(this.folder, `${createHash('sha256').update(openid).digest('hex').slice(0, 32)}.json`);
  }

  private read(path: string): PlayerFile | undefined {
    return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')) : undefined;
  }
}
