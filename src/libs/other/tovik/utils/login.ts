import { Account } from '../Account.ts';
import { NewUserLogEnum, NewUserLogStatusEnum } from '../constant.ts';
import { Env } from '../Env.ts';
import { fieldsOf } from '../fields.ts';
import { log } from '../log.ts';
import { Platform } from '../platform/Platform.ts';
import { Report } from '../Report.ts';
import { deviceIds, get } from '../requests.ts';
import type { AccountRecord } from '../types.ts';
import { sourceParams, useShellLaunchOptions } from './launch.ts';
import { encodeSeparators } from './query.ts';
import { now } from './time.ts';

/** Reply of a login service. `Account.setAccount` refuses it if it has no openid. */
export type LoginReply = Partial<AccountRecord> & { error?: unknown };

/** Creates a random id for the device. Reports about the login use it until the openid is known. */
export function createClientUUID(): string {
  return `${now()}${String(Math.random() * 10_000_000).slice(0, 6)}`;
}

export async function runAndReportLogin(ask: () => Promise<unknown>): Promise<LoginReply> {
  const { ACTION_PT_LOGIN_BEGIN, ACTION_PT_LOGIN_END } = NewUserLogEnum;
  const { STATUS_REPORT_SUCCESS, STATUS_REPORT_FAILS } = NewUserLogStatusEnum;
  const start = now();
  const reportFailure = (detail: string) =>
    Report.reportNewUserLog(ACTION_PT_LOGIN_END, STATUS_REPORT_FAILS, `${start}_${detail}`);

  Report.reportNewUserLog(ACTION_PT_LOGIN_BEGIN);
  const reply: LoginReply = await ask().then(fieldsOf, (failure: unknown) => {
    log('服务端登录失败', failure);
    reportFailure(`服务器登录失败：${JSON.stringify(failure instanceof Error ? failure.message : failure)}`);
    throw failure;
  });
  log('服务端登录成功', reply);
  if (reply.openid)
    Report.reportNewUserLog(ACTION_PT_LOGIN_END, STATUS_REPORT_SUCCESS, `${start}`, reply.openid);
  else reportFailure(`服务器登录成功,但未获取到openid,errorcode=${reply.error}`);
  return reply;
}

/** Logs in as a visitor. If the device has no openid yet, the service creates a new account. */
export async function nativeAppLogin(): Promise<LoginReply> {
  const openId = Account.getOpenId();
  log('服务端登录开始openid', openId);
  const launch = useShellLaunchOptions();
  log('app launchOptions:', launch);
  const { imei, ...otherIds } = deviceIds();
  const reply = await runAndReportLogin(() =>
    get(`${Env.newLoginServer}/MiniLogin/data/GetOpenIdApp.action`, {
      gameId: Env.gameId,
      unionId: 'false',
      ...sourceParams(launch),
      model: encodeURIComponent(Env.phoneModel || Platform.instance.getSystem().platform),
      openId,
      imei,
      sourceOpenId: encodeSeparators(launch.query?.userid),
      ...otherIds,
    }),
  );
  if (reply.openid) Account.reportDeviceInfo(reply).catch(() => {});
  return reply;
}
