export function nameOf(name: unknown, visitor = '游客'): string {
  const text = String(name ?? '');
  // The backend sends the text "null" for a player without a name.
  return text === '' || text === 'null' ? visitor : text;
}
