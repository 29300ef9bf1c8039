import type { Timers } from './timers.ts';

interface PageRequest {
  status: number;
  responseText: string;
  onloadend: (() => void) | null;
  open(method: string, url: string): void;
  send(body?: string): void;
}

interface Page extends Timers {
  Date: DateConstructor;
  XMLHttpRequest: new () => PageRequest;
  console: { info(line: string): void };
  localStorage: { getItem(key: string): string | null; setItem(key: string, text: string): void };
  navigator: { platform: string };
}

/** The bare web page. Only for when no engine runs: otherwise time, storage, requests and the log are the engine's. */
export const page = () => globalThis as unknown as Page;
