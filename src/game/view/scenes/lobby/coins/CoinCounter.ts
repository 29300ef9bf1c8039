import { MathUtils } from '../../../../../com/index.ts';
import { Ease, type Point, timers, tweens } from '../../../../../engine/index.ts';
import { uiRoot } from '../../../../../ui/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { TOP_LEVEL } from '../../../../def/topLevel.ts';
import { CoinBurst } from '../../../component/CoinBurst.ts';
import type { fui_lobbyscene, fui_MyCoinComp } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const ROLL_MS = 600;
/** If no coins have flown to the counter this long after a gain, it shows the new number anyway. */
const MAX_FLIGHT_MS = 3000;

/** Shows the player's coins and the price of the next level. A gain is added when its coins have flown to the counter. */
export class CoinCounter implements LobbyPart {
  readonly burst: CoinBurst;
  private readonly _view: fui_MyCoinComp;
  private _coins = 0;
  private _shown = 0;

  constructor(lobby: fui_lobbyscene) {
    this._view = lobby.myCoinComp;
    // Coins fly in this container, so that the level-up animation covers them.
    this.burst = new CoinBurst(lobby.flyRedBagContainter, this._view.png_money, () => this._onCoinsArrive());
    addPermanentListener([EventDef.GAME_COINCHANGE], this._onCoinsChange, this);
    addPermanentListener([EventDef.GAME_LEVELUP], this.refresh, this);
    addPermanentListener([EventDef.FLY_MONEY_INLOBBY], this._flyCoins, this);
  }

  refresh(): void {
    const next = ConfigMgr.Inst.GetLevelConfigByLevel(GameMgr.Inst.level + 1);
    if (next) this._view.t_nextCoin.text = MathUtils.changeCompanyNumber(next.gold_lv);
    // On the top level, the price is for an attempt that fails.
    this._view.priceLead.text = GameMgr.Inst.level < TOP_LEVEL ? '升级需' : '渡劫需';
    tweens.clearAll(this);
    this._coins = GameDataMgr.Inst.Coin;
    this.shown = this._coins;
  }

  get shown(): number {
    return this._shown;
  }

  set shown(coins: number) {
    this._shown = coins;
    this._view.t_MyCoin.text = MathUtils.changeCompanyNumber(Math.floor(coins));
  }

  private _onCoinsChange(): void {
    const isGain = GameDataMgr.Inst.Coin > this._coins;
    this._coins = GameDataMgr.Inst.Coin;
    if (isGain) timers.once(MAX_FLIGHT_MS, this._rollOnceWindowsClose, this);
    else this.refresh();
  }

  /** Runs if no coins have flown to the counter after a gain. Shows the new number of coins once all windows are closed. */
  private _rollOnceWindowsClose(): void {
    if (uiRoot.windows.length) timers.once(MAX_FLIGHT_MS, this._rollOnceWindowsClose, this);
    else this._roll();
  }

  private _roll(): void {
    timers.clear(this._rollOnceWindowsClose, this);
    tweens.clearAll(this);
    tweens.to<'shown'>(this, { shown: this._coins }, ROLL_MS, { ease: Ease.quadOut });
  }

  private _onCoinsArrive(): void {
    this._roll();
    this._view.swell.play();
    this._view.shine.play();
  }

  private _flyCoins(picture: string, from: Point | null, count?: number, spread?: number): void {
    this.burst.play(from, count, spread, picture);
  }
}
