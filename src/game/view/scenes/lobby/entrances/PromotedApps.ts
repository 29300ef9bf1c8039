import { type BoxItem, platform, qj_common, qj_common_def_event } from '../../../../../com/index.ts';
import { clock } from '../../../../../engine/index.ts';
import { tovik } from '../../../../../libs/other/tovik/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_btn_excitation } from '../../../fui/game.ts';
import WinExcitationGame from '../../../windows/social/otherGames/WinExcitationGame.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { LobbyScene } from '../LobbyScene.ts';

const FIRST_RETRY_MS = 2000;
const MAX_RETRY_MS = 300_000;

/** Shows our other apps in turn: those that aren't installed on the phone or, if all are installed, all of them. */
export class PromotedApps implements LobbyPart {
  private _apps: BoxItem[] = [];
  /** The window `WinExcitationGame` gets these two arrays, and updates them when apps have been installed. */
  private _lists?: { installedList: BoxItem[]; noInstallList: BoxItem[] };
  private _next = 0;
  private _pkgName = '';

  constructor(private readonly _view: fui_btn_excitation) {
    if (!qj_common.platform.offersOtherApps) return;
    onTap(_view, () => this._open());
    addPermanentListener([EventDef.GAME_LEVELUP], this.refresh, this);
    qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, this, this._checkInstalled);
    void this._loadApps();
  }

  refresh(): void {
    const isOpen = !platform.noMoney && GameMgr.Inst.level >= GameDef.WinExcitationOpenLV;
    this._view.visible = isOpen && this._lists !== undefined;
  }

  private async _loadApps(pauseMs = FIRST_RETRY_MS): Promise<void> {
    const apps = await tovik.Ad.getExcitationList().catch(() => undefined);
    if (!apps) {
      clock.setTimeout(() => this._loadApps(Math.min(2 * pauseMs, MAX_RETRY_MS)), pauseMs);
      return;
    }
    this._apps = apps;
    void this._checkInstalled();
  }

  private async _checkInstalled(): Promise<void> {
    if (this._apps.length === 0) return;
    const answer = await qj_common.platform
      .checkAppInstall(this._apps.flatMap(app => app.appid ?? []))
      .catch(() => undefined);
    if (answer !== undefined) LobbyScene.installGameList = answer ?? null;
    const isInstalled = ({ appid = '' }: BoxItem) => LobbyScene.installGameList?.[appid];
    this._lists = {
      installedList: this._apps.filter(isInstalled),
      noInstallList: this._apps.filter(app => !isInstalled(app)),
    };
    this._showNext();
    this.refresh();
  }

  private _showNext(): void {
    const lacking = this._lists?.noInstallList;
    const apps = lacking?.length ? lacking : this._apps;
    const index = this._next < apps.length ? this._next : 0;
    const { title, icon, appid = '' } = apps[index];
    this._view.n1.t_name.text = title;
    this._view.n1.game_icon.url = icon;
    this._pkgName = appid;
    this._next = index + 1;
    this._view.t0.play(() => this._showNext());
  }

  private _open(): void {
    if (!this._lists) return;
    const isNoInstall = this._lists.noInstallList.length > 0;
    ViewMgr.Inst.showWindow(WinExcitationGame, { ...this._lists, isNoInstall, pkgName: this._pkgName });
  }
}
