import { platform, qj_common, traceError } from '../../com/index.ts';
import { bringPictures, clock, loader, Node, stage, Text, timers } from '../../engine/index.ts';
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

/** A player may rather have live buttons on plain sky than wait longer. */
const MAX_LOADING_COVER_MS = 5000;

/** Owns what is on the screen: one scene, the windows above it, and a layer above those. Each is built once. */
export class ViewMgr {
  private static _inst: ViewMgr | undefined;

  static get Inst(): ViewMgr {
    ViewMgr._inst ??= new ViewMgr();
    return ViewMgr._inst;
  }

  /** For coins, packets and whatever else must fly over the windows. */
  readonly specialRoot = new Node();

  /** Whether a window may announce this reward now. */
  bookReward: (window: RewardWindow, reward: object) => boolean = () => true;
  /** Brings up what has waited for a free screen. */
  showWaitingGrant: () => void = () => {};

  private readonly _sceneList: SceneBase<unknown>[] = [];
  /** In the order of their latest show. */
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
    stage.on('resize', this._onStageResize, this);
    this._onStageResize();
    // In the next frame, since another window may follow the closed one.
    WindowBase.afterHide = () => timers.once(0, this._showGrantIfNoWindow, this);
  }

  initFUI(): void {
    uiConfig.packageExtension = 'obj';
    uiConfig.defaultFont = '微软雅黑';
    uiConfig.modalLayerColor = 'rgba(0,0,0,0.9)';
    uiRoot.attach();
  }

  /** Throws when the loaded package cannot be opened. */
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

  /** Windows belong to the scene above which they were opened, and close with it. */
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
    const missing = [...files, ...bringPictures(scene.view.displayObject), ...scene.load()];
    if (missing.length) {
      screens.LoadingCompent.Inst.cover(
        Promise.race([Promise.all(missing), clock.wait(MAX_LOADING_COVER_MS)]),
      );
    }
    return scene;
  }

  /** An announced reward stays. */
  closeWindows(): void {
    for (const window of this._showingWindows.reverse()) if (!window.announces) window.hide();
  }

  getScene<Scene extends SceneBase<unknown>>(type: new () => Scene): Scene | null {
    return (this._sceneList.find(scene => scene.constructor === type) as Scene | undefined) ?? null;
  }

  /** A window that is already open is shown again, with the new record. One that announces a reward waits its turn. */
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

  /** There is no queue: a second window opens above the first. */
  showWindowByQueue<Param>(type: WindowClass<Param>, param?: NoInfer<Param>): void {
    this.showWindow(type, param);
  }

  hideWindow(window: WindowBase<unknown>): void {
    EventMgr.Inst.SendEvent(EventDef.UI_HIDEWINDOW, window);
  }

  isWindowShow<Param>(type: WindowClass<Param>): boolean {
    return this._findWindow(type)?.isShowing ?? false;
  }

  /** No reward is on the screen, and no game runs that one would disturb. */
  get canInterruptPlayer(): boolean {
    return !this.isInPlay && !this._showingWindows.some(window => window.announces);
  }

  /** A game or a show runs, in the scene or in a window. */
  get isInPlay(): boolean {
    return [this._currentScene, ...this._showingWindows].some(each => each?.isInPlay);
  }

  /** Whether the scene is on the screen, with no window before it. What happens in it otherwise is not to be heard. */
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

  /** A flash in the container whenever a visible guide hand comes down. */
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

  /** Presents the five-blessing grant that waits for a free screen, if there is one. */
  openGetFiveCar(): void {
    this.showWaitingGrant();
  }

  ShowLevelUpComp(...show: Parameters<typeof screens.LevelUpComp.show>): void {
    screens.LevelUpComp.show(...show);
  }

  private _showGrantIfNoWindow(): void {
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

  private _onStageResize(): void {
    this.specialRoot.setSize(stage.width, stage.height);
    this.specialRoot.emit('layout');
  }
}

/** The hooks run after the constructor has returned, or a subclass's field initialisers would undo their work. */
function buildWindow<Param>(type: new () => WindowBase<Param>): WindowBase<Param> {
  const window = new type();
  window.onConstructor();
  window.onAllEvent();
  return window;
}

/** The game's own files that an object still waits for, where it shows. */
function picturesMissingIn(object: UIObject): string[] {
  if (!object.displayObject.visible) return [];
  if (object instanceof Component) return object.children.flatMap(picturesMissingIn);
  const file = object instanceof Image ? object.awaited : undefined;
  return file?.startsWith(LoadDef.LOCAL_RES_ROOT) ? [file] : [];
}
