/*
 * Leaves the whole offer to `MoreTries`: the constructor gives it the game, the video's report id
 * and the window to open on confirmation, and each `show` passes on the caller's request.
 */
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { fui_winTurtleToGetCount } from '../fui/game.ts';
import { MoreTries, type TryRequest } from '../windows/arcade/MoreTries.ts';
import WindowBase from '../windows/WindowBase.ts';
import WinTurtleHasGetCount from './WinTurtleHasGetCount.ts';

/** Offers one more try of turtle tower, for a video or for money. */
export default class WinTurtleToGetCount extends WindowBase<TryRequest> {
  declare contentPane: fui_winTurtleToGetCount;
  private _tries!: MoreTries;

  override onConstructor(): void {
    this.contentPane = fui_winTurtleToGetCount.createInstance();
    this._tries = this.use(
      new MoreTries(this, this.contentPane, {
        game: TurtleMgr.Inst.game,
        videoReportId: ReportDef.EVENT_TURTLE_ADDCOUNT_VIDEO,
        confirm: () => ViewMgr.Inst.showWindow(WinTurtleHasGetCount),
      }),
    );
  }

  override show(request?: TryRequest): void {
    super.show();
    // `super.show()` has already run the parts' `onShow`, so `MoreTries` hears of the opening
    // before it gets the request.
    this._tries.present(request);
  }
}
