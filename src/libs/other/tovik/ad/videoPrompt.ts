import { Env } from '../Env.ts';
import { textOf } from '../fields.ts';
import { Hack } from '../Hack.ts';
import { log } from '../log.ts';
import { Platform } from '../platform/Platform.ts';
import { Report } from '../Report.ts';
import type { OPXConfig } from '../types.ts';

export const DEFAULT_PROMPT = '\uFE0F\uFE0F\uFE0F⬇⬇⬇点击下方绿色按钮获得3倍奖励';

export function checkVideoAdShowByHitProb(config: OPXConfig): boolean {
  const chance = Number(textOf(config.video_ad_show_prob) || Number.NaN);
  if (Number.isNaN(chance)) return false;
  if (chance === 0 || chance === 100) {
    log('激励广告提示框弹出概率；概率:', chance);
    return chance === 100;
  }
  const drawn = Math.random() * 100;
  log('激励广告提示框弹出概率；概率:', chance, ';目标值:', drawn);
  return chance >= drawn;
}

export function isPromptAllowed(config: OPXConfig): boolean {
  if (config.level === '0') {
    log('level=0；激励广告提示框不会弹出。');
    return false;
  }
  return (
    Hack.isStrongFission() &&
    !Hack.checkCityLimit(config, 'video_ad_city') &&
    checkVideoAdShowByHitProb(config)
  );
}

function reportPrompt(eventid: number, what: string): void {
  Report.reportEvent(eventid);
  log(`上报激励广告${what}事件,ID=${eventid}`);
}

export function showPrompt(content: string): void {
  Env.isRewardedVideoAdDialogShow = true;
  reportPrompt(123461, '弹出提示框');
  Platform.instance.showModal({
    content,
    success: ({ confirm, cancel }) => {
      Env.isClickRewardedVideoAdDialogOk = true;
      if (confirm) reportPrompt(123463, '提示框点击确认');
      else if (cancel) reportPrompt(123462, '提示框点击取消');
    },
    fail: failure => log('激励广告确认框事件：fail:', failure),
  });
}
