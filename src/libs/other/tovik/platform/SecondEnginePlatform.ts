/*
 * Turns the shell's later replies into promises, callbacks and `Env` values. Requests with a reply
 * go through `_callWithHandler`, which names the method twice: once to call it and once to
 * register the handler for its answer. `tryCall` serves the messages whose answer isn't needed. At
 * login, the openid stored by the shell is put into the account first, then `nativeAppLogin` runs,
 * and its reply is written back to the shell.
 */
import { Account } from '../Account.ts';
import { DEFAULT_CHANNEL, Env } from '../Env.ts';
import { SecondEngineSuggestBar } from '../ext/SecondEngineSuggestBar.ts';
import { parseJsonOr } from '../fields.ts';
import { type SecondEngine, type SecondObject, secondEngine } from '../foreign/SecondEngine.ts';
import { log } from '../log.ts';
import { addSecret } from '../mask.ts';
import type { BoxItem, Fields } from '../types.ts';
import { useShellLaunchOptions } from '../utils/launch.ts';
import { type LoginReply, nativeAppLogin } from '../utils/login.ts';
import { httpBuildQuery, withQuery } from '../utils/query.ts';
import { now } from '../utils/time.ts';
import { textUnlessException } from './EnginePlatform.ts';
import { FORM_HEADER, ForeignEnginePlatform } from './ForeignEnginePlatform.ts';

const SHELL_TIMEOUT_MS = 10_000;

/**
 * Connects the SDK to games on another engine (`SecondEngine`). The native app around such a game doesn't return values: it
 * calls a handler later (see `_callWithHandler`).
 */
export class SecondEnginePlatform extends ForeignEnginePlatform {
  protected get engine(): SecondEngine {
    return secondEngine();
  }

  override async httpRequest(url: string, params?: Fields, method = 'get'): Promise<unknown> {
    const pairs = httpBuildQuery(params);
    // The time goes in front of the parameters, so `a=1` is sent as `t=<now>&a=1`. If `pairs` is
    // empty, the `&&` keeps it empty and no `t` is added.
    const text = await this.engine.request(
      method === 'get'
        ? { method: 'GET', url: withQuery(url, pairs && `t=${now()}&${pairs}`) }
        : { method: 'POST', url, headers: FORM_HEADER, body: pairs },
    );
    return parseJsonOr(text, text);
  }

  override async getUserAccount(): Promise<LoginReply> {
    // A falsy result of `readSystem` skips the question to the shell. In that case, or if the
    // shell has no openid, the account stays as it is and the login goes on. A time-out rejects
    // instead, which ends the login before `nativeAppLogin`.
    const openid = this.readSystem() && textUnlessException(await this._askForOpenId());
    if (openid) Account.setAccount({ openid });
    const reply = await nativeAppLogin();
    this.writeOpenId2Native(reply);
    return reply;
  }

  override launchToSync(item: BoxItem, done: (opened: boolean) => void): void {
    const onReply = (reply: string) => {
      log('isJumpOk==', reply);
      done(reply === '1');
    };
    // Reports `false` if the shell can't be called. Otherwise the reply decides, and just the
    // exact text '1' counts as opened.
    this._callWithHandler('clickApp', this.logAndFormatJumpTarget(item), onReply, error => {
      done(false);
      log('launch2Sync error==', error);
    });
  }

  showSuggestBottom(...strip: Parameters<SecondEngineSuggestBar['showSuggestBottom']>): SecondObject {
    return new SecondEngineSuggestBar().showSuggestBottom(...strip);
  }

