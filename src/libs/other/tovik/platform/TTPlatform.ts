import { log } from '../log.ts';
import { Report } from '../Report.ts';
import type { LaunchOptions } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { MinaPlatform } from './MinaPlatform.ts';
import { type CodeRecord, logGoingOn, NO_PROFILE } from './MiniHostPlatform.ts';

const PROFILE_WORDS = {
  granted: '头条授权成功',
  unreadable: '头条授权成功,但获取userinfo失败',
  notGranted: '头条未授权',
  noSettings: '头条授权失败',
};

/** The adapter for the "tt" host, which answers on the messenger's object too, and lets players in anonymously. */
export class TTPlatform extends MinaPlatform {
  override getUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    return this.getTTUserAccountOnce(launchOptions);
  }

  async getTTUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    const codes = await this._codes().then(
      async signedIn => ({ ...signedIn, ...(await this.credentials(PROFILE_WORDS)) }),
      () => this._anonymousCodes(),
    );
    const reply = await this.ttLogin(codes, launchOptions);
    return { ...reply, openid: reply.openid || reply.anonymous_openid || '' };
  }

  async ttLogin(codes: CodeRecord, launchOptions?: LaunchOptions): Promise<LoginReply> {
    const reply = await this.logged(this.tradeCode('getTTOpenId', codes, launchOptions));
    if (reply.anonymous_openid) Report.reportEvent(0, reply.anonymous_openid, '');
    return reply;
  }

  override onHide(): void {}

  private async _codes() {
    const { code, anonymousCode } = await this.hostLogin({ force: false });
    return { code: code ?? '', anonymous_code: anonymousCode ?? '' };
  }

  private async _anonymousCodes(): Promise<CodeRecord> {
    log('头条登录失败，继续匿名登录. ');
    const codes = await this._codes().catch((failure: unknown) => {
      log('头条匿名登录失败. ', failure);
      throw failure;
    });
    logGoingOn('头条匿名登录成功');
    return { ...codes, ...NO_PROFILE };
  }
}
