import type { Point, Rect } from '../../engine/index.ts';
import { Mesh, MeshGeometry, type Texture } from '../../engine/pixi.ts';

const SEGMENTS_PER_CORNER = 8;

/**
 * Draws only the part of a picture that lies inside an outline. Unlike a masked picture, it can share a draw call with other
 * pictures.
 */
export class Cutout extends Mesh<MeshGeometry> {
  constructor(texture: Texture, corners: number) {
    const indices = Array.from({ length: corners }, (_, at) => [0, 1 + at, 1 + ((at + 1) % corners)]).flat();
    const positions = new Float32Array(2 * (corners + 1));
    const uvs = new Float32Array(positions.length);
    super({ texture, geometry: new MeshGeometry({ positions, uvs, indices: new Uint32Array(indices) }) });
  }

  /**
   * Sets the outline. Points are given in shares of the picture's width and height. The straight line from the picture's middle
   * to each point must lie inside the outline.
   */
  setVisibleOutline(points: Point[]): void {
    const { width, height } = this.texture;
    const { positions, uvs } = this.geometry;
    for (const [at, { x, y }] of [{ x: 0.5, y: 0.5 }, ...points].entries()) {
      uvs[2 * at] = Math.min(1, Math.max(0, x));
      uvs[2 * at + 1] = Math.min(1, Math.max(0, y));
      positions[2 * at] = uvs[2 * at] * width;
      positions[2 * at + 1] = uvs[2 * at + 1] * height;
    }
    for (const name of ['aPosition', 'aUV']) this.geometry.getBuffer(name).update();
  }
}

/**
 * Returns the outline of the area that a clock's hand covers in a box when it turns from the top by `share` of a full turn. The
 * number of points is always the same, as `Cutout` requires.
 */
export function sectorOutline({ x, y, width, height }: Rect, share: number): Point[] {
  const corner = Math.atan2(width, height) / (2 * Math.PI);
  const turns = [0, corner, 0.5 - corner, 0.5 + corner, 1 - corner, 1];
  const edge = turns.map(turn => {
    const angle = Math.min(turn, share) * 2 * Math.PI;
    const [right, down] = [Math.sin(angle), -Math.cos(angle)];
    const reach = Math.min(width / 2 / Math.abs(right), height / 2 / Math.abs(down));
    return { x: x + width / 2 + right * reach, y: y + height / 2 + down * reach };
  });
  return [...edge, { x: x + width / 2, y: y + height / 2 }];
}

export function roundedOutline(width: number, height: number, radius: number): Point[] {
  const round = Math.min(radius, width / 2, height / 2);
  return [
    [width - round, round],
    [width - round, height - round],
    [round, height - round],
    [round, round],
  ].flatMap(([x, y], quarter) =>
    Array.from({ length: SEGMENTS_PER_CORNER + 1 }, (_, step) => {
      const angle = (quarter - 1 + step / SEGMENTS_PER_CORNER) * (Math.PI / 2);
      return { x: x + Math.cos(angle) * round, y: y + Math.sin(angle) * round };
    }),
  );
}
