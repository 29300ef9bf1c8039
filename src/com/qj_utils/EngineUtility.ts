import { clock, type KeyEvent, loader, sprintf, stage, toBase64 } from '../../engine/index.ts';
import { tovik } from '../../libs/other/tovik/index.ts';
import { trace, traceError } from '../qj_common/inner_utils/trace.ts';
import { DebugDraw3D, type DebugMesh, GREEN, RED, type Scene3D, type Vector3 } from './DebugDraw3D.ts';

const SLOW_FRAME_MS = 25;
const LARGEST_RANDOM = 0x7fff;
const KEY_T = 84;

const debugDraw = new DebugDraw3D();

interface PerformMark {
  name: string;
  time: number;
}

/** Helpers for debugging, measuring time and formatting text, and a random generator with a seed. */
export class EngineUtility {
  static bIsDebug = false;
  static bEnableSound = true;
  /** If true, the lobby draws a frame around each sprite that can be tapped. */
  static enableSpriteOutline = false;
  static enablePerformDetect = false;
  /** If true, the report about a slow frame omits steps that took 0 ms. */
  static silencePerformMode = true;
  static readonly InitCallback: ((() => void) | undefined)[] = [];

  // Debug switches without effect in this engine. Older debugging scripts may still set them.
  static renderSubmitLog = false;
  static enableMultiTextureSampler = true;
  static enableSpriteBigOutline = false;
  static enableSpriteCenterDraw = false;
  static enableHitRectOutline = false;
  static renderOctreeBound = false;
  static renderObjectBound = false;
  static outlineStackIndex = 0;

  static readonly debugMeshList: readonly DebugMesh[] = debugDraw.meshes;

  static randomSeed = 0;
  private static performData: PerformMark[] = [];
  private static lastResetTime = 0;
  private static _unfinishedConfigDataCounter = 0;
  private static _finishLoadConfigCallback?: { run(): void };

  static Initilaize(): void {
    for (const callback of EngineUtility.InitCallback) callback?.();
    if (EngineUtility.bIsDebug) stage.on('keyup', EngineUtility._dumpFontAtlasOnKey, EngineUtility);
    loader.on('error', (url: string) => EngineUtility.assert(false, `Load file ${url} failed!`));
  }

  /** Throws only in debug mode, so callers must handle the failed condition themselves. */
  static assert(condition: unknown, format = 'EngineAssert', ...args: unknown[]): void {
    if (condition || !EngineUtility.bIsDebug) return;
    const message = sprintf(format, ...args);
    traceError(message);
    throw new Error(message);
  }

  static log(format: string, ...args: unknown[]): void {
    if (EngineUtility.bIsDebug) trace('[', Math.floor(clock.now), ']: ', sprintf(format, ...args));
  }

  static fmt(format: string, ...args: unknown[]): string {
    return sprintf(format, ...args);
  }

  static nestFmt(format: string, args: unknown[]): string {
    return sprintf(format, ...args);
  }

  static setRandomSeed(seed: number): void {
    EngineUtility.randomSeed = seed;
  }

  /** Returns a random whole number from 0 to 32767. */
  static getRandomNumber(): number {
    EngineUtility.randomSeed = (Math.imul(EngineUtility.randomSeed, 214_013) + 2_531_011) >>> 0;
    return (EngineUtility.randomSeed >>> 16) & LARGEST_RANDOM;
  }

  /** Returns a random whole number from `low` to `high`, both included. */
  static GetRandRange(low: number, high: number): number {
    return low + Math.round(((high - low) * EngineUtility.getRandomNumber()) / LARGEST_RANDOM);
  }

  static EncodeBase64(text: string): string {
    return toBase64(text);
  }

  /**
   * Decodes UTF-8. Each character of `bytes` stands for one byte. Characters of four bytes, such as emojis, aren't supported.
   */
  static _utf8_decode(bytes: string): string {
    return tovik.utils._utf8_decode(bytes);
  }

  static get unfinishedConfigDataCounter(): number {
    return EngineUtility._unfinishedConfigDataCounter;
  }

  static set unfinishedConfigDataCounter(count: number) {
    EngineUtility._unfinishedConfigDataCounter = count;
    if (EngineUtility.IsConfigReady()) EngineUtility._finishLoadConfigCallback?.run();
  }

