// The game only needs to know that name and identity number were given, so it never keeps them readable.

export function maskName(name: string): string {
  return [...name].map((letter, index) => (index === 0 ? letter : '*')).join('');
}

export function maskCode(code: string): string {
  return code.slice(-2).padStart(code.length, '*');
}

/** For a record's text that can no longer be parsed, and may end in the middle of a value. */
export function maskInText(text: string): string {
  return text
    .replace(/("realName":")([^"]*)/, (_, key: string, name: string) => key + maskName(name))
    .replace(/("realCode":")([^"]*)/, (_, key: string, code: string) => key + maskCode(code));
}
