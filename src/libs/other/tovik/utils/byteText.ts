// Don't import anything here. Otherwise the GIF worker's script would contain the whole engine.

/** Converts text to bytes. Each character becomes one byte, so only its low eight bits are kept. */
export function string2Buffer(text: string): ArrayBuffer {
  return Uint8Array.from({ length: text.length }, (_, index) => text.charCodeAt(index)).buffer;
}

export function buffer2String(buffer: ArrayBuffer | Uint8Array): string {
  return Array.from(new Uint8Array(buffer), byte => String.fromCharCode(byte)).join('');
}
