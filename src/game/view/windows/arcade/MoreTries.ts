import { qj_common } from '../../../../com/index.ts';
import type { TextField, UIObject } from '../../../../ui/index.ts';
import type { CashGame } from '../../../control/game/arcade/CashGame.ts';
import { Offer, STEP_NUMBERS } from '../../../control/game/videos/Offer.ts';
import { Notice } from '../../component/Notice.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import { Attention, type VideoButton } from '../shared/Attention.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import WinLoading from '../tips/WinLoading.ts';
import { PartHolder } from '../WindowBase.ts';

interface MoreTriesPane {
  btn_close: UIObject;
  btn_VideoGet: UIObject & VideoButton;
  btn_dealCount: UIObject;
  t_dealRemainCount: TextField;
  extraRed: fui_extraRed;
}

export interface TryRequest {
  /** Called when the window closes. `granted` is true if the player has got one more game for watching a video. */
  callBack?(granted: boolean): void;
  videoReportId?: number;
  /** Says in the video's reports from where this window was opened. */
  from?: number;
}

interface MoreTriesTerms {
  game: CashGame;
  /** Used when the request has no `videoReportId` of its own. */
  videoReportId: number;
  /** Opens the window that says that the player has got a new try. */
  confirm(): void;
}

/**
 * Offers one more try at pinball or another cash game, for a video or for money. While a video or a purchase is under way, no
 * button reacts.
 */
export class MoreTries extends PartHolder {
  private readonly _offer = this.use(new Offer());
  private _request: TryRequest = {};
  private _isRefreshingTries = false;

  constructor(
    private readonly _window: { hide(): void; readonly isHide: boolean },
    private readonly _pane: MoreTriesPane,
    private readonly _terms: MoreTriesTerms,
  ) {
    super();
    this.use(new Attention(_pane.btn_VideoGet));
    this.use(new ExtraPacketBar(_pane.extraRed, _terms.game.extraPacket));
    _pane.btn_VideoGet.onClick(this._onVideoGet, this);
    _pane.btn_dealCount.onClick(this._onDealCount, this);
    _pane.btn_close.onClick(this._decline, this);
  }

  present(request: TryRequest = {}): void {
    const { state } = this._terms.game;
    this._request = request;
    this._pane.t_dealRemainCount.text = `红包兑换：剩余${state.ExchangeTimes}次`;
    this._offer.autoplayVideoWhenDue(() => this._onVideoGet());
  }

  private get _isBusy(): boolean {
    return this._offer.isVideoUnderWay || this._terms.game.purchase.isReplyAwaited || this._isRefreshingTries;
  }

  private _onVideoGet(): void {
    if (this._isBusy) return;
    const { game, confirm } = this._terms;
    const { tries } = game;
    const { videoReportId, from } = this._request;
    const id = videoReportId || this._terms.videoReportId;
    this._offer.playVideo({
      id,
      end: { parma: game.terms.video.parma },
      report: step => qj_common.tovik.reportEvent(id, STEP_NUMBERS[step], from?.toString()),
      accepted: () => {
        game.countDailyVideo();
        if (this._window.isHide) this._grantLateVideoTry();
        else
          this._refreshThenClose(true, tries, () => {
            game.checkGetExtraCash();
            confirm();
          });
      },
    });
  }

  /**
   * Runs if the backend counts the video after the window has closed. Shows a toast and not a window, because a game could be
   * running.
   */
  private _grantLateVideoTry(): void {
    const { game } = this._terms;
    Notice.show('视频奖励已到账，次数+1');
    game.grantTry(game.tries);
  }

  private _onDealCount(): void {
    if (this._isBusy) return;
    const { game, confirm } = this._terms;
    const { tries } = game;
    game.purchase.buy(() => this._refreshThenClose(false, tries, confirm));
    WinLoading.instance.showWhile(() => this._isBusy);
  }

  private _refreshThenClose(granted: boolean, triesBefore: number, confirm: () => void): void {
    const { game } = this._terms;
    const close = () => {
      this._isRefreshingTries = false;
      this._close(granted);
      confirm();
      game.grantTry(triesBefore);
    };
    this._isRefreshingTries = true;
    game.refresh(close, close);
  }

  private _decline(): void {
    if (!this._isBusy) this._close(false);
  }

  private _close(granted: boolean): void {
    this._window.hide();
    this._request.callBack?.(granted);
  }
}
