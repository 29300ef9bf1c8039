import { clock, timers } from '../../../../engine/index.ts';
import { NetMgr } from '../../NetMgr.ts';

const FIRST_PAUSE_MS = 3000;
const LONGEST_PAUSE_MS = 60_000;
/** A request has been answered or given up by then. */
const GIVEN_UP_MS = 2200;
/** For a change that the service has confirmed: it may count seconds later. */
const MOST_LOOKS = 4;

/**
 * All that wait for an answer of one service. One of them asks at a time, ever more seldom, and any answer lets the next one
 * ask at once. So a service that is down hears no more of many questions than of one. What is asked for again and again
 * though it is answered, as a period that is yet to come, has a line of its own: it would hurry the others.
 */
export class Line {
  static readonly all: Line[] = [];
  /** In the order of their turns. */
  private readonly waiting: Question[] = [];
  private pause = FIRST_PAUSE_MS;

  constructor() {
    Line.all.push(this);
  }

  has(question: Question): boolean {
    return this.waiting.includes(question);
  }

  /** At its end, also from another place in it. */
  join(question: Question): void {
    if (this.waiting.length === 0) {
      this.pause = FIRST_PAUSE_MS;
      this.wait();
    }
    this.remove(question);
    this.waiting.push(question);
  }

  leave(question: Question): void {
    this.remove(question);
    if (this.waiting.length === 0) timers.clear(this.takeTurn, this);
  }

  /** The service answers, or may do so again. */
  hurry(): void {
    if (this.waiting.length === 0) return;
    this.pause = FIRST_PAUSE_MS;
    this.wait();
    const [next] = this.waiting;
    if (clock.now - next.askedAt >= GIVEN_UP_MS) next.ask();
  }

  private takeTurn(): void {
    this.pause = Math.min(2 * this.pause, LONGEST_PAUSE_MS);
    this.wait();
    this.waiting[0].ask();
  }

  /** Scattered, or all players would come back in the same second. */
  private wait(): void {
    timers.once(this.pause * (0.75 + Math.random() / 4), this.takeTurn, this);
  }

  private remove(question: Question): void {
    const place = this.waiting.indexOf(question);
    if (place >= 0) this.waiting.splice(place, 1);
  }
}

const backend = new Line();
/** The jackpot has a service of its own. */
export const CAMPAIGN = new Line();

/** What the game cannot do without: it is asked again until the sender calls it answered. A refusal is an answer. */
export class Question {
  askedAt = Number.NEGATIVE_INFINITY;
  /** Changes that no answer has shown yet. */
  private _awaited: (() => boolean)[] = [];
  private _looks = 0;

  constructor(
    private readonly _send: (answered: () => void) => void,
    private readonly _line = backend,
  ) {}

  /** Asked and not answered. */
  get isOpen(): boolean {
    return this._line.has(this);
  }

  /** At once, whoever else waits. */
  ask(): void {
    this.askedAt = clock.now;
    this.askLater();
    const answered = () => {
      this._awaited = this._awaited.filter(isShown => !isShown());
      if (this._awaited.length === 0 || --this._looks <= 0) this.drop();
      this._line.hurry();
    };
    NetMgr.Inst.patiently(() => this._send(answered));
  }

  /** The same, until what it has brought shows a change that the service has confirmed, or a few times. */
  askUntil(isShown: () => boolean): void {
    this._awaited.push(isShown);
    this._looks = MOST_LOOKS;
    this.ask();
  }

  /** In its turn. */
  askLater(): void {
    this._line.join(this);
  }

  /** The answer would come too late. */
  drop(): void {
    this._awaited = [];
    this._line.leave(this);
  }
}

/** The phone has woken up, or the player opens a screen that may show what is missing. */
export function askAgainNow(): void {
  for (const line of Line.all) line.hurry();
}
