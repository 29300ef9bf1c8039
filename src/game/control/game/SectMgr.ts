import { qj_common, TimeUtils } from '../../../com/index.ts';
import { EnumInteractType } from '../../def/EnumInteractType.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import type { SectOrigin } from '../../def/SectOrigin.ts';
import type { SectAdvancedRow, SectRow } from '../../model/confvo/peopleRows.ts';
import type { OwnSectEvent, PendingRequest, SectEvent, SectMessage } from '../../model/datavo/entries.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { type Reply, readAcceptedReply, readReply, testNumber } from '../../model/netvo/reply.ts';
import { CSSectDrawNetVO, CSSectLevelNetVO } from '../../model/netvo/sect.ts';
import { Notice } from '../../view/component/Notice.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { NetMgr } from '../NetMgr.ts';
import { screens } from '../screens.ts';
import { TimeBindType, TimeMgr } from '../TimeMgr.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { ExtraPacket } from './payout/ExtraPacket.ts';
import { PendingRequests } from './payout/PendingRequests.ts';
import { refusalText } from './payout/refusals.ts';
import { showPaidNotice } from './payout/requests.ts';
import { gameTime, record, store } from './save/access.ts';
import { deliverEvents, MAX_MESSAGES_KEPT } from './sect/deliverEvents.ts';
import { drawDay, drawMissedDays } from './sect/drawEvents.ts';
import { SectServerMessage, UpState } from './sect/SectServerMessage.ts';
import { RepeatedRequest } from './shared/RepeatedRequest.ts';
import type { Outcomes, SingleRequest } from './shared/SingleRequest.ts';

export { EnumBtnSectOperateState } from '../../def/EnumBtnSectOperateState.ts';
export { EnumInteractType } from '../../def/EnumInteractType.ts';
export { SectServerMessage };

const DELIVER_EVERY_MS = 5000;
const QUERY_REQUEST_TYPE = 0;
const PROMOTE_PLAYER_REQUEST_TYPE = 1;
const EXTRA_PACKET_REQUEST_TYPE = 1;
const ERROR_TOO_LITTLE_CONTRIBUTION = 101;
const CENTS_PER_YUAN = 100;

/**
 * The player's sect and their post (rank) in it, the cash for promotions, and simulated visits and plunders by members of other
 * sects.
 */
export class SectMgr {
  private static _inst: SectMgr | undefined;

  static get Inst(): SectMgr {
    SectMgr._inst ??= new SectMgr();
    return SectMgr._inst;
  }

  readonly MessageMaxCount = MAX_MESSAGES_KEPT;
  readonly sectMaxCount = 6;
  /** The table row of the player's sect. Null if they haven't joined one. */
  curSectConfig: SectRow | null = null;
  /**
   * The sect's own red packet. Certain videos put money into it, and the player can withdraw the money when the packet is full.
   */
  readonly extraPacket = new ExtraPacket({
    kind: ExtraRedType.Zongmen,
    title: '恭喜获得宗门红包',
    createRequest: () => CSSectDrawNetVO.creat(EXTRA_PACKET_REQUEST_TYPE),
    refresh: (done, failed) => this.reqSectServerMessage(done, failed),
    refused: error => this.onWithdrawalRefused(error),
    unreadable: () => this.onWithdrawalRefused(),
    showsProgress: true,
  });

  /** Withdraws the cash that the player gets for each higher rank in the sect. */
  private readonly _postPrizeWithdrawals = new PendingRequests('post', {
    check: ({ before = 0 }, ...outcome) =>
      this.extraPacket.check(
        // In spite of its name, `CanDraw` is 0 while the cash can be withdrawn. Once the backend knows the new rank, any other
        // value means that the cash was paid.
        ({ CanDraw, SectLevel }) =>
          testNumber(CanDraw, state => state !== 0 && !(Number(SectLevel) < before)),
        ...outcome,
      ),
    onSuccess: (prize, isInBackground) => {
      const { yuan } = prize;
      this.sectServerMessage = this._sectServerMessage;
      qj_common.tovik.reportEvent(
        ReportDef.EVENT_SECT_GET_SECTLEVELREWARD,
        Math.round(yuan * CENTS_PER_YUAN),
      );
      GameDataMgr.Inst.AddOtherRedBagCashRecord(ExtraRedType.Zongmen, yuan);
      if (isInBackground) showPaidNotice(prize);
    },
  });

