import type { NativeRuntime } from '../NativeRuntime.ts';
import type {
  EngineDriver,
  HttpRequest,
  HttpResponse,
  LogLevel,
  Platform,
  TextFieldHandle,
  TextFieldRequest,
} from '../Platform.ts';
import { FrameLoop, type FrameTime, nextTask } from './FrameLoop.ts';
import { listenToInput } from './listenToInput.ts';
import { pageDevice, pageFacilities, pageStorage } from './page.ts';
import { Screen } from './Screen.ts';
import { openAudio } from './WebAudio.ts';
import { WebTextField } from './WebTextField.ts';
import { webFiles } from './webFiles.ts';

/** How long `advance` waits for a server, in real time. After that, game time goes on, and the request can time out. */
const MAX_SERVER_WAIT_MS = 20_000;
/** How long the keyboard of a slow phone takes to close. */
const KEYBOARD_CLOSING_MS = 1000;

interface WebOptions {
  /** The game's canvas is placed in this element, as large as possible in the shape of a phone. */
  parent: HTMLElement;
  native?: NativeRuntime;
  /** Draws the game only 360 pixels wide. For tests without a graphics card. */
  halfSize?: boolean;
}

/** Runs the game in a web page, either in a browser or in the web view of a native shell. */
export class WebPlatform implements Platform {
  readonly device = pageDevice(this.surface);
  readonly storage = pageStorage;
  readonly browser = pageFacilities();
  readonly audio = openAudio();
  readonly files = webFiles(load => this.loop.track(load));

  private readonly loop = new FrameLoop(() => this.draw());
  private readonly measuringPen = document.createElement('canvas').getContext('2d')!;
  private engine!: EngineDriver;
  private textField?: WebTextField;
  private keyboardClosing?: ReturnType<typeof setTimeout>;
  private fittedWidth = 0;
  private fittedHeight = 0;
  private fittedPixelRatio = 0;

  constructor(
    readonly surface: Screen,
    readonly native?: NativeRuntime,
  ) {}

  get canvas(): HTMLCanvasElement {
    return this.surface.canvas;
  }

  /** While true, only `advance` lets time pass. */
  get manual(): boolean {
    return this.loop.manual;
  }

  set manual(value: boolean) {
    this.loop.manual = value;
  }

  /** How long the scripts of the last frames took, oldest frame first. */
  get frameTimes(): FrameTime[] {
    return this.loop.frameTimes;
  }

  /** Changes the game's wall time. For the engine, no time passes. */
  jumpWallTime(ms: number): void {
    this.loop.wallTimeOffset += ms;
  }

  /** Lets time pass as fast as possible, and draws only the last frame. With `unseen`, draws nothing, which saves time. */
  advance(ms: number, frameRate?: number, unseen?: boolean): Promise<void> {
    return this.loop.advance(ms, frameRate, unseen);
  }

  start(engine: EngineDriver): void {
    this.engine = engine;
    this.fit();
    const refit = () => {
      this.fit();
      this.draw();
    };
    new ResizeObserver(refit).observe(this.surface.parent);
    window.addEventListener('resize', refit);
    listenToInput(this.surface, engine);
    this.loop.start(engine);
  }

  wallTime(): number {
    return this.loop.wallTime;
  }

  preciseTime(): number {
    return this.loop.preciseTime;
  }

  request(
    { method, url, headers, body }: HttpRequest,
    answer: (response?: HttpResponse) => void,
  ): () => void {
    const controller = new AbortController();
    // Chromium 70 doesn't send cookies by default, but a service may need them to recognize the player.
    const credentials = 'same-origin';
    const answered = fetch(url, { method, headers, body, credentials, signal: controller.signal })
      .then(async response => ({ status: response.status, body: await response.text() }))
      .then(answer, () => answer());
    const longestWait = new Promise(resolve => setTimeout(resolve, MAX_SERVER_WAIT_MS));
    this.loop.track(Promise.race([answered, longestWait]));
    return () => controller.abort();
  }

  measureText(text: string, font: string): number {
    this.measuringPen.font = font;
    return this.measuringPen.measureText(text).width;
  }

  openTextField(request: TextFieldRequest): TextFieldHandle {
    this.textField?.request.closed();
    this.textField = new WebTextField(request, this.surface, () => {
      this.textField = undefined;
      clearTimeout(this.keyboardClosing);
      this.keyboardClosing = setTimeout(() => {
        this.keyboardClosing = undefined;
        this.fit();
      }, KEYBOARD_CLOSING_MS);
    });
    return this.textField;
  }

  log(level: LogLevel, parts: unknown[]): void {
    console[level](...parts);
  }

  /** Throws the error again where nothing catches it, so that the console and browser tests report it as a page error. */
  reportException(error: unknown): void {
    queueMicrotask(() => {
      throw error;
    });
  }

  track(load: Promise<unknown>): void {
    this.loop.track(load);
  }

  private fit(): void {
    // Keep the game's size while the keyboard takes up a part of the window. If the width has changed, the phone has been
    // rotated, so adapt the size.
    const { clientWidth: width, clientHeight: height } = this.surface.parent;
    const isKeyboardUp = this.textField || this.keyboardClosing;
    if (isKeyboardUp && width === this.fittedWidth && height <= this.fittedHeight) return;
    this.fittedWidth = width;
    this.fittedHeight = height;
    this.fittedPixelRatio = window.devicePixelRatio;
    this.surface.fit();
    this.engine.resize(this.surface.shape.stageHeight);
  }

  private draw(): void {
    // Check the pixel ratio here, because moving the window to another screen doesn't always cause a resize event.
    if (window.devicePixelRatio !== this.fittedPixelRatio) this.fit();
    this.textField?.place();
    this.surface.draw(this.engine.stage);
  }
}

export async function createWebPlatform({
  parent,
  native,
  halfSize = false,
}: WebOptions): Promise<WebPlatform> {
  const screen = new Screen(parent, halfSize);
  // Start the parts of the game in separate tasks. In a single task, they would block the page for seconds.
  await nextTask();
  await screen.open();
  await nextTask();
  const platform = new WebPlatform(screen, native);
  await nextTask();
  return platform;
}
