import type { Attempt } from '../AdRule.ts';
import type { AdRequest } from '../adRequest.ts';
import { bannerOrExpressRequest } from '../hostRequests.ts';
import { ListRule } from '../ListRule.ts';

/** Base class for showing ads in the free space under a dialog (express ads). */
export abstract class ExpressListRule extends ListRule {
  closeAll(): void {
    this.common.platform.hideExpressAd();
  }

  protected readList() {
    return this.common.config.getExpressIdList();
  }

  protected loadOnHost(request: AdRequest): void {
    this.common.platform.loadExpressAd(request);
  }

  protected showOnHost(request: AdRequest, attempt: Attempt): void {
    this.common.platform.showExpressAd(bannerOrExpressRequest(request, attempt));
  }
}
