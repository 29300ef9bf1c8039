import { trace } from '../inner_utils/trace.ts';
import type { AdRule } from './AdRule.ts';
import type { AdRequest } from './adRequest.ts';

/** Public access to one kind of ad. Passes all calls to the rule that suits the host. */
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

  /** `groups` selects the lists of ad ids for rewarded videos. Other kinds of ads ignore it. */
  preload(groups?: number[]): void {
    trace(this._logTag, '::preload->', groups ?? []);
    this.rule.preload(groups);
  }

  show(request: AdRequest = {}): void {
    this.rule.show(request);
  }
}
