import { encodeQueryValue } from '../../../engine/index.ts';
import { Account } from './Account.ts';
import { Ad } from './Ad.ts';
import { NewUserLogEnum, NewUserLogStatusEnum } from './constant.ts';
import { Env } from './Env.ts';
import { fieldsOf } from './fields.ts';
import { Hack } from './Hack.ts';
import { log } from './log.ts';
import { OFFLINE_ERROR } from './platform/messenger.ts';
import { Platform } from './platform/Platform.ts';
import { gameLogUrl, get, playerParams, promotionLogUrl, report, sendOnceLoggedIn } from './requests.ts';
import type { BoxItem, LaunchOptions, ReportValue } from './types.ts';
import { sourceParams } from './utils/launch.ts';
import { encodeSeparators } from './utils/query.ts';
import { checkAndResetOnlineTimeTotal, getFormatNowDate, now } from './utils/time.ts';

const FUNNEL_PASSED_KEY = 'sdk-new-user-log-pass';
const ONLINE_REPORT_PAUSE_MS = 59_000;
/** Once the day's online time reaches this value, it is reported less often. In seconds. */
const RARE_REPORTS_AFTER_ONLINE_SECONDS = 300;

const encoded = (value: ReportValue) => encodeQueryValue(String(value));

const eventParams = (eventid: ReportValue, param1: ReportValue, param2: ReportValue) => ({
  eventid,
  param1: encoded(param1),
  param2: encoded(param2),
});

function reportDownload(eventid: number, { aid, adid }: BoxItem, serial: ReportValue): void {
  if (aid && adid) Report.reportEvent(eventid, aid, `${adid}_${serial}`);
}

/**
 * Returns the detail text for a report about the login. At the end of a login, replaces the start time in `detail` with the
 * duration.
 */
function detailWithDuration(step: number, status: string, detail: string): string {
  const succeeded = status === NewUserLogStatusEnum.STATUS_REPORT_SUCCESS;
  const since = (start: string) => now() - Number(start);
  if (step === NewUserLogEnum.ACTION_WX_LOGIN_END && succeeded) return String(since(detail));
  if (step !== NewUserLogEnum.ACTION_PT_LOGIN_END) return detail;
  const [start, failure = ''] = detail.split('_');
  const client = Account.getClientUserId();
  return succeeded ? `${client}_success_${since(start)}` : `${client}_fail_${since(start)}_${failure}`;
}

/** Sends analytics reports. Callers aren't told whether a report has arrived. */
export class Report {
  static onlineTimeCountLastReportTime = 0;
  /** Login steps that have been reported since the start, each with its result. */
  private static readonly _reportedFunnelSteps = new Set<string>();

  static reportLogin(gold = 0, level_kt = 0, level_jl = 0): void {
    report({ task: '上报登录日志', url: gameLogUrl('login'), params: () => ({ gold, level_kt, level_jl }) });
  }

  static reportGold(change_gold = 0, new_gold = 0, param1: ReportValue = '', reason = 0): void {
    const params = () => ({ change_gold, new_gold, param1, reason });
    report({ task: '上报金币日志', url: gameLogUrl('gold'), params });
  }

  static reportEvent(eventid: ReportValue = 0, param1: ReportValue = '', param2: ReportValue = ''): void {
    report({
      task: '上报事件日志',
      url: gameLogUrl('event'),
      params: () => eventParams(eventid, param1, param2),
    });
  }

  /** Reports an event for the player `userid` instead of the current one. */
  static reportEvent2(
    userid: string,
    eventid: ReportValue = 0,
    param1: ReportValue = '',
    param2: ReportValue = '',
  ): void {
    const params = () => ({ userid: encodeSeparators(userid), ...eventParams(eventid, param1, param2) });
    report({ task: '上报事件日志', url: gameLogUrl('event'), params });
  }

  /** Reports the share, ad or link through which the player opened the game. */
  static reportAppRun(options?: LaunchOptions): void {
    const query = options?.query;
    if (!query?.type) return;
    if (query.type === 'share') {
      const { shareid, userid, shareinfoid, sharetime, spt, page_id } = query;
      Report.reportShareIn(shareid, userid, options?.shareTicket, shareinfoid, sharetime, spt, page_id);
    } else if (query.type === 'wxad') {
      Report.reportAdIn(query.adid, query.gdt_vid, query.weixinadinfo);
    } else {
      Report.reportLinkIn(query.adid, query.sgid);
    }
  }

  static reportShareIn(
    shareid?: string,
    userid?: string,
    shareTicket?: string,
    shareinfoid?: string,
    sharetime?: string,
    spt?: string,
    page_id?: string,
  ): void {
    const params = () => ({
      from_share_id: encodeSeparators(shareid),
      from_sing_or_group: shareTicket ? 1 : 0,
      from_share_userid: encodeSeparators(userid),
      param1: encodeSeparators(shareinfoid),
      param2: encodeSeparators(sharetime),
      channel: encodeSeparators(spt),
      pageId: encodeSeparators(page_id),
    });
    report({ task: '上报分享进入日志', url: gameLogUrl('shareIn'), params });
  }

  static reportLinkIn(adid?: string, sgid?: string): void {
    report({
      task: '上报跳转进入日志',
      url: promotionLogUrl('linkIn'),
      params: account => ({
        my_adid: encodeSeparators(adid),
        from_appid: encodeSeparators(sgid),
        param1: account.anonymous_openid ?? '',
      }),
    });
  }

