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

/** How long time that is moved by hand waits for a server before it lets the request run into its time-out. */
const MAX_SERVER_WAIT_MS = 2000;
/** A keyboard is down by then, also on a slow phone. */
const KEYBOARD_CLOSING_MS = 1000;

interface WebOptions {
  /** The game fills as much of this element as a phone's shape allows. */
  parent: HTMLElement;
  native?: NativeRuntime;
  /** Draws 360 pixels wide, for tests that render in software. */
  halfSize?: boolean;
}

/** A web page as host, on its own or as the web view of a native shell. */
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

  /** While set, time moves only through `advance`. */
  get manual(): boolean {
    return this.loop.manual;
  }

  set manual(value: boolean) {
    this.loop.manual = value;
  }

  /** Script times of the last frames, the newest last. */
  get frameTimes(): FrameTime[] {
    return this.loop.frameTimes;
  }

  /** Sets the game's wall time forward or back; no time passes for the engine. */
  jumpWallTime(ms: number): void {
    this.loop.wallTimeOffset += ms;
  }

  /** `unseen` spares the drawing, which costs more than all else where it is done in software. */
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
    // Chromium 70 sends no cookies by itself, and a service may know the player by his.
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
      // The window is still low, and the player may go on to the next field.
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

  /** Thrown again outside the frame, where the console and browser tests see it as a page error. */
  reportException(error: unknown): void {
    queueMicrotask(() => {
      throw error;
    });
  }

  track(load: Promise<unknown>): void {
    this.loop.track(load);
  }

  private fit(): void {
    // The keyboard makes the window low; the game must not shrink under the player's fingers. A turn changes the width.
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
    // A window that is moved to a finer screen may keep its size, and then tells of nothing.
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
  // Script, renderer, sound and game would hold up the page for seconds if they began in one task.
  await nextTask();
  await screen.open();
  await nextTask();
  const platform = new WebPlatform(screen, native);
  await nextTask();
  return platform;
}
