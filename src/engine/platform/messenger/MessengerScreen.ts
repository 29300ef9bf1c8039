import {
  CanvasSource,
  type Container,
  DOMAdapter,
  Graphics,
  Matrix,
  type TextureSource,
  Ticker,
  WebGLRenderer,
} from '../../pixi.ts';
import { initRenderer } from '../initRenderer.ts';
import { MIN_STAGE_HEIGHT, type PaintCanvas, STAGE_WIDTH, type Surface } from '../Platform.ts';
import { FINEST_RESOLUTION, phoneShapeIn } from '../phoneShape.ts';
import type { HostCanvas, HostPen, HostTouch, MiniGameHost } from './MiniGameHost.ts';

/** Masks need the stencil buffer. The class `Cover` needs the depth buffer. */
const CONTEXT_SETTINGS = {
  stencil: true,
  depth: true,
  alpha: false,
  antialias: false,
  premultipliedAlpha: true,
};
const BORDER_COLOR = 0x1c1546;
/** The space between the host's menu button and the stage, in logical pixels. */
export const GAP_UNDER_MENU = 4;

/**
 * The screen of the mini-game host. The stage begins below the host's menu button, which would otherwise hide buttons of the
 * game.
 */
export class MessengerScreen implements Surface {
  stageHeight = MIN_STAGE_HEIGHT;
  resolution = 1;
  /** The height of the strip above the stage that the host keeps for its menu button, in logical pixels. */
  menuStripHeight = 0;

  private readonly renderer = new WebGLRenderer();
  private readonly canvas: HostCanvas;
  /** Logical pixels of the screen per stage pixel. */
  private scale = 1;
  /** The borders around the stage, in stage pixels. */
  private border = { side: 0, top: 0, bottom: 0 };
  private readonly stageOffset = new Matrix();
  /** Hides objects that are outside the stage, for example before they fly in. */
  private readonly borders = new Graphics();

  constructor(private readonly host: MiniGameHost) {
    this.canvas = host.createCanvas();
  }

  async open(): Promise<void> {
    const { canvas } = this;
    const modern = canvas.getContext('webgl2', CONTEXT_SETTINGS);
    const context = modern ?? canvas.getContext('webgl', CONTEXT_SETTINGS);
    this.replaceBrowserFunctions(context, !modern);
    // PixiJS wants to listen for events of the canvas. This host has no such events, so add functions that do nothing.
    if (!('addEventListener' in canvas))
      Object.assign(canvas, { addEventListener() {}, removeEventListener() {} });
    await initRenderer(this.renderer, { canvas: canvas as never, context: context as never });
    this.fit();
  }

  /** Adapts the stage to the size of the window, which can change, for example when a phone unfolds. */
  fit(): void {
    const { host } = this;
    const { screenWidth, screenHeight, pixelRatio, ...window } = host.getSystemInfoSync();
    const { windowWidth = screenWidth, windowHeight = screenHeight } = window;
    const menuBottom = host.getMenuButtonBoundingClientRect?.().bottom;
    this.menuStripHeight = menuBottom ? menuBottom + GAP_UNDER_MENU : 0;
    const freeHeight = windowHeight - this.menuStripHeight;
    const { stageHeight, scale } = phoneShapeIn(windowWidth, freeHeight);
    this.stageHeight = stageHeight;
    this.scale = scale;
    this.resolution = Math.min(scale * pixelRatio, FINEST_RESOLUTION);
    const side = Math.floor((windowWidth / scale - STAGE_WIDTH) / 2 + 0.25);
    const bottom = Math.floor((freeHeight / scale - stageHeight) / 2 + 0.25);
    this.border = { side, top: bottom + Math.round(this.menuStripHeight / scale), bottom };
    this.resizeRendererAndBorders();
  }

  toStage({ clientX, clientY }: HostTouch): [x: number, y: number] {
    return [clientX / this.scale - this.border.side, clientY / this.scale - this.border.top];
  }

  draw(stage: Container, time: number): void {
    const { renderer, stageOffset, borders, border } = this;
    Ticker.system.update(time);
    renderer.render({ container: stage, transform: stageOffset });
    if (border.side || border.top) renderer.render({ container: borders, clear: false });
  }

  uploadPicture(source: TextureSource): undefined {
    this.renderer.texture.initSource(source);
  }

  /** Does nothing, because this host can't decode pictures in the background. */
  async decodePicture(): Promise<void> {}

  createCanvas(width: number, height: number): PaintCanvas & { pen: HostPen } {
    const canvas = Object.assign(this.host.createCanvas(), { width, height });
    const source = new CanvasSource({ resource: canvas as never });
    // Free the canvas's memory at once, because phones limit the memory of all canvases together.
    source.once('destroy', () => Object.assign(canvas, { width: 0, height: 0 }));
    return { pen: canvas.getContext('2d', { willReadFrequently: true }) as HostPen, source };
  }

  private resizeRendererAndBorders(): void {
    const { side, top, bottom } = this.border;
    const [width, height] = [STAGE_WIDTH + 2 * side, top + this.stageHeight + bottom];
    this.renderer.resize(width, height, this.resolution);
    this.stageOffset.identity().translate(side, top);
    const borders = this.borders.clear();
    if (side) borders.rect(0, 0, side, height).rect(width - side, 0, side, height);
    if (top) borders.rect(0, 0, width, top);
    if (bottom) borders.rect(0, height - bottom, width, bottom);
    borders.fill(BORDER_COLOR);
  }

  /** Replaces the functions of a web page that PixiJS uses and this host lacks. */
  private replaceBrowserFunctions(context: unknown, isWebGL1: boolean): void {
    const { host } = this;
    const createCanvas = (width = 1, height = 1) => {
      const canvas = Object.assign(host.createCanvas(), { width, height });
      const ownContext = canvas.getContext.bind(canvas);
      // This host has only one WebGL context, so return it for every canvas.
      return Object.assign(canvas, {
        getContext: (kind: string, attributes?: object) =>
          kind === '2d' ? ownContext(kind, attributes) : context,
      });
    };
    DOMAdapter.set({
      createCanvas,
      createImage: () => host.createImage(),
      getCanvasRenderingContext2D: () => Object,
      getWebGLRenderingContext: () => ({ [Symbol.hasInstance]: () => isWebGL1 }),
      getNavigator: () => ({ userAgent: '', gpu: null }),
      getBaseUrl: () => '',
      getFontFaceSet: () => null,
    } as never);
  }
}
