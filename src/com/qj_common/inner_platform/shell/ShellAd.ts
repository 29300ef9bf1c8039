import { type AdOutcome, type AdRequest, runCallback } from '../../inner_rule/adRequest.ts';
import { adsShownToday, countAdShow } from '../../inner_utils/dailyAdCounter.ts';
import type { Framework } from '../../qj_common.ts';

/** How a step of an ad ended, as the reports that all networks share write it behind the serial. */
export const EndingSuffix = { normal: '_0', error: '_1', skipped: '_2' } as const;

/** One load or show in the shell, with what its reports need to know. */
export class ShellAd {
  /** Preloads have no occasion, and report an empty serial. */
  readonly serial: string;
  /** Which show of the day this is, then the serial. */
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

  /** Counts the show and gives the day's count; 0 for a kind that isn't counted. */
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
