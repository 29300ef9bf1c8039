/*
 * Fills in and times a card that closes by itself. `show` makes the card and its backdrop visible,
 * sets level, title, avatar and companion while the texts are still hidden, and starts two timers.
 * The first fades in the texts line by line, the second hides everything and calls `done`.
 * `LevelUpShow` waits for `done` before it lets taps through, so the card must always reach
 * `_close`.
 */
import { qj_common } from '../../../../../com/index.ts';
import { timers, tweens } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { RoleMgr } from '../../../../control/game/RoleMgr.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Effect } from '../../../component/Effect.ts';
import type { fui_CarInfoInLobby } from '../../../fui/game.ts';

/**
 * The times depend on each other. The three lines start at 1200, 1700 and 2200 ms, and the last
 * has faded in at 3200 ms, which leaves 300 ms before the card closes at 3500 ms. A longer fade or
 * a fourth line needs a later close.
 */
const WORDS_AFTER_MS = 1200;
const LINE_STEP_MS = 500;
const LINE_FADE_IN_MS = 1000;
const SHOWN_MS = 3500;
const MAX_TITLE_LENGTH = 4;

/** The scroll that unrolls after a level-up and shows the new level, the avatar and the latest companion. */
export class LevelCard {
  private readonly _scroll: Effect;

  constructor(
    private readonly _view: fui_CarInfoInLobby,
    private readonly _backdrop: UIObject,
  ) {
    this._scroll = new Effect(_view.effectContainer, LoadDef.Sk_juanzhou, { rate: 1.5 });
  }

  show(done: () => void): void {
    this._setVisible(true);
    // The group stays hidden until `_showWords`, so the texts don't appear before the scroll has
    // unrolled.
    this._view.g_allMessage.visible = false;
    this._showLevelAndFigure();
    this._showNewestCompanion();
    this._scroll.play('move');
    this._view.unroll.play();
    qj_common.sound.playSound(SoundDef.openLevelMsg);
    timers.once(WORDS_AFTER_MS, this._showWords, this);
    timers.once(SHOWN_MS, this._close, this, done);
  }

  private _showLevelAndFigure(): void {
    const { level, name } = LevelMgr.Inst.config;
    this._view.t_levelNum.text = level;
    this._view.t_roleName.text = name.slice(0, MAX_TITLE_LENGTH);
    RoleMgr.Inst.setPlayer(level, this._view.roleComp.roleContainer.displayObject);
  }

  private _showNewestCompanion(): void {
    const { company, wifeComp, t_wifeName } = this._view;
    // The last entry counts as the newest. With an empty list, `at(-1)` gives undefined, and so
    // does the row.
    const newest = GameMgr.Inst.data.wifes.at(-1);
    const row = newest && ConfigMgr.Inst.GetWifeConfigById(newest.id);
    company.selectedPage = row ? 'together' : 'alone';
    // The companion's name and figure keep their previous content here; the page 'alone' is what
    // tells the view that there is no companion.
    if (!row) return;
    t_wifeName.text = row.name;
    RoleMgr.Inst.setHero(row.id, wifeComp.roleContainer.displayObject);
  }

  private _showWords(): void {
    const view = this._view;
    const lines = [
      [view.ttt_level, view.t_levelNum],
      [view.ttt_role, view.t_roleName],
      [view.ttt_wife, view.t_wifeName],
    ];
    view.g_allMessage.visible = true;
    lines.forEach((line, index) => {
      for (const words of line) {
        // The card is reused, so the texts are still opaque from the last time. Without this
        // reset, there would be nothing to fade in from the second showing on.
        words.alpha = 0;
        tweens.to(words, { alpha: 1 }, LINE_FADE_IN_MS, { delay: index * LINE_STEP_MS });
      }
    });
  }

  private _close(done: () => void): void {
    // Hides the card first, so whatever `done` starts isn't covered by the card or its backdrop.
    this._setVisible(false);
    done();
  }

  private _setVisible(isVisible: boolean): void {
    this._view.visible = isVisible;
    this._backdrop.visible = isVisible;
  }
}
