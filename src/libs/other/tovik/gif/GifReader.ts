/*
 * Splits a GIF file into frames and builds pictures from them on request. Parsing walks through
 * the blocks once, collects the extensions ahead of an image in the same `GifImage` that then
 * receives the image, and leaves the pixels compressed. They are decompressed when a picture is
 * asked for, and the result is cached in its frame, because the next frame is drawn on top of it.
 * The whole state can also be turned into a plain record and back, caches included, which is how a
 * reader gets from the worker to the main thread.
 */
import { buffer2String, string2Buffer } from '../utils/byteText.ts';
import { ByteReader } from './ByteReader.ts';
import { createSingleFrameGif, IMAGE_DESCRIPTOR, TRAILER } from './createSingleFrameGif.ts';
import { GifImage } from './GifImage.ts';
import { ImageCanvas } from './ImageCanvas.ts';
import { lzw } from './lzw.ts';

const EXTENSION = 0x21;
const Label = { graphicControl: 0xf9, application: 0xff, comment: 0xfe, plainText: 0x01, identifier: 0xce };
/** The loop count follows the 11 characters of "NETSCAPE2.0" and one id byte. */
const LOOP_COUNT_OFFSET = 12;
/** First row and row distance of each pass of an interlaced picture. */
const INTERLACE_PASSES = [
  [0, 8],
  [4, 8],
  [2, 4],
  [1, 2],
];

type SerialisedImage = Omit<GifImage, 'localPalette' | 'frameData'> & {
  localPalette?: string;
  frameData?: string;
};

/** A parsed GIF file in the form in which the worker sends it. Bytes are sent as text, one character for each byte. */
export interface SerialisedReader {
  _valid: boolean;
  _width: number;
  _height: number;
  _backgroundIndex: number;
  _colorDepth: number;
  _sorted: boolean;
  _loopCount: number;
  _animated: boolean;
  _images: SerialisedImage[];
  _dv: string;
  _globalHeadData?: string;
  _globalPalette?: string;
}

const textOf = (bytes?: Uint8Array) => bytes && buffer2String(bytes);
const bytesOf = (text?: string) => (text === undefined ? undefined : new Uint8Array(string2Buffer(text)));

/** Parses a GIF file. Returns each frame as a complete picture, either as colour indices or as a GIF file of its own. */
export class GifReader {
  valid = false;
  width = 0;
  height = 0;
  backgroundIndex = -1;
  colorDepth = 0;
  sorted = false;
  globalPalette?: Uint8Array;
  /** The first bytes of the file: its header and its colour table. */
  globalHeadData?: Uint8Array;
  /** How often the animation repeats. 0 means forever. */
  loopCount = 0;
  images: GifImage[] = [];
  readonly dataView: Uint8Array;

  /** If the file begins as a GIF but is damaged, sets `valid` to false and passes the error to `onDamage`. */
  constructor(source: ArrayBuffer | Uint8Array | SerialisedReader, onDamage?: (error: unknown) => void) {
    if ('_dv' in source) {
      this.dataView = bytesOf(source._dv)!;
      this._restore(source);
      return;
    }
    // An `ArrayBuffer` is shared here, not copied, so its owner must not change it afterwards.
    // Later calls still read from it.
    this.dataView = new Uint8Array(source);
    if (!/^GIF8[79]a$/.test(buffer2String(this.dataView.subarray(0, 6)))) return;
    try {
      this._read(new ByteReader(this.dataView));
      this.valid = true;
    } catch (error) {
      onDamage?.(error);
    }
  }

  get animated(): boolean {
    return this.images.length > 1;
  }

  /** Returns the colour indices of the whole picture at this frame. Throws if the frame is damaged. */
  getPixels(index: number): number[] {
    const frames = this.images.slice(0, this._clamp(index) + 1);
    // Works upwards from frame 0, because composing a frame needs the finished pixels of the one
    // before. Asking for frame 2 first composes 0, 1 and 2; asking for frame 1 afterwards costs
    // nothing.
    frames.forEach((frame, at) => {
      frame.pixels ??= this._composeColorIndices(frame, frames[at - 1]);
    });
    return frames[frames.length - 1].pixels!;
  }

  /**
   * The first frame needs no decoding: the file is cut where the second frame's data starts, or
   * copied whole if there is no second frame. Later frames are composed and compressed again.
   */
  getFrame(index: number): Uint8Array {
    const frame = this.images[this._clamp(index)];
    frame.frameData ??=
      frame === this.images[0]
        ? this.dataView.slice(0, this.images[1]?.start)
        : createSingleFrameGif(this.globalHeadData!, this.width, this.height, this.getPixels(index));
    return frame.frameData;
  }

  serialise(): SerialisedReader {
    return {
      _valid: this.valid,
      _width: this.width,
      _height: this.height,
      _backgroundIndex: this.backgroundIndex,
      _colorDepth: this.colorDepth,
      _sorted: this.sorted,
      _loopCount: this.loopCount,
      _animated: this.animated,
      _images: this.images.map(image => ({
        ...image,
        localPalette: textOf(image.localPalette),
        frameData: textOf(image.frameData),
      })),
      _dv: buffer2String(this.dataView),
      _globalHeadData: textOf(this.globalHeadData),
      _globalPalette: textOf(this.globalPalette),
    };
  }

