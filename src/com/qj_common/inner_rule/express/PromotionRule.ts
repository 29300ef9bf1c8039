import type { BoxItem } from '../../../../libs/other/tovik/index.ts';
import type { Framework } from '../../qj_common.ts';
import type { AdRequest } from '../adRequest.ts';

/** Base class for promoting our own choice of apps in the free space under a dialog. Shows one app after the other. */
export abstract class PromotionRule {
  private _bannerIndex = 0;

  constructor(
    protected readonly common: Framework,
    private readonly _channel: 'deeplink' | 'zf',
  ) {}

  closeAll(): void {
    this.common.platform.hideExpressAd();
  }

  protected nextOf(candidates: BoxItem[]): BoxItem | undefined {
    if (this._bannerIndex >= candidates.length) this._bannerIndex = 0;
    return candidates.length > 0 ? candidates[this._bannerIndex++] : undefined;
  }

  protected promote(
    item: BoxItem,
    { top = 0 }: AdRequest,
    callbacks: Pick<AdRequest, 'error' | 'click'>,
  ): void {
    const { _channel: channel } = this;
    this.common.platform.showExpressAd({ top, code: String(item.adid), extra: item, channel, ...callbacks });
  }
}
