import { askForRanking, type Collector, ownPlace } from '../../../control/game/blessings/ranking.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { Notice } from '../../component/Notice.ts';
import { type fui_fiveblesscaritem, fui_winfiveblesscarnewrank } from '../../fui/game.ts';
import { type Period, RankBoard } from '../shared/RankBoard.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { blessingPrizes } from './blessingPrizes.ts';

/** Who has made the most gods, in this period and in the last. */
export default class WinFiveBlessCarNewRank extends WindowBase {
  declare contentPane: fui_winfiveblesscarnewrank;
  private _board!: RankBoard<Collector, fui_fiveblesscaritem>;
  private readonly _rankings: Record<Period, Collector[]> = { current: [], last: [] };

  override onConstructor(): void {
    this.contentPane = fui_winfiveblesscarnewrank.createInstance();
    this._board = this.use(
      new RankBoard(this.contentPane, blessingPrizes(), (row, { gods }: Collector) => {
        row.redcarnum.text = gods;
      }),
    );
    this.use(new WhileOpen(this))
      .on(EventDef.GAME_OVER_INIT_ACTIVE, this._ask)
      .on(EventDef.GAME_AWAKE, this._ask);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    this._ask();
  }

  private _ask(): void {
    const show =
      (period: Period) =>
      (ranking = this._rankings[period]) =>
        this._showRanking(period, ranking);
    askForRanking('current', show('current'), () => Notice.show('网络异常，请稍后再试'));
    askForRanking('last', show('last'));
  }

  private _showRanking(period: Period, ranking: Collector[]): void {
    const { fiveBlessCar, lastFiveBlessCar } = GameMgr.Inst.data;
    this._rankings[period] = ranking;
    this._board.setEntries(period, ranking);
    const own = this._board.showOwn(period, ownPlace(ranking));
    own.redcarnum.text = period === 'current' ? fiveBlessCar : lastFiveBlessCar;
  }
}
