import { qj_common } from '../../../../../com/index.ts';
import { loader } from '../../../../../engine/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { LoadMgr } from '../../../../control/LoadMgr.ts';
import { LoadingCompent } from '../../../component/LoadingCompent.ts';
import { Scenery } from '../../../component/Scenery.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';

/** Landscapes where the avatar's seat and the bowl stand on water. */
const WATER_SKINS = ['bg001', 'bg005', 'bg006', 'bg009', 'bg012', 'bg013'];

/** The lobby's background picture. It changes when the player ascends to the next landscape. */
export class Landscape {
  private readonly _scenery: Scenery;
  private _url = '';

  constructor(private readonly _view: fui_lobbyscene) {
    this._scenery = new Scenery(_view.comp_bg);
    if (GameDataMgr.Inst.BgLevel > 1) LoadingCompent.Inst.together();
    this.show();
  }

  /** `revealed` runs when the curtain has opened, even if the new picture is still loading. */
  show(revealed?: () => void): void {
    const tables = ConfigMgr.Inst;
    const stage = GameDataMgr.Inst.BgLevel;
    // A save record from a newer release can name a landscape that this release lacks.
    const { skin } = tables.GetSceneBgConfigById(stage) ?? tables.GetSceneBgConfigById(1)!;
    const former = this._url;
    this._url = LoadMgr.Inst.getBgUrlByName(skin);
    this._view.ground.selectedPage = WATER_SKINS.includes(skin) ? 'water' : 'dry';
    this._scenery.show(skin, () => {
      qj_common.platform.hideLoading();
      // Keep the first landscape in memory, because it replaces landscapes that this release lacks.
      if (former && stage > 2 && this._scenery.isFullyShown) loader.release(former);
      if (stage > 1) LoadingCompent.Inst.disperse(revealed);
    });
  }
}
