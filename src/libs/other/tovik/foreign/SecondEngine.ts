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
  /** In px: the point that stands at (x, y). */
  anchorX: number;
  anchorY: number;
  mask?: SecondObject;
  addChild(child: SecondObject): void;
  /** -1 is above all others. */
  setChildIndex(child: SecondObject, index: number): void;
  on(event: 'tap' | 'removedFromStage', listener: () => void): void;
}

interface SecondBitmap extends SecondObject {
  texture?: SecondTexture;
}

/** It scrolls sideways only. */
export interface SecondScrollView extends SecondObject {
  readonly scrollLeft: number;
  scrollTo(left: number, ms: number): void;
}

/** Runs once for each start. */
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

/** All that the SDK asks of the second engine. A game on it offers this as the global `secondEngine`. */
export interface SecondEngine extends ForeignEngine {
  /** The reply's text; rejects with the error event. */
  request(request: ForeignRequest): Promise<string>;
  shell: {
    call(name: string, text: string): void;
    /** In place of any earlier one of that name. */
    setHandler(name: string, handler: (reply: string) => void): void;
  };

  loadBytes(url: string): Promise<ArrayBuffer>;
  /** Rejects with the error event. */
  loadTexture(url: string): Promise<SecondTexture>;
  decodeTexture(file: Uint8Array): Promise<SecondTexture>;

  createContainer(): SecondObject;
  createBitmap(): SecondBitmap;
  createRoundRect(width: number, height: number, look: RoundRectLook): SecondObject;
  /** As high as its lines. */
  createText(
    text: string,
    look: { width: number; size: number; color: number; lineSpacing: number },
  ): SecondObject;
  createScrollView(content: SecondObject): SecondScrollView;
  createTimer(onEnd: () => void): SecondTimer;
  /** Goes through the steps, drops the object's animations and then calls `done`. */
  tweenScale(object: SecondObject, steps: { scale: number; ms: number }[], done: () => void): void;
}

export const secondEngine = () => hostObject<SecondEngine>('secondEngine')!;
