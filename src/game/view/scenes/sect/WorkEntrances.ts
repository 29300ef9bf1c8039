import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { WorkType } from '../../../def/WorkType.ts';
import { Effect } from '../../component/Effect.ts';
import type { fui_btn_felling, fui_SectScene } from '../../fui/game.ts';
import WinWork from '../../windows/companions/WinWork.ts';
import { WhileOpen } from '../../windows/shared/WhileOpen.ts';
import { PartHolder } from '../../windows/WindowBase.ts';

/** The three places on the lake where companions work. A sign appears when a place is idle or its work is done. */
export class WorkEntrances extends PartHolder {
  private readonly _buttons = new Map<WorkType, fui_btn_felling>();

  constructor(hall: fui_SectScene) {
    super();
    // Update every second, because work can also end while the scene is open.
    this.use(new WhileOpen(this))
      .on(EventDef.Game_WifeWorkTips, this._updateTips)
      .every(1000, this._updateTips);
    this._add(WorkType.patroling, hall.btn_patroling, LoadDef.SK_patroling, 1);
    this._add(WorkType.felling, hall.btn_felling, LoadDef.SK_felling, 1);
    this._add(WorkType.fishing, hall.btn_fishing, LoadDef.SK_fishing, 1 / 1.3);
  }

  override onShow(): void {
    super.onShow();
    this._updateTips();
  }

  /** `footing` is the y at which the animation stands, as a share of the container's height. */
  private _add(kind: WorkType, button: fui_btn_felling, file: string, footing: number): void {
    this._buttons.set(kind, button);
    new Effect(button.effectContainer, file, { anchor: [0.5, footing], placeholder: button.workIcon }).loop();
    button.onClick(() => ViewMgr.Inst.showWindow(WinWork, kind));
  }

  private _updateTips(): void {
    const companions = WifeMgr.Inst;
    for (const [kind, { tips }] of this._buttons) {
      if (companions.isWorkDone(kind)) tips.selectedPage = 'harvest';
      else tips.selectedPage = companions.checkWorkShowTips(kind) ? 'idle' : 'hidden';
    }
  }
}
