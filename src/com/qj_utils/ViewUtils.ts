import { Ease, Node, Skeleton, silhouette, Timeline, tweens } from '../../engine/index.ts';
import type { UIObject } from '../../ui/index.ts';
import { trace } from '../qj_common/inner_utils/trace.ts';
import { cutDecimals } from './cutDecimals.ts';

type View = Node | UIObject;

const INT_JUMP_MS = 300;
/** Direction and easing of each movement of a shake. The last one returns to the start. */
const SHAKE_STEPS = [
  [1, 1, Ease.backOut],
  [1, -1, Ease.bounceIn],
  [-1, -1, Ease.bounceOut],
  [-1, 1, Ease.bounceIn],
  [1, 1, Ease.bounceOut],
  [-1, -1, Ease.bounceIn],
  [0, 0, Ease.bounceOut],
] as const;

export class ViewUtils {
  static ShakeIntervalTime = 80;
  private static _timeLine?: Timeline;

  static removeSelf(view: View | null | undefined): void {
    if (hasParent(view)) view.removeFromParent();
  }

  static transChildToTop(view: View | null | undefined): void {
    if (!hasParent(view)) return;
    // `addChild` moves a child that is already there to the front.
    if (view instanceof Node) view.parent?.addChild(view);
    else view.parent?.addChild(view);
  }

  /** Turns the view into a dark grey silhouette. */
  static grayed(view: View, off = false): void {
    const node = nodeOf(view);
    const figures = figuresIn(node);
    for (const figure of figures) figure.silhouetteColor = off ? null : '#646464';
    // Skeleton animations are already tinted above, so they don't need the slow colour filter.
    node.colorMatrix = off || figures.length ? null : silhouette(100);
  }

  static setObjGray(view: View, off = false): void {
    nodeOf(view).colorMatrix = off ? null : silhouette(220);
  }

  /** Shakes the view. Ignored while another shake is running, because the view would end up in the wrong place. */
  static shakeScreen(view: { x: number; y: number }, dx: number, dy: number): void {
    if (ViewUtils._timeLine) return;
    const shake = new Timeline();
    for (const [right, down, ease] of SHAKE_STEPS) {
      shake.to(view, { x: view.x + right * dx, y: view.y + down * dy }, ViewUtils.ShakeIntervalTime, ease);
    }
    shake.once('complete', () => {
      shake.destroy();
      ViewUtils._timeLine = undefined;
    });
    ViewUtils._timeLine = shake;
    shake.play();
  }

  /** Animates the number in the label up or down to `to`. Without `from`, starts at the number that the label shows. */
  static TextJumpTo(
    label: { text: string },
    to: number,
    from?: number | null,
    duration = 300,
    decimals = 2,
    prefix = '',
    suffix = '',
  ): void {
    const counter = { value: from || numberIn(label.text, prefix, suffix) };
    const step = () => {
      label.text = prefix + cutDecimals(counter.value, decimals) + suffix;
    };
    tweens.to(counter, { value: to }, duration, { step });
  }

  static IntJumpTo(label: { text: string }, to: number, prefix = '', suffix = ''): void {
    ViewUtils.TextJumpTo(label, to, null, INT_JUMP_MS, 0, prefix, suffix);
  }
}

function hasParent(view: View | null | undefined): view is View {
  if (!view?.parent) trace('ViewUtils::RemoveFromeParent->找不到父对象');
  return !!view?.parent;
}

function nodeOf(view: View): Node {
  return view instanceof Node ? view : view.displayObject;
}

function figuresIn(node: Node): Skeleton[] {
  if (node instanceof Skeleton) return [node];
  return node.children.flatMap(child => (child instanceof Node ? figuresIn(child) : []));
}

function numberIn(text: string, prefix: string, suffix: string): number {
  return Number(text.replace(prefix, '').replace(suffix, '')) || 0;
}
