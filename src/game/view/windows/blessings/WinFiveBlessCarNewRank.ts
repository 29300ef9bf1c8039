import { type Collector, ownPlace, requestRanking } from '../../../control/game/blessings/ranking.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { RepeatedRequest } from '../../../control/game/shared/RepeatedRequest.ts';
import { ReplyOrder } from '../../../control/game/shared/ReplyOrder.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { type fui_fiveblesscaritem, fui_winfiveblesscarnewrank } from '../../fui/game.ts';
import { type Period, RankBoard } from '../shared/RankBoard.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { blessingPrizes } from './blessingPrizes.ts';

/** Ranks players by how many gods (full sets of the five blessings) they have. One page shows this period, one the last. */
export default class WinFiveBlessCarNewRank extends WindowBase {
  declare contentPane: fui_winfiveblesscarnewrank;
  private _board!: RankBoard<Collector, fui_fiveblesscaritem>;
  private readonly _rankings: Record<Period, Collector[]> = { current: [], last: [] };
  private readonly _currentRequest = this._rankingRequest('current');
  private readonly _lastRequest = this._rankingRequest('last');

  override onConstructor(): void {
    this.contentPane = fui_winfiveblesscarnewrank.createInstance();
    this._board = this.use(
      new RankBoard(this.contentPane, blessingPrizes(), (row: fui_fiveblesscaritem, { gods }: Collector) => {
        row.redcarnum.text = gods;
      }),
    );
    this.use(new WhileOpen(this))
      .request(this._currentRequest)
      .request(this._lastRequest)
      .on(EventDef.GAME_OVER_INIT_ACTIVE, this._requestRankings)
      .on(EventDef.Game_FiveBlessCar_Change, () => this._currentRequest.send());
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  private _rankingRequest(period: Period): RepeatedRequest {
    const replyOrder = new ReplyOrder();
    return new RepeatedRequest(answered => {
      const isUpToDate = replyOrder.ask();
      const show = () => {
        answered();
        this._showRanking(period);
      };
      const received = (ranking = this._rankings[period]) => {
        if (isUpToDate()) this._rankings[period] = ranking;
        show();
      };
      // The backend can refuse the ranking of a period in which nobody played. A refusal counts as an answer, so don't repeat
      // the request. The ranking then stays as it was, which is empty at first.
      requestRanking(period, received, isLost => isLost || show());
    });
  }

  private _requestRankings(): void {
    this._currentRequest.send();
    this._lastRequest.send();
  }

  private _showRanking(period: Period): void {
    const { fiveBlessCar, lastFiveBlessCar } = GameMgr.Inst.data;
    const ranking = this._rankings[period];
    this._board.setEntries(period, ranking);
    const own = this._board.showOwnRank(period, ownPlace(ranking));
    own.redcarnum.text = period === 'current' ? fiveBlessCar : lastFiveBlessCar;
  }
}
