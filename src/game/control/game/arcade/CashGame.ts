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
import { type MiniGameServerMessage, readMessage } from './MiniGameServerMessage.ts';
import { TryPurchase } from './TryPurchase.ts';
import { type CashGameTerms, CashId, reportIfDefined } from './terms.ts';

const REFRESH_TYPE = 0;
/** The codes of replies that the game goes by. */
const ACCEPTED_CODES = [0, 2, 3];
export const isRefusal = ({ error }: Reply) => error !== undefined && !ACCEPTED_CODES.includes(error);
export const NO_ANSWER_TEXT = '网络异常，请重试';

/** One of the three cash games, as the backend sees it: its tries, and what hangs on its state. */
export class CashGame {
  readonly extraPacket: ExtraPacket;
  readonly milestone = new Milestone(this);
  readonly prizes = new CashPrizes(this);
  readonly purchase = new TryPurchase(this);
  /** Keeps the state true for who sees it. Without one there is no game, so a refusal doesn't answer it. */
  readonly stateRequest = new RepeatedRequest(answered => this.refresh(answered));

  private _state: MiniGameServerMessage;
  private _updatedOn?: number;
  private _isFetching = false;
  /** The state beyond which the last look didn't come. */
  private _stateAtFailedFetch?: MiniGameServerMessage;
  /** The backend has granted a try since the last one was taken, and its counts may not show it yet. */
  private _hasGrantedTry = false;

  /** `_refreshed` is told of every refresh that was stored, whoever sent it. */
  constructor(
    readonly terms: CashGameTerms,
    private readonly _onRefreshed?: (state: MiniGameServerMessage) => void,
  ) {
    const { kind, extraPacket, initialState } = terms;
    this._state = readMessage({ error: 0, ...initialState });
    this.extraPacket = new ExtraPacket({
      kind,
      title: extraPacket.title,
      refused: extraPacket.refusedText,
      refresh: (done, failed) => this.refresh(done, failed),
      createRequest(yuan) {
        reportIfDefined(extraPacket.reportOfDraw, String(yuan));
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
    this._updatedOn = record().loginTime;
    this.extraPacket.update(state);
    this.milestone.markTakenIfJustPaid();
    EventMgr.Inst.SendEvent(this.terms.changeEvent);
  }

  /** The backend has told today. Yesterday's tries say nothing of today's. */
  get isStateFromToday(): boolean {
    return this._updatedOn === record().loginTime;
  }

  get tries(): number {
    return Math.max(0, Math.floor(this._state.leftCount));
  }

  /** Takes over the state in a reply. False when the game can't go by what it tells. */
  takeReply(reply: Reply): boolean {
    const isAcceptedReply = ACCEPTED_CODES.includes(reply.error ?? Number.NaN);
    const namesTries = numberOf(reply.leftCount) !== undefined;
    // The tries that a refusal names are better than none.
    if (namesTries && (isAcceptedReply || !this.isStateFromToday))
      this.state = readMessage(reply, this._state);
    return namesTries && isAcceptedReply;
  }

  /** Stores the state and calls back. Otherwise it has `failed`: `isLost` without a readable reply. */
  refresh(done?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void {
    const known = this._state;
    const onReply = (text: string) => {
      const [reply, before] = [readReply(text), this._state];
      if (!reply || !this.takeReply(reply)) {
        trace('CashGame::refresh->', this.terms.kind, 'tells no state: ', text);
        return failed?.(!reply);
      }
      // Another answer has come meanwhile. Of two that differ, either may be the older.
      if (before !== known && before.leftCount !== this._state.leftCount) this.stateRequest.send();
      this._onRefreshed?.(this._state);
      done?.(reply);
    };
    NetMgr.Inst.sendMsg(this.terms.stateRequest(REFRESH_TYPE), this, onReply, () => failed?.(true));
  }

  /** For a player who waits. The answer that is too late for him is there when he tries again. */
  fetchState(done: () => void, failed: () => void): void {
    const stateAtFailedFetch = this._stateAtFailedFetch;
    const hasLateAnswer =
      this.isStateFromToday && stateAtFailedFetch !== undefined && stateAtFailedFetch !== this._state;
    this._stateAtFailedFetch = undefined;
    if (hasLateAnswer) done();
    else
      this.refresh(done, () => {
        this._stateAtFailedFetch = this._state;
        this.stateRequest.send();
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
    if (open) this._hasGrantedTry = false;
    record().openTries = open ? [...others, { ...open, kind }] : others;
    store();
  }

  /** One beyond those that there were `before`. It can be played at once. */
  grantTry(before: number): void {
    const isCounted = () => this.tries > before;
    if (isCounted()) return;
    this._hasGrantedTry = true;
    this.stateRequest.sendUntil(isCounted);
  }

  /** Plays, or offers another try. Before that the backend is asked, since a lost reply may have hidden one. */
  playOrOfferTry(offer: () => void, play: () => void): void {
    const mayPlay = () =>
      this.openTry !== undefined || this._hasGrantedTry || (this.isStateFromToday && this.tries > 0);
    if (mayPlay()) play();
    else this._fetchStateOrNotice(() => (mayPlay() ? play() : offer()));
  }

  /** For what would be false beside a state that isn't known. The player reads when nobody can tell. */
  withTodaysState(run: () => void): void {
    if (this.isStateFromToday) run();
    else this._fetchStateOrNotice(run);
  }

  private _fetchStateOrNotice(then: () => void): void {
    if (this._isFetching) return;
    const onFetched = () => {
      this._isFetching = false;
      if (this.isStateFromToday) then();
      else Notice.show(NO_ANSWER_TEXT);
    };
    this._isFetching = true;
    this.fetchState(onFetched, onFetched);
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
  hasTakenTry({ before = 0, videos, exchanges, won }: TryCountsBefore): boolean {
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
    this.extraPacket.offer();
  }
}
