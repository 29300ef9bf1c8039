import {
  ExtensionType,
  extensions,
  type GlTexture,
  Rectangle,
  Texture,
  TextureSource,
  type WebGLRenderer,
} from '../pixi.ts';

/**
 * Width and height of a shared texture, in pixels. A power of two, because WebGL 1 can create mipmaps only for such sizes.
 */
const SIZE = 1024;
/** The height of a row is rounded up to a multiple of this. Pictures of similar heights can then reuse each other's places. */
const HEIGHT_STEP = 8;

interface Gap {
  x: number;
  width: number;
}

interface Row {
  y: number;
  height: number;
  /** The free places of the row, from left to right. Neighbouring gaps are merged. */
  gaps: Gap[];
}

const isEmpty = ({ gaps }: Row) => gaps[0]?.width === SIZE;

/**
 * One texture that contains many small pictures, because the graphics card switches textures slowly. Keeps the pixels of all
 * pictures in memory, to restore the texture after the graphics card has lost it.
 */
export class SharedTexture extends TextureSource {
  static readonly size = SIZE;

  private readonly pieces = new Map<Rectangle, Uint8Array>();
  private notUploaded: Rectangle[] = [];
  private readonly rows: Row[] = [{ y: 0, height: SIZE, gaps: [{ x: 0, width: SIZE }] }];

  constructor({ mipmaps = false } = {}) {
    super({ width: SIZE, height: SIZE, autoGenerateMipmaps: mipmaps });
    this.uploadMethodId = 'pieces';
  }

  /**
   * Adds the pixels (RGBA) of a picture and returns their place, or undefined if the texture is full. Other pictures can lie
   * directly beside this place, so the pixels should include a border.
   */
  add(width: number, height: number, pixels: Uint8Array): Rectangle | undefined {
    const room = this.reserve(width, height);
    if (!room) return undefined;
    this.pieces.set(room, pixels);
    this.notUploaded.push(room);
    this.update();
    return room;
  }

  /** Removes a picture. If the texture is empty now, frees its memory on the graphics card. */
  remove(room: Rectangle): void {
    if (!this.pieces.delete(room)) return;
    this.notUploaded = this.notUploaded.filter(other => other !== room);
    this.free(room);
    if (!this.pieces.size) this.unload();
  }

  /** Copies new pictures to the graphics card, or all pictures if the card has lost them. PixiJS calls this. */
  upload(texture: GlTexture, gl: WebGLRenderer['gl']): void {
    const { target, format, type } = texture;
    if (texture.width !== SIZE) {
      gl.texImage2D(target, 0, texture.internalFormat, SIZE, SIZE, 0, format, type, null);
      texture.width = texture.height = SIZE;
      this.notUploaded = [...this.pieces.keys()];
    }
    for (const room of this.notUploaded) {
      const { x, y, width, height } = room;
      gl.texSubImage2D(target, 0, x, y, width, height, format, type, this.pieces.get(room)!);
    }
    this.notUploaded = [];
  }

  protected reserve(width: number, wantedHeight: number): Rectangle | undefined {
    const height = Math.ceil(wantedHeight / HEIGHT_STEP) * HEIGHT_STEP;
    const waste = (row: Row) => (isEmpty(row) ? 1 : row.height - height);
    const row = this.rows
      .filter(row => row.height >= height && row.gaps.some(gap => gap.width >= width))
      .reduce<Row | undefined>((best, row) => (best && waste(best) <= waste(row) ? best : row), undefined);
    if (!row) return undefined;
    if (isEmpty(row) && row.height > height) {
      const rest = { y: row.y + height, height: row.height - height, gaps: [{ x: 0, width: SIZE }] };
      this.rows.splice(this.rows.indexOf(row) + 1, 0, rest);
      row.height = height;
    }
    const gap = row.gaps.find(gap => gap.width >= width)!;
    const room = new Rectangle(gap.x, row.y, width, wantedHeight);
    gap.x += width;
    gap.width -= width;
    if (!gap.width) row.gaps.splice(row.gaps.indexOf(gap), 1);
    return room;
  }

  protected free({ x, y, width }: Rectangle): void {
    const at = this.rows.findIndex(row => row.y === y);
    const row = this.rows[at];
    row.gaps = [...row.gaps, { x, width }]
      .sort((a, b) => a.x - b.x)
      .reduce<Gap[]>((gaps, gap) => {
        const left = gaps.at(-1);
        if (left && left.x + left.width === gap.x) left.width += gap.width;
        else gaps.push(gap);
        return gaps;
      }, []);
    if (!isEmpty(row)) return;
    for (const below of [at, at - 1]) {
      const [upper, lower] = [this.rows[below], this.rows[below + 1]];
      if (!upper || !lower || !isEmpty(upper) || !isEmpty(lower)) continue;
      upper.height += lower.height;
      this.rows.splice(below + 1, 1);
    }
  }
}

/**
 * A painted picture. It is usually a part of a large texture that many pictures share. Call `release` when it is no longer
 * needed.
 */
export interface PaintedTexture {
  texture: Texture;
  release(): void;
}

/** Packs small pictures into large textures. When all textures are full, adds another one, up to `maxTextures`. */
export class SharedTextures {
  private readonly sources: SharedTexture[] = [];

  constructor(
    private readonly border: number,
    private readonly TextureClass: new () => SharedTexture = SharedTexture,
    private readonly maxTextures = Number.POSITIVE_INFINITY,
  ) {}

  /** Adds a picture. Returns undefined if all textures are full and there are already `maxTextures` of them. */
  add(width: number, height: number, pixels: Uint8Array): PaintedTexture | undefined {
    for (const source of this.sources) {
      const room = source.add(width, height, pixels);
      if (!room) continue;
      const texture = new Texture({ source, frame: room.clone().pad(-this.border) });
      const release = () => {
        source.remove(room);
        // Destroy the texture. Otherwise the shared texture would keep a reference to it forever.
        texture.destroy();
      };
      return { texture, release };
    }
    if (this.sources.length >= this.maxTextures) return undefined;
    this.sources.push(new this.TextureClass());
    return this.add(width, height, pixels);
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'pieces' },
  upload: (source: SharedTexture, texture: GlTexture, gl: WebGLRenderer['gl']) => source.upload(texture, gl),
});