  static IsConfigReady(): boolean {
    return EngineUtility._unfinishedConfigDataCounter === 0;
  }

  static SetConfigLoadFinishCallback(handler: { run(): void }): void {
    EngineUtility._finishLoadConfigCallback = handler;
  }

  static PerformMark(name: string): void {
    if (!EngineUtility.enablePerformDetect) return;
    EngineUtility.assert(!EngineUtility.FindPerformMark(name), `same perform mark ${name} is detected!`);
    EngineUtility.performData.push({ name, time: clock.preciseTime });
  }

  static FindPerformMark(name: string): PerformMark | undefined {
    return EngineUtility.performData.find(mark => mark.name === name);
  }

  static PeformDuration(startName: string, endName: string): number {
    if (!EngineUtility.enablePerformDetect) return 0;
    const start = EngineUtility.FindPerformMark(startName);
    const end = EngineUtility.FindPerformMark(endName);
    EngineUtility.assert(start, `find perform start mark ${startName} failed!`);
    EngineUtility.assert(end, `find perform end mark ${endName} failed!`);
    return start && end ? end.time - start.time : 0;
  }

  static PerformReset(): void {
    if (!EngineUtility.enablePerformDetect) return;
    if (clock.delta > SLOW_FRAME_MS) EngineUtility._logMarks();
    EngineUtility.lastResetTime = clock.preciseTime;
    EngineUtility.performData = [];
  }

  static onSetScene3D(scene: Scene3D): void {
    EngineUtility._drawing?.moveTo(scene);
  }

  /** Draws a 3D line for debugging, until the next `endUpdate`. */
  static addDbgLine3D(from: Vector3, to: Vector3, fromColor = GREEN, toColor = RED): void {
    EngineUtility._drawing?.addLine(from, to, fromColor, toColor);
  }

  static renderMatrix(matrix: ArrayLike<number>, length = 1): void {
    EngineUtility._drawing?.addAxes(matrix, length);
  }

  /** Adds a ball for debugging. If `show` is false, removes all balls and boxes instead. */
  static showDebugBall(show: boolean, position: Vector3, radius = 1, depthTest = true, color = RED) {
    const { _drawing: drawing } = EngineUtility;
    return show
      ? drawing?.addMesh({ kind: 'sphere', radius }, position, depthTest, color)
      : drawing?.clearMeshes();
  }

  static showDebugBox(show: boolean, a: Vector3, b: Vector3, depthTest = true, color = RED) {
    const { _drawing: drawing } = EngineUtility;
    return show ? drawing?.addBox(a, b, depthTest, color) : drawing?.clearMeshes();
  }

  static endUpdate(_frame?: unknown): void {
    EngineUtility._drawing?.clearLines();
  }

  // Debug methods without effect in this engine. Older debugging scripts may still call them.
  static startUpdate(_frame?: unknown): void {}
  static DumpAllFontAtlasTexture(): void {}
  static DumpAllActiveTextures(): void {}
  static saveTextureToFile(): void {}
  static addOutlineSprite(_sprite?: unknown): void {}

  private static get _drawing(): DebugDraw3D | undefined {
    return EngineUtility.bIsDebug ? debugDraw : undefined;
  }

  private static _dumpFontAtlasOnKey({ keyCode, ctrlKey }: KeyEvent): void {
    if (ctrlKey && keyCode === KEY_T) EngineUtility.DumpAllFontAtlasTexture();
  }

  private static _logMarks(): void {
    const { log, performData: marks } = EngineUtility;
    log('PERFORM REPORT START frame:%d dt:%d========================', clock.frame, clock.delta);
    let total = 0;
    for (const [index, mark] of marks.slice(1).entries()) {
      const ms = mark.time - marks[index].time;
      total += ms;
      if (ms !== 0 || !EngineUtility.silencePerformMode)
        log('from %s to %s: %d', marks[index].name, mark.name, ms);
    }
    const sinceReset = clock.preciseTime - EngineUtility.lastResetTime;
    log(
      `PERFORM REPORT END ${total} ms deltaTime: ${clock.delta} ms clearDuration: ${sinceReset} ms========================`,
    );
  }
}
