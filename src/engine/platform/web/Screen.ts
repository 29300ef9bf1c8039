import { CanvasSource, type Container, type TextureSource, Ticker, WebGLRenderer } from '../../pixi.ts';
import { openRenderer } from '../openRenderer.ts';
import { MIN_STAGE_HEIGHT, type PaintCanvas, STAGE_WIDTH, type Surface } from '../Platform.ts';
import { FINEST_RESOLUTION, type PhoneShape, phoneShapeIn } from '../phoneShape.ts';
import { nextTask } from './FrameLoop.ts';

/** In pixels. */
const STRIP = 512 * 1024;

/** The canvas in the shape of a phone, in the middle of its parent, and the renderer that draws on it. */
export class Screen implements Surface {
  /** Has the canvas's place and size; what lies over the game goes in here. */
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
    frame.style.cssText = 'position:absolute;inset:0;margin:auto;overflow:hidden';
    canvas.style.cssText =
      'display:block;width:100%;height:100%;touch-action:none;user-select:none;-webkit-tap-highlight-color:transparent';
    frame.append(canvas);
    parent.append(frame);
    await openRenderer(this.renderer, { canvas });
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

  /** After a lost context every texture comes back from its picture or canvas by itself. */
  draw(stage: Container): void {
    if (this.renderer.gl.isContextLost()) return;
    Ticker.system.update(performance.now());
    this.renderer.render({ container: stage });
  }

  upload(source: TextureSource): void {
    if (!this.renderer.gl.isContextLost()) this.renderer.texture.initSource(source);
  }

  /** A large one in strips, each in a task of its own: whole, an atlas would hold up a cheap phone for some hundred ms. */
  async uploadInStrips(source: TextureSource): Promise<void> {
    const { gl, texture } = this.renderer;
    const { resource, width, height, uploadMethodId } = source;
    const rows = Math.ceil(STRIP / width);
    if (!('UNPACK_SKIP_ROWS' in gl) || rows >= height || gl.isContextLost()) return;
    // Unknown to the renderer, it only makes room.
    source.uploadMethodId = 'strips';
    texture.initSource(source);
    source.uploadMethodId = uploadMethodId;
    for (let top = 0; top < height; top += rows) {
      await nextTask();
      // The texture must be the one that is bound and active, whatever a frame has left.
      texture.resetState();
      texture.bind(source);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, top);
      const box = [0, top, width, Math.min(rows, height - top)] as const;
      gl.texSubImage2D(gl.TEXTURE_2D, 0, ...box, gl.RGBA, gl.UNSIGNED_BYTE, resource);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
    }
    source.updateMipmaps();
  }

  createCanvas(width: number, height: number): PaintCanvas {
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    const source = new CanvasSource({ resource: canvas });
    // Phones count canvases against a limit of their own, long before they collect them.
    source.once('destroy', () => Object.assign(canvas, { width: 0, height: 0 }));
    // A canvas in main memory keeps its picture when the graphics card is lost.
    return { pen: canvas.getContext('2d', { willReadFrequently: true })!, source };
  }
}
