import { clock, native } from '../../../../engine/index.ts';
import { type BoxItem, type LaunchOptions, tovik } from '../../../../libs/other/tovik/index.ts';
import { qj_adapter } from '../../../qj_adapter/qj_adapter.ts';
import { qj_common_def_config } from '../../inner_config/qj_common_def_config.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import type { qj_common_userinfo } from '../../inner_info/qj_common_userinfo.ts';
import type { AdRequest } from '../../inner_rule/adRequest.ts';
import { qj_common_def_report } from '../../inner_tovik/qj_common_def_report.ts';
import { parseRecord, toJson } from '../../inner_utils/json.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import type {
  AccountFacts,
  BridgeCommand,
  Callback,
  Host,
  HostShareRequest,
  InstalledApps,
  ModalRequest,
  ToastRequest,
} from '../Host.ts';
import { NOTCH_MARGIN, NOTCHED_PHONE_RATIO } from '../notch.ts';
import { qj_common_def_platformtype } from '../qj_common_def_platformtype.ts';
import { qj_common_platformutils } from '../qj_common_platformutils.ts';
import type { AdProtocols } from './AdProtocol.ts';
import { ShellAds } from './ShellAds.ts';
import { ShellApps } from './ShellApps.ts';
import { ShellBridge } from './ShellBridge.ts';

/** How long to wait for the result of a login after the player has returned from the login page. */
const LOGIN_ANSWER_TIMEOUT_MS = 10_000;

/** The settings in which our native apps (shells) for Android and iOS differ. */
interface ShellSettings {
  logTag: string;
  bridgeClass: string;
  loginCall: string;
  ads: AdProtocols;
}

/** Connects the game to the native app around it (the shell). This base class has the methods that Android and iOS share. */
export abstract class ShellHost implements Host {
  abstract readonly showsModals: boolean;
  protected readonly bridge: ShellBridge;
  private readonly _ads: ShellAds;
  private readonly _apps: ShellApps;
  /** Resolves when the player's account is ready. Login reports wait for it, because they need the player's id. */
  private readonly _whenAccountReady: Promise<unknown>;
  /** Login steps that were reported before the account was ready. Repeated logins don't report them again. */
  private readonly _stepsBeforeAccount = new Set<string>();
  private _callbridgeIndex = 0;

  constructor(
    private readonly _common: Framework,
    protected readonly shellSettings: ShellSettings,
  ) {
    this.bridge = new ShellBridge(shellSettings.bridgeClass);
    this._ads = new ShellAds(_common, this.bridge, shellSettings.ads, shellSettings.logTag);
    this._apps = new ShellApps(_common, this.bridge, shellSettings.logTag);
    this._whenAccountReady = this._waitForEvent(qj_common_def_event.EVT_TOVIK_ACCOUNT_OK);
  }

  abstract showModal(request: ModalRequest): void;

  _init(): void {
    const { event } = this._common;
    this.bridge.on('qj_jsbridge_onresume', text =>
      event.event(qj_common_def_event.EVT_PLATFORM_ONSHOW, [text]),
    );
    this.bridge.on('qj_jsbridge_onpause', text =>
      event.event(qj_common_def_event.EVT_PLATFORM_ONHIDE, [text]),
    );
  }

  phoneMarginTop(): number {
    const { inst } = qj_adapter;
    return inst.stageHeight() / inst.stageWidth() >= NOTCHED_PHONE_RATIO ? NOTCH_MARGIN : 0;
  }

  async login(type: string): Promise<unknown> {
    const { platform, tovik: wrapper } = this._common;
    if (type === qj_common_def_platformtype.PF_TOVIK) return wrapper._initTovik();
    const login = this._loginThroughShell(type);
    void this._reopenLoginOnReturn(type, login);
    const answer = await login;
    void wrapper._loginUntilSuccess(platform.userInfo?.openid, platform.userInfo?.unionid);
    return answer;
  }

  loginPlatform(type: string): Promise<unknown> {
    if (type !== qj_common_def_platformtype.PF_TOVIK) return this._loginThroughShell(type);
    this._common.platform.userInfo = qj_common_def_config.DEBUG_PLATFORM_USERINFO;
    return this.getUserInfo();
  }

