import { MathUtils, qj_common } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { dividendPercent } from '../../../control/game/dividends/DividendChance.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import type { WindowClass } from '../../../control/screens.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { builtInPortraitPath } from '../../../utils/builtInPortraitPath.ts';
import { onTap } from '../../component/taps.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winShareBonusDetails } from '../../fui/game.ts';
import WinGameStrategy from '../pastimes/WinGameStrategy.ts';
import { closeWithInterstitial } from '../shared/closeWithInterstitial.ts';
import { showHead } from '../shared/players.ts';
import WindowBase from '../WindowBase.ts';
import WinIncomeStatement from './WinIncomeStatement.ts';
import WinShareProgressStatement from './WinShareProgressStatement.ts';

export enum OpenShareBonusDetailsFrom {
  Lobby,
}

const countText = (gods = 0) => MathUtils.changeCompanyNumber(gods);

/** Shows how much players earn as dividends, and the player's own progress toward a share in them. */
export default class WinShareBonusDetails extends WindowBase<{ from: OpenShareBonusDetailsFrom }> {
  declare contentPane: fui_winShareBonusDetails;
  private _from?: OpenShareBonusDetailsFrom;

  override onConstructor(): void {
    this.contentPane = fui_winShareBonusDetails.createInstance();
  }

  override onAllEvent(): void {
    const { btn_back, btn_GameStrategy, btn_statement, btn_progressStatement } = this.contentPane;
    btn_back.onClick(this._close, this);
    onTap(btn_GameStrategy, () =>
      openExplanation(WinGameStrategy, ReportDef.EVENT_ShareBonusDetails_OpenWinGameStrategy),
    );
    onTap(btn_statement, () =>
      openExplanation(WinIncomeStatement, ReportDef.EVENT_ShareBonusDetails_OpenWinIncomeStatement),
    );
    onTap(btn_progressStatement, () => openExplanation(WinShareProgressStatement));
    addPermanentListener([EventDef.REDBAG_UPDATESHAREBAG], this._showReport, this);
    addPermanentListener([EventDef.GAME_UPDATEREDCARPB], this._showProgress, this);
  }

  override show(opening?: { from: OpenShareBonusDetailsFrom }): void {
    super.show();
    this._from = opening?.from;
    this._showReport();
    this._showProgress();
  }

  private _showReport(): void {
    this._showStatistics();
    this._showNewOwners();
  }

  private _showStatistics(): void {
    const pane = this.contentPane;
    const report = GameMgr.Inst.getRedTowerRankData;
    if (!report) return;
    pane.t_yesterday.text = report.YesterdayIncome ? yuanText(report.YesterdayIncome) : '0元';
    pane.t_yesterday2.text = yuanText(report.UnitIncome ?? 0);
    pane.t_total.text = yuanText(report.TotalIncome ?? 0);
    pane.t_todayCarOut.text = countText(report.TodayRedCar);
    pane.t_totalCarCount.text = countText(report.TotalRedCar);
    pane.t_todayWillOut.text = countText(report.TotalNoRedCar);
  }

  private _showProgress(): void {
    const percent = dividendPercent();
    this.contentPane.pb_redcar.value = percent;
    this.contentPane.txt_progress.text = `${percent.toFixed(2)}%`;
  }

  private _showNewOwners(): void {
    const { list_player, empty } = this.contentPane;
    const report = GameMgr.Inst.getRedTowerRankData;
    const owners = report?.todayList ?? [];
    list_player.itemRenderer = (index, row) => {
      const { name, num, icon } = owners[index];
      row.use.selectedPage = 'today';
      row.paper.selectedPage = index % 2 ? 'odd' : 'even';
      row.txt_name.text = name;
      row.txt_lv.text = 'Lv.50';
      row.txt_num.text = `分红神*${num}`;
      showHead(row.gload_head.contain, builtInPortraitPath(icon));
    };
    list_player.numItems = owners.length;
    empty.visible = report?.todayList.length === 0;
  }

  private _close(): void {
    if (this._from === OpenShareBonusDetailsFrom.Lobby) closeWithInterstitial(this);
    else this.hide();
  }
}

function openExplanation(page: WindowClass, report?: number): void {
  ViewMgr.Inst.showWindow(page);
  if (report) qj_common.tovik.reportEvent(report);
}
