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

/** The browser's own functions. Use them only when our engine isn't running. */
export const page = () => globalThis as unknown as Page;
