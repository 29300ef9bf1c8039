/*
 * Connects a window to `MoreTries`, which gets the lasso game's state, the report id for the video
 * and the action for `confirm`. The window itself only builds its pane and passes each request on.
 */
import { CattleRules } from '../../control/game/CattleRules.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { fui_winToVideoPlayCattle } from '../fui/game.ts';
import { MoreTries, type TryRequest } from '../windows/arcade/MoreTries.ts';
import WinHasGetCount from '../windows/arcade/WinHasGetCount.ts';
import WindowBase from '../windows/WindowBase.ts';

/** Offers one more throw, for a video or for money. */
export default class WinToVideoPlayCattle extends WindowBase<TryRequest> {
  /**
   * `declare` only narrows the type. A plain field could reset what the base class has stored
   * here.
   */
  declare contentPane: fui_winToVideoPlayCattle;
  private _tries!: MoreTries;

  override onConstructor(): void {
    this.contentPane = fui_winToVideoPlayCattle.createInstance();
    this._tries = this.use(
      new MoreTries(this, this.contentPane, {
        game: CattleRules.Inst.game,
        videoReportId: ReportDef.EVENT_CATTLE_VIDEO2,
        confirm: () => ViewMgr.Inst.showWindow(WinHasGetCount, { showType: ExtraRedType.Cattle }),
      }),
    );
  }

  /**
   * The request is presented after the base class has shown the window, and may be undefined.
   */
  override show(request?: TryRequest): void {
    super.show();
    this._tries.present(request);
  }
}
