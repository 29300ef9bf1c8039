import { CanvasSource, type Container, type TextureSource, Ticker, WebGLRenderer } from '../../pixi.ts';
import { initRenderer } from '../initRenderer.ts';
import { MIN_STAGE_HEIGHT, type PaintCanvas, STAGE_WIDTH, type Surface } from '../Platform.ts';
import { FINEST_RESOLUTION, type PhoneShape, phoneShapeIn } from '../phoneShape.ts';
import { FilePicture } from './FilePicture.ts';

/** The game's canvas and its renderer. The canvas has the shape of a phone and lies in the middle of its parent element. */
export class Screen implements Surface {
  /** An element around the canvas, of the same size. Text fields and other elements that lie above the game are added to it. */
  readonly frame = document.createElement('div');
  readonly canvas = document.createElement('canvas');
  shape: PhoneShape = { stageHeight: MIN_STAGE_HEIGHT, scale: 1 };
  resolution = 1;

  readonly renderer = new WebGLRenderer();

  constructor(
    readonly parent: HTMLElement,
    private readonly halfSize: boolean,
  ) {}

  async open(): Promise<void> {
    const { parent, frame, canvas } = this;
    if (getComputedStyle(parent).position === 'static') parent.style.position = 'relative';
    frame.style.cssText = 'position:absolute;top:0;right:0;bottom:0;left:0;margin:auto;overflow:hidden';
    canvas.style.cssText =
      'display:block;width:100%;height:100%;touch-action:none;-webkit-tap-highlight-color:transparent';
    frame.append(canvas);
    parent.append(frame);
    await initRenderer(this.renderer, { canvas });
  }

  fit(): void {
    const width = this.parent.clientWidth || window.innerWidth;
    const height = this.parent.clientHeight || window.innerHeight;
    if (!width || !height) return;
    this.shape = phoneShapeIn(width, height);
    const { stageHeight, scale } = this.shape;
    this.resolution = this.halfSize ? 0.5 : Math.min(scale * window.devicePixelRatio, FINEST_RESOLUTION);
    this.frame.style.width = `${STAGE_WIDTH * scale}px`;
    this.frame.style.height = `${stageHeight * scale}px`;
    this.renderer.resize(STAGE_WIDTH, stageHeight, this.resolution);
  }

  toStage({ clientX, clientY }: MouseEvent): [x: number, y: number] {
    const { left, top, width } = this.canvas.getBoundingClientRect();
    const scale = width / STAGE_WIDTH;
    return [(clientX - left) / scale, (clientY - top) / scale];
  }

  /** Draws a frame, except while the graphics card has lost its data. Afterwards, PixiJS copies all pictures there again. */
  draw(stage: Container): void {
    if (this.renderer.gl.isContextLost()) return;
    Ticker.system.update(performance.now());
    this.renderer.render({ container: stage });
  }

  uploadPicture(source: TextureSource): Promise<void> | undefined {
    if (this.renderer.gl.isContextLost()) return undefined;
    this.renderer.texture.initSource(source);
    return source instanceof FilePicture ? source.untilDrawable : undefined;
  }

  async decodePicture(source: TextureSource): Promise<void> {
    if (source instanceof FilePicture) await source.decode();
  }

  createCanvas(width: number, height: number): PaintCanvas {
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    const source = new CanvasSource({ resource: canvas });
    // Free the canvas's memory at once, because phones limit the memory of all canvases together.
    source.once('destroy', () => Object.assign(canvas, { width: 0, height: 0 }));
    // `willReadFrequently` keeps the canvas in main memory, where its content survives if the graphics card loses its data.
    return { pen: canvas.getContext('2d', { willReadFrequently: true })!, source };
  }
}
