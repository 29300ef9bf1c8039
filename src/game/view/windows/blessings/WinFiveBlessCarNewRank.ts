/*
 * Keeps two rankings side by side and redraws a page whenever its reply arrives. Opening the
 * window draws what is already known, while requests fetch newer figures. The player's own number
 * of gods comes from the local game data, and only their place is worked out from the ranking.
 */
import { type Collector, ownPlace, rankingOfPeriod } from '../../../control/game/blessings/ranking.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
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
  private readonly _rankings = {
    current: rankingOfPeriod('current', () => this._showRanking('current')),
    last: rankingOfPeriod('last', () => this._showRanking('last')),
  };

  override onConstructor(): void {
    this.contentPane = fui_winfiveblesscarnewrank.createInstance();
    this._board = this.use(
      new RankBoard(this.contentPane, blessingPrizes(), (row: fui_fiveblesscaritem, { gods }: Collector) => {
        row.redcarnum.text = gods;
      }),
    );
    const { current, last } = this._rankings;
    this.use(new WhileOpen(this))
      .request(current.request)
      .request(last.request)
      .on(EventDef.GAME_OVER_INIT_ACTIVE, this._showAndRequestRankings)
      .on(EventDef.Game_FiveBlessCar_Change, () => current.request.send());
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    this._showRankings();
  }

  private _showAndRequestRankings(): void {
    // Draws first, so that the player's own counts are up to date before the replies arrive.
    this._showRankings();
    for (const { request } of Object.values(this._rankings)) request.send();
  }

  private _showRankings(): void {
    this._showRanking('current');
    this._showRanking('last');
  }

  private _showRanking(period: Period): void {
    const { fiveBlessCar, lastFiveBlessCar } = GameMgr.Inst.data;
    const ranking = this._rankings[period].latest;
    this._board.setEntries(period, ranking);
    // Before the first reply `ranking` is undefined, and so is the place passed on. An empty
    // ranking is still looked up, so the board can tell "not known yet" from a ranking without the
    // player.
    const own = this._board.showOwnRank(period, ranking && ownPlace(ranking));
    // Set after `showOwnRank`, which returns the row to fill in.
    own.redcarnum.text = period === 'current' ? fiveBlessCar : lastFiveBlessCar;
  }
}
