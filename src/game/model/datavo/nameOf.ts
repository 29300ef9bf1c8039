/** Another player's name. The messenger tells none, and the backend keeps that as an empty text or as "null". */
export function nameOf(name: unknown, visitor = '游客'): string {
  const text = String(name ?? '');
  return text === '' || text === 'null' ? visitor : text;
}
