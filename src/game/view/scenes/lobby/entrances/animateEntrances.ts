import { timers } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { Effect, type EffectOptions } from '../../../component/Effect.ts';
import type { fui_BtnSpinTable, fui_lobbyscene } from '../../../fui/game.ts';

interface Entrance extends UIObject {
  effectContainer: UIObject;
  png_icon: UIObject;
}

const FASTER = { rate: 1.2 };

function createIcon(entrance: Entrance, url: string, options?: EffectOptions): Effect {
  return new Effect(entrance.effectContainer, url, { placeholder: entrance.png_icon, ...options });
}

/** Plays an animation on a lobby button at regular intervals. Doesn't load the animation while the button is hidden. */
function playEvery(
  entrance: Entrance,
  url: string,
  gesture: string,
  everyMs: number,
  options?: EffectOptions,
): void {
  const icon = createIcon(entrance, url, options);
  const move = () => {
    if (entrance.shown) icon.play(gesture);
  };
  timers.loop(everyMs, move, icon);
}

/** Replaces the icons of lobby buttons with animations, and adds rings of light behind some of them. */
export function animateEntrances(view: fui_lobbyscene): void {
  const drawer = view.moreGameComp;
  const { btn_mission, btn_moreGame } = view;
  new Effect(btn_mission.effectContainer, LoadDef.Sk_mission, { placeholder: btn_mission.n26 }).loop();
  new Effect(btn_moreGame.effectContainer, LoadDef.Sk_moregame, { placeholder: btn_moreGame.n27 }).loop();
  createIcon(view.btn_sect, LoadDef.SK_zongmen, FASTER).loop();
  createIcon(view.btn_judge, LoadDef.SK_zhenjiahouwang).loop();
  createIcon(view.btn_allServerAward, LoadDef.SK_baiyuanxianjin).loop();
  new Effect(view.btn_allServerAward.effectContainer1, LoadDef.SK_kaijiangle).loop();
  createIcon(view.btn_bless, LoadDef.SK_fivebless, { dx: -5, dy: 18 }).loop();
  createIcon(view.btn_timeLimitGetCash, LoadDef.SK_tixianicon).loop();
  createIcon(drawer.btn_friendredbag, LoadDef.Sk_yaoqinghongbao, FASTER).loop();
  createIcon(drawer.btn_haggle, LoadDef.Sk_haggle, { anchor: [0.5, 1], scaleX: 0.5 }).loop();
  new Effect(drawer.btn_redBagRain.effectContainer, LoadDef.Sk_hongbaoyu, FASTER).loop();

  playEvery(view.btn_shake, LoadDef.Sk_yaoyiyao, 'yao', 3500, FASTER);
  playEvery(view.btn_outGame, LoadDef.Sk_hongbao, 'dong', 4000, { scaleX: 0.7 });
  playEvery(view.btn_randomRedBag, LoadDef.SK_dailinghongbao, 'move', 4000);
  playEvery(view.btn_newCashEnter, LoadDef.SK_lingzi, 'move', 3600);
  playEvery(drawer.btnRank, LoadDef.SK_jiangbei, 'move', 3700, { anchor: [0.5, 1], dy: -30, ...FASTER });
  playEvery(drawer.btnSign, LoadDef.SK_qiandao, 'newAnimation', 3500, { dx: 2, dy: -5 });
  playEvery(drawer.btn_winPhone, LoadDef.SK_yingshouji, 'newAnimation', 3500, { dy: 28 });

  turnWheel(view.btn_spinTable);
  for (const container of [
    view.btn_timeLimitGetCash.effectContainerBg,
    drawer.btn_friendredbag.effectContainer,
    view.btn_newPlayerWelfare.effectContainer,
    btn_mission.effectContainer2,
    drawer.btn_haggle.effectAniContainer,
    view.btn_gameCity.effectContainer2,
  ])
    new Effect(container, LoadDef.SK_guangquan, { rate: 0.5 }).loop();
}

/** Lets the wheel's icon turn while the player has spins left. */
function turnWheel(entrance: fui_BtnSpinTable): void {
  const wheel = new Effect(entrance.effectContainer, LoadDef.SK_zhuan, {
    placeholder: entrance.png_icon,
    ...FASTER,
  });
  const follow = () => {
    const hasSpins = GameDataMgr.Inst.getSpinTableCount() < GameDef.SpinTable_MaxCount;
    entrance.state.selectedPage = hasSpins ? 'turning' : 'spent';
    if (hasSpins) wheel.loop();
    else wheel.node.stop();
  };
  addPermanentListener([EventDef.GAME_SPINTABLECOUNTCHANGE], follow, wheel);
  follow();
}
