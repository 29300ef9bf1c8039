import { timers } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { listen } from '../../../../control/event/listen.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { Effect, type EffectLook } from '../../../component/Effect.ts';
import type { fui_BtnSpinTable, fui_lobbyscene } from '../../../fui/game.ts';

interface Entrance extends UIObject {
  effectContainer: UIObject;
  png_icon?: UIObject;
}

const BRISK = { rate: 1.2 };

function iconOf(entrance: Entrance, url: string, look?: EffectLook): Effect {
  return new Effect(entrance.effectContainer, url, { still: entrance.png_icon, ...look });
}

/** For icons that rest until they are told to move. One that is not on screen fetches no file. */
function stir(entrance: Entrance, url: string, gesture: string, everyMs: number, look?: EffectLook): void {
  const icon = iconOf(entrance, url, look);
  const move = () => {
    if (entrance.shown) icon.play(gesture);
  };
  timers.loop(everyMs, move, icon);
}

/** Puts skeletons in the place of the entrances' still pictures, and rings of light behind some. */
export function animateEntrances(view: fui_lobbyscene): void {
  const drawer = view.moreGameComp;
  iconOf(view.btn_mission, LoadDef.Sk_mission, { still: view.btn_mission.n26 }).loop();
  iconOf(view.btn_moreGame, LoadDef.Sk_moregame, { still: view.btn_moreGame.n27 }).loop();
  iconOf(view.btn_sect, LoadDef.SK_zongmen, BRISK).loop();
  iconOf(view.btn_judge, LoadDef.SK_zhenjiahouwang).loop();
  iconOf(view.btn_allServerAward, LoadDef.SK_baiyuanxianjin).loop();
  new Effect(view.btn_allServerAward.effectContainer1, LoadDef.SK_kaijiangle).loop();
  iconOf(view.btn_bless, LoadDef.SK_fivebless, { dx: -5, dy: 18 }).loop();
  iconOf(view.btn_timeLimitGetCash, LoadDef.SK_tixianicon).loop();
  iconOf(drawer.btn_friendredbag, LoadDef.Sk_yaoqinghongbao, BRISK).loop();
  iconOf(drawer.btn_haggle, LoadDef.Sk_haggle, { anchor: [0.5, 1], scaleX: 0.5 }).loop();
  new Effect(drawer.btn_redBagRain.effectContainer, LoadDef.Sk_hongbaoyu, BRISK).loop();

  stir(view.btn_shake, LoadDef.Sk_yaoyiyao, 'yao', 3500, BRISK);
  stir(view.btn_outGame, LoadDef.Sk_hongbao, 'dong', 4000, { scaleX: 0.7 });
  stir(view.btn_randomRedBag, LoadDef.SK_dailinghongbao, 'move', 4000);
  stir(view.btn_newCashEnter, LoadDef.SK_lingzi, 'move', 3600);
  stir(drawer.btnRank, LoadDef.SK_jiangbei, 'move', 3700, { anchor: [0.5, 1], dy: -30, ...BRISK });
  stir(drawer.btnSign, LoadDef.SK_qiandao, 'newAnimation', 3500, { dx: 2, dy: -5 });
  stir(drawer.btn_winPhone, LoadDef.SK_yingshouji, 'newAnimation', 3500, { dy: 28 });

  turnWheel(view.btn_spinTable);
  for (const container of [
    view.btn_timeLimitGetCash.effectContainerBg,
    drawer.btn_friendredbag.effectContainer,
    view.btn_newPlayerWelfare.effectContainer,
    view.btn_mission.effectContainer2,
    drawer.btn_haggle.effectAniContainer,
    view.btn_gameCity.effectContainer2,
  ])
    new Effect(container, LoadDef.SK_guangquan, { rate: 0.5 }).loop();
}

/** The wheel turns as long as the day has spins left. */
function turnWheel(entrance: fui_BtnSpinTable): void {
  const wheel = new Effect(entrance.effectContainer, LoadDef.SK_zhuan, {
    still: entrance.png_icon,
    ...BRISK,
  });
  const follow = () => {
    const hasSpins = GameDataMgr.Inst.getSpinTableCount() < GameDef.SpinTable_MaxCount;
    entrance.state.selectedPage = hasSpins ? 'turning' : 'spent';
    if (hasSpins) wheel.loop();
    else wheel.node.stop();
  };
  listen([EventDef.GAME_SPINTABLECOUNTCHANGE], follow, wheel);
  follow();
}
