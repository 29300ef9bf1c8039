export interface ForeignRequest {
  method: 'GET' | 'POST';
  url: string;
  headers?: Record<string, string>;
  body?: string;
}

/** What both of the other engines that the SDK serves must offer. */
export interface ForeignEngine {
  /** "Android" and "iOS" inside a shell. */
  os: string;
  localStorage: { getItem(key: string): string | null; setItem(key: string, text: string): void };
}
