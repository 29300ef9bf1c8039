import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import { type AdIdEntry, type AdRequest, namesAdId, runCallback } from './adRequest.ts';

/** One id's turn in a show. */
export interface Attempt {
  entry: AdIdEntry;
  /** No other id follows, so a video may wait for its load. */
  isLast: boolean;
  /** The request named this id; no list is walked. */
  isNamedByRequest: boolean;
  /** For the host to call when the id can't be shown. */
  error: () => void;
}

/** What all ad rules share: the channel filter and the walk from one id to the next. */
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

  /** Gives a test that turns true when a show begun now is no longer wanted. */
  protected createCloseCheck(): () => boolean {
    return () => false;
  }

  /** Runs after the caller has been told that the host refused the list's last id. */
  protected afterLastRefusal(_request: AdRequest): void {}

  /** Shows the id that the request names, or else the first of the list that the host accepts. A kind may have no ids. */
  protected showFirstAccepted(list: readonly AdIdEntry[] | undefined, request: AdRequest): void {
    if (namesAdId(request)) this._showSelect(request);
    else this._showNext(list ?? [], request, this.createCloseCheck());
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
      // One id may fail several times (a repeated interstitial, "loading" and then "error").
      if (hasFailed || isClosed()) return;
      hasFailed = true;
      this._showNext(rest, request, isClosed);
      if (isLast && !isClosed()) this.afterLastRefusal(request);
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