  /** Whether the backend has sent the player's post (rank in the sect) since the game was started. */
  isPostKnown = false;
  private _sectServerMessage = new SectServerMessage();
  private readonly _postRequest = new RepeatedRequest(answered =>
    this._queryState(text => {
      if (!readReply(text)) return;
      const reply = this._applyAcceptedReply(text);
      answered();
      const waiting = [...this._waitingCallbacks];
      this._waitingCallbacks.clear();
      if (!reply) Notice.show('数据错误');
      else for (const run of waiting) run();
    }),
  );
  private readonly _waitingCallbacks = new Set<() => void>();

  /** Prepares the sect, and simulates the visits and plunders by members of other sects since the game was last open. */
  Init(): void {
    EventMgr.Inst.AddListener(EventDef.Game_Sect_IdChange, this._loadSectRowAndWelcome, this);
    EventMgr.Inst.AddListener(EventDef.GAME_NEXTDAY, this._onNextDay, this);
    TimeMgr.Inst.addNativeTimer(DELIVER_EVERY_MS, TimeBindType.Loop, this._deliverDueEvents, this);
    this.updateConfig();
    // Until the backend sends the player's post (rank in the sect), use the post from the save record.
    const known = this._sectServerMessage;
    known.SectLevel = record().sect_level;
    const next = ConfigMgr.Inst.GetSectAdvancedConfigById(known.SectLevel + 1);
    if (next) known.LevelUpSectPoint = next.point;
    else known.UpState = UpState.highestPost;
    for (const message of messages()) message.headIcon ||= ConfigMgr.Inst.getRandomHeadIcon();
    record().sect_dailyMessageCache = savedDayEvents();
    this.updateOfflineMessage();
  }

  updateConfig(): void {
    const sectId = record().sect_belong;
    this.curSectConfig = sectId ? ConfigMgr.Inst.GetSectConfigById(sectId) : null;
  }

  get sectServerMessage(): SectServerMessage {
    return this._sectServerMessage;
  }

  set sectServerMessage(message: SectServerMessage) {
    this.extraPacket.update(message);
    // For some seconds after a payment, the backend still offers the same cash. Hide this offer: in spite of its name,
    // `CanDraw` is 1 if there is nothing to withdraw.
    if (this._postPrizeWithdrawals.recentlyPaid.has(({ before = 0 }) => message.SectLevel <= before))
      message.CanDraw = 1;
    this._sectServerMessage = message;
    record().sect_level = message.SectLevel;
    EventMgr.Inst.SendEvent(EventDef.Game_Sect_ServerMessageChange);
  }

  updateFromReply(reply: Reply): void {
    this.isPostKnown ||= numberOf(reply.SectLevel) !== undefined;
    this.sectServerMessage = SectServerMessage.of(reply, this._sectServerMessage);
  }

