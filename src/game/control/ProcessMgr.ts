import { platform, qj_common, qj_common_def_event, trace, traceError } from '../../com/index.ts';
import { clock, type FileRequest, loader, native, sound } from '../../engine/index.ts';
import { EventDef } from '../def/EventDef.ts';
import { GameDef } from '../def/GameDef.ts';
import { LoadDef } from '../def/LoadDef.ts';
import { ReportDef } from '../def/ReportDef.ts';
import { BGMSceneType } from '../def/SoundDef.ts';
import { type LoginReply, readLoginReply } from '../model/datavo/LoginReply.ts';
import { CSLoginNetVO, SCLoginNetVO } from '../model/netvo/account.ts';
import { provideScreens } from '../view/provideScreens.ts';
import { SceneLoading } from '../view/scenes/loading/SceneLoading.ts';
import { LobbyScene } from '../view/scenes/lobby/LobbyScene.ts';
import { ConfigMgr } from './ConfigMgr.ts';
import { EventMgr } from './event/EventMgr.ts';
import { CattleRules } from './game/CattleRules.ts';
import { GameMgr } from './game/GameMgr.ts';
import { HoodleMgr } from './game/HoodleMgr.ts';
import { JudgeMgr } from './game/JudgeMgr.ts';
import { LevelMgr, playMusicOf } from './game/LevelMgr.ts';
import { MissionMgr } from './game/MissionMgr.ts';
import { NewPlayerWelfareMgr } from './game/NewPlayerWelfareMgr.ts';
import { OnlineMgr } from './game/OnlineMgr.ts';
import { PoolMgr } from './game/PoolMgr.ts';
import { QJCommonMgr } from './game/QJCommonMgr.ts';
import { SectMgr } from './game/SectMgr.ts';
import { announceOwedRewards } from './game/save/owed.ts';
import { TurtleMgr } from './game/TurtleMgr.ts';
import { WifeMgr } from './game/WifeMgr.ts';
import { LoadMgr } from './LoadMgr.ts';
import { NetMgr } from './NetMgr.ts';
import { askShellForGameId } from './startUp/handshake.ts';
import { acceptInvitation, acceptLaterInvitations } from './startUp/invitation.ts';
import { countOpenDownloads } from './startUp/openDownloads.ts';
import { trackForeground } from './startUp/pauses.ts';
import { allowRestartOnlyInQuiet } from './startUp/quietMoment.ts';
import { showTroubleNotices } from './startUp/troubles.ts';
import { ViewMgr } from './ViewMgr.ts';

const RETRY_MS = 5000;

/**
 * Starts the game. The server's copy of the save, the backend's login reply and the loading scene arrive in any order. When all
 * three are there, loads the rest and opens the lobby.
 */
export class ProcessMgr {
  private static _inst: ProcessMgr | undefined;

  static get Inst(): ProcessMgr {
    ProcessMgr._inst ??= new ProcessMgr();
    return ProcessMgr._inst;
  }

  private _localdataOk = false;
  private _serverdata: LoginReply | null = null;
  private _dataOK = false;
  private _loadingOk = false;
  private _gameLoadStarted = false;

  Start(): void {
    provideScreens();
    if (native.system === 'android') askShellForGameId(() => this._init());
    else this._init();
  }

  private _init(): void {
    const game = GameMgr.Inst;
    qj_common.event.on(qj_common_def_event.EVT_SD_SERVERDATA_OK, this, this._onServerData);
    qj_common.event.on(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, game, game.checkAllServerActive);
    qj_common.event.once(qj_common_def_event.EVT_TOVIK_ACCOUNT_OK, game, game.checkAllServerActive);
    qj_common.serverdata.setLocalRecordTest(openid => game.hasUsableRecordOf(openid));
    qj_common.serverdata.setAdTest(() => QJCommonMgr.Inst.adScreen.isOccupied);
    trackForeground();
    qj_common.init(GameDef.GAMEID, GameDef.GAMEPATH, null, null);
    void this._login();
    this._loadLoading();
  }

  private async _login(): Promise<void> {
    await repeatUntilLoggedIn('平台登陆异常:', () => qj_common.platform.login(GameDef.LOGINTYPE));
    void repeatUntilLoggedIn('获取到服务器登录信息异常:', () => this._serverLogin());
    GameMgr.Inst.requestInviteCount();
  }

  private async _serverLogin(): Promise<void> {
    const text = await NetMgr.Inst.withGrowingTimeout(() => NetMgr.Inst.sendMsg(CSLoginNetVO.ofHostUser()));
    const reply = readLoginReply(text);
    if (!reply) throw new Error('The login reply cannot be read.');
    this._serverdata = reply;
    const { servertime } = qj_common;
    // Set the server clock from this reply if the settings say so, or if the save service hasn't set the clock yet.
    if (platform.isServertimeFromServerURL || !servertime.loginTime) servertime.setServertime(reply.nowTime);
    GameMgr.Inst.CreateTime = reply.CreateTime;
    trace('ProcessMgr::Start->获取到服务器登录信息:', text);
    acceptInvitation();
    acceptLaterInvitations();
    this._limitWaitForServerCopy();
    this._checkData();
  }

