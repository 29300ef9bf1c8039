/*
 * Shows two rankings that come from a single reply. The period data fetches the reply and calls
 * back to draw it, and the window also draws what is already there as soon as it opens. Each
 * drawing passes the entries of both periods to the board and fills in the player's own row. Until
 * there is a reply, that row shows placeholders.
 */
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QuizProgress } from '../../../control/game/quiz/QuizProgress.ts';
import { type Contestant, type Ranking, rankingOf, type Score } from '../../../control/game/quiz/replies.ts';
import { PeriodData } from '../../../control/game/shared/PeriodData.ts';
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
  // 9998 reads "9998s", while 9999 and above read "9999+s".
  row.t_time.text = useTime < MAX_SHOWN_SECONDS ? `${useTime}s` : `${MAX_SHOWN_SECONDS}+s`;
}

function showUnknownScore(row: fui_judgeRankItem): void {
  for (const text of [row.rightNum, row.t_time]) text.text = '…';
}

/** Ranks the players by correct answers and speed, in this season and in the last. */
export default class WinJudgeRank extends WindowBase {
  declare contentPane: fui_winJudgeRank;
  /**
   * Its `show` callback draws on `_board`, which doesn't exist before `onConstructor` has run.
   */
  private readonly _rankings = new PeriodData<Reply>({
    // The ranking starts over when the quiz closes, and when it opens.
    period: () => new QuizProgress().seasonEnd ?? GameMgr.Inst.getNextJudgeOpenTime(),
    fetch: answered =>
      NetMgr.Inst.sendMsg(CSMkRankListNetVO.creat(), this, text => {
        const reply = readReply(text);
        // A reply with an error code counts as an answer without data. If the text can't be read,
        // `answered` isn't called at all.
        if (reply) answered(reply.error === 0 ? reply : undefined);
      }),
    none: {},
    show: () => this._showRankings(),
  });
  private _board!: RankBoard<Contestant, fui_judgeRankItem>;

  override onConstructor(): void {
    this.contentPane = fui_winJudgeRank.createInstance();
    this._board = this.use(
      new RankBoard<Contestant, fui_judgeRankItem>(this.contentPane, quizPrizes(), showScore),
    );
    this.use(new WhileOpen(this))
      .request(this._rankings.request)
      // The backend might have counted the player's last game only after this window has opened.
      .on(EventDef.Game_Judge_ServerMessageChange, () => this._rankings.request.send());
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    // Draw what is known now, without waiting for the request that goes out while the window is
    // open.
    this._showRankings();
  }

  private _showRankings(): void {
    // Undefined while nothing is known yet. Then both periods get no entries, and the own rows
    // show "…" instead of a score.
    const reply = this._rankings.latest;
    this._showRanking('current', reply && rankingOf(reply.list, reply.rankData));
    this._showRanking('last', reply && rankingOf(reply.lastList, reply.rankDataLast));
  }

  private _showRanking(period: Period, ranking?: Ranking): void {
    this._board.setEntries(period, ranking?.entries);
    // The board returns the player's own row, which is then filled with the same function as the
    // rows of the list.
    const row = this._board.showOwnRank(period, ranking?.own.usort);
    if (ranking) showScore(row, ranking.own);
    else showUnknownScore(row);
  }
}
