import { MathUtils, qj_common } from '../../../../../com/index.ts';
import { tweens } from '../../../../../engine/index.ts';
import { isTreasureBoxAvailable } from '../../../../control/game/shared/treasureBox.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import WinGetBox from '../../../windows/pastimes/WinGetBox.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { Drop } from './Drop.ts';

const REPORT_VALUE_FROM_LOBBY = '2';
/** Durations of the three parts of the path: drifting in, crossing the middle slowly, and hurrying out. */
const LEGS_MS = [6000, 12_000, 2000];
const MAX_BEND_PX_FROM_MIDDLE = 200;
const [MARGIN_AT_ENDS, MARGIN_BETWEEN] = [100, 300];

/** A treasure box that drifts across the lobby. A tap opens the window where the player can open the box. */
export class TreasureBox implements LobbyPart {
  private readonly _drop: Drop;

  constructor(private readonly _lobby: fui_lobbyscene) {
    this._drop = new Drop(_lobby.btn_box, {
      pauseSeconds: [60, 120],
      isOffered: isTreasureBoxAvailable,
      fly: () => this._drift(),
    });
    onTap(_lobby.btn_box, () => this._open());
  }

  tick(): void {
    this._drop.tick();
  }

  private _drift(): void {
    const { width, height, btn_box: box } = this._lobby;
    const at = (x: number, edge: number) => ({ x, y: MathUtils.randomBetween_Int(edge, height - edge) });
    const aside = () => MathUtils.randomBetween_Int(0, MAX_BEND_PX_FROM_MIDDLE);
    const path = [
      at(-box.width, MARGIN_AT_ENDS),
      at(width / 2 - MAX_BEND_PX_FROM_MIDDLE + aside(), MARGIN_BETWEEN),
      at(width / 2 + aside(), MARGIN_BETWEEN),
      at(width + box.width, MARGIN_AT_ENDS),
    ];
    if (Math.random() < 0.5) path.reverse();
    const moveOn = (leg: number) => {
      if (leg < LEGS_MS.length) tweens.to(box, path[leg + 1], LEGS_MS[leg], { done: () => moveOn(leg + 1) });
      else this._drop.endVisit();
    };
    box.setXY(path[0].x, path[0].y);
    moveOn(0);
  }

  private _open(): void {
    this._drop.endVisit();
    qj_common.tovik.reportEvent(ReportDef.EVENT_WinBox_Open, REPORT_VALUE_FROM_LOBBY);
    ViewMgr.Inst.showWindow(WinGetBox);
  }
}
