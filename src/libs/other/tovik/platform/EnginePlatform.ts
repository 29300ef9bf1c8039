import {
  http,
  type NativeBridge,
  type NativeSystem,
  native,
  storage,
  toBase64,
} from '../../../../engine/index.ts';
import { Account } from '../Account.ts';
import { DEFAULT_CHANNEL, Env } from '../Env.ts';
import { fieldsOf, parseJsonOr, textOf } from '../fields.ts';
import { log } from '../log.ts';
import { addSecret } from '../mask.ts';
import type { BoxItem, Fields } from '../types.ts';
import { useShellLaunchOptions } from '../utils/launch.ts';
import { type LoginReply, nativeAppLogin } from '../utils/login.ts';
import { httpBuildQuery, queryPart, withQuery } from '../utils/query.ts';
import { BasePlatform, type SystemFacts } from './BasePlatform.ts';

const BRIDGE_CLASS = { android: 'com.raz.game.tovik.utils.TovikNativeUtils', ios: 'TovikNativeUtils' };

/** Returns an empty text if the Android app around the game has replied with an exception instead of a value. */
export const textUnlessException = (answer: unknown) =>
  textOf(answer).includes('Exception') ? '' : textOf(answer);

export const jumpTargetOf = ({ appid, page }: BoxItem) =>
  JSON.stringify({ appid, page: Env.landingPageServer + (page ?? '') });

/**
 * Connects the SDK to our own game engine. In a browser, all calls to the native app around the game (the shell) do nothing.
 */
export class EnginePlatform extends BasePlatform {
  tovikOs: NativeSystem | '' = '';
  TovikNativeUtils?: NativeBridge;

  getStorage(key: string): unknown {
    return parseJsonOr(this.textStorage.get(Env.storagePrefix + key), '');
  }

  setStorage(key: string, value: unknown): void {
    this.textStorage.set(Env.storagePrefix + key, JSON.stringify(value ?? null));
  }

  async httpRequest(url: string, params?: Fields, method = 'get'): Promise<unknown> {
    const query = httpBuildQuery(params);
    const text = await (method === 'get' ? http.get(withQuery(url, query)) : http.post(url, query));
    return parseJsonOr(text, text);
  }

  /**
   * Stores the openid in the native app, which keeps it even if the game's storage is deleted. Despite its name, the app's
   * method `getNativeAppOpenId` also stores an openid that is passed to it.
   */
  writeOpenId2Native({ openid }: LoginReply): void {
    if (openid) this.tryCall('getNativeAppOpenId', openid);
  }

  getNativeAppOpenId(): string {
    return textUnlessException(this.tryCall('getNativeAppOpenId', ''));
  }

  async getUserAccount(): Promise<LoginReply> {
    if (!Account.isOpenIdExist()) {
      const openid = this.getNativeAppOpenId();
      addSecret(openid);
      log('lurv receive message--getNativeAppOpenId : ', openid);
      if (openid) Account.setAccount({ openid });
    }
    const reply = await nativeAppLogin();
    this.writeOpenId2Native(reply);
    return reply;
  }

  getSystem(): SystemFacts {
    return { platform: 'debugPlatform' };
  }

  launchToSync(item: BoxItem | undefined, done: (opened: boolean) => void): void {
    if (!item) return;
    const target = this.logAndFormatJumpTarget(item);
    let answer = '';
    try {
      answer = this.call('clickApp', target);
      log('isJumpOk==', answer);
    } catch (error) {
      log('launch2Sync error==', error);
    }
    done(answer === '1');
  }

  /** Passes the query of a promoted app's page to the native app around the game, which hands it to the promoted app. */
  override setSkipParams(item?: BoxItem): void {
    if (!item?.page) return;
    log('设置app跳转参数--appinfo =', item);
    const query = queryPart(item.page);
    log('设置app跳转参数--query1 =', query);
    if (!query.includes('=')) {
      log('设置app跳转参数--无查询参数');
      return;
    }
    const packed = `gcdqt${toBase64(query)}`;
    log('设置app跳转参数--query2 =', packed);
    this.tryCall('setSkipParams', packed);
  }

