import { MathUtils, qj_common, trace } from '../../../../com/index.ts';
import { Ease, type Point, timers, tweens } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import {
  type ErrandRules,
  errandRulesByCamp,
  isNextErrandFree,
  PLUNDER,
  startErrand,
  VISIT,
} from '../../../control/game/sect/errands.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import type { SectErrand } from '../../../model/datavo/entries.ts';
import { oneOf, shuffled } from '../../../utils/chance.ts';
import { Effect } from '../../component/Effect.ts';
import { LoadingCompent } from '../../component/LoadingCompent.ts';
import { Scenery } from '../../component/Scenery.ts';
import { fui_SectInteractionScene, type fui_terraceFigure } from '../../fui/game.ts';
import { Sweep } from '../../windows/shared/Sweep.ts';
import { WhileOpen } from '../../windows/shared/WhileOpen.ts';
import { SceneBase } from '../SceneBase.ts';
import { SectScene } from './SectScene.ts';

const DESCENT_MS = 2000;
/** For a visit, in px: where the guest lands relative to the host (`guest`), and how far the host steps aside (`host`). */
const GUEST_ARRIVAL = { guest: { x: -180, y: -30 }, host: 110, stepMs: 900 };
const RAID_MS = 1200;
const RAID_LEAN = -12;
/** Time until the raider reaches the host. */
const BLOW_AFTER_RAID_START_MS = 400;
const CHASE = { rise: 50, run: 600, stepMs: 500 };
const STANDING_PAGE = 0;
const ON_CLOUD_PAGE = 1;

/** The terrace of another sect's member, whom the player can visit or plunder. The outcome is shown in `SectScene`. */
export class SectInteractionScene extends SceneBase<SectErrand> {
  declare view: fui_SectInteractionScene;
  private _scenery!: Scenery;
  private _pillar!: Effect;
  private _blow!: Effect;
  private _daze!: Effect;
  private _errand!: SectErrand;
  private _rules?: ErrandRules;
  /** True from the tap that starts the visit or plunder until `SectScene` is shown. */
  private _isUnderWay = false;
  /** The original positions of the figures that have moved during a visit or plunder. */
  private readonly _startPositions = new Map<fui_terraceFigure, Point>();

  override get isInPlay(): boolean {
    return this._isUnderWay;
  }

  init(): void {
    const view = fui_SectInteractionScene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this._scenery = new Scenery(view.comp_bg);
    this._pillar = new Effect(view.effectContainer, LoadDef.SK_guangzhu, {
      anchor: [0.5, 0],
      dx: GUEST_ARRIVAL.guest.x,
      dy: 300,
    });
    this._pillar.load();
    this._blow = new Effect(view.blowContainer, LoadDef.SK_lueduo);
    this._daze = new Effect(view.roleComp.dazeContainer, LoadDef.SK_xuanyun, { anchor: [0.5, 1] });
    this.use(new Sweep(view.btn_operate.effectContainer));
    this.use(new WhileOpen(this)).on(EventDef.Game_Sect_ServerMessageChange, this._updateClapper);
    view.btn_operate.onClick(this._onBtnOperate, this);
    view.btn_close.onClick(this._onClose, this);
  }

  override show(errand?: SectErrand): void {
    super.show();
    if (!errand) return;
    const tables = ConfigMgr.Inst;
    this._errand = { ...errand, name: errand.name || tables.getRandomName() };
    const { skin, friend } = oneOf(tables.GetSceneBgConfigList())!;
    this._scenery.show(skin, () => this._hideLoadingComp());
    this._updatePlayer();
    this._updateHero(friend);

    this._rules = errandRulesByCamp(errand.sectId);
    this.view.btn_operate.state.selectedPage = this._rules?.kind ?? 'join';
    this._updateClapper();
    if (this._rules === VISIT) {
      QJCommonMgr.Inst.playGetRedBagMisleadVideo();
      return;
    }
    QJCommonMgr.Inst.playGetCoinMisleadVideo();
    this._blow.load();
    this._daze.load();
  }

  override hide(): void {
    super.hide();
    this._scenery.clear();
    this._hidePlayer();
    this._resetRole();
    this._isUnderWay = false;
    this.view.touchable = true;
  }

  /** Shows a clapper board on the button if a tap starts a video. */
  private _updateClapper(): void {
    const startsVideo = this._rules !== undefined && !isNextErrandFree(this._rules);
    this.view.btn_operate.cost.selectedPage = startsVideo ? 'video' : 'free';
  }

  private _updatePlayer(): void {
    const { roleComp, t_title, t_sectName, messageComp } = this.view;
    const tables = ConfigMgr.Inst;
    const host = oneOf(tables.GetLevelConfigList())!;
    RoleMgr.Inst.setPlayer(host.level, roleComp.roleContainer.displayObject);
    t_title.text = host.name;
    t_sectName.text = `宗门：${tables.GetSectConfigById(this._errand.sectId)?.sect ?? ''}`;
    messageComp.t_name.text = this._errand.name ?? '';
    messageComp.t_model.text = host.model;
    messageComp.t_gold_lv.text = MathUtils.changeCompanyNumber(host.gold_lv);
  }

