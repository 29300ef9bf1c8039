/*
 * Drives one button with two purposes, ascending and choosing a companion. `refresh` sets its
 * visibility and page from the game state and runs again whenever one of three events reports a
 * change. The tap handler doesn't rely on the page shown; it asks the game state again.
 */
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_lobbybtn_uplevel } from '../../../fui/game.ts';
import { GetWifeScene } from '../../companions/GetWifeScene.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import type { Ascension } from './Ascension.ts';

/**
 * Visible if the player can ascend to the next landscape or pick a companion. If both are possible, a tap starts the ascension.
 */
export class AscensionButton implements LobbyPart {
  constructor(
    private readonly _view: fui_lobbybtn_uplevel,
    ascension: Ascension,
  ) {
    onTap(_view, () => (GameMgr.Inst.UpHourse() ? ascension.play() : ViewMgr.Inst.showScene(GetWifeScene)));
    // These events cover both conditions: companions, landscapes, and levels once their animation
    // is over.
    addPermanentListener(
      [EventDef.WIFE_CHANGE, EventDef.SCENEBGLEVEL_CHANGE, EventDef.GAME_LEVELUPANIOVER],
      this.refresh,
      this,
    );
    _view.breathing.loop();
  }

  refresh(): void {
    const mayAscend = GameMgr.Inst.UpHourse();
    this._view.visible = mayAscend || GameMgr.Inst.getCanGetWifeLevelList().length > 0;
    // The page is set even if the button is hidden. It then says 'companion', which nobody sees.
    this._view.state.selectedPage = mayAscend ? 'ascend' : 'companion';
  }
}
