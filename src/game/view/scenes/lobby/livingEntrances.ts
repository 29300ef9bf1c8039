import type { UIObject } from '../../../../ui/index.ts';
import { TimeBindType, TimeMgr } from '../../../control/TimeMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect, type EffectLook } from '../../component/Effect.ts';
import type { fui_lobbyscene } from '../../fui/game.ts';

interface Entrance extends UIObject {
  effectContainer: UIObject;
  png_icon?: UIObject;
}

const BRISK = { rate: 1.2 };

function iconOf(entrance: Entrance, url: string, look?: EffectLook): Effect {
  return new Effect(entrance.effectContainer, url, { still: entrance.png_icon, ...look });
}

/** For icons that rest until they are told to move. */
function stir(icon: Effect, gesture: string, everyMs: number): void {
  TimeMgr.Inst.addNativeTimer(everyMs, TimeBindType.Loop, () => icon.play(gesture), icon);
}

/** Puts skeletons in the place of the entrances' still pictures. */
export function animateEntrances(view: fui_lobbyscene): void {
  iconOf(view.btn_mission, LoadDef.Sk_mission, { still: view.btn_mission.n26 }).loop();
  iconOf(view.btn_moreGame, LoadDef.Sk_moregame, { still: view.btn_moreGame.n27 }).loop();
  iconOf(view.btn_sect, LoadDef.SK_zongmen, BRISK).loop();
  iconOf(view.btn_spinTable, LoadDef.SK_zhuan, BRISK).loop();
  iconOf(view.btn_judge, LoadDef.SK_zhenjiahouwang).loop();
  iconOf(view.btn_allServerAward, LoadDef.SK_baiyuanxianjin).loop();
  iconOf(view.btn_bless, LoadDef.SK_fivebless, { dx: -5, dy: 18 }).loop();
  stir(iconOf(view.btn_shake, LoadDef.Sk_yaoyiyao, BRISK), 'yao', 3500);
  stir(iconOf(view.btn_outGame, LoadDef.Sk_hongbao, { scaleX: 0.7 }), 'dong', 4000);
  stir(iconOf(view.btn_randomRedBag, LoadDef.SK_dailinghongbao), 'move', 4000);
  stir(iconOf(view.btn_newCashEnter, LoadDef.SK_lingzi), 'move', 3600);
}
