import { lzw } from './lzw.ts';

export const IMAGE_DESCRIPTOR = 0x2c;
export const TRAILER = 0x3b;
const LONGEST_SUB_BLOCK = 255;
const SMALLEST_CODE_SIZE = 2;

const word = (value: number) => [value & 0xff, value >> 8];

/** Creates a GIF file with a single picture. `header` is the start of the original file, with its size and colour table. */
export function createSingleFrameGif(
  header: Uint8Array,
  width: number,
  height: number,
  indices: readonly number[],
): Uint8Array {
  // The picture can contain colours of earlier frames, whose indices can need more bits than those of this frame.
  const highest = indices.reduce((most, index) => Math.max(most, index), 0);
  const codeSize = Math.max(SMALLEST_CODE_SIZE, highest.toString(2).length);
  const stream = lzw.encode(indices, codeSize);

  const file = [
    ...header,
    IMAGE_DESCRIPTOR,
    ...word(0),
    ...word(0),
    ...word(width),
    ...word(height),
    0,
    codeSize,
  ];
  for (let at = 0; at < stream.length; at += LONGEST_SUB_BLOCK) {
    const block = stream.subarray(at, at + LONGEST_SUB_BLOCK);
    file.push(block.length, ...block);
  }
  file.push(0, TRAILER);
  return Uint8Array.from(file);
}
