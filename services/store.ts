/** Stores the players' records as JSON texts, by openid. */
export interface Store {
  get(openid: string): string | undefined;
  set(openid: string, record: string): void;
  delete(openid: string): void;
  keys(): Iterable<string>;
}

export const memoryStore = (): Store => new Map<string, string>();
