import { buffer2String } from '../utils/byteText.ts';

/** Walks through a GIF file. Every read past the end throws. */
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

  /** Two bytes, the low one first. */
  word(): number {
    return this.byte() | (this.byte() << 8);
  }

  /** The colour table that a descriptor's packed byte announces, if it announces one. */
  palette(packed: number): Uint8Array | undefined {
    return packed & 0x80 ? this.bytes(3 << ((packed & 7) + 1)) : undefined;
  }

  /** All sub-blocks up to their terminator, joined, one character for each byte. */
  subBlocks(): string {
    let data = '';
    for (let length = this.byte(); length; length = this.byte()) data += buffer2String(this.bytes(length));
    return data;
  }
}
