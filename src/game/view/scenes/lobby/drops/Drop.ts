import { EngineUtility, MathUtils, platform } from '../../../../../com/index.ts';
import { tweens } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import type { Effect } from '../../../component/Effect.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';

interface DropRule {
  /** Seconds from one visit's end to the next: from the first up to, not including, the second. */
  pauseSeconds: [number, number];
  /** While this doesn't hold, the seconds are not counted. */
  isOffered(): boolean;
  /** Moves the view across the lobby with tweens of its own, and ends with `leave`. */
  fly(): void;
}

/** The coming and going of a thing that crosses the lobby by itself. */
export class Drop {
  private _seconds = 0;

  constructor(
    private readonly _view: UIObject,
    private readonly _rule: DropRule,
    private readonly _effect?: Effect,
  ) {
    _view.visible = false;
  }

  tick(): void {
    if (platform.noMoney || !this._rule.isOffered()) return;
    // The threshold is drawn anew each second, so early visits are likelier than late ones.
    const isDue = ++this._seconds >= MathUtils.randomBetween_Int(...this._rule.pauseSeconds);
    if (!isDue || GameMgr.Inst.isGuide || this._view.visible) return;
    this._view.visible = true;
    this._effect?.loop();
    this._rule.fly();
  }

  endVisit(): void {
    tweens.clearAll(this._view);
    this._view.visible = false;
    this._effect?.hide();
    this._seconds = 0;
  }
}

/** For a drop that the lobby's design lacks. Its gift moves, so the press catches it; it passes beneath the drawer. */
export function addToLobby(
  lobby: fui_lobbyscene,
  view: UIObject & { grip: UIObject; outline: UIObject },
  caught: () => void,
): void {
  lobby.addChildAt(view, lobby.getChildIndex(lobby.moreGameComp));
  view.grip.on('press', caught);
  view.outline.visible = EngineUtility.enableSpriteOutline;
}
