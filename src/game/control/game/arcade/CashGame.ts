import { trace } from '../../../../com/index.ts';
import type { OpenTry, TryCountsBefore } from '../../../model/datavo/entries.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { ExtraPacket } from '../payout/ExtraPacket.ts';
import { record, store } from '../save/access.ts';
import { RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { CashPrizes } from './CashPrizes.ts';
import { Milestone } from './Milestone.ts';
import { type MiniGameServerMessage, messageOf } from './MiniGameServerMessage.ts';
import { TryPurchase } from './TryPurchase.ts';
import { type CashGameTerms, CashId, report } from './terms.ts';

const REFRESH = 0;
/** The codes of replies that the game goes by. */
const ACCEPTED = [0, 2, 3];
export const isRefusal = ({ error }: Reply) => error !== undefined && !ACCEPTED.includes(error);
export const NO_ANSWER = '网络异常，请重试';

/** One of the three cash games, as the backend sees it: its tries, and what hangs on its state. */
export class CashGame {
  readonly pot: ExtraPacket;
  readonly milestone = new Milestone(this);
  readonly prizes = new CashPrizes(this);
  readonly purchase = new TryPurchase(this);
  /** Keeps the state true for who sees it. Without one there is no game, so a refusal doesn't answer it. */
  readonly stateQuestion = new RepeatedRequest(answered => this.refresh(answered));

  private _state: MiniGameServerMessage;
  private _toldOn?: number;
  private _isLooking = false;
  /** The state beyond which the last look didn't come. */
  private _lookedInVainAt?: MiniGameServerMessage;
  /** The backend has granted a try since the last one was taken, and its counts may not show it yet. */
  private _isGranted = false;

  /** `_refreshed` is told of every refresh that was stored, whoever sent it. */
  constructor(
    readonly terms: CashGameTerms,
    private readonly _refreshed?: (state: MiniGameServerMessage) => void,
  ) {
    const { kind, pot, atFirst } = terms;
    this._state = messageOf({ error: 0, ...atFirst });
    this.pot = new ExtraPacket({
      kind,
      title: pot.title,
      refused: pot.refused,
      refresh: (done, failed) => this.refresh(done, failed),
      request(yuan) {
        report(pot.reportOfDraw, String(yuan));
        return terms.drawRequest(CashId.extraPacket);
      },
    });
  }

  /** The backend's last word. Never edited, only replaced. */
  get state(): MiniGameServerMessage {
    return this._state;
  }

  set state(state: MiniGameServerMessage) {
    this._state = state;
    this._toldOn = record().loginTime;
    this.pot.follow(state);
    this.milestone.follow();
    EventMgr.Inst.SendEvent(this.terms.changed);
  }

  /** The backend has told today. Yesterday's tries say nothing of today's. */
  get isKnown(): boolean {
    return this._toldOn === record().loginTime;
  }

  get tries(): number {
    return Math.max(0, Math.floor(this._state.leftCount));
  }

  /** Takes over the state in a reply. False when the game can't go by what it tells. */
  hear(reply: Reply): boolean {
    const isAccepted = ACCEPTED.includes(reply.error ?? Number.NaN);
    const namesTries = numberOf(reply.leftCount) !== undefined;
    // The tries that a refusal names are better than none.
    if (namesTries && (isAccepted || !this.isKnown)) this.state = messageOf(reply, this._state);
    return namesTries && isAccepted;
  }

  /** Stores the state and calls back. Otherwise it has `failed`: `isLost` without a readable reply. */
  refresh(done?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void {
    const known = this._state;
    const onReply = (text: string) => {
      const [reply, before] = [readReply(text), this._state];
      if (!reply || !this.hear(reply)) {
        trace('CashGame::refresh->', this.terms.kind, 'tells no state: ', text);
        return failed?.(!reply);
      }
      // Another answer has come meanwhile. Of two that differ, either may be the older.
      if (before !== known && before.leftCount !== this._state.leftCount) this.stateQuestion.send();
      this._refreshed?.(this._state);
      done?.(reply);
    };
    NetMgr.Inst.sendMsg(this.terms.stateRequest(REFRESH), this, onReply, () => failed?.(true));
  }

  /** For a player who waits. The answer that is too late for him is there when he tries again. */
  look(done: () => void, failed: () => void): void {
    const lastInVain = this._lookedInVainAt;
    const isThere = this.isKnown && lastInVain !== undefined && lastInVain !== this._state;
    this._lookedInVainAt = undefined;
    if (isThere) done();
    else
      this.refresh(done, () => {
        this._lookedInVainAt = this._state;
        this.stateQuestion.send();
        failed();
      });
  }

  /** A try that the backend has taken, or may have taken, and that is not played out. Setting it ends the last one. */
  get openTry(): OpenTry | undefined {
    return record().openTries.find(({ kind }) => kind === this.terms.kind);
  }

  set openTry(open: Omit<OpenTry, 'kind'> | undefined) {
    const { kind } = this.terms;
    const others = record().openTries.filter(other => other.kind !== kind);
    if (open) this._isGranted = false;
    record().openTries = open ? [...others, { ...open, kind }] : others;
    store();
  }

  /** One beyond those that there were `before`. It can be played at once. */
  grantTry(before: number): void {
    const isCounted = () => this.tries > before;
    if (isCounted()) return;
    this._isGranted = true;
    this.stateQuestion.sendUntil(isCounted);
  }

  /** Plays, or offers another try. Before that the backend is asked, since a lost reply may have hidden one. */
  playOr(offer: () => void, play: () => void): void {
    const mayPlay = () => this.openTry !== undefined || this._isGranted || (this.isKnown && this.tries > 0);
    if (mayPlay()) play();
    else this._look(() => (mayPlay() ? play() : offer()));
  }

  /** For what would be false beside a state that isn't known. The player reads when nobody can tell. */
  whenKnown(run: () => void): void {
    if (this.isKnown) run();
    else this._look(run);
  }

  private _look(then: () => void): void {
    if (this._isLooking) return;
    const looked = () => {
      this._isLooking = false;
      if (this.isKnown) then();
      else Notice.show(NO_ANSWER);
    };
    this._isLooking = true;
    this.look(looked, looked);
  }

  /** To be kept with a try that is asked for now. */
  get triesBefore(): TryCountsBefore {
    const { topVideoCount: videos, ExchangeTimes: exchanges, value: won } = this._state;
    return { before: this.tries, videos, exchanges, won };
  }

  /**
   * Whether the backend has surely taken a try since then. Videos and purchases may have brought others, and midnight may
   * have topped the tries up or begun those counts anew; cash that it has won shows it all the same.
   */
  hasTaken({ before = 0, videos, exchanges, won }: TryCountsBefore): boolean {
    const { leftCount, topVideoCount, ExchangeTimes, value } = this._state;
    const watched = Math.max(0, topVideoCount - (videos ?? topVideoCount));
    const bought = Math.max(0, (exchanges ?? ExchangeTimes) - ExchangeTimes);
    return leftCount < before + watched + bought || value > (won ?? value);
  }

  /** One that has brought a try. */
  countVideo(): void {
    const counter = this.terms.video.dailyCounter;
    if (counter) GameDataMgr.Inst[`set${counter}`](GameDataMgr.Inst[`get${counter}`]() + 1);
  }

  /** Brings up the extra red packet when it is full. */
  checkGetExtraCash(): void {
    this.pot.offer();
  }
}