  /**
   * Fetches the player's sect data. If this fails, runs `failed`. Without `failed`, shows a toast if the backend has refused.
   */
  reqSectServerMessage(callback?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void {
    this._queryState(
      text => this._onServerMessage(text, callback, failed),
      () => failed?.(true),
    );
  }

  /**
   * Fetches the player's sect data, and retries until the backend replies. Runs `callback` only if the backend hasn't refused.
   */
  fetchSectDataWithRetry(callback?: () => void): void {
    if (callback) this._waitingCallbacks.add(callback);
    this._postRequest.send();
  }

  /**
   * Repeats the request for the sect data until the player's contribution points have risen. This can take some seconds after a
   * visit or plunder.
   */
  fetchSectDataUntilPointCounted(): void {
    const { SectPoint } = this._sectServerMessage;
    this._postRequest.sendUntil(() => this._sectServerMessage.SectPoint > SectPoint);
  }

  /** Asks the backend to give the player a higher rank in the sect. `onDone` runs after success and failure. */
  Sect_levelUp(onSuccess?: () => void, onDone?: () => void): void {
    const before = this.getSect_level();
    const succeed = () => {
      EventMgr.Inst.SendEvent(EventDef.Game_Sect_levelUp);
      onSuccess?.();
    };
    // If there is no readable reply, the backend might still have promoted the player. So fetch their rank and compare it with
    // the old one.
    const findOut = () =>
      this.fetchSectDataWithRetry(() => {
        if (this.getSect_level() > before) succeed();
      });
    const onReply = (text: string) => {
      if (this._applyAcceptedReply(text)) succeed();
      else if (readReply(text)?.error === ERROR_TOO_LITTLE_CONTRIBUTION) {
        Notice.show('宗门贡献不足，参与每日拜访与掠夺可获得贡献');
      } else Notice.show('数据错误');
      if (!readReply(text)) findOut();
      onDone?.();
    };
    const onLost = () => {
      onDone?.();
      findOut();
    };
    NetMgr.Inst.sendMsg(CSSectLevelNetVO.creat(PROMOTE_PLAYER_REQUEST_TYPE), this, onReply, onLost);
  }

  getSect_level(): number {
    return this._sectServerMessage.SectLevel;
  }

  getCurSectAdvancedConfig(): SectAdvancedRow | null {
    return ConfigMgr.Inst.GetSectAdvancedConfigById(this.getSect_level());
  }

  /** Always false: no button gets a red notification dot when a promotion is possible. */
  checkSectAdvancedRedPoint(): boolean {
    return false;
  }

  getSect_curContribution(): number {
    return record().sect_curContribution;
  }

  setSect_curContribution(points: number): void {
    record().sect_curContribution = Math.floor(points);
    store(EventDef.Game_Sect_curContributionChange);
  }

  getSect_totalContribution(): number {
    return record().sect_totalContribution;
  }

  setSect_totalContribution(points: number): void {
    record().sect_totalContribution = points;
    store();
  }

  getSect_isGetDailySalary(): boolean {
    return record().sect_isGetDailySalary;
  }

  setSect_isGetDailySalary(isTaken: boolean): void {
    record().sect_isGetDailySalary = isTaken;
    store(EventDef.Game_Sect_levelRewardLevelUp);
  }

  addSect_VisitPlunderMessageList(event: OwnSectEvent): void {
    const events = record().sect_VisitPlunderMessageList;
    events.push(event);
    events.splice(0, events.length - MAX_MESSAGES_KEPT);
    store();
  }

  /** Returns the player's own visits to other sects and plunders of them, oldest first. */
  getSect_VisitPlunderMessageList(): readonly Readonly<OwnSectEvent>[] {
    return record().sect_VisitPlunderMessageList;
  }

  /** Returns the messages about visits and plunders by members of other sects, oldest first. */
  getsect_showMessageList(): readonly Readonly<SectMessage>[] {
    return messages();
  }

  /** Marks a message as answered, so that the list no longer shows it. */
  markMessageAnswered({ time, name, sectId }: Readonly<SectMessage>): void {
    for (const message of messages()) {
      if (message.time === time && message.name === name && message.sectId === sectId)
        message.clickCount = (message.clickCount ?? 0) + 1;
    }
    store();
  }

  /** Makes the player leave their sect. They keep their rank and their contribution points. */
  leave(): void {
    const fields = GameDataMgr.Inst;
    fields.setSect_belong(0);
    messages().length = 0;
    fields.setSect_ShowMessageRedPoint(false);
    fields.setSect_outSectCount(fields.getSect_outSectCount() + 1);
  }

  /**
   * Returns the simulated visits and plunders by members of other sects. Some of them are still to come. `time` is when the
   * list was created.
   */
  getsect_dailyMessageCache(): { readonly time: number; readonly list: readonly Readonly<SectEvent>[] } {
    return savedDayEvents();
  }

  /** Flies to another sect for a visit. `name` is set if the player returns the visit of this member. */
  GotoVisitSect(sectId: number, from: SectOrigin, name?: string, callBack?: () => void): void {
    if (this._sectServerMessage.VisitCount >= GameDef.Sect_dailyVisitMax) Notice.show('今日拜访次数已用完');
    else flyToSectForErrand(sectId, from, name, callBack);
  }

  GotoPlunderSect(sectId: number, from: SectOrigin, name?: string, callBack?: () => void): void {
    if (this._sectServerMessage.RavenCount >= GameDef.Sect_dailyPlunderMax) Notice.show('今日掠夺次数已用完');
    else flyToSectForErrand(sectId, from, name, callBack);
  }

  showExtraRed(showProgress = true): void {
    this.extraPacket.offer(showProgress);
  }

  /** Requests the cash for the player's higher rank in the sect. The backend pays the cash to their wallet. */
  withdrawPromotionPrize(draw: SingleRequest, yuan: number, outcomes: Outcomes): void {
    const prize: PendingRequest = { kind: 'post', id: 0, yuan, before: this.getSect_level() };
    // Save the sum that the backend has paid, because it can differ from the offered sum.
    const ended: Outcomes['beforeOutcome'] = (_, { DrawMoney }) => {
      const cents = numberOf(DrawMoney);
      if (cents !== undefined) prize.yuan = cents / CENTS_PER_YUAN;
    };
    this._postPrizeWithdrawals.requestPayment(draw, CSSectDrawNetVO.creat(), prize, {
      ...outcomes,
      beforeOutcome: ended,
    });
  }

  /** Shows a toast for a refused withdrawal, and fetches the sect data again, because it might be out of date. */
  onWithdrawalRefused(error?: number): void {
    Notice.show(refusalText(error, '数据错误'));
    this.reqSectServerMessage();
  }

  private updateOfflineMessage(): void {
    if (!record().sect_belong) return;
    const now = gameTime();
    const cache = this.getsect_dailyMessageCache();
    this._deliverDueEvents();
    this._deliverEvents(drawMissedDays(cache.time, now, MAX_MESSAGES_KEPT));
    if (!TimeUtils.IsSameDay(cache.time, now)) this._setDayEvents(drawDay(now));
  }

  private _deliverDueEvents(): void {
    if (!record().sect_belong) return;
    const now = gameTime();
    this._deliverEvents(this.getsect_dailyMessageCache().list.filter(event => event.time < now));
  }

  private _deliverEvents(events: readonly Readonly<SectEvent>[]): void {
    deliverEvents(events, messages(), this.curSectConfig);
  }

  /** Loads the table row of the new sect, and welcomes the player with a simulated visit. */
  private _loadSectRowAndWelcome(): void {
    this.updateConfig();
    this._setDayEvents(record().sect_belong ? [{ time: gameTime(), type: EnumInteractType.visit }] : []);
  }

  /**
   * Asks the backend for the player's sect data. Runs either `onReply` or `lost`, exactly once. If another reply has changed the
   * data meanwhile, for example the reply to a visit, this reply could be outdated. Then drops it and asks again.
   */
  private _queryState(onReply: (text: string) => void, lost?: () => void): void {
    const known = this._sectServerMessage;
    const onCurrentReply = (text: string) => {
      if (readAcceptedReply(text) && this._sectServerMessage !== known) this._queryState(onReply, lost);
      else onReply(text);
    };
    NetMgr.Inst.sendMsg(CSSectLevelNetVO.creat(QUERY_REQUEST_TYPE), this, onCurrentReply, lost);
  }

  private _onServerMessage(
    text: string,
    callback?: (reply: Reply) => void,
    failed?: (isLost: boolean) => void,
  ): void {
    const reply = this._applyAcceptedReply(text);
    if (reply) callback?.(reply);
    else if (failed) failed(!readReply(text));
    else Notice.show('数据错误');
  }

  /** Resets the number of today's visits and plunders at midnight, as the backend does, and fetches the current data. */
  private _onNextDay(): void {
    if (!this.isPostKnown) return;
    this.updateFromReply({ VisitCount: 0, RavenCount: 0 });
    this.fetchSectDataWithRetry();
  }

  private _setDayEvents(list: SectEvent[]): void {
    record().sect_dailyMessageCache = { time: gameTime(), list };
    store();
  }

  private _applyAcceptedReply(text: string): Reply | undefined {
    const reply = readAcceptedReply(text);
    if (reply) this.updateFromReply(reply);
    return reply;
  }
}

function flyToSectForErrand(sectId: number, from: SectOrigin, name?: string, callBack?: () => void): void {
  const arrive = () => ViewMgr.Inst.showScene(screens.SectInteractionScene, { sectId, from, name, callBack });
  screens.SectFlyComp.Inst.show(sectId, () => screens.LoadingCompent.Inst.gatherTogether(false, arrive));
}

function messages(): SectMessage[] {
  const data = record();
  data.sect_showMessageList ??= [];
  return data.sect_showMessageList;
}

function savedDayEvents(): { time: number; list: SectEvent[] } {
  return record().sect_dailyMessageCache ?? { time: gameTime(), list: [] };
}
