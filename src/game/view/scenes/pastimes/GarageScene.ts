/*
 * Shows a list of the configured levels together with the figure, card and companions of one
 * chosen level. `show` starts from the player's current level. A tap on another reached row
 * changes the choice and hides figure and card until the callback of the level-up animation brings
 * them back. `_chosen` feeds the list renderer, the card and the companions, so it has to be set
 * before any of them is drawn.
 */
import { MathUtils, platform, qj_common, ViewUtils } from '../../../../com/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr, playMusicOf } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { LoadMgr } from '../../../control/LoadMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { BGMSceneType } from '../../../def/SoundDef.ts';
import type { CarConfig } from '../../../model/confvo/CarConfig.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { type fui_carListItem, fui_garageSecen } from '../../fui/game.ts';
import WinGameStrategy from '../../windows/pastimes/WinGameStrategy.ts';
import { LobbyScene, OpenLobbyFrom } from '../lobby/LobbyScene.ts';
import { SceneBase } from '../SceneBase.ts';

/**
 * The values serve as page indexes of the list item's `state` controller, so their order must
 * match its pages: 0 normal, 1 chosen, 2 locked.
 */
export enum CarItemState {
  Normal,
  Choose,
  Lock,
}

const HALL_SKIN = 'bg005';
/**
 * Compared with `name.length`: a name of 5 characters keeps font size 32, one of 6 drops to 22.
 */
const LONGEST_NAME_AT_FULL_SIZE = 5;

/** The gallery of all levels. A tap on a level that the player has reached replays its level-up animation. */
export class GarageScene extends SceneBase {
  declare view: fui_garageSecen;
  private _levels: readonly CarConfig[] = [];
  private _chosen!: CarConfig;
  /**
   * True from an accepted tap until the level-up animation calls back. Blocks further changes and
   * marks the scene as in play.
   */
  private _isChanging = false;
  private _lotus!: Effect;

  override get isInPlay(): boolean {
    return this._isChanging;
  }

  /**
   * Sets up the list but gives it no items yet: the renderer reads `_chosen`, which has no value
   * until `show`.
   */
  init(): void {
    const view = fui_garageSecen.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    view.comp_bg.loader.url = LoadMgr.Inst.getBgUrlByName(HALL_SKIN);
    this._levels = ConfigMgr.Inst.GetLevelConfigList();
    this._lotus = new Effect(view.carGround.LotusEffectContainer, LoadDef.Sk_lianhua);
    view.list_car.setVirtual();
    view.list_car.itemRenderer = (index, item) => this._renderList(index, item);
    view.list_car.onClickItem((_item, index) => this._onClickCarList(this._levels[index]));
    view.btn_back.onClick(this._onClkBack, this);
    view.btn_question.onClick(this._onBtnGameStrategy, this);
  }

  override show(): void {
    super.show();
    const { list_car, btn_question } = this.view;
    this._chosen = LevelMgr.Inst.config;
    list_car.numItems = this._levels.length;
    this._showChosenLevel();
    // Scrolls to the row before the chosen one, so that it stays in sight too. With levels
    // numbered from 1 without gaps, level 10 has index 9 and the list scrolls to index 8. Level 1
    // would give -1, hence the lower bound.
    list_car.scrollToView(Math.max(0, this._chosen.level - 2), false, true);
    // Also clears a change that was still running when the scene was last left. Otherwise,
    // `_isChanging` could stay true and block the taps of this visit.
    this._endChange();
    qj_common.tovik.reportEvent(ReportDef.EVENT_GarageScene_Open);
    btn_question.visible = !platform.noMoney;
    this._lotus.loop();
    playMusicOf(BGMSceneType.garage);
  }

  override hide(): void {
    super.hide();
    this._lotus.hide();
    playMusicOf(BGMSceneType.lobby);
  }

