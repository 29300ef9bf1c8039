import type { Rect } from '../../../../engine/index.ts';
import { hostObject } from '../platform/hostObject.ts';
import type { ForeignEngine, ForeignRequest } from './ForeignEngine.ts';

/** Each from 0 to 255. */
export type ThirdColor = Record<'r' | 'g' | 'b' | 'a', number>;
export type Sides = Partial<Record<'top' | 'left' | 'right' | 'bottom', number>>;

interface ThirdTexture {
  width: number;
  height: number;
}

export interface SpriteFrame {
  /** Of a picture that is stretched in slices. */
  insets?: Sides;
  destroy(): void;
}

interface AnimationClip {
  name: string;
  frames: SpriteFrame[];
  framesPerSecond: number;
  loops: boolean;
}

/** By their kind. What is no method may be given when the component is added. */
export interface ThirdComponents {
  /** Without `keepsNodeSize` a new frame gives the node its own size. */
  sprite: { spriteFrame?: SpriteFrame; keepsNodeSize?: boolean; destroy(): void };
  /** Keeps the node at these distances from its parent's edges, also when the window changes. */
  widget: Sides & { updateAlignment(): void };
  /** From left to right and from top to bottom. */
  layout: {
    type: 'grid' | 'horizontal' | 'vertical';
    growsNode?: boolean;
    padding?: Sides;
    spacing?: number;
    updateLayout(): void;
  };
  mask: object;
  /** It never scrolls up and down. */
  scrollView: {
    content: ThirdNode;
    horizontal: boolean;
    inertia: boolean;
    scrollToLeft(): void;
    scrollToPercentHorizontal(fraction: number, seconds: number): void;
    schedule(step: () => void, everySeconds: number): void;
    unscheduleAllCallbacks(): void;
  };
  /** White, centred in its height, and shrunk to fit. */
  label: { string: string };
  /** Centred, in the system's font. */
  richText: { string: string; fontSize: number; maxWidth: number; lineHeight: number };
  animation: { addClip(clip: AnimationClip): void; play(name: string): void };
}

export interface ThirdNode {
  width: number;
  height: number;
  active: boolean;
  color: Omit<ThirdColor, 'a'>;
  opacity: number;
  /** False once it is destroyed. */
  readonly isValid: boolean;
  addChild(child: ThirdNode): void;
  getChildByName(name: string): ThirdNode | undefined;
  addComponent<Kind extends keyof ThirdComponents>(
    kind: Kind,
    settings?: Partial<ThirdComponents[Kind]>,
  ): ThirdComponents[Kind];
  getComponent<Kind extends keyof ThirdComponents>(kind: Kind): ThirdComponents[Kind] | undefined;
  /** A scroll view's node is 'dragged' when a finger moves its content. */
  on(event: 'touchstart' | 'touchend' | 'dragged' | 'size-changed', listener: () => void): void;
  runScaleSteps(steps: { scale: number; seconds: number }[]): void;
  /** With its children. */
  destroy(): void;
}

/** All that the SDK asks of the third engine. A game on it offers this as the global `thirdEngine`. */
export interface ThirdEngine extends ForeignEngine {
  request(request: ForeignRequest): Promise<{ status: number; text: string }>;
  requestBytes(url: string): Promise<{ status: number; bytes: ArrayBuffer }>;
  /** On Android the method's form comes before its argument. */
  callStaticMethod(className: string, method: string, ...rest: string[]): unknown;
  logError(error: unknown): void;

  /** Data addresses too. `type` is for addresses that don't end in theirs. */
  loadTexture(url: string, type?: 'png'): Promise<ThirdTexture>;
  loadJson(url: string): Promise<unknown>;
  /** Eight bits for each channel. A render texture where the engine has those. */
  createTexture(rgba: Uint8Array, width: number, height: number): ThirdTexture;
  createSpriteFrame(texture: ThirdTexture, cut?: Rect): SpriteFrame;
  createNode(name?: string): ThirdNode;
}

export const thirdEngine = () => hostObject<ThirdEngine>('thirdEngine')!;
