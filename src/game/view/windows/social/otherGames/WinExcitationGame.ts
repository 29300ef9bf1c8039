import { type BoxItem, qj_common, qj_common_def_event } from '../../../../../com/index.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { fui_winExcitationGame } from '../../../fui/game.ts';
import { LobbyScene } from '../../../scenes/lobby/LobbyScene.ts';
import { WhileOpen } from '../../shared/WhileOpen.ts';
import WindowBase from '../../WindowBase.ts';
import { AppCarousel } from './AppCarousel.ts';
import { AppDownload, type AppReports, idsOf } from './AppDownload.ts';

export enum InstallType {
  Install,
  NoInstall,
}

interface PromotedLists {
  noInstallList?: BoxItem[];
  installedList?: BoxItem[];
  isNoInstall: boolean;
  /** The id of the app that the lobby's button shows. */
  pkgName: string;
}

const REPORT_IDS: AppReports = {
  source: 1,
  click: ReportDef.OUT_GAME_CLICK_EXCITED,
  begin: ReportDef.OUT_GAME_CLICK_DOWN_EXCITED,
  jump: ReportDef.OUT_GAME_CLICK_JUMP_EXCITED,
  failure: ReportDef.OUT_GAME_DOWNLOAD_FAIL_EXCITED,
  success: ReportDef.OUT_GAME_DOWNLOAD_SUC_EXCITED,
};
const NEXT_CARD_EVERY_MS = 5000;

/** Promoted apps in two carousels: one with apps to install, one with installed apps. */
export default class WinExcitationGame extends WindowBase<PromotedLists> {
  declare contentPane: fui_winExcitationGame;
  private readonly _download = new AppDownload(REPORT_IDS, () => this._notInstalled.refresh());
  private _notInstalled!: AppCarousel;
  private _installed!: AppCarousel;
  /** All promoted apps. `_checkInstalled` divides them between the two carousels. */
  private _allApps?: BoxItem[];

  override onConstructor(): void {
    this.contentPane = fui_winExcitationGame.createInstance();
    this._notInstalled = new AppCarousel(this.contentPane.noInstall, this._download);
    this._installed = new AppCarousel(this.contentPane.install, this._download);
    this._turnTo(InstallType.NoInstall);
    this.use(new WhileOpen(this)).every(NEXT_CARD_EVERY_MS, this._showNextCards);
  }

  override onAllEvent(): void {
    const { btn_close, pageBtn } = this.contentPane;
    btn_close.onClick(this.hide, this);
    pageBtn.installBtn.onClick(() => this._turnTo(InstallType.Install));
    pageBtn.noInstallBtn.onClick(() => this._turnTo(InstallType.NoInstall));
    qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, this, this._checkInstalledOnReturn);
  }

  override show(lists?: PromotedLists): void {
    super.show();
    if (lists) this._setLists(lists);
    if (!this._allApps) return;
    void this._checkInstalled();
    qj_common.rule_banner.show({});
  }

  private _setLists({ noInstallList, installedList, isNoInstall, pkgName }: PromotedLists): void {
    if (!noInstallList || !installedList || !pkgName) return;
    this._notInstalled.apps = noInstallList;
    this._installed.apps = installedList;
    this._allApps ??= [...noInstallList, ...installedList];
    this._notInstalled.refresh();
    this._installed.refresh();
    this._turnTo(isNoInstall ? InstallType.NoInstall : InstallType.Install);
    (isNoInstall ? this._notInstalled : this._installed).scrollToApp(pkgName);
  }

  private _turnTo(page: InstallType): void {
    const { c1, pageBtn } = this.contentPane;
    c1.selectedIndex = page;
    pageBtn.installBtn.c1.selectedIndex = Number(page === InstallType.Install);
    pageBtn.noInstallBtn.c1.selectedIndex = Number(page === InstallType.NoInstall);
  }

  private _showNextCards(): void {
    this._notInstalled.advance();
    this._installed.advance();
  }

  private _checkInstalledOnReturn(): void {
    if (!this.isHide && !this._download.isRunning) void this._checkInstalled();
  }

  private async _checkInstalled(): Promise<void> {
    const apps = this._allApps;
    if (!apps) return;
    const answer = await qj_common.platform.checkAppInstall(idsOf(apps)).catch(() => null);
    LobbyScene.installGameList = answer;
    this._notInstalled.apps.length = 0;
    this._installed.apps.length = 0;
    for (const app of apps) (answer?.[app.appid ?? ''] ? this._installed : this._notInstalled).apps.push(app);
    this._notInstalled.refresh();
    this._installed.refresh();
  }
}
