import { Account } from './Account.ts';
import { Env } from './Env.ts';
import { log } from './log.ts';
import { Platform } from './platform/Platform.ts';
import type { AccountRecord, Fields } from './types.ts';

export const friendServiceUrl = (name: string) => `${Env.friendServer}/MiniFriend/data/${name}.action`;
const LOG_PATH = '/MiniGameLog/log/';
export const gameLogUrl = (name: string) => `${Env.reportServer1}${LOG_PATH}${name}.action`;
export const promotionLogUrl = (name: string) => `${Env.reportServer2}${LOG_PATH}${name}.action`;
export const isReport = (url: string) => url.includes(LOG_PATH);
/** At the other end, so it is sent once: its answer may be lost. */
export const mustSendOnlyOnce = (url: string) => isReport(url) || url.includes('TimeReport/');

/** The two fields that open most requests. */
export const playerParams = ({ openid }: AccountRecord) => ({ gameId: Env.gameId, openId: openid });

export const get = (url: string, params?: Fields) => Platform.instance.httpRequest(url, params);

export const post = (url: string, params: Fields) => Platform.instance.httpRequest(url, params, 'post');

/** Waits for the account. `task` names what could not be done without it, in the log and in the rejection. */
export function waitForAccount(task: string): Promise<AccountRecord> {
  return Account.getAccountSafe().catch(() => {
    const reason = `openid超时未就绪，${task}失败`;
    log(reason);
    throw reason;
  });
}

interface BackgroundRequest {
  task: string;
  url: string;
  params: (account: AccountRecord) => Fields;
  /** Without it, an answer is logged as the task's success. */
  onReply?: (reply: unknown, params: Fields) => void;
}

/** Sends a request that nobody waits for, as soon as there is an account: a login may fail for long. */
export function sendOnceLoggedIn({ task, url, params, onReply: answered }: BackgroundRequest): void {
  const sendAs = (account: AccountRecord) => {
    const sent = params(account);
    get(url, sent).then(
      reply => (answered ? answered(reply, sent) : log(`${task}成功`, sent)),
      () => log(`${task}失败，HTTP错误`),
    );
  };
  const wait = (): Promise<void> => Account.getAccountSafe().then(sendAs, wait);
  void wait();
}

/** Sends to a log service in the player's name. Before the SDK is initialised the report is dropped. */
export function report(errand: BackgroundRequest): void {
  if (!Env.init) return;
  sendOnceLoggedIn({
    ...errand,
    params: account => ({ gameid: Env.gameId, userid: account.openid, ...errand.params(account) }),
  });
}

export const deviceIds = () => ({
  imei: Env.tovikImei,
  androidId: Env.tovikAndroidId,
  oaId: Env.tovikOaid,
  mac: Env.tovikMac,
});