  private _updateHero(friends: readonly number[]): void {
    const ids = shuffled(friends);
    for (const [index, hero] of [this.view.hero1, this.view.hero2].entries()) {
      hero.visible = index < ids.length;
      if (hero.visible) RoleMgr.Inst.setHero(ids[index], hero.roleContainer.displayObject);
    }
  }

  private _hideLoadingComp(): void {
    if (this._scenery.isFullyShown) trace('[log scene] 已经加载好场景资源 并且云层合拢了 正式切换场景');
    qj_common.platform.hideLoading();
    const force = () => {
      if (this.isShowing) this._onBtnOperate();
    };
    if (LoadingCompent.Inst.isTogether)
      LoadingCompent.Inst.disperse(() => QJCommonMgr.Inst.checkForceShowVideo(force, true));
  }

  private _onBtnOperate(): void {
    const { view } = this;
    if (this._isUnderWay || !this._rules) return;
    this._isUnderWay = true;
    view.touchable = false;
    const player = view.playerFlyComp;
    player.visible = true;
    player.cloud.selectedIndex = ON_CLOUD_PAGE;
    RoleMgr.Inst.setPlayer(GameMgr.Inst.level, player.roleContainer.displayObject);
    if (this._rules === VISIT) this._descend();
    else this._playRaid();
  }

  private _descend(): void {
    const { playerFlyComp, roleComp } = this.view;
    const { x, y } = roleComp;
    this._pillar.loop('idle');
    playerFlyComp.rotation = 0;
    playerFlyComp.sortingOrder = 0;
    playerFlyComp.setXY(x + GUEST_ARRIVAL.guest.x, 0);
    tweens.to(playerFlyComp, { y: y + GUEST_ARRIVAL.guest.y }, DESCENT_MS, {
      done: () => this._returnAndStartErrand(VISIT),
    });
    this._startPositions.set(roleComp, { x, y });
    tweens.to(roleComp, { x: x + GUEST_ARRIVAL.host }, GUEST_ARRIVAL.stepMs, { ease: Ease.sineInOut });
  }

  private _playRaid(): void {
    const { playerFlyComp, width, height } = this.view;
    const half = (playerFlyComp.width / 2) * playerFlyComp.scaleX;
    playerFlyComp.rotation = RAID_LEAN;
    // A visitor lands among the hosts, but a raider flies past in front of them.
    playerFlyComp.sortingOrder = 1;
    this.view.blowContainer.sortingOrder = 2;
    playerFlyComp.setXY(width + half, (height + playerFlyComp.height) / 2);
    tweens.to(playerFlyComp, { x: -half }, RAID_MS, { done: () => this._giveChase() });
    playerFlyComp.lunge.play();
    timers.once(BLOW_AFTER_RAID_START_MS, this._strike, this);
  }

  private _strike(): void {
    const { hero1, hero2, roleComp, quake } = this.view;
    this._blow.playThenHide();
    this._daze.loop();
    roleComp.struck.play();
    hero1.startled.play();
    hero2.startled.play();
    quake.play();
    qj_common.sound.playSound(SoundDef.TTHit);
    qj_common.sound.playSound(SoundDef.COIN2);
  }

  private _giveChase(): void {
    const { hero1, hero2, roleComp, chase } = this.view;
    const { rise, run, stepMs } = CHASE;
    this._hidePlayer();
    chase.play();
    for (const figure of [hero1, hero2, roleComp]) {
      const { x, y } = figure;
      const done = figure === roleComp ? () => this._returnAndStartErrand(PLUNDER) : undefined;
      this._startPositions.set(figure, { x, y });
      figure.cloud.selectedIndex = ON_CLOUD_PAGE;
      tweens.to(figure, { y: y - rise }, stepMs, { ease: Ease.backOut });
      tweens.to(figure, { x: x - run }, stepMs, { delay: stepMs, ease: Ease.quadIn, done });
    }
  }

  private _hidePlayer(): void {
    tweens.clearAll(this.view.playerFlyComp);
    this.view.playerFlyComp.visible = false;
    this._pillar.hide();
  }

  private _resetRole(): void {
    timers.clear(this._strike, this);
    this._blow.hide();
    this._daze.hide();
    for (const [figure, { x, y }] of this._startPositions) {
      tweens.clearAll(figure);
      figure.setXY(x, y);
      figure.cloud.selectedIndex = STANDING_PAGE;
    }
    this._startPositions.clear();
  }

  private _returnAndStartErrand(rules: ErrandRules): void {
    ViewMgr.Inst.showScene(SectScene, false);
    startErrand(rules, this._errand);
  }

  private _onClose(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showScene(SectScene, false);
  }
}
