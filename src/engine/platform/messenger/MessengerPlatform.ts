import type {
  BrowserFacilities,
  DeviceFacts,
  EngineDriver,
  HttpRequest,
  HttpResponse,
  LogLevel,
  Platform,
  PointerPhase,
  TextFieldHandle,
  TextFieldRequest,
} from '../Platform.ts';
import { MessengerAudio } from './MessengerAudio.ts';
import { MessengerFiles } from './MessengerFiles.ts';
import { MessengerKeyboard } from './MessengerKeyboard.ts';
import { MessengerScreen } from './MessengerScreen.ts';
import { MessengerStorage } from './MessengerStorage.ts';
import { type HostPen, hostGlobals, type MiniGameHost, type TouchListener } from './MiniGameHost.ts';
import { Packages, type PackingList } from './Packages.ts';
import { RequestLane } from './RequestLane.ts';

const BACKGROUND_TICK_MS = 250;
const PHONES = ['ios', 'android'];

/**
 * Runs the game on the messenger's mini-game host. There is no web page: the host's object offers canvases, touches, files and
 * requests.
 */
class MessengerPlatform implements Platform {
  readonly device: DeviceFacts;
  readonly storage: MessengerStorage;
  readonly files: MessengerFiles;
  readonly audio: MessengerAudio;
  /** A mini-game has no address of its own, and can't open web pages or offer files. */
  readonly browser: BrowserFacilities = {
    launchQuery: '',
    alert: content => this.host.showModal({ content, showCancel: false }),
    openUrl: url => this.log('warn', ['This host opens no pages:', url]),
    startAnew: prepare => {
      if (!this.host.restartMiniProgram) return;
      prepare?.();
      this.storage.flush();
      this.host.restartMiniProgram({ path: '' });
    },
    offerFile: name => this.log('warn', ['This host offers no files:', name]),
  };

  private readonly requests = new RequestLane();
  private readonly keyboard: MessengerKeyboard;
  private readonly measuringPen: HostPen;
  private isHidden = false;
  private lastTime = Date.now();
  private engineTime = 0;

  constructor(
    private readonly host: MiniGameHost,
    readonly surface: MessengerScreen,
    packingList: PackingList,
  ) {
    const { platform } = host.getSystemInfoSync();
    const packages = new Packages(host, packingList, this.requests);
    this.device = {
      desktop: !PHONES.includes(platform),
      ios: platform === 'ios',
      get menuStripHeight() {
        return surface.menuStripHeight;
      },
    };
    this.storage = new MessengerStorage(host);
    this.files = new MessengerFiles(host, packages);
    this.audio = new MessengerAudio(host, packages);
    this.keyboard = new MessengerKeyboard(host);
    this.measuringPen = surface.createCanvas(1, 1).pen;
  }

  start(engine: EngineDriver): void {
    const { host, surface } = this;
    engine.resize(surface.stageHeight);
    host.onWindowResize?.(() => {
      surface.fit();
      engine.resize(surface.stageHeight);
    });
    this.listenToTouches(engine);
    host.onShow(() => this.setHidden(engine, false));
    host.onHide(() => this.setHidden(engine, true));
    const onFrame = () => {
      hostGlobals.requestAnimationFrame(onFrame);
      if (this.isHidden) return;
      engine.frame(this.takeElapsed());
      surface.draw(engine.stage, this.engineTime);
    };
    hostGlobals.requestAnimationFrame(onFrame);
    hostGlobals.setInterval(() => this.isHidden && engine.idle(this.takeElapsed()), BACKGROUND_TICK_MS);
  }

  wallTime(): number {
    return Date.now();
  }

  preciseTime(): number {
    return this.engineTime + Math.max(Date.now() - this.lastTime, 0);
  }

  request(
    { method, url, headers, body }: HttpRequest,
    answer: (response?: HttpResponse) => void,
  ): () => void {
    return this.requests.send(this.host, {
      url,
      method,
      // Set the content type. Otherwise the host would declare every body as JSON.
      header: { 'Content-Type': 'text/plain;charset=UTF-8', ...headers },
      ...(body !== undefined && { data: body }),
      dataType: 'text',
      success: ({ statusCode, data }) => answer({ status: statusCode, body: String(data ?? '') }),
      fail: () => answer(),
    });
  }

  withHostFontNames(font: string): string {
    return this.files.withHostFontNames(font);
  }

  measureText(text: string, font: string): number {
    this.measuringPen.font = font;
    return this.measuringPen.measureText(text).width;
  }

  openTextField(field: TextFieldRequest): TextFieldHandle {
    return this.keyboard.open(field);
  }

  log(level: LogLevel, parts: unknown[]): void {
    hostGlobals.console[level](...parts);
  }

  /** Throws the error again where nothing catches it, so that the host's own error reports contain it. */
  reportException(error: unknown): void {
    hostGlobals.setTimeout(() => {
      throw error;
    }, 0);
  }

  private listenToTouches(engine: EngineDriver): void {
    const feed =
      (phase: PointerPhase): TouchListener =>
      ({ changedTouches }) => {
        for (const touch of changedTouches)
          engine.pointer(phase, ...this.surface.toStage(touch), touch.identifier);
      };
    this.host.onTouchStart(feed('down'));
    this.host.onTouchMove(feed('move'));
    this.host.onTouchEnd(feed('up'));
    this.host.onTouchCancel(feed('cancel'));
  }

  private setHidden(engine: EngineDriver, isHidden: boolean): void {
    this.isHidden = isHidden;
    engine.idle(this.takeElapsed());
    engine.setForeground(!isHidden);
  }

  /** Returns the time since the last call. At least 0, because players can set back their clock. */
  private takeElapsed(): number {
    const now = Date.now();
    const elapsed = Math.max(now - this.lastTime, 0);
    this.lastTime = now;
    this.engineTime += elapsed;
    return elapsed;
  }
}

/** `packingList` tells which subpackage contains each file. Without this list, all files are in the main package. */
export async function createMessengerPlatform(
  host: MiniGameHost,
  packingList: PackingList = {},
): Promise<MessengerPlatform> {
  const screen = new MessengerScreen(host);
  await screen.open();
  return new MessengerPlatform(host, screen, packingList);
}
