import type { Framework } from '../../qj_common.ts';
import type { Attempt } from '../AdRule.ts';
import type { AdRequest } from '../adRequest.ts';
import { bannerOrExpressRequest } from '../hostRequests.ts';
import { ListRule } from '../ListRule.ts';

/** Shows banner ads in the native shells and in the browser. */
export class qj_rule_banner_android extends ListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_banner_android');
  }

  closeAll(): void {
    this.common.platform.hideBannerAd();
  }

  protected readList() {
    return this.common.config.getBannerIdList();
  }

  protected loadOnHost(request: AdRequest): void {
    this.common.platform.loadBannerAd(request);
  }

  protected showOnHost(request: AdRequest, attempt: Attempt): void {
    this.common.platform.showBannerAd(bannerOrExpressRequest(request, attempt));
  }

  protected override createAdHiddenCheck() {
    return this.common.platform.createHideCheck('banner');
  }
}
