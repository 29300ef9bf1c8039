/*
 * Checks the GIF reader and the LZW coder against an independent decoder, against each other and
 * against small files built by hand. Generated noise covers whole files, while `tinyGif` gives
 * control over single bytes, so that transparency, clipping and damage can be tested with results
 * that can be worked out on paper.
 */
import sharp from 'sharp';
import { expect, test, vi } from 'vitest';
import { GIF_SIZE, noiseGif } from '../../../../../tests/doubles/gifFiles.ts';
import { buffer2String } from '../utils/byteText.ts';
import { GifReader } from './GifReader.ts';
import { lzw } from './lzw.ts';

/**
 * Leaves out alpha to get three values for each pixel, the same layout that `coloursOf` returns.
 * `sharp` decodes just the first frame of an animated file by default.
 */
const decodeWithSharp = async (file: Uint8Array) => [
  ...(await sharp(file).removeAlpha().toColourspace('srgb').raw().toBuffer()),
];

const coloursOf = (indices: number[], palette: Uint8Array) =>
  indices.flatMap(index => [...palette.subarray(index * 3, index * 3 + 3)]);

interface Frame {
  /** Left, top, width and height. */
  place: number[];
  indices: number[];
  transparent?: number;
  codeSize?: number;
}

/** Creates a GIF file of 2 x 2 pixels with eight shades of grey. The background has colour index 7. */
function tinyGif(...frames: Frame[]): Uint8Array {
  // Three equal bytes for each colour: index 0 is 0, index 1 is 30, and index 7 is 210.
  const palette = Array.from({ length: 24 }, (_, at) => Math.floor(at / 3) * 30);
  const blocks = frames.flatMap(({ place, indices, transparent, codeSize = 3 }) => {
    // The encoder gets at most 8, while the file states `codeSize` unchanged. A size of 12 is
    // therefore wrong only in the header byte. The stream must stay below 256 bytes, because it is
    // written as one block.
    const stream = lzw.encode(indices, Math.min(codeSize, 8));
    const control = transparent === undefined ? [] : [0x21, 0xf9, 4, 0, 0, 0, transparent, 0];
    return [
      ...control,
      0x2c,
      ...place.flatMap(value => [value, 0]),
      0,
      codeSize,
      stream.length,
      ...stream,
      0,
    ];
  });
  return Uint8Array.from([...Buffer.from('GIF89a'), 2, 0, 2, 0, 0x82, 7, 0, ...palette, ...blocks, 0x3b]);
}

test.each([
  ['an animated', 200, [30, 70, 50], false],
  ['an interlaced', 200, [100], true],
  ['a four-colour', 4, [100, 100], false],
])(
  'GifReader reads %s GIF file exactly as the image library `sharp` does',
  async (_, colours, delay, progressive) => {
    const file = new Uint8Array(await noiseGif(colours, delay, { progressive }));
    const reader = new GifReader(file);
    expect(reader).toMatchObject({ valid: true, ...GIF_SIZE, animated: delay.length > 1 });
    expect(reader.images[0].interlace).toBe(progressive);
    const first = await decodeWithSharp(file);
    expect(coloursOf(reader.getPixels(0), reader.images[0].localPalette!)).toEqual(first);
    expect(await decodeWithSharp(reader.getFrame(-1))).toEqual(first);
    if (!reader.animated) return expect(reader.getFrame(0)).toEqual(file);

    expect([reader.loopCount > 0, ...reader.images.map(image => image.delay)]).toEqual([true, ...delay]);
    // 99 is limited to the last frame, which is saved as a file of its own, so `sharp` sees the
    // composed picture.
    expect(await decodeWithSharp(reader.getFrame(99))).toEqual(
      coloursOf(reader.getPixels(99), reader.globalPalette!),
    );
  },
);

test.each([2, 5, 8])(
  'compressing and decompressing with code size %i gives the same data, even if the code table gets full',
  size => {
    const noise = Array.from({ length: 60_000 }, () => Math.floor(Math.random() * 2 ** size));
    const lengths = [...Array(300).keys(), noise.length];
    // In a run of equal values, the decoder meets codes that it is only just about to add to its
    // table.
    for (const indices of [...lengths.map(length => noise.slice(0, length)), Array(5000).fill(1)]) {
      expect(lzw.decode(size, buffer2String(lzw.encode(indices, size))).join()).toBe(indices.join());
    }
  },
);

test('a GIF frame is drawn over the previous frame, and looks the same when it is saved as a file', async () => {
  const reader = new GifReader(
    tinyGif(
      { place: [0, 0, 2, 2], indices: [6, 5, 4, 5], transparent: 4 },
      { place: [1, 0, 1, 2], indices: [1, 0], transparent: 0, codeSize: 2 },
    ),
  );
  // Frame 0 leaves its third cell transparent, which gives 6, 5, 7, 5 on the background 7. Frame 1
  // covers the right column: its 1 replaces the upper 5, and its 0 is transparent, so the lower 5
  // stays.
  expect(reader.getPixels(1)).toEqual([6, 1, 7, 5]);
  expect(await decodeWithSharp(reader.getFrame(1))).toEqual(coloursOf([6, 1, 7, 5], reader.globalPalette!));
});

test.each([
  ['more pixels than fit into it', [0, 0, 1, 1], [1, 7, 7, 7]],
  ["pixels beyond the picture's edge", [1, 1, 2, 2], [7, 7, 7, 1]],
])('a GIF frame with %s draws nothing outside its area', (_, place, pixels) => {
  // In the first case the decoder must stop after 1 x 1 pixels, or else the 2 would land in the
  // cell below.
  expect(new GifReader(tinyGif({ place, indices: [1, 2, 3, 4, 5, 6] })).getPixels(0)).toEqual(pixels);
});

// The cut removes the trailer, the end mark and the last data byte, so the block is shorter than
// its length says. A wrong signature is no damage and isn't reported.
test.each([
  ['is no GIF file', Uint8Array.from([1, 2, 3]), 0],
  ['is cut short', tinyGif({ place: [0, 0, 2, 2], indices: [1] }).slice(0, -3), 1],
  ['has a code size of 12', tinyGif({ place: [0, 0, 2, 2], indices: [1], codeSize: 12 }), 1],
])('GifReader treats a file that %s as invalid', (_, file, complaints) => {
  const onDamage = vi.fn();
  expect(new GifReader(file, onDamage)).toMatchObject({ valid: false, images: [] });
  expect(onDamage).toHaveBeenCalledTimes(complaints);
});

test('decompressing GIF data throws an error for a code that is not in the table yet', () => {
  // Read from the lowest bit in groups of three, the bytes give 4 (clear the table), 1, and then
  // 7, although the next free code is 6.
  expect(() => lzw.decode(2, String.fromCharCode(0b11_001_100, 1))).toThrow('Invalid LZW code.');
});
