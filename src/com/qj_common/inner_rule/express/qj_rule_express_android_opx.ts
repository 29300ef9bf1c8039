import { type BoxItem, tovik } from '../../../../libs/other/tovik/index.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import { type AdRequest, namesAdId } from '../adRequest.ts';
import { PromotionRule } from './PromotionRule.ts';

const DEEP_LINK_SLOT = 0;
const PROMOTED_APP_SLOT = 1;

/**
 * Alternates between links to shops (deep links), promoted apps, and ads of ad networks. The server's settings say how many of
 * each are shown in a row.
 */
export class qj_rule_express_android_opx extends PromotionRule {
  private _quotas = [0];
  private _showIndex = 0;
  private _showCNT = 0;

  constructor(common: Framework) {
    super(common, 'zf');
    this._readAdRotation();
    common.event.on(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, this, this._readAdRotation);
  }

  show(request: AdRequest): void {
    const express = this.common.rule_express;
    if (namesAdId(request)) {
      express.showOnlyExpress(request);
      return;
    }
    const slot = this._showIndex;
    const isWithinQuota = this._showCNT < this._quotas[slot];
    this._countShowAndRotate();
    if (!isWithinQuota) express.showOnlyExpress(request);
    else if (slot === DEEP_LINK_SLOT) express.showWithDeepLink(request);
    else if (slot === PROMOTED_APP_SLOT) void this.showZFExpress(request, true);
  }

  async showZFExpress(request: AdRequest, fallBack: boolean): Promise<void> {
    const isClosed = this.common.platform.createHideCheck('express');
    const error = () => {
      if (fallBack && !isClosed()) this.common.rule_express.showOnlyExpress(request);
    };
    const candidates = await this._appsNotInstalled(isClosed).catch(() => []);
    if (isClosed()) return;
    const app = this.nextOf(candidates);
    if (app) this.promote(app, request, { error });
    else error();
  }

  private async _appsNotInstalled(isClosed: () => boolean): Promise<BoxItem[]> {
    const apps = await tovik.Ad.getBannerInfoList();
    if (apps.length === 0 || isClosed()) return [];
    const installed = await this.common.platform.checkAppInstall(apps.map(({ appid = '' }) => appid));
    return apps.filter(({ appid = '' }) => Number(installed[appid]) === 0);
  }

  private _countShowAndRotate(): void {
    this._showCNT++;
    if (this._showCNT >= this._quotas[this._showIndex]) {
      this._showCNT = 0;
      this._showIndex = (this._showIndex + 1) % this._quotas.length;
    }
  }

  private _readAdRotation(): void {
    this._showCNT = 0;
    this._showIndex = 0;
    const text = this.common.config.getText('xinxiliu_and_daochu');
    if (!text) return;
    trace('qj_rule_express_android_opx::获取到平台信息流广告配置->', text);
    // The configured numbers are in reverse order: the last one belongs to the first slot.
    this._quotas = text.split(',').map(Number).reverse();
  }
}
