import type { BoxItem } from '../../../../../com/index.ts';
import type { fui_gameInfo, fui_gameItem } from '../../../fui/game.ts';
import { LobbyScene } from '../../../scenes/lobby/LobbyScene.ts';
import { type AppDownload, AppState, percentOf } from './AppDownload.ts';

/** An endless carousel of promoted apps. Shows the title of the app in front, and a dot for each app. */
export class AppCarousel {
  /**
   * `WinExcitationGame` sets this to the lobby's own array and changes that array in place, so that the lobby sees the same
   * apps.
   */
  apps: BoxItem[] = [];

  constructor(
    private readonly _view: fui_gameInfo,
    private readonly _download: AppDownload,
  ) {
    _view.list_game.itemRenderer = (index, card) => this._showCard(card, this.apps[index]);
    _view.list_game.on('scrollEnd', this._showTitleAndDots, this);
    _view.list_index.itemRenderer = (index, dot) => {
      dot.c1.selectedPage = index === _view.list_game.firstIndexInView ? 'front' : 'other';
    };
  }

  refresh(): void {
    this._view.list_game.numItems = this.apps.length;
    this._view.empty.visible = this.apps.length === 0;
    this._showTitleAndDots();
  }

  scrollToApp(appid: string): void {
    const index = this.apps.findIndex(app => app.appid === appid);
    this._view.list_game.scrollToView(Math.max(0, index), false, true);
    this._showTitleAndDots();
  }

  advance(): void {
    this._view.list_game.scrollItems(1, true);
  }

  private _showTitleAndDots(): void {
    this._view.txt_title.text = this.apps[this._view.list_game.firstIndexInView]?.title;
    this._view.list_index.numItems = this.apps.length;
  }

  private _showCard(card: fui_gameItem, app?: BoxItem): void {
    if (!app) return;
    const state = this._download.stateOf(app, LobbyScene.installGameList);
    const fraction = state === AppState.downloading ? this._download.fraction : 0;
    card.game_pic.game_pic.url = app.banner;
    card.loader_icon.url = app.icon;
    card.txt_desc.text = app.description;
    card.c1.selectedIndex = state;
    card.down_progress.max = 1;
    card.down_progress.value = fraction;
    card.down_prog.text = percentOf(fraction);
    card.btn_down.setClick(() => this._download.start(app));
    card.btn_go.setClick(() => this._download.open(app));
  }
}
