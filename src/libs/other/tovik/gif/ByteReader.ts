import { buffer2String } from '../utils/byteText.ts';

/** Reads a GIF file step by step. Throws at the end of the file. */
export class ByteReader {
  position = 0;

  constructor(private readonly _file: Uint8Array) {}

  get isAtEnd(): boolean {
    return this.position >= this._file.length;
  }

  bytes(count: number): Uint8Array {
    if (this.position + count > this._file.length) throw new RangeError('The file ends too early.');
    this.position += count;
    return this._file.subarray(this.position - count, this.position);
  }

  byte(): number {
    return this.bytes(1)[0];
  }

  word(): number {
    return this.byte() | (this.byte() << 8);
  }

  /**
   * Reads the colour table that follows a descriptor. Returns undefined if `packed`, the descriptor's flags, says that there is
   * none.
   */
  palette(packed: number): Uint8Array | undefined {
    return packed & 0x80 ? this.bytes(3 << ((packed & 7) + 1)) : undefined;
  }

  /** Reads all data blocks up to the end mark and joins them. Each character of the result is one byte. */
  subBlocks(): string {
    let data = '';
    for (let length = this.byte(); length; length = this.byte()) data += buffer2String(this.bytes(length));
    return data;
  }
}
