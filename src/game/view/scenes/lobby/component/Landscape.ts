import { type Skeleton, timers, tweens } from '../../../../../engine/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { LoadMgr } from '../../../../control/LoadMgr.ts';
import type { BgEffectPlacement } from '../../../../def/backgroundEffects.ts';
import { AniMgr } from '../../../../utils/AniMgr.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** Landscapes in which the seat and the bowl stand on water. */
const WATERS = ['bg001', 'bg005', 'bg006', 'bg009', 'bg012', 'bg013'];
const EFFECTS_AFTER_MS = 500;

/** The picture of the player's stage of ascension, and what moves in it. */
export class Landscape implements LobbyPart {
  private _skin = '';
  private _effects: Skeleton[] = [];

  constructor(private readonly _view: fui_lobbyscene) {
    _view.comp_bg.loader.on('loaded', () => timers.once(EFFECTS_AFTER_MS, this._showEffects, this));
  }

  refresh(): void {
    const tables = ConfigMgr.Inst;
    // A record may come from a version that has more stages.
    const { skin } = tables.GetSceneBgConfigById(GameDataMgr.Inst.BgLevel) ?? tables.GetSceneBgConfigById(1)!;
    if (skin === this._skin) return;
    this._skin = skin;
    for (const effect of this._effects.splice(0)) effect.destroy();
    this._view.ground.selectedPage = WATERS.includes(skin) ? 'water' : 'dry';
    this._view.comp_bg.loader.url = LoadMgr.Inst.getBgUrlByName(skin);
  }

  private _showEffects(): void {
    this._effects = (ConfigMgr.Inst.GetBgEffPosByLvKey(this._skin) ?? []).map(this._place, this);
  }

  private _place(placement: BgEffectPlacement): Skeleton {
    const { name, comm, x, y, scale = 1, scaleX, bPlay } = placement;
    const url = AniMgr.urlSubPkg(name, comm ? 'bgcommon' : this._skin);
    const effect = AniMgr.createAni(x, y, url, this._view.comp_bg.displayObject, true);
    if (scaleX === undefined) effect.scale.set(scale);
    else effect.scaleX = scaleX;
    if (bPlay) travel(effect, placement);
    return effect;
  }
}

/** Crosses the picture again and again, until the effect is destroyed. */
function travel(effect: Skeleton, placement: BgEffectPlacement): void {
  const { x, y, endX = x, endY = y, dur = 0 } = placement;
  effect.position.set(x, y);
  tweens.to(effect, { x: endX, y: endY }, dur, { done: () => travel(effect, placement) });
}
