/*
 * Plays the level-up sequence on a single view that is created once and reused. Control passes
 * from `_rise` to `_shrinkToBall`, `_burst` and `_end`, driven partly by the ends of transitions
 * and partly by timers. `_level` and `_done` hold the current run for all these steps, which is
 * why two runs must not overlap. The effects' files depend on the new level's configuration, and a
 * level may leave some out.
 */
import { qj_common } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import { type Component, uiRoot } from '../../../ui/index.ts';
import { ConfigMgr } from '../../control/ConfigMgr.ts';
import { EventMgr } from '../../control/event/EventMgr.ts';
import { RoleMgr } from '../../control/game/RoleMgr.ts';
import { EventDef } from '../../def/EventDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { LEVEL_UP_EFFECT_KINDS } from '../../model/confvo/levelRows.ts';
import { AniMgr } from '../../utils/AniMgr.ts';
import { oneOf } from '../../utils/chance.ts';
import { fui_levelUpComp } from '../fui/game.ts';
import { Effect } from './Effect.ts';

type Kind = (typeof LEVEL_UP_EFFECT_KINDS)[number];

/**
 * These start together with the rise and are hidden together when the avatar begins to shrink.
 */
const RISING_KINDS: Kind[] = ['riseBehind', 'riseFront', 'riseCloud'];
const RISING_RATE = 0.9;
const RAINBOW_FILE = 'bgguangxian';
/**
 * This delay and the next both count from the start of the shrinking, so the ball is due at 500 ms
 * and gives way to the burst at 1500 ms.
 */
const BALL_AFTER_MS = 500;
const BURST_AFTER_MS = 1500;
/**
 * Counts from the end of the `enlarge` transition, and keeps the new avatar in view before
 * everything is removed.
 */
const HOLD_MS = 1500;

/** The level-up animation: the old avatar rises, shrinks into a ball of light and bursts out as the new one. */
export class LevelUpComp {
  private static _inst: LevelUpComp | undefined;

  /**
   * Plays the animation above everything in `parent`. Don't call this again before `done` has run. `isGained` adds a heading
   * with congratulations.
   */
  static show(
    parent: Component,
    level: number,
    lastLevel: number,
    done?: () => void,
    isGained = false,
  ): void {
    LevelUpComp._inst ??= new LevelUpComp();
    LevelUpComp._inst._view.heading.visible = isGained;
    LevelUpComp._inst._rise(parent, level, lastLevel, done);
  }

  private readonly _view = fui_levelUpComp.createInstance();
  private readonly _stage = this._view.roleAniComp;
  private readonly _rainbow = new Effect(this._stage.rainbowAniComp, AniMgr.urlLeveUpAni(RAINBOW_FILE));
  /** The key is the file name. */
  private readonly _effects = new Map<string, Effect>();
  private _level = 0;
  private _done?: () => void;

  private _rise(parent: Component, level: number, lastLevel: number, done?: () => void): void {
    // Set this before the first call of `_effect`, which looks up the files by `_level`.
    this._level = level;
    this._done = done;
    this._view.setSize(uiRoot.width, uiRoot.height);
    parent.addChild(this._view);
    this._view.t_title.text = ConfigMgr.Inst.GetLevelConfigByLevel(level)?.name ?? '';
    this._showAvatar(lastLevel);
    // Loaded now, although it first plays in `_burst`, so that it can start there without delay.
    this._rainbow.load();
    this._view.darken.play();
    this._stage.up.play(() => this._shrinkToBall());
    for (const kind of RISING_KINDS) this._effect(kind)?.playThenHide();
    this._effect('lightning')?.playThenHide();
    qj_common.sound.playSound(SoundDef.getSoundUrlByName(oneOf(['thunder1', 'thunder2'])!));
  }

  private _shrinkToBall(): void {
    // The avatar is swapped when it has finished shrinking, so `enlarge` brings out the new one.
    this._stage.narrow.play(() => this._showAvatar(this._level));
    this._stage.charge.play();
    this._effect('synthetizeBoom')?.playThenHide();
    for (const kind of RISING_KINDS) this._effect(kind)?.hide();
    timers.once(BALL_AFTER_MS, () => this._effect('ball')?.loop(), this);
    timers.once(BURST_AFTER_MS, this._burst, this);
  }

  private _burst(): void {
    this._effect('ball')?.hide();
    this._effect('synthetizeBoom')?.hide();
    this._effect('outBoom')?.playThenHide();
    this._rainbow.loop();
    this._view.proclaim.play();
    this._stage.enlarge.play(() => timers.once(HOLD_MS, this._end, this));
  }

  private _end(): void {
    // The view is detached before the event and `done`, so their handlers find the parent without
    // it.
    this._view.removeFromParent();
    this._rainbow.hide();
    EventMgr.Inst.SendEvent(EventDef.GAME_LEVELUPANIOVER);
    this._done?.();
  }

  private _showAvatar(level: number): void {
    RoleMgr.Inst.setPlayer(level, this._stage.roleComp.roleContainer.displayObject);
  }

  /**
   * Returns undefined if the level has no row or its effect names no file for this kind. Callers
   * then skip that part with `?.`.
   */
  private _effect(kind: Kind): Effect | undefined {
    const row = ConfigMgr.Inst.GetLevelConfigByLevel(this._level);
    const name = row && ConfigMgr.Inst.GetLevelUpEffectById(row.LevelUpEffect)?.[kind];
    if (!name) return undefined;
    // An effect is created once per file name and kept for later runs. Its container and rate come
    // from the kind that first asked for it: `ball` goes into `ballAniComp` at rate 1, `riseFront`
    // into `riseFrontAniComp` at 0.9.
    if (!this._effects.has(name)) {
      const options = { rate: RISING_KINDS.includes(kind) ? RISING_RATE : 1 };
      this._effects.set(name, new Effect(this._stage[`${kind}AniComp`], AniMgr.urlLeveUpAni(name), options));
    }
    return this._effects.get(name);
  }
}
