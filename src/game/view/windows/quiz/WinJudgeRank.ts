import { type Contestant, type Ranking, rankingOf, type Score } from '../../../control/game/quiz/replies.ts';
import { RepeatedRequest } from '../../../control/game/shared/RepeatedRequest.ts';
import { ReplyOrder } from '../../../control/game/shared/ReplyOrder.ts';
import { NetMgr } from '../../../control/NetMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { CSMkRankListNetVO } from '../../../model/netvo/quiz.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { type fui_judgeRankItem, fui_winJudgeRank } from '../../fui/game.ts';
import { type Period, RankBoard } from '../shared/RankBoard.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { quizPrizes } from './quizPrizes.ts';

const MAX_SHOWN_SECONDS = 9999;

function showScore(row: fui_judgeRankItem, { rightCount, useTime }: Score): void {
  row.rightNum.text = rightCount;
  row.t_time.text = useTime < MAX_SHOWN_SECONDS ? `${useTime}s` : `${MAX_SHOWN_SECONDS}+s`;
}

/** Ranks the players by correct answers and speed, in this season and in the last. */
export default class WinJudgeRank extends WindowBase {
  declare contentPane: fui_winJudgeRank;
  private readonly _replyOrder = new ReplyOrder();
  private readonly _rankingsRequest = new RepeatedRequest(answered => {
    const isUpToDate = this._replyOrder.ask();
    NetMgr.Inst.sendMsg(CSMkRankListNetVO.creat(), this, text => {
      const reply = readReply(text);
      if (!reply) return;
      answered();
      if (reply.error === 0 && isUpToDate()) this._rankings = reply;
      this._showRankings(this._rankings);
    });
  });
  /** The last rankings that the backend has sent. Empty if it has only refused so far. */
  private _rankings: Reply = {};
  private _board!: RankBoard<Contestant, fui_judgeRankItem>;

  override onConstructor(): void {
    this.contentPane = fui_winJudgeRank.createInstance();
    this._board = this.use(
      new RankBoard<Contestant, fui_judgeRankItem>(this.contentPane, quizPrizes(), showScore),
    );
    this.use(new WhileOpen(this))
      .request(this._rankingsRequest)
      // The backend might have counted the player's last game only after this window has opened.
      .on(EventDef.Game_Judge_ServerMessageChange, () => this._rankingsRequest.send());
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  private _showRankings({ list, rankData, lastList, rankDataLast }: Reply): void {
    this._showRanking('current', rankingOf(list, rankData));
    this._showRanking('last', rankingOf(lastList, rankDataLast));
  }

  private _showRanking(period: Period, { entries, own }: Ranking): void {
    this._board.setEntries(period, entries);
    showScore(this._board.showOwnRank(period, own.usort), own);
  }
}
