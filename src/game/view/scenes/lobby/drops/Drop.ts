import { EngineUtility, MathUtils, platform } from '../../../../../com/index.ts';
import { tweens } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import type { Effect } from '../../../component/Effect.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';

interface DropRule {
  /** Range of the pause between two flights, in seconds. */
  pauseSeconds: [number, number];
  /** While this returns false, the time doesn't count toward the pause. */
  isOffered(): boolean;
  /** Moves the view across the lobby. Must call `endVisit` when the view has left. */
  fly(): void;
}

/** Decides when an object, such as the crane, crosses the lobby. Shows it before the flight and hides it afterwards. */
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
    // Each second, compare with a new random pause. So short pauses are more likely than long ones.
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

/**
 * Adds an object that isn't part of the lobby's design. `caught` runs as soon as a finger touches the object, because a moving
 * object is hard to tap.
 */
export function addToLobby(
  lobby: fui_lobbyscene,
  view: UIObject & { grip: UIObject; outline: UIObject },
  caught: () => void,
): void {
  lobby.addChildAt(view, lobby.getChildIndex(lobby.moreGameComp));
  view.grip.on('press', caught);
  view.outline.visible = EngineUtility.enableSpriteOutline;
}