  static reportAdIn(adid?: string, gdt_vid?: string, weixinadinfo?: string): void {
    report({
      task: '上报广告进入日志',
      url: promotionLogUrl('wxadIn'),
      params: account => ({
        my_adid: encodeSeparators(adid),
        gdt_vid: encodeSeparators(gdt_vid),
        weixinadinfo: encodeSeparators(weixinadinfo),
        param1: account.anonymous_openid ?? '',
      }),
    });
  }

  /** Reports how the player returned to the game while it was still running in the background. */
  static reportHotLaunch(options?: LaunchOptions): void {
    if (!Env.init || !options) return;
    Promise.all([Account.getAccountSafe(), Hack.getOpenLevel('')])
      .then(async ([account, config]) => {
        const params = {
          gameid: Env.gameId,
          userId: account.openid,
          unionId: account.unionid,
          ...sourceParams(options),
          ip: config.ipAddr ?? '',
          model: encodeQueryValue(Platform.instance.getSystem().model ?? ''),
          loginTime: now(),
          actionId: 1,
        };
        await get(gameLogUrl('sdkLogin'), params);
        log('上报热启动来源事件成功', params);
      })
      .catch(() => log('上报热启动来源事件失败'));
  }

  static setNewUserLogPass(passed: boolean): void {
    Platform.instance.setStorage(FUNNEL_PASSED_KEY, passed);
    log('设置是否通过新用户打点:', passed);
  }

  /** Reports a step of the login. Reports each step only once, even if the login is repeated. */
  static reportNewUserLog(stepid: number, param1 = '', param2 = '', userid = ''): void {
    if (Platform.instance.getStorage(FUNNEL_PASSED_KEY)) {
      log('已通过新用户打点，无需再打点。');
      return;
    }
    const step = `${stepid} ${param1}`;
    if (!Env.init || Report._reportedFunnelSteps.has(step)) return;
    Report._reportedFunnelSteps.add(step);
    const detail = detailWithDuration(stepid, param1, param2);
    const user = userid || Account.getClientUserId();
    const params = { gameid: Env.gameId, userid: user, stepid, param1, param2: encoded(detail) };
    log(`新用户打点: userid=${user}, stepid=${stepid}, param1=${param1}, param2=${detail}`);
    get(gameLogUrl('newUser'), params).then(
      () => log('上报新用户日志成功', params),
      reason => {
        if (reason === OFFLINE_ERROR) Report._reportedFunnelSteps.delete(step);
        log('上报新用户日志失败', params);
      },
    );
  }

  /** Call this once per second. Adds a second to the day's online time, and reports the total at intervals. */
  static async reportOnlineTimeCount(): Promise<void> {
    const host = Platform.instance;
    const total = ++Env.onlineTimeTotal;
    const count = ++Env.onlineTimeCount;
    host.setStorage('online_time_total', total, false);
    host.setStorage('online_time_count', count, false);
    if (!Env.init) return;
    checkAndResetOnlineTimeTotal(Env.onlineTimeTotalLastReportDate);
    // The difference is negative if the player has set the clock back.
    if (Math.abs(now() - Report.onlineTimeCountLastReportTime) < ONLINE_REPORT_PAUSE_MS) return;
    if (count <= (total < RARE_REPORTS_AFTER_ONLINE_SECONDS ? 60 : 300)) return;

    Report.onlineTimeCountLastReportTime = now();
    Env.onlineTimeTotalLastReportDate = getFormatNowDate();
    host.setStorage('online_time_total_last_report_date', Env.onlineTimeTotalLastReportDate, false);
    const account = await Account.getAccountSafe().catch(() => undefined);
    if (!account) return log('reportOnlineTimeCount error:', 'openid超时未就绪');
    Env.onlineTimeCount = 0;
    const params = { ...playerParams(account), pastTime: total };
    const url = `${Env.publicServer}/OnlineTimeReport/data/report.action`;
    const reply = await get(url, params).then(fieldsOf, () => undefined);
    if (!reply) return log('同步在线时长失败，HTTP错误，1分钟后再报');
    if (typeof reply.totalTime !== 'number') log('同步在线时长失败，服务器返回错误，1分钟后再报');
  }

  /** Does nothing, because hiding the game doesn't change the online time. */
  static reportOnlineTimeCountOnHide(): Promise<void> {
    return Promise.resolve();
  }

  /** Reports that the player watched a rewarded video to its end. */
  static reportVideoTimeEvent(clicked = false): void {
    if (!Env.init) return;
    sendOnceLoggedIn({
      task: '上报视频时长',
      url: `${Env.videoReportServer}/VideoTimeReport/data/report.action`,
      params: account => ({ ...playerParams(account), pastTime: 1, clickTime: clicked ? 1 : 0 }),
      onReply: (_reply, params) => {
        log('上报视频时长成功', params);
        // The server may change the player's ad tag after each video.
        void Account.fetchAgTag();
      },
    });
  }

  static reportEventVideoAdShow(param: ReportValue = ''): void {
    Report.reportEvent(999331, param);
  }

  static reportEventVideoAdEnd(param: ReportValue = ''): void {
    Report.reportEvent(999332, param);
  }

  static reportEventDownloadBegin(item: BoxItem, serial: ReportValue = 0): void {
    reportDownload(-991, item, serial);
  }

  static reportEventDownloadSuccess(item: BoxItem, serial: ReportValue = 0): void {
    reportDownload(-992, item, serial);
  }

  static reportEventDownloadFail(item: BoxItem, serial: ReportValue = 0): void {
    reportDownload(-993, item, serial);
  }

  static reportAppSkipEvent(item: BoxItem, clickType: ReportValue = 0): void {
    Ad.reportSkipEvent(item, clickType);
  }
}
