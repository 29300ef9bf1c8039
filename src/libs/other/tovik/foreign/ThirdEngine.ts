import type { Rect } from '../../../../engine/index.ts';
import { hostObject } from '../platform/hostObject.ts';
import type { ForeignEngine, ForeignRequest } from './ForeignEngine.ts';

/** Each channel from 0 to 255. */
export type ThirdColor = Record<'r' | 'g' | 'b' | 'a', number>;
export type Sides = Partial<Record<'top' | 'left' | 'right' | 'bottom', number>>;

interface ThirdTexture {
  width: number;
  height: number;
}

export interface SpriteFrame {
  /** The borders of a picture that is stretched in nine slices. */
  insets?: Sides;
  destroy(): void;
}

interface AnimationClip {
  name: string;
  frames: SpriteFrame[];
  framesPerSecond: number;
  loops: boolean;
}

/** The components that `ThirdNode.addComponent` can add, by kind. */
export interface ThirdComponents {
  /** If `keepsNodeSize` isn't true, the node takes the size of each new frame. */
  sprite: { spriteFrame?: SpriteFrame; keepsNodeSize?: boolean; destroy(): void };
  /** Keeps the node at fixed distances from its parent's edges, also when the window's size changes. */
  widget: Sides & { updateAlignment(): void };
  /** Arranges the children in a row, in a column, or in a grid that is filled row by row. */
  layout: {
    type: 'grid' | 'horizontal' | 'vertical';
    growsNode?: boolean;
    padding?: Sides;
    spacing?: number;
    updateLayout(): void;
  };
  mask: object;
  /** Scrolls sideways if `horizontal` is true. Never scrolls up or down. */
  scrollView: {
    content: ThirdNode;
    horizontal: boolean;
    inertia: boolean;
    scrollToLeft(): void;
    scrollToPercentHorizontal(fraction: number, seconds: number): void;
    schedule(step: () => void, everySeconds: number): void;
    unscheduleAllCallbacks(): void;
  };
  /** A white text. It is centred vertically and shrinks to fit the node. */
  label: { string: string };
  /** A centred text in the system's font. The text can contain markup. */
  richText: { string: string; fontSize: number; maxWidth: number; lineHeight: number };
  animation: { addClip(clip: AnimationClip): void; play(name: string): void };
}

export interface ThirdNode {
  width: number;
  height: number;
  active: boolean;
  color: Omit<ThirdColor, 'a'>;
  opacity: number;
  /** False after the node has been destroyed. */
  readonly isValid: boolean;
  addChild(child: ThirdNode): void;
  getChildByName(name: string): ThirdNode | undefined;
  addComponent<Kind extends keyof ThirdComponents>(
    kind: Kind,
    settings?: Partial<ThirdComponents[Kind]>,
  ): ThirdComponents[Kind];
  getComponent<Kind extends keyof ThirdComponents>(kind: Kind): ThirdComponents[Kind] | undefined;
  /** The node of a scroll view sends 'dragged' when a finger moves its content. */
  on(event: 'touchstart' | 'touchend' | 'dragged' | 'size-changed', listener: () => void): void;
  runScaleSteps(steps: { scale: number; seconds: number }[]): void;
  destroy(): void;
}

/**
 * Another game engine that the SDK supports besides our own. Games that use it must provide these functions as the global
 * object `thirdEngine`.
 */
export interface ThirdEngine extends ForeignEngine {
  request(request: ForeignRequest): Promise<{ status: number; text: string }>;
  requestBytes(url: string): Promise<{ status: number; bytes: ArrayBuffer }>;
  /**
   * Calls a static method of the native app around the game. On Android, the first of `rest` is the method's signature, and the
   * arguments follow.
   */
  callStaticMethod(className: string, method: string, ...rest: string[]): unknown;
  logError(error: unknown): void;

  /** Also loads data URLs. Pass `type` if the address doesn't end with the file type. */
  loadTexture(url: string, type?: 'png'): Promise<ThirdTexture>;
  loadJson(url: string): Promise<unknown>;
  createTexture(rgba: Uint8Array, width: number, height: number): ThirdTexture;
  createSpriteFrame(texture: ThirdTexture, cut?: Rect): SpriteFrame;
  createNode(name?: string): ThirdNode;
}

export const thirdEngine = () => hostObject<ThirdEngine>('thirdEngine')!;
