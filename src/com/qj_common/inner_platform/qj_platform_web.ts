import { browser, clock, type Node } from '../../../engine/index.ts';
import { qj_adapter } from '../../qj_adapter/qj_adapter.ts';
import { qj_common_def_config } from '../inner_config/qj_common_def_config.ts';
import type { qj_common_userinfo } from '../inner_info/qj_common_userinfo.ts';
import { type AdRequest, runCallback } from '../inner_rule/adRequest.ts';
import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import type { Callback, Host, HostShareRequest, InstalledApps, ModalRequest, ToastRequest } from './Host.ts';
import { qj_common_def_platformtype } from './qj_common_def_platformtype.ts';

const REWARDED_VIDEO_MS = 5000;
const FULL_SCREEN_VIDEO_MS = 2000;

/**
 * Replaces a real host when the game runs in a plain browser. The user is fixed, videos are only a pause, and dialogs go to the
 * log.
 */
export class qj_platform_web implements Host {
  readonly showsModals = false;
  private _shareCanvas?: Node;

  constructor(private readonly _common: Framework) {}

  _init(): void {
    this._shareCanvas = qj_adapter.inst.createBitmap();
  }

  async login(type: string): Promise<void> {
    if (type === qj_common_def_platformtype.PF_TOVIK) return this._common.tovik._initTovik();
    const user = qj_common_def_config.DEBUG_PLATFORM_USERINFO;
    this._common.platform.userInfo = user;
    void this._common.tovik._loginUntilSuccess(user.openid, user.unionid);
  }

  loginPlatform(): Promise<qj_common_userinfo> {
    this._common.platform.userInfo = qj_common_def_config.DEBUG_PLATFORM_USERINFO;
    return this.getUserInfo();
  }

  async getUserInfo(): Promise<qj_common_userinfo> {
    return qj_common_def_config.DEBUG_PLATFORM_USERINFO;
  }

  async callBridge(): Promise<string> {
    return '';
  }

  callBridgeDirect(): string {
    return '';
  }

  getLaunchOptionsSync(): undefined {
    trace('qj_platform_web::getLaunchOptionsSync->获取登陆信息');
  }

  getSystemInfoSync(): Record<string, unknown> {
    trace('qj_platform_web::getSystemInfoSync->获取信息');
    return {};
  }

  showModal({ content, confirmCallback }: ModalRequest): void {
    trace('qj_platform_web::showModal->', content);
    confirmCallback?.();
  }

  showToast({ title }: ToastRequest): void {
    trace('qj_platform_web::showToast', title);
  }

  openCustomerServiceConversation(): void {
    trace('qj_platform_web::openCustomerServiceConversation->客服');
  }

  saveImageToPhotosAlbum(_path: string, success?: Callback): void {
    success?.();
  }

  showWebView(url: string): void {
    browser.openUrl(url);
  }

  async checkAppInstall(appids: string[]): Promise<InstalledApps> {
    return Object.fromEntries(appids.map(appid => [appid, 0]));
  }

  getShareDomainCanvas(): Node | undefined {
    return this._shareCanvas;
  }

  shareAppMessage(request: HostShareRequest): void {
    trace('qj_platform_web::shareAppMessage->分享,shareObj', request);
    request.success?.();
  }

  oneKeyShare(request: HostShareRequest): void {
    trace('qj_platform_web::oneKeyShare->分享,shareObj', request);
    request.success?.();
  }

  showBannerAd(): void {
    trace('qj_platform_web::showBannerAd->创建广告');
  }

  showRewardedVideoAd(request: AdRequest): void {
    trace('qj_platform_web::createRewardedVideoAd->创建视频广告,id', request.code);
    clock.setTimeout(() => runCallback(request, 'success'), REWARDED_VIDEO_MS);
  }

  showFullScreenVideo(request: AdRequest): void {
    trace('qj_platform_web::showFullScreenVideo->创建视频广告,id', request.code);
    clock.setTimeout(() => runCallback(request, 'end'), FULL_SCREEN_VIDEO_MS);
  }
}
