export interface ForeignRequest {
  method: 'GET' | 'POST';
  url: string;
  headers?: Record<string, string>;
  body?: string;
}

/** The functions that the SDK needs from every engine other than our own. `SecondEngine` and `ThirdEngine` add more. */
export interface ForeignEngine {
  /** "Android" or "iOS" inside a native shell. */
  os: string;
  localStorage: { getItem(key: string): string | null; setItem(key: string, text: string): void };
}
