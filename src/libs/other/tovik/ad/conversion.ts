import { Env } from '../Env.ts';
import { log, print } from '../log.ts';
import { post, waitForAccount } from '../requests.ts';
import type { AccountRecord, LaunchQuery } from '../types.ts';
import { encodeSeparators } from '../utils/query.ts';
import { dayOf, now } from '../utils/time.ts';

/** Whether the time was yesterday. Finds players who return on the day after their registration. */
export function checkSecondaryRetention(time: number): boolean {
  const yesterday = new Date(now());
  yesterday.setDate(yesterday.getDate() - 1);
  return dayOf(time) === dayOf(yesterday.getTime());
}

function conversionActionOf({ lastLoginTime, createTime }: AccountRecord): string | undefined {
  if (Number(lastLoginTime) === 0) return 'REGISTER';
  return checkSecondaryRetention(Number(createTime)) ? 'START_APP' : undefined;
}

/** Reports to the advertiser that a player who came through an ad has registered, or has come back the next day. */
export function trackAdConversion({ gdt_vid, weixinadinfo = '' }: LaunchQuery, extra = ''): void {
  const task = '上报广告转化事件';
  const track = async (account: AccountRecord) => {
    const action = conversionActionOf(account);
    if (!action) return;
    const click = `gdt_vid=${encodeSeparators(gdt_vid)}&weixinadinfo=${encodeSeparators(weixinadinfo)}`;
    const body = {
      product_id: Env.gameId,
      openid: account.openid,
      action_type: action,
      url: extra ? `${extra}&${click}` : click,
      source: encodeSeparators(Env.launchOptions?.query?.adid),
    };
    print('来源广告的广告id是:', weixinadinfo.split('.')[0]);
    log(`${task}参数`, body);
    await post(`${Env.trackAdServer}/v1/adv/return`, body);
    log(`${task}成功`);
  };
  waitForAccount(task)
    .then(track)
    .catch(() => {});
}
