import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { Framework } from '../qj_common.ts';
import { AdRule } from './AdRule.ts';
import type { AdIdEntry, AdRequest } from './adRequest.ts';

/**
 * Base class for kinds of ads that have a single list of ad ids. Reads the list again when new settings arrive from our server.
 */
export abstract class ListRule extends AdRule {
  private _idlist?: readonly AdIdEntry[];
  /** Index of the ad id to preload. Changes only when an id fails to load. */
  private _loadIndex = 0;
  private _preloadAwaitsList = false;

  constructor(common: Framework, logTag: string) {
    super(common, logTag);
    this._idlist = this.readList();
    common.event.on(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, this, this._onConfiguration);
  }

  protected abstract readList(): readonly AdIdEntry[] | undefined;
  protected abstract loadOnHost(request: AdRequest): void;

  preload(): void {
    this._preloadAwaitsList = true;
    this._loadNext();
  }

  show(request: AdRequest): void {
    this._idlist ??= this.readList();
    this.showFirstAccepted(this._idlist, request);
  }

  private _onConfiguration(): void {
    this._idlist = this.readList();
    if (this._preloadAwaitsList) this._loadNext();
  }

  private _loadNext(): void {
    const entry = this._idlist?.[this._loadIndex];
    if (!entry) return;
    this._preloadAwaitsList = false;
    if (!this.isChannelAllowed(entry)) {
      this._skipIdAndLoadNext();
      return;
    }
    const { code, channel, adIntervals } = entry;
    let hasFailed = false;
    const loadfail = () => {
      // Some ad networks report a failure twice. If each report started a load, there would soon be thousands of them.
      if (hasFailed) return;
      hasFailed = true;
      this._skipIdAndLoadNext();
    };
    this.loadOnHost({ code, channel, adIntervals, loadfail });
  }

  private _skipIdAndLoadNext(): void {
    this._loadIndex++;
    if (this._idlist?.[this._loadIndex]) this._loadNext();
    else this._loadIndex = 0;
  }
}
