export const namesIn = (text: string): string[] => text.trim().split(/\s+/);

/** Turns `{ 'value value': 'name name' }` round, so that a table says each value once. */
export function byName(table: Record<string, string>): Map<string, string[]> {
  return new Map(
    Object.entries(table).flatMap(([values, names]) =>
      namesIn(names).map(name => [name, values.split(' ')] as const),
    ),
  );
}
