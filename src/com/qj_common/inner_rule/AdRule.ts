import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import { type AdIdEntry, type AdRequest, namesAdId, runCallback } from './adRequest.ts';

/** One try to show an ad with one ad id. */
export interface Attempt {
  entry: AdIdEntry;
  /** True if no other ad id is left to try. The host then waits until a video has loaded, instead of failing at once. */
  isLast: boolean;
  /** True if the ad id comes from the request, and false if it comes from the rule's list. */
  isNamedByRequest: boolean;
  /** The host calls this if it can't show the ad. */
  error: () => void;
}

/** Base class of the rules that choose an ad id. If the host can't show an ad, the rule tries the next id of its list. */
export abstract class AdRule {
  private readonly _filterList = new Set<string>();

  constructor(
    protected readonly common: Framework,
    protected readonly logTag: string,
  ) {}

  abstract preload(groups?: number[]): void;
  abstract show(request: AdRequest): void;
  protected abstract showOnHost(request: AdRequest, attempt: Attempt): void;

  addFilter(channel: string): void {
    this._filterList.add(channel);
  }

  removeFilter(channel: string): void {
    this._filterList.delete(channel);
  }

  /**
   * Returns a function that tells whether the ad has been hidden since this call. Subclasses override this method if their ads
   * can be hidden.
   */
  protected createAdHiddenCheck(): () => boolean {
    return () => false;
  }

  /** Called after the last ad id has failed, and after the request's `error` callback has run. */
  protected showSubstituteAd(_request: AdRequest): void {}

  /** If the request names an ad id, shows that ad. Otherwise tries the ids of the list in turn until the host can show one. */
  protected showFirstAccepted(list: readonly AdIdEntry[] | undefined, request: AdRequest): void {
    if (namesAdId(request)) this._showSelect(request);
    else this._showNext(list ?? [], request, this.createAdHiddenCheck());
  }

  protected isChannelAllowed({ channel }: AdIdEntry): boolean {
    return !this._isFiltered(channel, '_loadNext->该渠道被屏蔽,不加载');
  }

  private _showSelect(request: AdRequest & AdIdEntry): void {
    const error = () => runCallback(request, 'error');
    if (this._isFiltered(request.channel, '_showSelect->该渠道被屏蔽')) error();
    else this.showOnHost(request, { entry: request, isLast: true, isNamedByRequest: true, error });
  }

  private _showNext(remaining: readonly AdIdEntry[], request: AdRequest, isClosed: () => boolean): void {
    const index = remaining.findIndex(({ channel }) => !this._isFiltered(channel, '_showNext->该渠道被屏蔽'));
    if (index < 0) {
      runCallback(request, 'error');
      return;
    }
    const entry = remaining[index];
    const rest = remaining.slice(index + 1);
    const isLast = rest.length === 0;
    let hasFailed = false;
    const error = () => {
      // The host can report several errors for one ad id. React only to the first.
      if (hasFailed || isClosed()) return;
      hasFailed = true;
      this._showNext(rest, request, isClosed);
      if (isLast && !isClosed()) this.showSubstituteAd(request);
    };
    trace(this.logTag, '::_showNext->', entry.channel, '&', entry.code);
    this.showOnHost(request, { entry, isLast, isNamedByRequest: false, error });
  }

  private _isFiltered(channel: string, logLine: string): boolean {
    const isFiltered = this._filterList.has(channel);
    if (isFiltered) trace(this.logTag, '::', logLine, channel);
    return isFiltered;
  }
}
