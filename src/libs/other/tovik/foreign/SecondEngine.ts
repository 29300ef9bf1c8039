import { hostObject } from '../platform/hostObject.ts';
import type { ForeignEngine, ForeignRequest } from './ForeignEngine.ts';

export interface SecondTexture {
  dispose(): void;
}

export interface SecondObject {
  x: number;
  y: number;
  width: number;
  height: number;
  /** Which point of the object lies at (x, y), in px from the object's top left corner. */
  anchorX: number;
  anchorY: number;
  mask?: SecondObject;
  addChild(child: SecondObject): void;
  /** Index -1 puts the child in front of all others. */
  setChildIndex(child: SecondObject, index: number): void;
  on(event: 'tap' | 'removedFromStage', listener: () => void): void;
}

interface SecondBitmap extends SecondObject {
  texture?: SecondTexture;
}

/** A view that scrolls only sideways. */
export interface SecondScrollView extends SecondObject {
  readonly scrollLeft: number;
  scrollTo(left: number, ms: number): void;
}

/** Runs the `onEnd` of `createTimer` once after each `start`. */
export interface SecondTimer {
  start(ms: number): void;
  stop(): void;
}

interface RoundRectLook {
  radius: number;
  fill: number;
  fillAlpha?: number;
  line?: { width: number; color: number };
}

/**
 * Another game engine that the SDK supports besides our own. Games that use it must provide these functions as the global
 * object `secondEngine`.
 */
export interface SecondEngine extends ForeignEngine {
  /** Resolves with the reply's text. Rejects with the engine's error event. */
  request(request: ForeignRequest): Promise<string>;
  shell: {
    call(name: string, text: string): void;
    /** Replaces an earlier handler of the same name. */
    setHandler(name: string, handler: (reply: string) => void): void;
  };

  loadBytes(url: string): Promise<ArrayBuffer>;
  /** Rejects with the engine's error event. */
  loadTexture(url: string): Promise<SecondTexture>;
  decodeTexture(file: Uint8Array): Promise<SecondTexture>;

  createContainer(): SecondObject;
  createBitmap(): SecondBitmap;
  createRoundRect(width: number, height: number, look: RoundRectLook): SecondObject;
  /** Creates a text whose height fits its lines. */
  createText(
    text: string,
    look: { width: number; size: number; color: number; lineSpacing: number },
  ): SecondObject;
  createScrollView(content: SecondObject): SecondScrollView;
  createTimer(onEnd: () => void): SecondTimer;
  /** Plays the steps in order. Then removes all animations of the object and calls `done`. */
  tweenScale(object: SecondObject, steps: { scale: number; ms: number }[], done: () => void): void;
}

export const secondEngine = () => hostObject<SecondEngine>('secondEngine')!;
