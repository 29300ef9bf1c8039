/** A picture whose pixels are indices into a colour table. */
export class ImageCanvas {
  readonly imageData: number[];

  constructor(
    readonly width: number,
    private readonly height: number,
    fillIndex: number,
  ) {
    this.imageData = new Array(width * height).fill(fillIndex);
  }

  /** Draws pixels onto the picture. Pixels outside its edges are ignored. */
  drawImage(
    indices: readonly number[],
    top: number,
    left: number,
    rowWidth: number,
    transparentIndex: number,
  ): void {
    indices.forEach((index, at) => {
      const column = left + (at % rowWidth);
      const row = top + Math.floor(at / rowWidth);
      if (index !== transparentIndex && column < this.width && row < this.height) {
        this.imageData[row * this.width + column] = index;
      }
    });
  }
}
