import { RepeatedRequest } from './RepeatedRequest.ts';
import { ReplyOrder } from './ReplyOrder.ts';

interface Source<Data> {
  /** Returns the key of the current period. */
  period(): string | number;
  /** Sends the request. Calls `answered` with the data, or without data if the backend has refused. */
  fetch(answered: (data?: Data) => void): void;
  /** Used as the data if the backend has refused all requests in this period so far. */
  none: Data;
  /** Runs after each answer. */
  show(): void;
}

/** Data that begins anew in each period, such as a ranking. Keeps what the backend has last sent, until the period is over. */
export class PeriodData<Data> {
  readonly request = new RepeatedRequest(answered => {
    const { period, fetch, none, show } = this._source;
    const asked = period();
    const isUpToDate = this._replyOrder.ask();
    fetch(data => {
      if (period() !== asked) return;
      this._latest = { period: asked, data: (data && isUpToDate() ? data : this.latest) ?? none };
      answered();
      show();
    });
  });
  private readonly _replyOrder = new ReplyOrder();
  private _latest?: { period: string | number; data: Data };

  constructor(private readonly _source: Source<Data>) {}

  /** Undefined until the backend has answered in this period. */
  get latest(): Data | undefined {
    return this._latest?.period === this._source.period() ? this._latest.data : undefined;
  }
}
