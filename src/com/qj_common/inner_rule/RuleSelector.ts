import { trace } from '../inner_utils/trace.ts';
import type { AdRule } from './AdRule.ts';
import type { AdRequest } from './adRequest.ts';

/** Loads and shows one kind of ad, such as banners. Passes all calls to `rule`, which chooses the ad ids. */
export abstract class RuleSelector {
  constructor(
    private readonly _logTag: string,
    protected readonly rule: AdRule,
  ) {}

  /** Disables an ad network for this kind of ad. */
  addFilter(channel: string): void {
    this.rule.addFilter(channel);
  }

  removeFilter(channel: string): void {
    this.rule.removeFilter(channel);
  }

  /** `groups` are numbers of ad id lists, see `AdRequest.idgroup`. Only rewarded videos use them. */
  preload(groups?: number[]): void {
    trace(this._logTag, '::preload->', groups ?? []);
    this.rule.preload(groups);
  }

  show(request: AdRequest = {}): void {
    this.rule.show(request);
  }
}
