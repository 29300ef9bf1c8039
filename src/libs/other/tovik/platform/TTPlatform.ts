/*
 * Logs players in on the `tt` host, anonymously if the normal login fails. The first request for
 * codes decides the path: if it succeeds, the encrypted profile is added; if it fails, the codes
 * are requested once more and sent with `NO_PROFILE`. Both paths meet in `ttLogin`.
 */
import { log } from '../log.ts';
import { Report } from '../Report.ts';
import type { LaunchOptions } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { MinaPlatform } from './MinaPlatform.ts';
import { type LoginCode, logLoginContinues, NO_PROFILE } from './MiniHostPlatform.ts';

const PROFILE_LOG_TEXTS = {
  granted: '头条授权成功',
  unreadable: '头条授权成功,但获取userinfo失败',
  notGranted: '头条未授权',
  noSettings: '头条授权失败',
};

/** The adapter for the "tt" host, which has the same API as the messenger. Players can play without logging in. */
export class TTPlatform extends MinaPlatform {
  override getUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    return this.getTTUserAccountOnce(launchOptions);
  }

  async getTTUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    // The second callback handles just a failed `_requestCodes`. An error while the profile is
    // fetched rejects the login and doesn't lead to the anonymous one.
    const codes = await this._requestCodes().then(
      async signedIn => ({ ...signedIn, ...(await this.fetchEncryptedProfile(PROFILE_LOG_TEXTS)) }),
      () => this._requestAnonymousCodes(),
    );
    const reply = await this.ttLogin(codes, launchOptions);
    // Gives callers one field to read: an empty `openid` with the `anonymous_openid` 'a1' becomes
    // 'a1', and '' if both are missing.
    return { ...reply, openid: reply.openid || reply.anonymous_openid || '' };
  }

  async ttLogin(codes: LoginCode, launchOptions?: LaunchOptions): Promise<LoginReply> {
    const reply = await this.logLoginResult(this.exchangeCode('getTTOpenId', codes, launchOptions));
    if (reply.anonymous_openid) Report.reportEvent(0, reply.anonymous_openid, '');
    return reply;
  }

  override onHide(): void {}

  private async _requestCodes() {
    const { code, anonymousCode } = await this.hostLogin({ force: false });
    return { code: code ?? '', anonymous_code: anonymousCode ?? '' };
  }

  private async _requestAnonymousCodes(): Promise<LoginCode> {
    log('头条登录失败，继续匿名登录. ');
    const codes = await this._requestCodes().catch((failure: unknown) => {
      log('头条匿名登录失败. ', failure);
      throw failure;
    });
    logLoginContinues('头条匿名登录成功');
    return { ...codes, ...NO_PROFILE };
  }
}