  private _onServerData(): void {
    this._localdataOk = true;
    if (platform.debug) this._serverdata = new SCLoginNetVO();
    this._checkData();
  }

  /**
   * Starts the time limit for the server's copy of the save when the game waits only for this copy. Time spent on a slow login
   * doesn't count.
   */
  private _limitWaitForServerCopy(): void {
    if (this._loadingOk && (this._serverdata || platform.debug)) qj_common.serverdata.noteAwaited();
  }

  private _checkData(): void {
    if (this._dataOK || !this._localdataOk || !this._serverdata) return;
    GameMgr.Inst.loadRecord();
    this._dataOK = true;
    if (GameMgr.Inst.isNewUser && !qj_common.serverdata.copy) {
      qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_LOGIN);
      qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_CLICKWXBTN);
    }
    this._toLoadGame();
  }

  private _loadLoading(): void {
    EventMgr.Inst.Once(EventDef.RES_LOADINGOVER, this._loadingOver, this);
    LoadMgr.Inst.loadLoading().catch(() => retryLoad(() => this._loadLoading()));
  }

  private _loadingOver(): void {
    if (!openPackage(LoadDef.PKGNAME_LOADING)) {
      retryLoad(() => this._loadLoading(), LoadDef.RES_LOADING);
      return;
    }
    ViewMgr.Inst.showScene(SceneLoading);
    void qj_common.platform
      .callBridge({ cmd: 'hidelurvlogo' })
      .then(answer => trace('hidelurvlogo->', answer));
    this._loadingOk = true;
    this._limitWaitForServerCopy();
    this._toLoadGame();
  }

  private _toLoadGame(): void {
    if (this._gameLoadStarted || !this._dataOK || !this._loadingOk) return;
    this._gameLoadStarted = true;
    this._loadGame();
  }

  private _loadGame(): void {
    EventMgr.Inst.Once(EventDef.RES_GAMEOVER, this._loadGameOver, this);
    LoadMgr.Inst.loadGame().catch(() => retryLoad(() => this._loadGame()));
  }

  /**
   * Opens the package, reads the tables and starts the managers, each in a separate frame, so that the loading scene doesn't
   * freeze.
   */
  private async _loadGameOver(): Promise<void> {
    const isOpen = openPackage(LoadDef.PkgName_Game);
    await clock.wait(0);
    if (!isOpen || !ConfigMgr.Inst.init()) {
      retryLoad(() => this._loadGame(), LoadDef.RES_GAME);
      return;
    }
    await LoadMgr.Inst.loadLobby(GameMgr.Inst.chooseRecord(qj_common.serverdata.copy));
    void this._enterGame();
  }

  private async _enterGame(): Promise<void> {
    sound.autoStopMusic = true;
    allowRestartOnlyInQuiet();
    GameMgr.Inst.init(qj_common.serverdata.copy, this._serverdata!);
    MissionMgr.Inst.init();
    NewPlayerWelfareMgr.Inst.init();
    WifeMgr.Inst.init();
    PoolMgr.Inst.InitClickSke();
    LevelMgr.Inst.Init();
    GameMgr.Inst.initOther();
    SectMgr.Inst.Init();
    OnlineMgr.Inst.init();
    JudgeMgr.Inst.init();
    // Create these managers now, so that they check their pending requests before the backend resets its counters at midnight.
    void [CattleRules.Inst, HoodleMgr.Inst, TurtleMgr.Inst];
    await clock.wait(0);
    announceOwedRewards();
    countOpenDownloads();
    playMusicOf(BGMSceneType.lobby);
    ViewMgr.Inst.showScene(LobbyScene);
    // Free the pictures of the loading scene, because it is never shown again.
    for (const { url } of LoadDef.RES_LOADING) loader.release(url);
    LoadMgr.Inst.loadDynamic();
    qj_common.rule_rewardad.preload();
    qj_common.rule_express.preload();
    qj_common.rule_interstitial.preload();
    qj_common.rule_fullad.preload();
    ViewMgr.Inst.addVersionLabel(GameMgr.Inst.getInviteCode());
    showTroubleNotices();
  }
}

/**
 * Repeats a step of the login until it succeeds. Earlier steps aren't repeated, because some shells show their login page each
 * time.
 */
async function repeatUntilLoggedIn(failure: string, step: () => Promise<unknown>): Promise<void> {
  try {
    await step();
  } catch (reason) {
    trace('ProcessMgr::Start->', failure, reason);
    qj_common.platform.showToast('登陆失败，5秒后尝试重新进入游戏');
    await clock.wait(RETRY_MS);
    await repeatUntilLoggedIn(failure, step);
  }
}

/**
 * Shows a toast and loads again after a pause. Removes unreadable files from the cache first, so that they are downloaded
 * again.
 */
function retryLoad(load: () => void, unreadable: readonly FileRequest[] = []): void {
  for (const { url, kind } of unreadable) if (kind === 'bytes') loader.discardUnreadable(url);
  qj_common.platform.showToast('网络连接失败，请重试');
  clock.setTimeout(load, RETRY_MS);
}

function openPackage(path: string): boolean {
  try {
    ViewMgr.Inst.bindFUI(path);
    return true;
  } catch (error) {
    traceError('ProcessMgr::Start->', path, ':', error);
    return false;
  }
}
