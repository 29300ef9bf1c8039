import {
  type BoxItem,
  type InstalledApps,
  qj_common,
  qj_common_def_event,
} from '../../../../../com/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../../def/EnumRedBagChangeType.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { type fui_playothergamerender, fui_winplayothergame } from '../../../fui/game.ts';
import WinShareBonusDetails from '../../dividends/WinShareBonusDetails.ts';
import { closeWithInterstitial } from '../../shared/closeWithInterstitial.ts';
import { Sweep } from '../../shared/Sweep.ts';
import WindowBase from '../../WindowBase.ts';
import { AppDownload, type AppReports, AppState, idsOf, percentOf } from './AppDownload.ts';

const REPORT_IDS: AppReports = {
  source: 2,
  click: ReportDef.OUT_GAME_CLICK,
  begin: ReportDef.OUT_GAME_CLICK_DOWN,
  jump: ReportDef.OUT_GAME_CLICK_JUMP,
  failure: ReportDef.OUT_GAME_DOWNLOAD_FAIL,
  success: ReportDef.OUT_GAME_DOWNLOAD_SUC,
};
const [REPORT_DOWNLOADED, REPORT_OPENED] = ['1', '2'];
const BAR_TWEEN_DURATION_MS = 60;

/** Lists other games to try. Each downloaded game brings a red packet. */
export default class WinPlayOtherGame extends WindowBase {
  declare contentPane: fui_winplayothergame;
  private readonly _download = new AppDownload(REPORT_IDS, arrived => this._onDownload(arrived));
  private _games: BoxItem[] = [];
  /** Also true if the list couldn't be loaded. */
  private _isListLoaded = false;
  private _installed: InstalledApps = {};

  override onConstructor(): void {
    const pane = fui_winplayothergame.createInstance();
    this.contentPane = pane;
    pane.list.itemRenderer = (index, row) => this._showGame(row, this._games[index]);
    for (const face of [pane.shareLight, pane.packetLight])
      this.use(new Sweep(face, { file: LoadDef.SK_liuguang, restMs: 2000 }));
    const loaded = (games: BoxItem[] = []) => {
      this._isListLoaded = true;
      this._setGames(games);
    };
    qj_common.tovik.getSuggestList().then(loaded, () => loaded());
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_back.onClick(() => closeWithInterstitial(this));
    pane.btn_ShareRed.onClick(showDividends);
    pane.btn_toGetRedBag.onClick(takeTrialPacketOrToast);
    qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, this, this._checkInstalledUnlessDownloading);
  }

  override show(): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_OutGame_Open);
    this._setGames(this._games);
  }

  private _setGames(games: BoxItem[]): void {
    this._games = games;
    this._showGames();
    void this._checkInstalled();
  }

  private _checkInstalledUnlessDownloading(): void {
    if (!this._download.isRunning) void this._checkInstalled();
  }

  private async _checkInstalled(): Promise<void> {
    const installed = await qj_common.platform.checkAppInstall(idsOf(this._games)).catch(() => undefined);
    if (!installed) return;
    const place = ({ appid = '' }: BoxItem) => Number(Boolean(installed[appid]));
    this._installed = installed;
    this._games = [...this._games].sort((a, b) => place(a) - place(b));
    this._showGames();
  }

  private _onDownload(arrived?: BoxItem): void {
    if (arrived?.appid) this._installed = { ...this._installed, [arrived.appid]: true };
    this._showGames();
  }

  private _showGames(): void {
    this.contentPane.list.numItems = this._games.length;
    this.contentPane.empty.visible = this._isListLoaded && this._games.length === 0;
  }

  private _showGame(row: fui_playothergamerender, game: BoxItem): void {
    const state = this._download.stateOf(game, this._installed);
    const fraction = state === AppState.downloading ? this._download.fraction : 0;
    const report = (what: string) =>
      qj_common.tovik.reportEvent(ReportDef.EVENT_OutGame_ClickDownGame, what, String(game.id));
    row.txt_name.text = game.title;
    row.txt_tips.text = game.description;
    row.gload_head.png_icon.url = game.icon;
    row.c1.selectedIndex = state;
    row.prog_text.text = percentOf(fraction);
    row.prog1.max = 1;
    if (fraction) row.prog1.tweenValue(fraction, BAR_TWEEN_DURATION_MS);
    else row.prog1.value = 0;
    row.btn_download.setClick(() => {
      if (this._download.start(game)) report(REPORT_DOWNLOADED);
    });
    row.btn_go.setClick(() => {
      this._download.open(game);
      report(REPORT_OPENED);
    });
  }
}

function showDividends(): void {
  qj_common.tovik.reportEvent(ReportDef.EVENT_OutGame_ClickShareRed);
  ViewMgr.Inst.showWindow(WinShareBonusDetails);
}

function takeTrialPacketOrToast(): void {
  const missing = GameDef.DownLoad_ByGetRedBag_OtherGameCount - GameDataMgr.Inst.downloadGameCount;
  if (missing <= 0) {
    GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.OtherGame);
    GameDataMgr.Inst.consumeDownloadGameCount();
    return;
  }
  qj_common.platform.showToast(`再试玩${missing}个游戏，可领取现金红包`);
  qj_common.tovik.reportEvent(ReportDef.EVENT_OutGame_ClickGetRedBag, 'false');
}
