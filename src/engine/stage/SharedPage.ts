import {
  ExtensionType,
  extensions,
  type GlTexture,
  Rectangle,
  Texture,
  TextureSource,
  type WebGLRenderer,
} from '../pixi.ts';

/** A power of two, for which every card makes mipmaps. */
const SIZE = 1024;
/** Rows of few heights are filled again more often. */
const HEIGHT_STEP = 8;

interface Gap {
  x: number;
  width: number;
}

interface Row {
  y: number;
  height: number;
  /** From left to right, with something between any two. */
  gaps: Gap[];
}

const isEmpty = ({ gaps }: Row) => gaps[0]?.width === SIZE;

/**
 * Many small pictures in one texture, since the card changes textures slowly. It keeps the pixels of each, and so comes back
 * by itself after a lost context.
 */
export class SharedPage extends TextureSource {
  static readonly size = SIZE;

  private readonly pieces = new Map<Rectangle, Uint8Array>();
  private notUploaded: Rectangle[] = [];
  private readonly rows: Row[] = [{ y: 0, height: SIZE, gaps: [{ x: 0, width: SIZE }] }];

  constructor({ mipmaps = false } = {}) {
    super({ width: SIZE, height: SIZE, autoGenerateMipmaps: mipmaps });
    this.uploadMethodId = 'pieces';
  }

  /** The place of the pixels (RGBA), or nothing where there is no room. What lies beside them is not theirs. */
  add(width: number, height: number, pixels: Uint8Array): Rectangle | undefined {
    const room = this.reserve(width, height);
    if (!room) return undefined;
    this.pieces.set(room, pixels);
    this.notUploaded.push(room);
    this.update();
    return room;
  }

  /** An empty page gives its memory back to the card. */
  remove(room: Rectangle): void {
    if (!this.pieces.delete(room)) return;
    this.notUploaded = this.notUploaded.filter(other => other !== room);
    this.free(room);
    if (!this.pieces.size) this.unload();
  }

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

/** Pixels on a page of several. */
export interface PaintedTexture {
  texture: Texture;
  release(): void;
}

/** Pages for pixels that have a border, which the textures leave out. */
export class SharedPages {
  private readonly pages: SharedPage[] = [];

  constructor(
    private readonly border: number,
    private readonly Page: new () => SharedPage = SharedPage,
    private readonly maxPages = Number.POSITIVE_INFINITY,
  ) {}

  /** Nothing when all the pages that may be are full. */
  add(width: number, height: number, pixels: Uint8Array): PaintedTexture | undefined {
    for (const page of this.pages) {
      const room = page.add(width, height, pixels);
      if (!room) continue;
      const texture = new Texture({ source: page, frame: room.clone().pad(-this.border) });
      const giveBack = () => {
        page.remove(room);
        // Else the page would know it for ever.
        texture.destroy();
      };
      return { texture, release: giveBack };
    }
    if (this.pages.length >= this.maxPages) return undefined;
    this.pages.push(new this.Page());
    return this.add(width, height, pixels);
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'pieces' },
  upload: (page: SharedPage, texture: GlTexture, gl: WebGLRenderer['gl']) => page.upload(texture, gl),
});
