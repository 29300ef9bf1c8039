import type { Controller, TextField, Transition } from '../../../../../ui/index.ts';
import { uiRoot } from '../../../../../ui/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

interface Gate {
  gate: Controller<'open' | 'locked'>;
  t_gate: TextField;
  unlock: Transition;
}

/**
 * Shows a lock on each lobby button whose feature needs a higher level. The unlock animation waits until nothing covers the
 * lobby.
 */
export class Gates implements LobbyPart {
  private readonly _gates: [EnumFunctionOpenID, Gate][];

  constructor(private readonly _lobby: fui_lobbyscene) {
    this._gates = [
      [EnumFunctionOpenID.sect, _lobby.btn_sect],
      [EnumFunctionOpenID.fiveBless, _lobby.btn_bless],
      [EnumFunctionOpenID.judge, _lobby.btn_judge],
      [EnumFunctionOpenID.hoodle, _lobby.btn_gameCity],
      [EnumFunctionOpenID.allServerAward, _lobby.btn_allServerAward],
    ];
  }

  refresh(): void {
    for (const [feature, { gate, t_gate, unlock }] of this._gates) {
      const isOpen = GameMgr.Inst.checkFunctionOpenById(feature);
      const wasLocked = gate.selectedPage === 'locked';
      if (!isOpen) {
        t_gate.text = `${ConfigMgr.Inst.GetFunctionOpenConfigById(feature)?.level}级`;
        gate.selectedPage = 'locked';
      } else if (wasLocked && this._isInSight) {
        gate.selectedPage = 'open';
        unlock.play();
      }
    }
  }

  tick(): void {
    this.refresh();
  }

  private get _isInSight(): boolean {
    return this._lobby.shown && !this._lobby.touchmaskByUpCar.visible && uiRoot.windows.length === 0;
  }
}
