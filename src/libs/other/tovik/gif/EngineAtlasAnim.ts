import {
  loader,
  Node,
  Picture,
  type Rect,
  Text,
  type Texture,
  textures,
  utf8Text,
} from '../../../../engine/index.ts';
import { print } from '../log.ts';
import { rectanglesIn, shortTitle } from './frames.ts';

const UPDATES_PER_FRAME = 3;

/** An animated icon for our own engine. It can have a title bar below. */
export class EngineAtlasAnim {
  readonly View = new Node();

  private readonly icon = this.View.addChild(new Picture());
  /**
   * The textures that were cut out of the picture for this icon. `Destroy` destroys them, but not the picture, because other
   * icons can use the same picture.
   */
  private frames: Texture[] = [];
  private _shownFrame = 0;
  private _updates = 0;

  /** Without rectangles, the icon shows the whole picture. */
  Init(picture: Texture, rectangles: Rect[], titleBackground = '', title = '', bold = false): this {
    const { icon } = this;
    this.frames = rectangles.map(rectangle => textures.cut(picture, rectangle));
    icon.texture = this.frames[0] ?? picture;
    const barHeight = title ? icon.height / 4 : 0;
    if (title) this._addTitleBar(barHeight, titleBackground, title, bold);
    this.View.setSize(icon.width, icon.height + barHeight);
    return this;
  }

  /** Call this in each frame of the game. Every few calls, the icon shows its next picture. */
  Update(): void {
    if (++this._updates % UPDATES_PER_FRAME === 0 && this.frames.length > 1) this.changeFrame();
  }

  Destroy(): void {
    this.icon.texture = null;
    this.View.destroy();
    for (const frame of this.frames.splice(0)) frame.destroy();
  }

  private changeFrame(): void {
    this._shownFrame = (this._shownFrame + 1) % this.frames.length;
    this.icon.texture = this.frames[this._shownFrame];
  }

  private _addTitleBar(height: number, background: string, title: string, bold: boolean): void {
    const { width } = this.icon;
    const bar = this.View.addChild(new Picture());
    bar.y = this.icon.height;
    bar.setSize(width, height);
    if (background) bar.load(background);
    const size = Math.floor(width - 10) / 5;
    const words = bar.addChild(
      new Text({ size, bold, color: '#ffffff', align: 'center', verticalAlign: 'middle' }),
    );
    words.setSize(width, height);
    words.text = shortTitle(title);
  }
}

export class EngineAtlasAnimLoader {
  static async Load(
    pictureUrl: string,
    descriptionUrl?: string,
    titleBackground?: string,
    title?: string,
    bold?: boolean,
  ): Promise<EngineAtlasAnim> {
    if (pictureUrl.includes('.gif')) {
      print('EngineAtlasAnimLoader::Load->不支持Gif格式的图', pictureUrl);
      throw '';
    }
    try {
      const read = (description: Uint8Array) => rectanglesIn(JSON.parse(utf8Text(description)));
      const [picture, rectangles] = await Promise.all([
        loader.image(pictureUrl),
        descriptionUrl ? loader.read(descriptionUrl, read) : [],
      ]);
      return new EngineAtlasAnim().Init(picture, rectangles, titleBackground, title, bold);
    } catch (error) {
      print('加载动图出错 ', error);
      throw error;
    }
  }
}
