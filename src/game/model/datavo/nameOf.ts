/** Returns another player's name, or `visitor` if the backend has sent no name, an empty text or "null". */
export function nameOf(name: unknown, visitor = '游客'): string {
  const text = String(name ?? '');
  return text === '' || text === 'null' ? visitor : text;
}
