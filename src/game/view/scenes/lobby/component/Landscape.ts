import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { Scenery } from '../../../component/Scenery.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';

/** Landscapes in which the seat and the bowl stand on water. */
const WATERS = ['bg001', 'bg005', 'bg006', 'bg009', 'bg012', 'bg013'];

/** The picture of the player's stage of ascension. */
export class Landscape {
  private readonly _scenery: Scenery;

  constructor(private readonly _view: fui_lobbyscene) {
    this._scenery = new Scenery(_view.comp_bg);
    this.show();
  }

  show(): void {
    const tables = ConfigMgr.Inst;
    // A record may come from a version that has more stages.
    const { skin } = tables.GetSceneBgConfigById(GameDataMgr.Inst.BgLevel) ?? tables.GetSceneBgConfigById(1)!;
    this._view.ground.selectedPage = WATERS.includes(skin) ? 'water' : 'dry';
    this._scenery.show(skin);
  }
}
