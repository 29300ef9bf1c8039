import { trace } from '../../../../com/index.ts';
import type { OpenTry, TryCountsBefore } from '../../../model/datavo/entries.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { ExtraPacket } from '../payout/ExtraPacket.ts';
import { NO_ANSWER_TEXT } from '../payout/refusals.ts';
import { record, store } from '../save/access.ts';
import { RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { CashPrizes } from './CashPrizes.ts';
import { Milestone } from './Milestone.ts';
import { type MiniGameServerMessage, readMessage } from './MiniGameServerMessage.ts';
import { TryPurchase } from './TryPurchase.ts';
import { type CashGameTerms, CashId, reportIfDefined } from './terms.ts';

const REFRESH_REQUEST_TYPE = 0;
/** Replies with these `error` codes contain the state of the game. */
const CODES_WITH_STATE = [0, 2, 3];
export const isRefusal = ({ error }: Reply) => error !== undefined && !CODES_WITH_STATE.includes(error);

/**
 * The backend's data about one cash game (pinball, turtle tower or cattle lasso), and everything that depends on it: tries,
 * prizes and packets.
 */
export class CashGame {
  readonly extraPacket: ExtraPacket;
  readonly milestone = new Milestone(this);
  readonly prizes = new CashPrizes(this);
  readonly purchase = new TryPurchase(this);
  /** Requests the state until it arrives. Also retries after a refusal, because the game can't be played without the state. */
  readonly stateRequest = new RepeatedRequest(answered => this.refresh(answered));

  private _state: MiniGameServerMessage;
  /**
   * The record's `loginTime` when the state arrived. `loginTime` changes every day, so it shows whether the state is from
   * today.
   */
  private _updatedOn?: number;
  private _isFetching = false;
  /**
   * The state when the last `fetchState` failed. If the state has changed since then, a late reply has arrived, and the next
   * `fetchState` uses it.
   */
  private _stateAtFailedFetch?: MiniGameServerMessage;
  /** True if the player has just got a new try, but the backend might not have counted it yet. */
  private _hasUncountedTry = false;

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

  /** The latest data from the backend. Every reply creates a new object, so `===` shows whether a reply has arrived. */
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

  /** Whether the state has arrived today. An older state doesn't show how many tries there are today. */
  get isStateFromToday(): boolean {
    return this._updatedOn === record().loginTime;
  }

  get tries(): number {
    return Math.max(0, Math.floor(this._state.leftCount));
  }

  /** Updates the state from a reply. Returns false if the backend has refused, or if the reply lacks the number of tries. */
  takeReply(reply: Reply): boolean {
    const isAcceptedReply = CODES_WITH_STATE.includes(reply.error ?? Number.NaN);
    const namesTries = numberOf(reply.leftCount) !== undefined;
    // A refusal can contain the number of tries, too. Use it if there is no other data from today.
    if (namesTries && (isAcceptedReply || !this.isStateFromToday))
      this.state = readMessage(reply, this._state);
    return namesTries && isAcceptedReply;
  }

  /**
   * Requests the state. Calls `done` when the state was updated, otherwise `failed`. `isLost` is true if the reply didn't come
   * or can't be read.
   */
  refresh(done?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void {
    const known = this._state;
    const onReply = (text: string) => {
      const [reply, before] = [readReply(text), this._state];
      if (!reply || !this.takeReply(reply)) {
        trace('CashGame::refresh->', this.terms.kind, 'tells no state: ', text);
        return failed?.(!reply);
      }
      // Another reply has arrived meanwhile, with a different number of tries. Either of them could be outdated, so ask once
      // more.
      if (before !== known && before.leftCount !== this._state.leftCount) this.stateRequest.send();
      this._onRefreshed?.(this._state);
      done?.(reply);
    };
    NetMgr.Inst.sendMsg(this.terms.stateRequest(REFRESH_REQUEST_TYPE), this, onReply, () => failed?.(true));
  }

  /** Like `refresh`, but for a player who is waiting. If the reply comes too late, the player's next attempt uses it. */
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

  /**
   * The try (one game) that the player is playing, or a try whose start request got no reply. Set this to undefined when the
   * try is over.
   */
  get openTry(): OpenTry | undefined {
    return record().openTries.find(({ kind }) => kind === this.terms.kind);
  }

  set openTry(open: Omit<OpenTry, 'kind'> | undefined) {
    const { kind } = this.terms;
    const others = record().openTries.filter(other => other.kind !== kind);
    if (open) this._hasUncountedTry = false;
    record().openTries = open ? [...others, { ...open, kind }] : others;
    store();
  }

  /**
   * Lets the player use a new try immediately, even if the backend's count doesn't contain it yet. `before` is the number of
   * tries without the new one.
   */
  grantTry(before: number): void {
    const isCounted = () => this.tries > before;
    if (isCounted()) return;
    this._hasUncountedTry = true;
    this.stateRequest.sendUntil(isCounted);
  }

  /**
   * Starts a game if the player has a try, otherwise offers to get one. Asks the backend for the number of tries before such an
   * offer.
   */
  playOrOfferTry(offer: () => void, play: () => void): void {
    const mayPlay = () =>
      this.openTry !== undefined || this._hasUncountedTry || (this.isStateFromToday && this.tries > 0);
    if (mayPlay()) play();
    else this._fetchStateOrNotice(() => (mayPlay() ? play() : offer()));
  }

  /** Calls `run` when today's state is known. If the state can't be fetched, shows a toast instead. */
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

  /** The backend's present counts. Save them with a new try, so that `hasUsedTry` can compare later counts with them. */
  get triesBefore(): TryCountsBefore {
    const { topVideoCount: videos, ExchangeTimes: exchanges, value: won } = this._state;
    return { before: this.tries, videos, exchanges, won };
  }

  /**
   * Compares the backend's counts with older ones. True means that a try was certainly used up in between. False proves
   * nothing, because the counts are reset at midnight.
   */
  hasUsedTry({ before = 0, videos, exchanges, won }: TryCountsBefore): boolean {
    const { leftCount, topVideoCount, ExchangeTimes, value } = this._state;
    const watched = Math.max(0, topVideoCount - (videos ?? topVideoCount));
    const bought = Math.max(0, (exchanges ?? ExchangeTimes) - ExchangeTimes);
    return leftCount < before + watched + bought || value > (won ?? value);
  }

  /** Call this after a video that has brought a try. */
  countDailyVideo(): void {
    const counter = this.terms.video.dailyCounter;
    if (counter) GameDataMgr.Inst[`set${counter}`](GameDataMgr.Inst[`get${counter}`]() + 1);
  }

  checkGetExtraCash(): void {
    this.extraPacket.offer();
  }
}
