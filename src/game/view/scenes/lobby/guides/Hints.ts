import type { Transition, UIObject } from '../../../../../ui/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { TOP_LEVEL } from '../../../../def/topLevel.ts';
import { Effect } from '../../../component/Effect.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { BowlHint } from './BowlHint.ts';
import { IdleHint } from './IdleHint.ts';

const FREE_COINS_HINT_FROM_LEVEL = 5;
/** After this many shakes, the player knows the button and doesn't need a hint. */
const SHAKES_TO_LEARN = 3;

const hasPacket = () => GameDataMgr.Inst.getRedBagCache().length > 0;
const hasWithdrawn = () => GameMgr.Inst.data.currency.RedBaged > 0;

/** Shows pictures of a finger that point at the lobby's useful buttons. Only one finger is visible at a time. */
export class Hints implements LobbyPart {
  private readonly _redraw = () => this.refresh();
  readonly bowl = new BowlHint(this._redraw);
  private readonly _packet = new IdleHint(hasPacket, this._redraw);
  private readonly _freeCoins = new IdleHint(() => this._hasFreeCoins(), this._redraw);
  private readonly _glow: Effect;
  /** The pointing fingers, the most useful first. Only the first finger whose `isDue` returns true is shown. */
  private readonly _fingers: [finger: UIObject, isDue: () => boolean][] = [];

  constructor(private readonly _lobby: fui_lobbyscene) {
    const { btn_LevelUp, timeCoinComp, btn_getRedBag, GetCoinComp, btn_shake } = _lobby;
    const options = { dx: 95, dy: 46, scaleX: 1.55, scaleY: 1.5 };
    this._glow = new Effect(btn_LevelUp.effectContainer, LoadDef.Sk_guangxiao2, options);
    // On the top level, each attempt to rise further fails and costs coins. So don't point at the button there.
    const mayLevelUp = () => GameMgr.Inst.level < TOP_LEVEL && GameMgr.Inst.CanLevelUpByCoin();
    // Before the first withdrawal, always point at waiting packets. Later, do so only if the player is idle and can't level up.
    const isPacketDue = () => (hasWithdrawn() ? this._packet.isDue && !mayLevelUp() : hasPacket());
    this._add(btn_getRedBag, btn_getRedBag.finderComp, isPacketDue);
    this._add(btn_LevelUp, btn_LevelUp.hand, mayLevelUp);
    this._add(timeCoinComp, timeCoinComp.finderComp, () => this.bowl.isDue);
    this._add(GetCoinComp, GetCoinComp.finderComp, () => this._freeCoins.isDue);
    this._add(btn_shake, btn_shake.hand, () => GameDataMgr.Inst.getAllShakeCount() < SHAKES_TO_LEARN);
    addPermanentListener(
      [EventDef.GAME_COINCHANGE, EventDef.GAME_LEVELUP, EventDef.REDBAG_CACHECHANGE],
      this.refresh,
      this,
    );
  }

  refresh(): void {
    const { touchmaskByUpCar, guide_redbag } = this._lobby;
    const isBusy = GameMgr.Inst.isGuide || touchmaskByUpCar.visible || guide_redbag.visible;
    const due = isBusy
      ? undefined
      : this._fingers.find(([finger, isDue]) => finger.parent!.visible && isDue());
    for (const [finger] of this._fingers) finger.visible = finger === due?.[0];
    if (this._lobby.btn_LevelUp.hand.visible) this._glow.loop();
    else this._glow.hide();
  }

  /** Runs when the guide has ended. */
  resume(): void {
    this.bowl.showIfWorthIt();
    this.refresh();
  }

  tick(): void {
    this._packet.tick();
    this._freeCoins.tick();
    this.refresh();
  }

  private _add(
    control: { clickEffectContainer: UIObject },
    finger: UIObject & { t0: Transition },
    isDue: () => boolean,
  ): void {
    ViewMgr.Inst.playClickCircleAni(finger, finger.t0, control.clickEffectContainer);
    this._fingers.push([finger, isDue]);
  }

  private _hasFreeCoins(): boolean {
    return (
      GameMgr.Inst.level >= FREE_COINS_HINT_FROM_LEVEL &&
      GameDataMgr.Inst.getDailyFreeMoneyCount() < GameDef.ClickRewardMax_ByBtnGetCoin &&
      this._lobby.GetCoinComp.btn_GetCoin.c1.selectedPage === 'ready'
    );
  }
}
