// What the backend was asked to do and may have done unheard: the answer was lost, or the app ended before it. The save
// record holds each such deed from before its request until the outcome is known, and it is booked once.
import type { OpenDeed } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { gameTime, record, store } from '../save/access.ts';
import { type Line, Question } from '../shared/Question.ts';
import { type Outcomes, react, type SingleRequest } from '../shared/SingleRequest.ts';
import { LatelyPaid } from './LatelyPaid.ts';
import { wasPaidBefore } from './refusals.ts';

/** Whether the backend has done it; undefined when its answer doesn't say. */
export type Told = (isDone?: boolean) => void;
/** Ends in one of the two: `lost` without an answer. */
type Inquiry = (deed: OpenDeed, told: Told, lost: () => void) => void;

interface Rules {
  /** Fetches what shows whether it was done. */
  look?: Inquiry;
  /**
   * Asks the backend for it: until it has counted or heard what it has to; for a payment that nothing shows, which might be
   * made each time, only once at each login until the outcome is known.
   */
  request?: Inquiry;
  /** Runs once. `isLate`: nobody waits for it any more. `reply`: to its own request, empty when another answer has told. */
  book?(deed: OpenDeed, isLate: boolean, reply: Reply): void;
  /** Of another service than the backend. */
  line?: Line;
}

/**
 * A payment can take the backend far longer than the game waits for its answer, so no earlier look can deny it; nor what
 * can't be asked for again, since counts lag.
 */
const DENIED_AFTER_MS = 30_000;
/** A report may be counted seconds after it has come. Repeated earlier, it would count twice. */
const COUNTED_AFTER_MS = 5000;
/** An answer that says nothing of a deed is asked for once more. */
const MOST_SILENCES = 2;

const ledgers: Unheard[] = [];
/** There is a record to search in. A ledger that is made later searches by itself. */
let hasBegun = false;

const isPayment = ({ yuan }: OpenDeed) => yuan > 0;
/** The player may have set the clock back. */
const ageOf = ({ time = 0 }: OpenDeed) => Math.abs(gameTime() - time);

/** One kind of deed: how one learns whether the backend has done it, and what follows. Made at import, or with its feature. */
export class Unheard {
  readonly lately = new LatelyPaid(deed => this._isOwn(deed));
  private readonly _search: Question;
  /** Their own requests are out, and will tell. */
  private readonly _out = new Set<OpenDeed>();
  /** How many answers have said nothing of a deed. After the last of them a payment rests until the next login. */
  private readonly _silences = new Map<OpenDeed, number>();
  private _isLooking = false;
  /** Looks for whose outcome somebody waits. */
  private _awaited = 0;
  private _afterAll?: () => void;

  constructor(
    private readonly _kind: OpenDeed['kind'],
    private readonly _rules: Rules,
    /** Where features share a kind. */
    private readonly _id?: number,
  ) {
    this._search = new Question(answered => this._lookForNext(answered), _rules.line);
    ledgers.push(this);
    if (hasBegun && this.deeds.length > 0) this._search.askLater();
  }

  /** Whose outcome is not known, the oldest first. */
  get deeds(): OpenDeed[] {
    return record().openDraws.filter(deed => this._isOwn(deed));
  }

  /** Somebody waits for an answer, or for the first look after a lost one. */
  get isAwaited(): boolean {
    return this._out.size + this._awaited > 0;
  }

  /**
   * Asks for something of value, in place of any earlier request for the same. `lost` runs when the first look doesn't show
   * that it was paid; if it does, `paid` gets an empty reply.
   */
  send(draw: SingleRequest, request: CSBaseNetVO, deed: OpenDeed, outcomes: Outcomes): void {
    if (draw.isOut) return;
    const isFirst = !this._forgetLike(deed);
    if (this.lately.hasSame(deed)) deed.isDouble = true;
    this._note(deed);
    this._out.add(deed);
    const ended: Outcomes['ended'] = (error, reply) => {
      outcomes.ended?.(error, reply);
      // Only an earlier request can have been paid before, if it isn't the one that was booked a moment ago.
      const wasEarlierPaid = wasPaidBefore(error) && !isFirst && !deed.isDouble;
      if (error === 0 || wasEarlierPaid) this._settle(deed, true, false, reply);
      // Any other refusal of a second request says nothing of the first.
      else if (isFirst && error !== undefined) this._settle(deed, false, false);
      else this.search(deed);
    };
    const unreadable = (text: string) => {
      react(outcomes.unreadable, text);
      this.search(deed);
    };
    const lost = (failure: unknown) =>
      this.search(deed, isDone => {
        if (isDone) outcomes.paid({});
        else react(outcomes.lost, failure);
      });
    draw.send(request, { ...outcomes, ended, unreadable, lost });
  }

  /** What the backend has to hear. It hears one after another, in their order. */
  report(deed: OpenDeed): void {
    this._note(deed);
    if (!this._isLooking) this._search.ask();
  }

  /** The same, of what has only one present state. */
  reportLatest(deed: OpenDeed): void {
    this._forgetLike(deed);
    this.report(deed);
  }

  /** What the backend has to count, beside others. `told` hears of the answer, or of the first look. */
  attempt(deed: OpenDeed, told?: Told): void {
    this._note(deed);
    this._out.add(deed);
    const answered = (isDone?: boolean) => {
      if (isDone === undefined) return this.search(deed, told);
      this._settle(deed, isDone, false);
      told?.(isDone);
    };
    this._rules.request?.(deed, answered, () => answered());
  }

