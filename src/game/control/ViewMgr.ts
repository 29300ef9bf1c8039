import { platform, qj_common, traceError } from '../../com/index.ts';
import { clock, loader, Node, stage, Text, timers, uploadPictures } from '../../engine/index.ts';
import {
  addPackage,
  Component,
  Image,
  type Transition,
  type UIObject,
  uiConfig,
  uiRoot,
} from '../../ui/index.ts';
import { EventDef } from '../def/EventDef.ts';
import { LoadDef } from '../def/LoadDef.ts';
import type { RewardWindow } from '../model/datavo/entries.ts';
import { gameBinder } from '../view/fui/game.ts';
import { loadingBinder } from '../view/fui/loading.ts';
import type { SceneBase } from '../view/scenes/SceneBase.ts';
import WindowBase from '../view/windows/WindowBase.ts';
import { EventMgr } from './event/EventMgr.ts';
import { PoolMgr } from './game/PoolMgr.ts';
import { retryAllNow } from './game/shared/RepeatedRequest.ts';
import { type SceneClass, screens, type WindowClass } from './screens.ts';

const BINDERS = new Map<string, typeof gameBinder>([
  [LoadDef.PkgName_Game, gameBinder],
  [LoadDef.PKGNAME_LOADING, loadingBinder],
]);

/** The loading cover disappears after this time, even if pictures are still missing. */
const MAX_LOADING_COVER_MS = 5000;

/** Shows one scene at a time, and the windows above it. Each scene and window is created once and then reused. */
export class ViewMgr {
  private static _inst: ViewMgr | undefined;

  static get Inst(): ViewMgr {
    ViewMgr._inst ??= new ViewMgr();
    return ViewMgr._inst;
  }

  /** The layer above all windows, for example for flying coins and red packets. */
  readonly specialRoot = new Node();

  /**
   * Saves a reward that a window will announce, so that it survives a restart. Returns whether the window can open now.
   * `save/owed.ts` sets this function.
   */
  bookReward: (window: RewardWindow, reward: object) => boolean = () => true;
  /**
   * Shows what the player has just won in the five blessings, an activity in which players collect parts of gods. `ActiveMgr`
   * sets this function.
   */
  showWaitingGrant: () => void = () => {};

  private readonly _sceneList: SceneBase<unknown>[] = [];
  /** All windows that were created. The one that was shown last is at the end. */
  private _winList: WindowBase<unknown>[] = [];
  private readonly _bindPkgList: string[] = [];
  private _currentScene: SceneBase<unknown> | null = null;
  private _versiontxt?: Text;

  get stage(): Node {
    return stage;
  }

  get stageWidth(): number {
    return stage.width;
  }

  get stageHeight(): number {
    return stage.height;
  }

  get currentScene(): SceneBase<unknown> | null {
    return this._currentScene;
  }

  init(): void {
    this.initFUI();
    stage.addChild(this.specialRoot);
    stage.on('resize', this._resizeSpecialRoot, this);
    this._resizeSpecialRoot();
    // Wait for the next frame, because another window often opens right after the closed one.
    WindowBase.afterHide = () => timers.once(0, this._showNewBlessingIfUncovered, this);
  }

  initFUI(): void {
    uiConfig.packageExtension = 'obj';
    uiConfig.defaultFont = '微软雅黑';
    uiConfig.modalLayerColor = 'rgba(0,0,0,0.9)';
    uiRoot.attach();
  }

  /** Opens a loaded UI package, so that its panels can be created. Throws an error if the package is damaged. */
  bindFUI(path: string): void {
    const binder = BINDERS.get(path);
    if (!binder || this.pkgBinded(path)) return;
    addPackage(path);
    binder.bindAll();
    this._bindPkgList.push(path);
  }

  pkgBinded(path: string): boolean {
    return this._bindPkgList.includes(path);
  }

  /**
   * Replaces the current scene, and closes the windows above it. Covers the screen until the new scene's pictures have loaded.
   */
  showScene<Param>(type: SceneClass<Param>, param?: NoInfer<Param>): SceneBase<Param> | undefined {
    if (this._currentScene?.constructor === type) {
      traceError('ViewMgr::CreateScene->创建场景与当前场景相同');
      return undefined;
    }
    this.closeWindows();
    this._currentScene?.hide();
    this._currentScene = null;
    const scene = this.getScene(type) ?? this._buildScene(type);
    scene.show(param);
    this._currentScene = scene;
    retryAllNow();
    const files = picturesMissingIn(scene.view).map(url => loader.image(url).catch(() => {}));
    const missing = [...files, ...uploadPictures(scene.view.displayObject), ...scene.load()];
    if (missing.length) {
      screens.LoadingCompent.Inst.cover(
        Promise.race([Promise.all(missing), clock.wait(MAX_LOADING_COVER_MS)]),
      );
    }
    return scene;
  }

  /** Closes all windows except those that announce a reward. */
  closeWindows(): void {
    for (const window of this._showingWindows.reverse()) if (!window.announces) window.hide();
  }

