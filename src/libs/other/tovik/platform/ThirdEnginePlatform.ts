/*
 * Connects the SDK to the shell of a game on `ThirdEngine` through static native methods. The
 * bridge made in the constructor hides how Android and iOS differ in class names and type
 * signatures, but callers still add the ":" that iOS names need. `onHide` copies the shell's data
 * into `Env` and afterwards replaces error texts, so readers of `Env` should run after it.
 */
import type { NativeBridge } from '../../../../engine/index.ts';
import { DEFAULT_CHANNEL, Env } from '../Env.ts';
import { parseJsonOr, textOf } from '../fields.ts';
import { type ThirdEngine, thirdEngine } from '../foreign/ThirdEngine.ts';
import type { Fields } from '../types.ts';
import { httpBuildQuery, withQuery } from '../utils/query.ts';
import { textUnlessException } from './EnginePlatform.ts';
import { FORM_HEADER, ForeignEnginePlatform } from './ForeignEnginePlatform.ts';

const ANDROID_CLASS = 'com/raz/game/tovik/utils/TovikNativeUtils';
const IOS_CLASS = 'TovikNativeUtils';
const STRING_TYPE = 'Ljava/lang/String;';
/**
 * Methods without a return value on Android. A new one must be added here, or its signature would
 * promise a string and not match the Java method.
 */
const VOID_METHODS = [
  'getNativeAppOpenId2',
  'setSkipParams',
  'setAccountCreateTime',
  'setAccountLastLoginTime',
];

/**
 * The adapter for games that are built on another engine (`ThirdEngine`) instead of ours. Each call to their native shells
 * returns its result directly, not through a callback.
 */
export class ThirdEnginePlatform extends ForeignEnginePlatform {
  constructor() {
    super();
    this.readSystem();
    this.TovikNativeUtils = this.createBridge();
  }

  protected get engine(): ThirdEngine {
    return thirdEngine();
  }

  override async httpRequest(url: string, params?: Fields, method = 'get'): Promise<unknown> {
    const pairs = httpBuildQuery(params);
    const { status, text } = await this.engine.request(
      method === 'get'
        ? { method: 'GET', url: withQuery(url, pairs) }
        : { method: 'POST', url, headers: FORM_HEADER, body: pairs },
    );
    // Redirect codes pass: 304 is accepted, 404 throws. The thrown value is a string, not an
    // `Error`, so it has no `message`.
    if (status < 200 || status >= 400) throw `HTTP请求失败，statusCode=${status}`;
    return parseJsonOr(text, text);
  }

  override onHide(openid = ''): void {
    try {
      if (this.tovikOs === 'android') this._readAndroid(openid);
      if (this.tovikOs === 'ios') this._readIos();
    } catch {
      // Ignore the error, because the game can start without this data.
      return;
    }
    // The shell reports its errors as text in place of a value, so the fields are checked after
    // both systems' reads.
    for (const fact of ['appLaunchOptions', 'tovikAndroidId', 'tovikImei', 'phoneModel'] as const)
      Env[fact] = textUnlessException(Env[fact]);
    if (Env.tovikChannel.includes('Exception')) Env.tovikChannel = DEFAULT_CHANNEL;
  }

  override sendCreateTime2Native(time: number): void {
    this._callIfSupported('setAccountCreateTime', time);
  }

  override sendLastLoginTime2Native(time: number): void {
    this._callIfSupported('setAccountLastLoginTime', time);
  }

  protected override createBridge(): NativeBridge {
    // Reads `tovikOs` at each call, not when the bridge is created, so a later change takes
    // effect.
    const call = (method: string, text?: string) => {
      const { engine, tovikOs } = this;
      const given = text === undefined ? [] : [text];
      if (tovikOs === 'ios') return engine.callStaticMethod(IOS_CLASS, method, ...given);
      // Builds the JNI signature that Android needs to find the method. With a text,
      // `getMetaDataByKey` gives `(Ljava/lang/String;)Ljava/lang/String;` and `setSkipParams`
      // gives `(Ljava/lang/String;)V`. Without one, `getPhoneModel` gives `()Ljava/lang/String;`.
      const form = `(${given.length ? STRING_TYPE : ''})${VOID_METHODS.includes(method) ? 'V' : STRING_TYPE}`;
      // On an unknown system the engine isn't called, and '0' stands in for the result.
      return tovikOs ? engine.callStaticMethod(ANDROID_CLASS, method, form, ...given) : '0';
    };
    return { call: (method, text) => textOf(call(method, text)) };
  }

  private _readAndroid(openid: string): void {
    this.loadAndroidDeviceInfo('deviceInfo');
    this.loadLaunchText();
    if (openid) this.tryCall('getNativeAppOpenId2', openid);
    Env.tovikChannel = this.call('getMetaDataByKey', 'TOVIK_CHANNEL');
  }

  private _readIos(): void {
    // Takes no argument, so the name has no ":". In Objective-C the colon belongs to the name of a
    // method with an argument, as in the calls below.
    Env.phoneModel = this.call('getPhoneModel');
    this.loadLaunchText();
    Env.tovikChannel = this.call('getMetaDataByKey:', 'TOVIK_CHANNEL');
    Env.tovikImei = this.call('getMetaDataByKey:', 'TOVIK_IMEI');
  }

  private _callIfSupported(method: string, time: number): void {
    try {
      this.call(this.tovikOs === 'ios' ? `${method}:` : method, String(time));
    } catch {
      // Ignore the error, because older native shells don't have this method.
    }
  }
}
