// Without any import: the GIF worker's script must not bring the engine along.

/** One byte for each character: the low eight bits of its code. */
export function string2Buffer(text: string): ArrayBuffer {
  return Uint8Array.from({ length: text.length }, (_, index) => text.charCodeAt(index)).buffer;
}

export function buffer2String(buffer: ArrayBuffer | Uint8Array): string {
  return Array.from(new Uint8Array(buffer), byte => String.fromCharCode(byte)).join('');
}
