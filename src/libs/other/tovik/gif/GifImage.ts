/** One frame of a GIF file. */
export class GifImage {
  /** Its number, unless an extension names it. */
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
  /** In ms. */
  delay = 0;
  /** Read, but not applied: every frame builds on the one before. */
  disposal = 0;
  /** Where in the file its blocks begin. */
  start = 0;
  /** Its own colour table, else the file's. */
  localPalette?: Uint8Array;
  /** One character for each byte. */
  rawData = '';
  /** The whole screen as it looks at this frame, once it has been composed. */
  pixels?: number[];
  /** The same as a GIF file of its own, once it has been written. */
  frameData?: Uint8Array;
}