  /**
   * A virtual list reuses its item objects for different rows, so each call must set everything
   * that depends on the row, also the values for the plain case.
   */
  private _renderList(index: number, item: fui_carListItem): void {
    const { level } = this._levels[index];
    const isLocked = level > GameMgr.Inst.level;
    const unlocked = level === this._chosen.level ? CarItemState.Choose : CarItemState.Normal;
    // The lock takes precedence over the choice. If the player is at level 7, row 8 gets `Lock`,
    // row 7 gets `Choose` while it is chosen, and the rest up to 7 get `Normal`.
    item.state.selectedIndex = isLocked ? CarItemState.Lock : unlocked;
    item.t_level.text = `Lv.${level}`;
    RoleMgr.Inst.setPlayer(level, item.role.roleContainer.displayObject, true);
    ViewUtils.grayed(item.role, !isLocked);
  }

  /**
   * The lock is checked first, so a locked row shows its notice even during a running change. A
   * tap on the chosen row, or on a reached row during a change, does nothing.
   */
  private _onClickCarList(row: CarConfig): void {
    if (row.level > GameMgr.Inst.level) {
      Notice.show('未拥有');
      return;
    }
    if (this._isChanging || row === this._chosen) return;
    QJCommonMgr.Inst.playButton();
    // Kept because the animation needs the previous level as well, after `_chosen` has been
    // replaced.
    const before = this._chosen;
    this._chosen = row;
    this.view.list_car.refresh();
    // Hide figure and card before they get their new content. Otherwise, the new level would be
    // visible before its animation has played.
    this._setChanging(true);
    this._showChosenLevel();
    ViewMgr.Inst.ShowLevelUpComp(this.view, row.level, before.level, () => this._endChange());
  }

  private _endChange(): void {
    this._setChanging(false);
    this.view.carMessage.t0.play();
  }

  /**
   * Keeps the flag and the visibility in step: figures and card are visible exactly while no
   * change runs.
   */
  private _setChanging(isChanging: boolean): void {
    this._isChanging = isChanging;
    this.view.carGround.g_roles.visible = !isChanging;
    this.view.carMessage.visible = !isChanging;
  }

  private _showChosenLevel(): void {
    const { level, name, model, gold_output, gold_speed, gold_limit, gold_lv } = this._chosen;
    const { carGround, carMessage: card } = this.view;
    RoleMgr.Inst.setPlayer(level, carGround.role.roleContainer.displayObject);
    card.t_name.text = name;
    card.t_name.fontSize = name.length > LONGEST_NAME_AT_FULL_SIZE ? 22 : 32;
    card.t_model.text = model;
    // Output per second: a `gold_output` of 300 with a `gold_speed` of 3 is formatted as 100.
    // `gold_speed` must not be 0, as the division would yield no finite number.
    card.t_gold_output.text = `${MathUtils.changeCompanyNumber(gold_output / gold_speed)}/S`;
    card.t_gold_limit.text = MathUtils.changeCompanyNumber(gold_limit);
    card.t_gold_lv.text = MathUtils.changeCompanyNumber(gold_lv);
    this._updateHero();
  }

  /** Shows the last two companions that the player got up to the chosen level. */
  private _updateHero(): void {
    const { carGround, carMessage } = this.view;
    // `filter` returns a new array, so the sorting below doesn't reorder the list that belongs to
    // `GameDataMgr`.
    const met = GameDataMgr.Inst.getWifeList().filter(({ getLevel }) => getLevel <= this._chosen.level);
    // Newest first. Among equal levels, the later list entry wins, because the stable ascending
    // order is reversed: levels 3, 8a, 8b become 8b, 8a, 3.
    const latest = met.sort((a, b) => a.getLevel - b.getLevel).reverse();
    [carGround.hero1, carGround.hero2].forEach((place, index) => {
      // With a single companion, the second place is hidden and skipped, as `latest[1]` doesn't
      // exist.
      place.visible = index < latest.length;
      if (place.visible) RoleMgr.Inst.setHero(latest[index].id, place.roleContainer.displayObject);
    });
    // Names the newest companion only. The fallback covers both an empty list and a companion
    // without a config entry.
    carMessage.t_type.text = (latest[0] && ConfigMgr.Inst.GetWifeConfigById(latest[0].id)?.name) ?? '无';
  }

  private _onBtnGameStrategy(): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_GarageScene_Question_Click);
    ViewMgr.Inst.showWindow(WinGameStrategy);
  }

  private _onClkBack(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showScene(LobbyScene, { from: OpenLobbyFrom.GarageScene });
  }
}
