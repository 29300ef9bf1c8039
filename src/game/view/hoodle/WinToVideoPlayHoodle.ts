/*
 * Sets up the window that offers another pinball try and leaves the work to `MoreTries`. The
 * constructor hook gives that part the game, the report id for the video and a confirmation
 * window, and each `show` passes it the current request.
 */
import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { fui_winToVideoPlayHoodle } from '../fui/game.ts';
import { MoreTries, type TryRequest } from '../windows/arcade/MoreTries.ts';
import WinHasGetCount from '../windows/arcade/WinHasGetCount.ts';
import WindowBase from '../windows/WindowBase.ts';

/** Offers one more shot. The player can watch a video for it, or pay with money. */
export default class WinToVideoPlayHoodle extends WindowBase<TryRequest> {
  declare contentPane: fui_winToVideoPlayHoodle;
  private _tries!: MoreTries;

  override onConstructor(): void {
    this.contentPane = fui_winToVideoPlayHoodle.createInstance();
    this._tries = this.use(
      new MoreTries(this, this.contentPane, {
        game: HoodleMgr.Inst.game,
        videoReportId: ReportDef.EVENT_HOODLE_VIDEO,
        confirm: () => ViewMgr.Inst.showWindow(WinHasGetCount),
      }),
    );
  }

  override show(request?: TryRequest): void {
    super.show();
    // The part is created once but presented on each `show`, because the request can differ
    // between openings.
    this._tries.present(request);
  }
}
