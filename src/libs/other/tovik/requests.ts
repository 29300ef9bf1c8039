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
/** These requests are counted by the server, so don't retry them: if only the reply was lost, a retry would count twice. */
export const mustSendOnlyOnce = (url: string) => isReport(url) || url.includes('TimeReport/');

export const playerParams = ({ openid }: AccountRecord) => ({ gameId: Env.gameId, openId: openid });

export const get = (url: string, params?: Fields) => Platform.instance.httpRequest(url, params);

export const post = (url: string, params: Fields) => Platform.instance.httpRequest(url, params, 'post');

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
  onReply?: (reply: unknown, params: Fields) => void;
}

/** Sends a request as soon as the player is logged in, even if that takes long. The caller doesn't wait for the result. */
export function sendOnceLoggedIn({ task, url, params, onReply }: BackgroundRequest): void {
  const sendAs = (account: AccountRecord) => {
    const sent = params(account);
    get(url, sent).then(
      reply => (onReply ? onReply(reply, sent) : log(`${task}成功`, sent)),
      () => log(`${task}失败，HTTP错误`),
    );
  };
  const wait = (): Promise<void> => Account.getAccountSafe().then(sendAs, wait);
  void wait();
}

/** Sends an analytics report with the player's id. Does nothing before the SDK has been initialised. */
export function report(request: BackgroundRequest): void {
  if (!Env.init) return;
  sendOnceLoggedIn({
    ...request,
    params: account => ({ gameid: Env.gameId, userid: account.openid, ...request.params(account) }),
  });
}

export const deviceIds = () => ({
  imei: Env.tovikImei,
  androidId: Env.tovikAndroidId,
  oaId: Env.tovikOaid,
  mac: Env.tovikMac,
});
