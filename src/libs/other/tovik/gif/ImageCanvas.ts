/** A picture of colour indices. */
export class ImageCanvas {
  readonly imageData: number[];

  constructor(
    readonly width: number,
    private readonly height: number,
    fillIndex: number,
  ) {
    this.imageData = new Array(width * height).fill(fillIndex);
  }

  /** What lies beyond the canvas is cut off. */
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