  /**
   * Despite its name, runs when the SDK is initialized. Reads the data about device, channel and launch from the native app.
   */
  override onHide(openid = ''): void {
    const system = this.readSystem();
    if (!system) return;
    try {
      this.TovikNativeUtils = this.createBridge(system);
      if (system === 'android') this._readAndroidShell(openid);
      else this._readIosShell();
    } catch {
      // Ignore the error, because the game can start without this data.
    }
  }

  override sendCreateTime2Native(time: number): void {
    this.tryCall('setAccountCreateTime', String(time), 'sendCreateTime2Native');
  }

  override sendLastLoginTime2Native(time: number): void {
    this.tryCall('setAccountLastLoginTime', String(time), 'sendLastLoginTime2Native');
  }

  override async getAppHotLaunchOptions(): Promise<string> {
    try {
      if (this.readSystem()) this.loadLaunchText();
    } catch {
      // If the shell lacks the class, keep the text of the previous launch.
    }
    useShellLaunchOptions();
    return Env.appLaunchOptions;
  }

  override async getDeviceInfo(): Promise<string> {
    if (this.readSystem() !== 'android') return '';
    try {
      this.TovikNativeUtils = this.createBridge('android');
      return this.loadAndroidDeviceInfo('getDeviceInfo');
    } catch (error) {
      log('getDeviceInfo error==', error);
      return '';
    }
  }

  protected get textStorage(): { get(key: string): string; set(key: string, text: string): void } {
    return storage;
  }

  protected get shellOs(): NativeSystem | undefined {
    return native.system;
  }

  protected createBridge(system: NativeSystem): NativeBridge | undefined {
    return native.createBridge(BRIDGE_CLASS[system]);
  }

  protected logAndFormatJumpTarget(item: BoxItem): string {
    const target = jumpTargetOf(item);
    log('打开其他程序，appinfo =', target);
    return target;
  }

  protected readSystem(): NativeSystem | '' {
    this.tovikOs = this.shellOs ?? '';
    return this.tovikOs;
  }

  protected call(method: string, text?: string): string {
    if (!this.TovikNativeUtils) throw new Error('no bridge to the shell');
    return this.TovikNativeUtils.call(method, text);
  }

  /** Calls a method of the native app with one argument. Returns an empty text in a browser or after an error. */
  protected tryCall(method: string, text: string, logName = method): string {
    if (!this.tovikOs) return '';
    try {
      return this.call(this.tovikOs === 'ios' ? `${method}:` : method, text);
    } catch (error) {
      log(`lurv ${logName} error--`, error);
      return '';
    }
  }

  protected loadLaunchText(): void {
    const text = this.call('getAppLaunchOptions');
    Env.appLaunchOptions = this.tovikOs === 'android' ? textUnlessException(text) : textOf(text);
  }

  private _readAndroidShell(openid: string): void {
    this.loadAndroidDeviceInfo('deviceInfo');
    if (openid) this.tryCall('getNativeAppOpenId2', openid);
    Env.tovikChannel = textUnlessException(this.call('getMetaDataByKey', 'TOVIK_CHANNEL')) || DEFAULT_CHANNEL;
    this.loadLaunchText();
  }

  private _readIosShell(): void {
    Env.phoneModel = textOf(this.call('getPhoneModel'));
    Env.tovikChannel = this.call('getMetaDataByKey:', 'TOVIK_CHANNEL') || DEFAULT_CHANNEL;
    Env.tovikImei = textOf(this.call('getMetaDataByKey:', 'TOVIK_IMEI'));
    this.loadLaunchText();
  }

  protected loadAndroidDeviceInfo(logName: string): string {
    return this.storeDeviceInfo(this.call('getPhoneModel'), logName);
  }

  /** Stores the device's data in `Env`. Throws if `answer` isn't valid JSON. */
  protected storeDeviceInfo(answer: string, logName: string): string {
    log('phoneModel==', answer);
    const text = textUnlessException(answer);
    if (!text) return '';
    const { mode, imei, androidId, mac, oaid } = fieldsOf(JSON.parse(text));
    Env.phoneModel = textOf(mode);
    Env.tovikImei = textOf(imei);
    Env.tovikAndroidId = textOf(androidId);
    Env.tovikMac = textOf(mac);
    Env.tovikOaid = textOf(oaid);
    for (const [name, value] of Object.entries({ oiad: oaid, androidId, mode, imei, mac })) {
      log(`${logName}[${name}]==`, value);
    }
    return text;
  }
}
