import { clock, storage } from '../../../../engine/index.ts';
import { type BoxItem, tovik } from '../../../../libs/other/tovik/index.ts';
import { TimeUtils } from '../../../qj_utils/TimeUtils.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import { isRecord, parseRecord } from '../../inner_utils/json.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import type { AdRequest } from '../adRequest.ts';
import { PromotionRule } from './PromotionRule.ts';

const STORAGE_KEY = '_QJ_RULE_DEEPLINK_CLKPREDAY';

interface DailyCounts {
  showcount: number;
  clickcount: number;
}

/**
 * Shows ads that open a shop's app. Each shop appears at most a few times a day, and no more that day once the player has
 * tapped its ad.
 */
export class qj_rule_express_android_deeplink extends PromotionRule {
  private _adList?: BoxItem[];
  private _onedayShowCount = 3;

  constructor(common: Framework) {
    super(common, 'deeplink');
    this._readDailyCap();
    common.event.on(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, this, this._readDailyCap);
  }

  async show(request: AdRequest): Promise<void> {
    const isClosed = this.common.platform.createHideCheck('express');
    const error = () => {
      if (!isClosed()) this.common.rule_express.showOnlyExpress(request);
    };
    this._adList ??= await tovik.Ad.getESADList().catch(() => this._adList);
    if (isClosed()) return;
    const shop = this._adList && this.nextOf(this._adList.filter(item => this._mayShowToday(item)));
    if (!shop) return error();
    this.promote(shop, request, { error, click: () => this._countTap(shop) });
    this._countShow(shop);
  }

  private _mayShowToday(shop: BoxItem): boolean {
    const today = this._countsToday(shop);
    return !today || !(today.clickcount > 0 || today.showcount >= this._onedayShowCount);
  }

  private _countShow(shop: BoxItem): void {
    const { showcount, clickcount } = this._countsToday(shop) ?? { showcount: 0, clickcount: 0 };
    this._store(shop, { showcount: showcount + 1, clickcount });
  }

  private _countTap(shop: BoxItem): void {
    const { showcount, clickcount } = this._countsToday(shop) ?? { showcount: 1, clickcount: 0 };
    this._store(shop, { showcount, clickcount: clickcount + 1 });
  }

  private _countsToday({ appid = '' }: BoxItem): DailyCounts | undefined {
    const entry = this._getClkPreday()[appid];
    if (!isRecord(entry) || !TimeUtils.IsSameDay(Number(entry.stamp), clock.wallTime)) return undefined;
    return { showcount: Number(entry.showcount) || 0, clickcount: Number(entry.clickcount) || 0 };
  }

  private _store({ appid = '' }: BoxItem, counts: DailyCounts): void {
    const record = { ...this._getClkPreday(), [appid]: { ...counts, stamp: clock.wallTime } };
    storage.set(STORAGE_KEY, JSON.stringify(record));
  }

  private _getClkPreday(): Record<string, unknown> {
    const text = storage.get(STORAGE_KEY);
    const record = parseRecord(text);
    if (text && !record) trace('qj_rule_express_android_deeplink::_getClkPreday->Json解析出错');
    return record ?? {};
  }

  private _readDailyCap(): void {
    const text = this.common.config.getText('deeplink_showcnt_oneday');
    if (!text) return;
    trace('qj_rule_express_android_deeplink::获取到平台信息流广告配置->', text);
    this._onedayShowCount = Number(text);
  }
}
