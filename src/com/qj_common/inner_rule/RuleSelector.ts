import { trace } from '../inner_utils/trace.ts';
import type { AdRule } from './AdRule.ts';
import type { AdRequest } from './adRequest.ts';

/** The facade's member for one kind of ad: it passes everything to the rule that suits the host. */
export abstract class RuleSelector {
  constructor(
    private readonly _logTag: string,
    protected readonly rule: AdRule,
  ) {}

  /** Switches an ad network off for this kind of ad. */
  addFilter(channel: string): void {
    this.rule.addFilter(channel);
  }

  removeFilter(channel: string): void {
    this.rule.removeFilter(channel);
  }

  /** Only rewarded videos have groups. */
  preload(groups?: number[]): void {
    trace(this._logTag, '::preload->', groups ?? []);
    this.rule.preload(groups);
  }

  show(request: AdRequest = {}): void {
    this.rule.show(request);
  }
}
