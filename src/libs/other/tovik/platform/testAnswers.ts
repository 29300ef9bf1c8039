import { log } from '../log.ts';
import type { BoxItem, HostUserInfo } from '../types.ts';
import type { ShareCallback } from './BasePlatform.ts';

// What hosts without profiles, shares and mini-programs answer in their place.

export const testProfile = (): HostUserInfo => ({ nickName: 'TestNickName', avatarUrl: '', gender: -1 });

export function testLaunch({ appid, page }: BoxItem): void {
  log('打开其他程序，appId=', appid, 'path=', page);
}

export function testShare(success?: ShareCallback, fail?: ShareCallback, context?: unknown): void {
  log('测试分享，success和fail都调用，方便调试');
  success?.call(context);
  fail?.call(context);
}