  getScene<Scene extends SceneBase<unknown>>(type: new () => Scene): Scene | null {
    return (this._sceneList.find(scene => scene.constructor === type) as Scene | undefined) ?? null;
  }

  /**
   * Opens a window. If it is already open, updates it with the new parameter. A window that announces a reward opens later if
   * another reward or a game is on the screen.
   */
  showWindow<Param>(type: WindowClass<Param>, param?: NoInfer<Param>): void {
    const window = this._findWindow(type) ?? buildWindow(type);
    const others = this._winList.filter(other => other !== window);
    this._winList = [window, ...others];
    if (window.announces && param && !this.bookReward(window.announces, param)) return;
    this._winList = [...others, window];
    window.show(param);
    retryAllNow();
    EventMgr.Inst.SendEvent(EventDef.UI_SHOWWINDOW, window);
  }

  /** Does the same as `showWindow`. There is no queue, in spite of the method's name. */
  showWindowByQueue<Param>(type: WindowClass<Param>, param?: NoInfer<Param>): void {
    this.showWindow(type, param);
  }

  hideWindow(window: WindowBase<unknown>): void {
    EventMgr.Inst.SendEvent(EventDef.UI_HIDEWINDOW, window);
  }

  isWindowShow<Param>(type: WindowClass<Param>): boolean {
    return this._findWindow(type)?.isShowing ?? false;
  }

  /** Whether a reward or an ad can appear now: no other reward is on the screen, and no game is running. */
  get canInterruptPlayer(): boolean {
    return !this.isInPlay && !this._showingWindows.some(window => window.announces);
  }

  /** Whether the scene or a window is running a game or an animation that must not be interrupted. */
  get isInPlay(): boolean {
    return [this._currentScene, ...this._showingWindows].some(each => each?.isInPlay);
  }

  isSceneUncovered(type: new () => SceneBase<unknown>): boolean {
    return this._currentScene?.constructor === type && this.showWindowNum === 0;
  }

  get showWindowNum(): number {
    return this._showingWindows.length;
  }

  get showBannerWindowNum(): number {
    return this._showingWindows.filter(window => window.showbannerstatus).length;
  }

  get isLastWindowShowBanner(): boolean {
    return this._showingWindows.at(-1)?.showbannerstatus ?? false;
  }

  addVersionLabel(code = ''): void {
    this._versiontxt ??= new Text({ color: '#3355BB', size: 20, bold: true });
    const label = stage.addChild(this._versiontxt);
    label.touchable = false;
    label.text = `${qj_common.config.gameid}:${platform.version}:${code}`;
    label.x = stage.width - label.width;
  }

  /** Plays a flash in the container each time the guide's hand taps. Does nothing while the hand is hidden. */
  playClickCircleAni(hand: UIObject, transition: Transition, container: UIObject): void {
    transition.setHook('click', () => {
      const flash = hand.visible && PoolMgr.Inst.getClickSke();
      if (!flash) return;
      flash.position.set(container.width / 2, container.height / 2);
      flash.scale.set(0.5);
      container.displayObject.addChild(flash);
      flash.once('stopped', () => {
        flash.removeFromParent();
        PoolMgr.Inst.returnClickSke(flash);
      });
      flash.play('newAnimation');
    });
  }

  /** Shows what the player has just won in the activity "five blessings". Does nothing if they have seen it already. */
  openGetFiveCar(): void {
    this.showWaitingGrant();
  }

  ShowLevelUpComp(...show: Parameters<typeof screens.LevelUpComp.show>): void {
    screens.LevelUpComp.show(...show);
  }

  private _showNewBlessingIfUncovered(): void {
    if (this.showWindowNum === 0) this.openGetFiveCar();
  }

  private get _showingWindows(): WindowBase<unknown>[] {
    return this._winList.filter(window => window.isShowing);
  }

  private _findWindow<Param>(type: WindowClass<Param>): WindowBase<unknown> | undefined {
    return this._winList.find(window => window.constructor === type);
  }

  private _buildScene<Param>(type: new () => SceneBase<Param>): SceneBase<Param> {
    const scene = new type();
    scene.init();
    this._sceneList.push(scene);
    return scene;
  }

  private _resizeSpecialRoot(): void {
    this.specialRoot.setSize(stage.width, stage.height);
    this.specialRoot.emit('layout');
  }
}

/**
 * Creates a window and then runs its hooks. If the constructor ran them, the field initialisers of subclasses would overwrite
 * what the hooks have set.
 */
function buildWindow<Param>(type: new () => WindowBase<Param>): WindowBase<Param> {
  const window = new type();
  window.onConstructor();
  window.onAllEvent();
  return window;
}

/** Returns the URLs of the game's own pictures that the visible parts of this object are still loading. */
function picturesMissingIn(object: UIObject): string[] {
  if (!object.displayObject.visible) return [];
  if (object instanceof Component) return object.children.flatMap(picturesMissingIn);
  const file = object instanceof Image ? object.awaitedFile : undefined;
  return file?.startsWith(LoadDef.LOCAL_RES_ROOT) ? [file] : [];
}
