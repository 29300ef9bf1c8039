import type { Framework } from '../../qj_common.ts';
import type { Attempt } from '../AdRule.ts';
import type { AdRequest } from '../adRequest.ts';
import { videoRequest } from '../hostRequests.ts';
import { ListRule } from '../ListRule.ts';

/** Full-screen videos in the shells and the browser. */
export class qj_rule_fullvideo_android extends ListRule {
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
    this.common.platform.showFullScreenVideo(videoRequest(request, attempt));
  }
}