  isAuthValid(type: string): string | undefined {
    return this.bridge.call('qj_jsbridge_isauthvalid', type);
  }

  syncAccount(account: AccountFacts): void {
    const text = toJson(account);
    if (text) this.bridge.call('qj_common_syncaccountinfo', text);
    else trace(this.shellSettings.logTag, '::qj_common_syncaccountinfo->Json解析错误');
  }

  getUserInfo(): Promise<qj_common_userinfo> {
    const { userInfo } = this._common.platform;
    return userInfo ? Promise.resolve(userInfo) : Promise.reject();
  }

  /** Sends a command to the native app around the game. If the app never replies, the promise stays pending. */
  async callBridge(command: BridgeCommand): Promise<string> {
    command.index = this._callbridgeIndex;
    const text = this._commandToJson(command);
    if (!text) return '';
    const answerName = `qj_jsbridge_callbridgeback_${this._callbridgeIndex++}`;
    this.bridge.call('qj_jsbridge_callbridge', text);
    return new Promise(resolve => this.bridge.on(answerName, resolve));
  }

  callBridgeDirect(command: BridgeCommand): string | undefined {
    const text = this._commandToJson(command);
    return text && this.bridge.call('qj_jsbridge_callbridgedirect', text);
  }

  getLaunchOptionsSync(): LaunchOptions {
    return { query: tovik.utils.httpParseQuery(tovik.Env.appLaunchOptions) };
  }

  getSystemInfoSync(): undefined {
    trace(this.shellSettings.logTag, '::getSystemInfoSync->暂未实现');
  }

  showToast({ title }: ToastRequest): void {
    this.bridge.call('qj_jsbridge_showtoast', title);
  }

  exit(): void {
    this.bridge.call('qj_jsbridge_exitgame');
  }

  vibrateShort(): void {
    this.bridge.call('qj_jsbridge_vibrate', '1');
  }

  vibrateLong(): void {
    this.bridge.call('qj_jsbridge_vibrate', '2');
  }

  setClipboardData(text: string, success?: Callback, fail?: Callback, complete?: Callback): void {
    this.bridge.on('qj_jsbridge_clipback', answer => {
      if (answer === 'success') this._toastThen('复制成功', success);
      else if (answer === 'fail') fail?.();
      else if (answer === 'complete') complete?.();
    });
    this.bridge.call('qj_jsbridge_setclipboarddata', text);
  }

  showWebView(url: string, x: number, y: number, width: number, height: number, closable: boolean): void {
    native.openWebView({ url, x, y, width, height, closable });
  }

  downloadApp(item: BoxItem, serial: number): void {
    this._apps.download(item, serial);
  }

  jumpOtherApp(item: BoxItem, serial: number): void {
    this._apps.open(item, serial);
  }

  checkAppInstall(appids: string[]): Promise<InstalledApps> {
    return this._apps.checkInstalled(appids);
  }

  shareAppMessage(request: HostShareRequest): void {
    const info = { ...tovik.Share.commonShare(request, request.platform), platform: request.platform };
    trace(this.shellSettings.logTag, '::shareAppMessage->', info);
    this._share('qj_jsbridge_share', info, request);
  }

  oneKeyShare(request: HostShareRequest): void {
    this._share('qj_jsbridge_onekeyshare', tovik.Share.commonShare(request, request.platform), request);
  }

  /** Asks the native app for a picture that the player can share. It shows their name, photo and invite code. */
  _makeShareImageDemo(code: string): Promise<string> {
    const user = this._common.platform.userInfo;
    this.bridge.send('createShareImage', {
      code,
      name: user?.nickName || '神秘用户',
      photo: user?.avatarUrl,
      url: '',
    });
    return new Promise(resolve => this.bridge.on('createShareImageComplete', resolve));
  }

  isBannerAdShowing(request: AdRequest): boolean {
    return this._ads.isBannerShowing(request);
  }

  loadBannerAd(request: AdRequest): void {
    this._ads.load('banner', request);
  }

  showBannerAd(request: AdRequest): void {
    this._ads.show('banner', request);
  }