  /** The backend has counted one more, which is among the counts that will tell of the others. */
  countOn(): void {
    for (const deed of this.deeds) deed.before = (deed.before ?? 0) + 1;
  }

  /** The next look is at once if somebody waits for it. The search goes on until the outcome is known. */
  search(deed: OpenDeed, told?: Told): void {
    this._out.delete(deed);
    if (!this._rules.look && isPayment(deed)) told?.();
    else if (told) {
      this._awaited++;
      this._search.askLater();
      this._find(deed, false, isDone => {
        this._awaited--;
        told(isDone);
      });
    } else this._search.ask();
  }

  /** What a look, or any other record of the backend, says of a deed. Gives what is then known. */
  tell(deed: OpenDeed, isDone?: boolean, isLate = true): boolean | undefined {
    const isFinal = isPayment(deed) || !this._rules.request;
    if (isDone === undefined || (!isDone && isFinal && ageOf(deed) < DENIED_AFTER_MS)) return undefined;
    this._settle(deed, isDone, isLate);
    return isDone;
  }

  /** At once if nothing is open. Only the last who asks is told. */
  afterAll(run: () => void): void {
    this._afterAll = run;
    this._tellEnd();
  }

  /** For what is left of an earlier run or day. */
  searchAll(): void {
    if (this._next && !this._isLooking) this._search.ask();
  }

  /** For what rests since the last login, too. */
  searchAnew(): void {
    this._silences.clear();
    this.searchAll();
  }

  private _isOwn({ kind, id }: OpenDeed): boolean {
    return kind === this._kind && (this._id ?? id) === id;
  }

  private get _next(): OpenDeed | undefined {
    const isResting = (deed: OpenDeed) => (this._silences.get(deed) ?? 0) >= MOST_SILENCES;
    return this.deeds.find(deed => !this._out.has(deed) && !isResting(deed));
  }

  private _lookForNext(answered: () => void): void {
    const { _next: deed } = this;
    if (!deed) this._search.drop();
    if (!deed || this._isLooking) return;
    this._isLooking = true;
    this._find(deed, true, () => {
      this._isLooking = false;
      if (this._next === deed) return;
      answered();
      this.searchAll();
    });
  }

  private _find(deed: OpenDeed, isLate: boolean, told: Told): void {
    const { look, request } = this._rules;
    const found = (isDone?: boolean) => told(this.tell(deed, isDone, isLate));
    const answered = (isDone?: boolean) => found(isDone ?? this._judgeSilence(deed));
    const lost = () => told();
    if (look && request) {
      const looked = (isDone?: boolean) => {
        // What the counts deny, and no answer grants, was not earned.
        const asked = (isCounted?: boolean) =>
          found(isCounted ?? (isDone === false && this._judgeSilence(deed) ? false : undefined));
        if (!isDone && isLate && ageOf(deed) < COUNTED_AFTER_MS) told();
        else if (isDone ?? this._judgeSilence(deed)) found(true);
        else {
          // This one, too, may be counted only seconds later.
          deed.time = gameTime();
          store();
          request(deed, asked, lost);
        }
      };
      look(deed, looked, lost);
    } else if (look) look(deed, isDone => answered(isDone && !deed.isDouble), lost);
    else {
      // Nobody promises that the backend pays but once.
      if (isPayment(deed)) this._rest(deed);
      request?.(deed, answered, lost);
    }
  }

  /** What was told twice has been heard. Money needs a better proof. */
  private _judgeSilence(deed: OpenDeed): boolean | undefined {
    const silences = (this._silences.get(deed) ?? 0) + 1;
    this._silences.set(deed, silences);
    return !isPayment(deed) && silences >= MOST_SILENCES ? true : undefined;
  }

  private _rest(deed: OpenDeed): void {
    this._silences.set(deed, MOST_SILENCES);
  }

  private _note(deed: OpenDeed): void {
    deed.time = gameTime();
    record().openDraws.push(deed);
    store();
  }

  /** Whether there was one. */
  private _forgetLike({ id, friend }: OpenDeed): boolean {
    const earlier = this.deeds.filter(deed => deed.id === id && deed.friend === friend);
    for (const deed of earlier) this._forget(deed);
    return earlier.length > 0;
  }

  /** The outcome is known. Whoever tells it later changes nothing. */
  private _settle(deed: OpenDeed, isDone: boolean, isLate: boolean, reply: Reply = {}): void {
    this._out.delete(deed);
    if (!this._forget(deed)) return;
    if (isDone) {
      if (isPayment(deed) || !this._rules.request) this.lately.add(deed);
      this._rules.book?.(deed, isLate, reply);
    }
    store();
    this._tellEnd();
  }

  private _forget(deed: OpenDeed): boolean {
    this._silences.delete(deed);
    const { openDraws } = record();
    const place = openDraws.indexOf(deed);
    if (place >= 0) openDraws.splice(place, 1);
    return place >= 0;
  }

  private _tellEnd(): void {
    const { _afterAll: run } = this;
    if (!run || this.deeds.length > 0) return;
    this._afterAll = undefined;
    run();
  }
}

/** Somebody waits for the outcome of a deed. */
export const isPayoutAwaited = () => ledgers.some(({ isAwaited }) => isAwaited);

/** At every login. */
export function searchForUnheard(): void {
  hasBegun = true;
  for (const ledger of ledgers) ledger.searchAnew();
}
