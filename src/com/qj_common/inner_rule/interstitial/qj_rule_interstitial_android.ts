import type { Framework } from '../../qj_common.ts';
import type { Attempt } from '../AdRule.ts';
import { type AdRequest, runCallback } from '../adRequest.ts';
import { ListRule } from '../ListRule.ts';
import { withGameMuted } from '../withGameMuted.ts';

/** Shows ads between two screens (interstitials). Despite its name, this class is also used on iOS and in the messenger. */
export class qj_rule_interstitial_android extends ListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_interstitial_android');
  }

  protected readList() {
    return this.common.config.getInterstitialIdList();
  }

  protected loadOnHost(request: AdRequest): void {
    this.common.platform.loadInterstitialAd(request);
  }

  /** Requests as many ads as the entry's `more` says. Runs the request's `end` callback once, after the last ad has ended. */
  protected showOnHost(request: AdRequest, { entry, isNamedByRequest, error }: Attempt): void {
    const { code, channel, more } = entry;
    const repeats = isNamedByRequest ? 1 : Math.max(1, Number(more) || 1);
    let remaining = repeats;
    const end = () => {
      if (--remaining === 0) runCallback(request, 'end');
    };
    let hasStarted = false;
    const start = () => {
      hasStarted = true;
    };
    const fail = () => {
      // Some apps report both an end and an error for the same ad. React only to the first. Otherwise, more ads would follow.
      if (remaining <= 0) return;
      // The player has already seen an ad. Don't show another one instead.
      if (hasStarted) return end();
      remaining = 0;
      error();
    };
    for (let sent = 0; sent < repeats; sent++) {
      this.common.platform.showInterstitialAd(
        withGameMuted({ code, channel, more, start, end, error: fail }, 'end'),
      );
    }
  }
}
