import { qj_common } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { VideoParma } from '../../def/VideoParma.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import type { CSBaseNetVO } from '../../model/netvo/CSBaseNetVO.ts';
import { type CSMkAnswerNetVO, CSMkDrawNetVO, CSMkEndNetVO, CSMkIndexNetVO } from '../../model/netvo/quiz.ts';
import { type Reply, testNumber } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { ExtraPacket } from './payout/ExtraPacket.ts';
import { PendingRequests } from './payout/PendingRequests.ts';
import { sendReportOnce, showPaidNotice } from './payout/requests.ts';
import { quizHours } from './quiz/QuizHours.ts';
import { type JudgeServerMessage, messageOf } from './quiz/replies.ts';
import { record } from './save/access.ts';
import { fetchReply } from './shared/fetchReply.ts';
import { ReplyOrder } from './shared/ReplyOrder.ts';
import type { Outcomes, SingleRequest } from './shared/SingleRequest.ts';
import type { VideoEnd } from './videos/videoReports.ts';

const [RANK_CASH_ID, EXTRA_PACKET_CASH_ID] = [0, 1];

/**
 * The player's data for the idiom quiz: questions, rank, prizes and the quiz's own red packet. Also reports the player's
 * answers to the backend.
 */
export class JudgeMgr {
  private static _inst: JudgeMgr | undefined;

  static get Inst(): JudgeMgr {
    JudgeMgr._inst ??= new JudgeMgr();
    return JudgeMgr._inst;
  }

  readonly extraPacket = new ExtraPacket({
    kind: ExtraRedType.Meihouwang,
    title: '恭喜获得真假猴王红包',
    createRequest: () => CSMkDrawNetVO.creat(EXTRA_PACKET_CASH_ID),
    refresh: (done, failed) => this.sendUpdateServerMsg(done, failed),
    refused: '提现失败',
    showsProgress: true,
  });

  /**
   * Reports the player's answers in the quiz, one after the other. The end of the game comes last, because the backend accepts
   * no answers after it.
   */
  private readonly _gameReports = new PendingRequests('answer', {
    send: ({ request }, onOutcome, lost) => {
      if (request)
        sendReportOnce(
          request,
          onOutcome,
          lost,
          ({ useTime }) => (this._lastGameSeconds = numberOf(useTime)),
        );
      else onOutcome(false);
    },
  });
  /** Withdraws the cash that the player has won with their rank in the last season. */
  private readonly _rankWithdrawals = new PendingRequests('rank', {
    check: (_, ...outcome) =>
      this.extraPacket.check(({ rewardIsGet }) => testNumber(rewardIsGet, state => state > 0), ...outcome),
    onSuccess: (cash, isInBackground) => {
      this.severJudgeMessage = this._serverMessage;
      GameDataMgr.Inst.AddOtherRedBagCashRecord(ExtraRedType.Meihouwang, cash.yuan);
      qj_common.tovik.reportEvent(ReportDef.Event_judge_getRankCash, cash.yuan);
      if (isInBackground) showPaidNotice(cash);
    },
  });
  private _serverMessage = messageOf({});
  private readonly _replyOrder = new ReplyOrder();
  /** How many seconds the last finished game has taken, as the backend has counted them. */
  private _lastGameSeconds?: number;

  /** If an older version of the app hasn't reported the end of the last game, reports it now. */
  init(): void {
    if (!record().judge_isEndOwed) return;
    record().judge_isEndOwed = false;
    this._reportUntilConfirmed(CSMkEndNetVO.creat());
  }

  get severJudgeMessage(): JudgeServerMessage {
    return this._serverMessage;
  }

  set severJudgeMessage(message: JudgeServerMessage) {
    this.extraPacket.update(message);
    // The backend still offers a prize for some seconds after it was paid. Mark it as taken here.
    const isPaid = this._rankWithdrawals.recentlyPaid.has(({ yuan }) => yuan === message.rewardValue);
    this._serverMessage = isPaid ? { ...message, rewardIsGet: 1 } : message;
    EventMgr.Inst.SendEvent(EventDef.Game_Judge_ServerMessageChange);
  }

  /**
   * Returns the options for a video in the quiz. Such videos put money into the quiz's red packet, which opens when it is full.
   */
  get videoEnd(): VideoEnd {
    return this.extraPacket.videoEnd(VideoParma.Judge);
  }

  /**
   * Fetches the player's quiz data. Runs `failed` if that doesn't work: `isLost` is false if the backend has refused, and true
   * if there is no readable reply.
   */
  sendUpdateServerMsg(done?: (reply: Reply) => void, failed?: (isLost: boolean) => void): void {
    const isUpToDate = this._replyOrder.ask();
    const read = (reply: Reply) => {
      if (reply.error !== 0) return failed?.(false);
      if (isUpToDate()) this.severJudgeMessage = messageOf(reply, this._serverMessage);
      done?.(reply);
    };
    fetchReply(CSMkIndexNetVO.creat(), read, () => failed?.(true));
  }

  withdrawRankCash(draw: SingleRequest, yuan: number, outcomes: Outcomes): void {
    this._rankWithdrawals.requestPayment(
      draw,
      CSMkDrawNetVO.creat(RANK_CASH_ID),
      { kind: 'rank', id: 0, yuan },
      outcomes,
    );
  }

  reportAnswer(request: CSMkAnswerNetVO): void {
    this._reportUntilConfirmed(request);
  }

  /** Reports the end of the game. `known` runs when the backend has confirmed all reports, and gets the game's duration. */
  reportGameEnd(known: (seconds?: number) => void): void {
    this._reportUntilConfirmed(CSMkEndNetVO.creat());
    this._gameReports.whenAllSettled(() => known(this._lastGameSeconds));
  }

  /**
   * Runs `next(true)` when the backend has confirmed all reports of the last game, or `next(false)` if it doesn't reply. Wait
   * for this before you start a new game. Otherwise, the last game would get no rank.
   */
  onceGameReported(next: (isHeard: boolean) => void): void {
    const [openReport] = this._gameReports.pending;
    if (!openReport) next(true);
    else
      this._gameReports.check(openReport, isHeard => {
        if (isHeard === undefined) next(false);
        else this.onceGameReported(next);
      });
  }

  checkGetExtraCash(): void {
    this.extraPacket.offer();
  }

  passesOpeningHoursOrToast(): boolean {
    if (quizHours.getCurJudgeTime()) return true;
    const hours = GameDef.Judge_OpenTimeList.map(([start, end]) => `${start}:00-${end}:00`);
    Notice.show(`每天${hours.join(',')}开启`);
    return false;
  }

  /**
   * Call this before a video that pays for a game. If there is no time left for a game, tells the player why and returns false.
   */
  hasTimeForGameOrToast(): boolean {
    if (!this.passesOpeningHoursOrToast()) return false;
    if (!quizHours.hasTimeForGame) Notice.show('本轮来不及答完一局了，下轮再来吧');
    return quizHours.hasTimeForGame;
  }

  private _reportUntilConfirmed(request: CSBaseNetVO): void {
    this._gameReports.reportInOrder({ kind: 'answer', id: 0, yuan: 0, request });
  }
}