  /**
   * Starts independent requests and doesn't wait for them: the `Env` fields change when the
   * handlers run, possibly after this method has returned. No failure callback is passed, so a
   * request that throws is dropped silently and its field keeps the former value.
   */
  override onHide(openid = ''): void {
    this._callWithHandler('getPhoneModel', '', reply => this._tryToStoreDeviceInfo(reply, 'deviceInfo'));
    if (openid) this.tryCall('getNativeAppOpenId2', openid);
    this._callWithHandler('getMetaDataByKey', 'TOVIK_CHANNEL', reply => {
      log('tovikChannel==', reply);
      // An error arrives as ordinary reply text that contains "Exception", so it has to be kept
      // from becoming the channel's name.
      Env.tovikChannel = reply.includes('Exception') ? DEFAULT_CHANNEL : reply;
    });
    this._callWithHandler('getAppLaunchOptions', '', storeLaunchText);
  }

  send2Native(text: string): void {
    this.tryCall('sendToNative', text);
  }

  override async getAppHotLaunchOptions(): Promise<string> {
    // If the call fails, the promise resolves with the text already in `Env`, so the last known
    // launch options are used again. `useShellLaunchOptions` has to wait until the new text is
    // stored.
    storeLaunchText(
      await new Promise(resolve =>
        this._callWithHandler('getAppLaunchOptions', '', resolve, () => resolve(Env.appLaunchOptions)),
      ),
    );
    useShellLaunchOptions();
    return Env.appLaunchOptions;
  }

  /**
   * Failures resolve with '' instead of rejecting, so callers need no catch.
   */
  override getDeviceInfo(): Promise<string> {
    return new Promise(resolve =>
      this._callWithHandler(
        'getPhoneModel',
        '',
        reply => resolve(this._tryToStoreDeviceInfo(reply, 'getDeviceInfo')),
        error => {
          log('getDeviceInfo error==', error);
          resolve('');
        },
      ),
    );
  }

  /** Calls a method of the native app. Unlike the overridden method, adds no ":" to the method's name on iOS. */
  protected override tryCall(method: string, text: string, logName = method): string {
    try {
      this.engine.shell.call(method, text);
    } catch (error) {
      log(`${logName} error--`, error);
    }
    // The result is '' after a success too, because this shell returns no values. Callers can't
    // tell from it whether the call worked.
    return '';
  }

  private _callWithHandler(
    method: string,
    text: string,
    onReply: (reply: string) => void,
    onFailure?: (error: unknown) => void,
  ): void {
    // If the call itself throws, no handler is registered and `onFailure` gets the error. Without
    // `onFailure` the error is ignored.
    try {
      this.engine.shell.call(method, text);
      this.engine.shell.setHandler(method, onReply);
    } catch (error) {
      onFailure?.(error);
    }
  }

  /**
   * Asks the native app for the openid that it has stored. The app replies again when `writeOpenId2Native` stores an openid.
   * That second reply has no effect, because the promise is already resolved.
   */
  private _askForOpenId(): Promise<string> {
    return new Promise((resolve, reject) => {
      // Limits the wait to ten seconds, because a silent shell would otherwise block the login
      // forever. An answer after that is still logged, but can't change the rejected promise.
      const deadline = this.setTimeout(() => reject('原生壳未应答'), SHELL_TIMEOUT_MS);
      const settle = (openid: string, ...logLine: unknown[]) => {
        this.clearTimeout(deadline);
        // Must come before `log`, because the log line contains the openid.
        addSecret(openid);
        log(...logLine);
        resolve(openid);
      };
      this._callWithHandler(
        'getNativeAppOpenId',
        '',
        openid => settle(openid, 'receive message--getNativeAppOpenId : ', openid),
        error => settle('', 'getNativeAppOpenId error--', error),
      );
    });
  }

  /**
   * Catches errors here because this runs inside a reply handler. An error that escaped there
   * could leave the promise of `getDeviceInfo` unsettled.
   */
  private _tryToStoreDeviceInfo(reply: string, logName: string): string {
    try {
      return this.storeDeviceInfo(reply, logName);
    } catch (error) {
      log(`${logName} error==`, error);
      return '';
    }
  }
}

function storeLaunchText(reply: string): void {
  log('appLaunchOptions==', reply);
  Env.appLaunchOptions = textUnlessException(reply);
}
