// What the backend was asked to do and may have done unheard: the answer was lost, or the app ended before it. The save
// record holds each such deed from before its request until the outcome is known, and it is booked once.
import { parseRecord } from '../../../../com/index.ts';
import type { OpenDeed } from '../../../model/datavo/entries.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';
import { gameTime, record, store } from '../save/access.ts';
import { type Line, Question } from '../shared/Question.ts';
import { type Outcomes, react, type SingleRequest } from '../shared/SingleRequest.ts';
import { wasPaidBefore } from './refusals.ts';

/** Whether the backend has done it; undefined while nobody can tell. */
export type Told = (isDone?: boolean) => void;

interface Rules {
  /** Fetches the count by which the backend shows it, or tells the backend of it once more. */
  look?(deed: OpenDeed, told: Told): void;
  /** Where nothing shows it: the same request, which the backend does once however often it is asked. Sent at a login. */
  again?(deed: OpenDeed): CSBaseNetVO;
  /** Runs once. `isLate`: nobody waits for it any more. */
  book?(deed: OpenDeed, isLate: boolean): void;
  /** Of another service than the backend. */
  line?: Line;
}

/** A payment can take the backend far longer than the game waits for its answer, so no earlier look can deny it. */
const DENIED_AFTER_MS = 30_000;

const ledgers: Unheard[] = [];
/** There is a record to search in. A ledger that is made later searches by itself. */
let hasBegun = false;

/** One kind of deed: how one sees that the backend has done it, and what follows. Made at import, or with its feature. */
export class Unheard {
  private readonly _search: Question;
  /** Their own requests are out, and will tell. */
  private readonly _out = new Set<OpenDeed>();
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
    const { _kind, _id } = this;
    return record().openDraws.filter(({ kind, id }) => kind === _kind && (_id ?? id) === id);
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
    this._note(deed);
    this._out.add(deed);
    const ended: Outcomes['ended'] = (error, reply) => {
      outcomes.ended?.(error, reply);
      const wasPaid = wasPaidBefore(error) && !(isFirst && this._rules.look);
      if (error === 0 || wasPaid) this._settle(deed, true, false);
      // Any other refusal of a second request says nothing of the first.
      else if (isFirst) this._settle(deed, false, false);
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

  /** Tells the backend, by `look`, of what it has to know. It hears one after another, in their order. */
  report(deed: OpenDeed): void {
    this._note(deed);
    if (!this._isLooking) this._search.ask();
  }

  /** The same, of what has only one present state. */
  reportLatest(deed: OpenDeed): void {
    this._forgetLike(deed);
    this.report(deed);
  }

  /** Has the feature send its own first request, beside others. `told` hears of the answer, or of the first look. */
  attempt(deed: OpenDeed, request: (told: Told) => void, told?: Told): void {
    this._note(deed);
    this._out.add(deed);
    request(isDone => {
      if (isDone === undefined) this.search(deed, told);
      else {
        this._settle(deed, isDone, false);
        told?.(isDone);
      }
    });
  }

  /** The backend has counted one more, which is among the counts that will tell of the others. */
  countOn(): void {
    for (const deed of this.deeds) deed.before = (deed.before ?? 0) + 1;
  }

  /** The next look is at once if somebody waits for it. The search goes on until the outcome is known. */
  search(deed: OpenDeed, told?: Told): void {
    this._out.delete(deed);
    if (!this._rules.look) told?.();
    else if (told) {
      this._awaited++;
      this._search.askLater();
      this._look(deed, false, isDone => {
        this._awaited--;
        told(isDone);
      });
    } else this._search.ask();
  }

  /** What a look, or any other record of the backend, says of a deed. Gives what is then known. */
  tell(deed: OpenDeed, isDone?: boolean, isLate = true): boolean | undefined {
    // The player may have set the clock back.
    const age = Math.abs(gameTime() - (deed.time ?? 0));
    if (isDone === undefined || (!isDone && deed.yuan > 0 && age < DENIED_AFTER_MS)) return undefined;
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

  private get _next(): OpenDeed | undefined {
    return this.deeds.find(deed => !this._out.has(deed));
  }

  private _lookForNext(answered: () => void): void {
    const { _next: deed } = this;
    if (!deed) {
      this._search.drop();
      return;
    }
    this._isLooking = true;
    this._look(deed, true, isDone => {
      this._isLooking = false;
      if (isDone === undefined) return;
      answered();
      this.searchAll();
    });
  }

  private _look(deed: OpenDeed, isLate: boolean, told: Told): void {
    const { look, again } = this._rules;
    const found = (isDone?: boolean) => told(this.tell(deed, isDone, isLate));
    if (look) look(deed, found);
    else if (again) repeat(again(deed), found);
  }

  private _note(deed: OpenDeed): void {
    deed.time = gameTime();
    record().openDraws.push(deed);
    store();
  }

  /** Whether there was one. */
  private _forgetLike({ id, friend }: OpenDeed): boolean {
    const earlier = this.deeds.filter(deed => deed.id === id && deed.friend === friend);
    earlier.forEach(forget);
    return earlier.length > 0;
  }

  /** The outcome is known. Whoever tells it later changes nothing. */
  private _settle(deed: OpenDeed, isDone: boolean, isLate: boolean): void {
    this._out.delete(deed);
    if (!forget(deed)) return;
    if (isDone) this._rules.book?.(deed, isLate);
    store();
    this._tellEnd();
  }

  private _tellEnd(): void {
    const { _afterAll: run } = this;
    if (!run || this.deeds.length > 0) return;
    this._afterAll = undefined;
    run();
  }
}

/** At every login. */
export function searchForUnheard(): void {
  hasBegun = true;
  for (const ledger of ledgers) ledger.searchAll();
}

/** For a `look` at what the backend does only once, or may do again. */
export function repeat(request: CSBaseNetVO, told: Told): void {
  const read = (text: string) => {
    const reply = parseRecord(text);
    const error = numberOf(reply?.error);
    told(reply && (error === 0 || wasPaidBefore(error)));
  };
  NetMgr.Inst.sendMsg(request, null, read, () => told());
}

/** For a player who waits for it no more. */
export function tellPaid({ yuan }: OpenDeed): void {
  Notice.show(`提现成功+${yuan}元`);
}

function forget(deed: OpenDeed): boolean {
  const { openDraws } = record();
  const place = openDraws.indexOf(deed);
  if (place >= 0) openDraws.splice(place, 1);
  return place >= 0;
}