  /**
   * Counterpart of `serialise`: a field added there must be read here too. `_animated` is not read
   * back, because `animated` follows from the number of images. The restored frames are plain
   * objects, not instances of `GifImage`.
   */
  private _restore(record: SerialisedReader): void {
    this.valid = record._valid;
    this.width = record._width;
    this.height = record._height;
    this.backgroundIndex = record._backgroundIndex;
    this.colorDepth = record._colorDepth;
    this.sorted = record._sorted;
    this.loopCount = record._loopCount;
    this.globalHeadData = bytesOf(record._globalHeadData);
    this.globalPalette = bytesOf(record._globalPalette);
    this.images = record._images.map(image => ({
      ...image,
      localPalette: bytesOf(image.localPalette),
      frameData: bytesOf(image.frameData),
    }));
  }

  private _read(file: ByteReader): void {
    file.bytes(6);
    this.width = file.word();
    this.height = file.word();
    const [packed, background] = file.bytes(3);
    this.backgroundIndex = background;
    // With `packed` 0x82, the depth bits are 0, which gives a depth of 1, the sorted bit is off,
    // and the colour table has 3 << 3 = 24 bytes, or 8 colours.
    this.colorDepth = ((packed >> 4) & 7) + 1;
    this.sorted = Boolean(packed & 0x08);
    this.globalPalette = file.palette(packed);
    this.globalHeadData = this.dataView.subarray(0, file.position);

    let frame = this._createEmptyFrame(file);
    while (!file.isAtEnd) {
      const block = file.byte();
      if (block === TRAILER) return;
      if (block === EXTENSION) this._readExtension(file, frame);
      else if (block === IMAGE_DESCRIPTOR) {
        this._readCompressedImage(file, frame);
        // A fresh frame keeps the delay and transparency of this image from leaking into the next
        // one.
        frame = this._createEmptyFrame(file);
      }
    }
  }

  private _createEmptyFrame({ position }: ByteReader): GifImage {
    return Object.assign(new GifImage(), { identifier: String(this.images.length), start: position });
  }

  private _readExtension(file: ByteReader, frame: GifImage): void {
    // Each extension moves the start, so it ends up at the last extension before the image. The -
    // 1 includes the block's first byte, which was already read.
    frame.start = file.position - 1;
    const label = file.byte();
    if (label === Label.graphicControl) {
      if (file.byte() !== 4) {
        // A control block of unexpected size is not interpreted. Reading resumes right after the
        // block's first byte, and `_read` skips values it doesn't know until it meets a block type
        // again.
        file.position = frame.start + 1;
        return;
      }
      frame.disposal = (file.byte() >> 2) & 7;
      // The file counts in hundredths of a second, so 7 becomes 70 ms.
      frame.delay = file.word() * 10;
      // The second byte is the block's end mark, which has to be consumed as well.
      frame.transparentIndex = file.bytes(2)[0];
      return;
    }
    const data = file.subBlocks();
    if (label === Label.comment) frame.comments.push(data);
    else if (label === Label.plainText) frame.text = data;
    else if (label === Label.identifier) frame.identifier = data;
    else if (label === Label.application && data.startsWith('NETSCAPE')) {
      // `subBlocks` has joined the name and the data, so the low byte is at 12 and the high byte
      // at 13. If they are missing, NaN turns into 0 in the bit operation.
      this.loopCount = data.charCodeAt(LOOP_COUNT_OFFSET) | (data.charCodeAt(LOOP_COUNT_OFFSET + 1) << 8);
    }
  }

  private _readCompressedImage(file: ByteReader, frame: GifImage): void {
    [frame.left, frame.top, frame.width, frame.height] = [file.word(), file.word(), file.word(), file.word()];
    const packed = file.byte();
    frame.interlace = Boolean(packed & 0x40);
    frame.sorted = Boolean(packed & 0x20);
    frame.localPalette = file.palette(packed) ?? this.globalPalette;
    frame.lzwMinCodeSize = file.byte();
    lzw.checkCodeSize(frame.lzwMinCodeSize);
    frame.rawData = file.subBlocks();
    // Added only once it has been read completely. If anything above throws, `images` holds just
    // the frames before this one.
    this.images.push(frame);
  }

  private _clamp(index: number): number {
    // With three frames, -1 gives 0 and 99 gives 2. Without frames the result is -1, so callers
    // need at least one image.
    return Math.min(Math.max(index, 0), this.images.length - 1);
  }

  private _composeColorIndices(frame: GifImage, previous?: GifImage): number[] {
    const { top, left, width, height, transparentIndex } = frame;
    const indices = lzw.decode(frame.lzwMinCodeSize, frame.rawData, width * height);
    const canvas = new ImageCanvas(this.width, this.height, this.backgroundIndex);
    // Needs `previous.pixels`, which `getPixels` has filled by now. Cells that hold the previous
    // frame's transparent index are skipped and keep the background index.
    if (previous) canvas.drawImage(previous.pixels!, 0, 0, this.width, previous.transparentIndex);
    if (!frame.interlace) canvas.drawImage(indices, top, left, width, transparentIndex);
    else {
      // The decoded rows are still in file order. For a height of 10 that order is 0, 8, 4, 2, 6,
      // 1, 3, 5, 7, 9, so the second stored row is drawn on row 8.
      interlacedRows(height).forEach((row, at) => {
        canvas.drawImage(
          indices.slice(at * width, (at + 1) * width),
          top + row,
          left,
          width,
          transparentIndex,
        );
      });
    }
    return canvas.imageData;
  }
}

/** Returns the row numbers of an interlaced picture, in the order in which the file stores the rows. */
function interlacedRows(height: number): number[] {
  const rows: number[] = [];
  for (const [first, step] of INTERLACE_PASSES)
    for (let row = first; row < height; row += step) rows.push(row);
  return rows;
}
