const MAX_CODE = 4095;
const MAX_CODE_BITS = 12;

/** Joins codes of different bit lengths into bytes. The lowest bits come first. */
class BitWriter {
  private readonly _bytes: number[] = [];
  private _pending = 0;
  private _pendingBits = 0;

  write(code: number, width: number): void {
    this._pending |= code << this._pendingBits;
    for (this._pendingBits += width; this._pendingBits >= 8; this._pendingBits -= 8) {
      this._bytes.push(this._pending & 0xff);
      this._pending >>>= 8;
    }
  }

  /** Returns all bytes. The last byte is included even if it is still empty. */
  finish(): Uint8Array {
    return Uint8Array.from([...this._bytes, this._pending]);
  }
}

/** LZW compression as GIF files use it. Works on plain data, without the file's division into blocks. */
export class lzw {
  static checkCodeSize(minCodeSize: number): void {
    if (minCodeSize >= MAX_CODE_BITS) throw new Error(`Invalid LZW code size ${minCodeSize}.`);
  }

  static encode(indices: ArrayLike<number>, minCodeSize: number): Uint8Array {
    lzw.checkCodeSize(minCodeSize);
    const clear = 1 << minCodeSize;
    const end = clear + 1;
    const out = new BitWriter();
    /** Codes of known pixel sequences. The key combines the code of a shorter sequence with the next pixel. */
    const table = new Map<number, number>();
    let width = minCodeSize + 1;
    let nextCode = end + 1;
    const takeCode = () => {
      if (nextCode === 1 << width && width < MAX_CODE_BITS) width++;
      return nextCode++;
    };

    out.write(clear, width);
    let current = indices[0];
    for (let at = 1; at < indices.length; at++) {
      const extended = (current << MAX_CODE_BITS) | indices[at];
      const known = table.get(extended);
      if (known !== undefined) {
        current = known;
        continue;
      }
      out.write(current, width);
      current = indices[at];
      if (nextCode <= MAX_CODE) table.set(extended, takeCode());
      else {
        out.write(clear, width);
        table.clear();
        width = minCodeSize + 1;
        nextCode = end + 1;
      }
    }
    if (indices.length) {
      out.write(current, width);
      // The decoder adds a table entry even after this last code, which can make the end code one bit longer. So take a code
      // here too.
      takeCode();
    }
    out.write(end, width);
    return out.finish();
  }

  /**
   * Decompresses data in which each character is one byte. Set `limit`, because a few bytes can expand to millions of pixels.
   */
  static decode(minCodeSize: number, data: string, limit = Infinity): number[] {
    lzw.checkCodeSize(minCodeSize);
    const clear = 1 << minCodeSize;
    const end = clear + 1;
    const out: number[] = [];
    /** The pixel sequence of each code. Each entry tells where in `out` the sequence already stands. */
    const table: { start: number; length: number }[] = [];
    let previous: (typeof table)[number] | undefined;
    let width = minCodeSize + 1;

    for (let bit = 0; bit + width <= data.length * 8 && out.length < limit; ) {
      const byteAt = (offset: number) => data.charCodeAt((bit >> 3) + offset) << (8 * offset);
      const code = ((byteAt(0) | byteAt(1) | byteAt(2)) >> (bit & 7)) & ((1 << width) - 1);
      bit += width;
      if (code === end) break;
      if (code === clear) {
        table.length = 0;
        previous = undefined;
        width = minCodeSize + 1;
        continue;
      }
      // The new code stands for the previous sequence and one more pixel, which the lines below add to `out`.
      if (previous && end + 1 + table.length <= MAX_CODE)
        table.push({ ...previous, length: previous.length + 1 });
      const start = out.length;
      const entry = table[code - end - 1];
      if (code < clear) out.push(code);
      else if (entry) for (let at = 0; at < entry.length; at++) out.push(out[entry.start + at]);
      else throw new Error('Invalid LZW code.');
      previous = { start, length: out.length - start };
      if (end + 1 + table.length === 1 << width && width < MAX_CODE_BITS) width++;
    }
    out.length = Math.min(out.length, limit);
    return out;
  }
}
