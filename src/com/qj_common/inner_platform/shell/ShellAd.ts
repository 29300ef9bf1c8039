import { type AdOutcome, type AdRequest, runCallback } from '../../inner_rule/adRequest.ts';
import { adsShownToday, countAdShow } from '../../inner_utils/dailyAdCounter.ts';
import type { Framework } from '../../qj_common.ts';

/** Ad reports append one of these codes to the ad's `serial`. */
export const EndingSuffix = { normal: '_0', error: '_1', skipped: '_2' } as const;

/** A request to the native app around the game (the shell) to load or show an ad. */
export class ShellAd {
  /** Tells analytics where in the game the ad was requested. Empty for preloaded ads. */
  readonly serial: string;
  /** The ad's number among the ads of its kind that were shown today, then "_" and the serial. For reports. */
  readonly showNumberAndSerial: string;
  wasClicked = false;

  constructor(
    private readonly _common: Framework,
    readonly request: AdRequest,
    private readonly _kind: { kindCode?: string; counterKey?: string },
    private readonly _showingCodes: Set<string | undefined>,
  ) {
    this.serial = String(request.serial ?? '');
    this.showNumberAndSerial = `${(_kind.counterKey ? adsShownToday(_kind.counterKey) : 0) + 1}_${this.serial}`;
  }

  get placement(): string {
    return `${this.request.channel}&${this.request.code}`;
  }

  runCallback(outcome: AdOutcome): void {
    runCallback(this.request, outcome);
  }

  markShowing(): void {
    this._showingCodes.add(this.request.code);
  }

  /** Counts the ad as shown and returns today's count. Returns 0 if this kind of ad isn't counted. */
  countShow(): number {
    return this._kind.counterKey ? countAdShow(this._kind.counterKey) : 0;
  }

  report(id: number, first = this.serial, second = this.placement): void {
    this._common.tovik.reportEvent(id, first, second);
  }

  reportLoadStep(id: number): void {
    this._common.tovik.reportEvent(id, this._kind.kindCode);
  }

  reportPlayStep(id: number, ending = ''): void {
    this._common.tovik.reportEvent(id, this._kind.kindCode, this.serial + ending);
  }
}
