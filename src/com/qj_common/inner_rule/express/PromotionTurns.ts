import type { BoxItem } from '../../../../libs/other/tovik/index.ts';
import type { Framework } from '../../qj_common.ts';
import type { AdRequest } from '../adRequest.ts';

/** Shows promoted items in the express slot, one after the other. */
export class PromotionTurns {
  private _bannerIndex = 0;

  constructor(
    private readonly common: Framework,
    private readonly channel: 'deeplink' | 'zf',
  ) {}

  /** The candidate whose turn it is, if there is any. */
  next(candidates: BoxItem[]): BoxItem | undefined {
    if (this._bannerIndex >= candidates.length) this._bannerIndex = 0;
    return candidates.length > 0 ? candidates[this._bannerIndex++] : undefined;
  }

  show(item: BoxItem, { top = 0 }: AdRequest, callbacks: Pick<AdRequest, 'error' | 'click'>): void {
    this.common.platform.showExpressAd({
      top,
      code: String(item.adid),
      extra: item,
      channel: this.channel,
      ...callbacks,
    });
  }
}
