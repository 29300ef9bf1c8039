// The game only needs to know that the player has entered a name and an identity number. So it stores both masked.

export function maskName(name: string): string {
  return [...name].map((letter, index) => (index === 0 ? letter : '*')).join('');
}

export function maskCode(code: string): string {
  return code.slice(-2).padStart(code.length, '*');
}

/** Masks name and identity number in the text of a damaged record, which can't be parsed. */
export function maskRecordText(text: string): string {
  return text
    .replace(/("realName":")([^"]*)/, (_, key: string, name: string) => key + maskName(name))
    .replace(/("realCode":")([^"]*)/, (_, key: string, code: string) => key + maskCode(code));
}
