import type { Framework } from '../../qj_common.ts';
import type { Attempt } from '../AdRule.ts';
import type { AdRequest } from '../adRequest.ts';
import { ListRule } from '../ListRule.ts';
import { VideoRequests } from '../VideoRequests.ts';

/** Shows full-screen videos in the native shells and in the browser. */
export class qj_rule_fullvideo_android extends ListRule {
  private readonly _requests = new VideoRequests({ replacesFailed: false });

  constructor(common: Framework) {
    super(common, 'qj_rule_fullvideo_android');
  }

  protected readList() {
    return this.common.config.getFullVideoIdList();
  }

  protected loadOnHost(request: AdRequest): void {
    this.common.platform.loadFullScreenVideoAd(request);
  }

  protected showOnHost(request: AdRequest, attempt: Attempt): void {
    this.common.platform.showFullScreenVideo(this._requests.replaceHostRequest(request, attempt));
  }
}