  hideBannerAd(request?: AdRequest): void {
    this._ads.hideBanner(request);
  }

  loadInterstitialAd(request: AdRequest): void {
    this._ads.load('interstitial', request);
  }

  showInterstitialAd(request: AdRequest): void {
    this._ads.show('interstitial', request);
  }

  loadRewardVideoAd(request: AdRequest): void {
    this._ads.load('rewardedVideo', request);
  }

  showRewardedVideoAd(request: AdRequest): void {
    this._ads.show('rewardedVideo', request);
  }

  loadFullScreenVideoAd(request: AdRequest): void {
    this._ads.load('fullScreenVideo', request);
  }

  showFullScreenVideo(request: AdRequest): void {
    this._ads.show('fullScreenVideo', request);
  }

  loadExpressAd(request: AdRequest): void {
    this._ads.load('express', request);
  }

  showExpressAd(request: AdRequest): void {
    this._ads.show('express', request);
  }

  hideExpressAd(request?: AdRequest): void {
    this._ads.hideExpress(request);
  }

  /** Opens the login page again if the player returns to the game and no login result follows. */
  private async _reopenLoginOnReturn(type: string, login: Promise<unknown>): Promise<void> {
    let isAnswered = false;
    const answered = () => {
      isAnswered = true;
    };
    login.then(answered, answered);
    while (!isAnswered) {
      await this._waitForEvent(qj_common_def_event.EVT_PLATFORM_ONHIDE);
      await this._waitForEvent(qj_common_def_event.EVT_PLATFORM_ONSHOW);
      await clock.wait(LOGIN_ANSWER_TIMEOUT_MS);
      if (!isAnswered) this.bridge.call(this.shellSettings.loginCall, type);
    }
  }

  private _waitForEvent(
    name: 'EVT_PLATFORM_ONHIDE' | 'EVT_PLATFORM_ONSHOW' | 'EVT_TOVIK_ACCOUNT_OK',
  ): Promise<unknown> {
    return new Promise(resolve => this._common.event.once(name, this, resolve));
  }

  /** Logs in through the native app. Resolves with the app's user record, in which the fields have the app's own names. */
  private _loginThroughShell(type: string): Promise<unknown> {
    const report = (step: string) => {
      if (!this._common.tovik.account?.openid && this._stepsBeforeAccount.has(step)) return;
      this._stepsBeforeAccount.add(step);
      void this._whenAccountReady.then(() =>
        this._common.tovik.reportEvent(qj_common_def_report.REPORT_PLATFORMLOGIN, type, step),
      );
    };
    return new Promise((resolve, reject) => {
      const failWith = (step: string) => (reason: string) => {
        report(step);
        reject(reason);
      };
      this.bridge.on('qj_jsbridge_logincomplete', text => {
        report('1');
        const record = parseRecord(text);
        const user = record && qj_common_platformutils._convertUserInfo(record);
        if (!user?.openid) return reject(new SyntaxError('The answer to the login names no player'));
        this._common.platform.userInfo = user;
        resolve(record);
      });
      this.bridge.on('qj_jsbridge_loginerror', failWith('2'));
      this.bridge.on('qj_jsbridge_logincancel', failWith('3'));
      if (!this.bridge.isConnected) return;
      this.bridge.call(this.shellSettings.loginCall, type, reject);
      report('0');
    });
  }

  private _share(callName: string, info: object, { success, fail }: HostShareRequest): void {
    this.bridge.send(callName, info);
    this.bridge.on('qj_jsbridge_sharecomplete', () => this._toastThen('分享成功', success));
    this.bridge.on('qj_jsbridge_shareerror', () => this._toastThen('分享失败', fail));
    this.bridge.on('qj_jsbridge_sharecancel', () => this._toastThen('分享取消', fail));
  }

  private _toastThen(title: string, callback?: Callback): void {
    this._common.platform.showToast(title);
    callback?.();
  }

  private _commandToJson(command: BridgeCommand): string | undefined {
    const text = toJson(command);
    if (!text) trace(this.shellSettings.logTag, '::callBridge->Json参数错误');
    return text;
  }
}
