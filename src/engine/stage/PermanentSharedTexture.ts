import { Rectangle } from '../pixi.ts';
import { SharedTexture } from './SharedTexture.ts';

/**
 * A texture that many pictures share, for pictures that are never removed. It holds about twice as many pictures as a
 * `SharedTexture`.
 */
export class PermanentSharedTexture extends SharedTexture {
  private readonly gaps = [new Rectangle(0, 0, SharedTexture.size, SharedTexture.size)];

  constructor() {
    super({ mipmaps: true });
  }

  protected override reserve(width: number, height: number): Rectangle | undefined {
    const spare = (gap: Rectangle) => Math.min(gap.width - width, gap.height - height);
    const gap = this.gaps
      .filter(gap => spare(gap) >= 0)
      .reduce<Rectangle | undefined>(
        (best, gap) => (best && spare(best) <= spare(gap) ? best : gap),
        undefined,
      );
    if (!gap) return undefined;
    const { x, y } = gap;
    const [right, below] = [gap.width - width, gap.height - height];
    // Split the remaining space into two gaps, and make the larger one as large as possible.
    const rests =
      right > below
        ? [new Rectangle(x + width, y, right, gap.height), new Rectangle(x, y + height, width, below)]
        : [new Rectangle(x + width, y, right, height), new Rectangle(x, y + height, gap.width, below)];
    this.gaps.splice(this.gaps.indexOf(gap), 1, ...rests);
    return new Rectangle(x, y, width, height);
  }

  protected override free(room: Rectangle): void {
    this.gaps.push(room);
  }
}
