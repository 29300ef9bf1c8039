/** One frame of a GIF file. */
export class GifImage {
  /** The frame's number, unless the file gives the frame another name. */
  identifier = '0';
  sorted = false;
  interlace = false;
  transparentIndex = -1;
  lzwMinCodeSize = 0;
  comments: string[] = [];
  text = '';
  left = 0;
  top = 0;
  width = 0;
  height = 0;
  /** How long the frame is shown, in ms. */
  delay = 0;
  /** The file's instruction for removing the frame after its time. Ignored: each frame is drawn over the one before. */
  disposal = 0;
  /** Position in the file where the frame's data begins. */
  start = 0;
  /** The frame's own colour table, or else the table of the whole file. */
  localPalette?: Uint8Array;
  /** The compressed pixels. Each character is one byte. */
  rawData = '';
  /** Colour indices of the whole picture at this frame. Undefined until the frame is needed. */
  pixels?: number[];
  /** The frame as a GIF file of its own. Undefined until it is needed. */
  frameData?: Uint8Array;
}
