/*
 * Keeps the coin texts current and animates coins flying into the counter. Events drive both: coin
 * and level changes call `refresh`, and a flight request calls `gather`. A flight passes through
 * `gather`, `_fly` and `_arrive`, linked by timers, and `_flying` holds its pooled coins all the
 * while. `_endFlight` closes a flight, whether it has landed or a new one replaces it.
 */
import { MathUtils } from '../../../../../com/index.ts';
import { type Point, pools, timers, tweens } from '../../../../../engine/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { RewardTween } from '../../../../entity/RewardTween.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const POOL = 'reward';
const USUAL_COUNT = 10;
const BURST_MS = 600;
const FLIGHT_MS = 500;

/** The player's coins beside the price of the next level, and the coins that fly into it. */
export class CoinCounter implements LobbyPart {
  private readonly _flying: RewardTween[] = [];

  constructor(private readonly _lobby: fui_lobbyscene) {
    EventMgr.Inst.AddListener(EventDef.GAME_COINCHANGE, this.refresh, this);
    EventMgr.Inst.AddListener(EventDef.GAME_LEVELUP, this.refresh, this);
    EventMgr.Inst.AddListener(EventDef.FLY_MONEY_INLOBBY, this.gather, this);
  }

  refresh(): void {
    const { t_MyCoin, t_nextCoin } = this._lobby.myCoinComp;
    // The last level has no successor in the table. The price text then keeps its former content.
    const next = ConfigMgr.Inst.GetLevelConfigByLevel(GameMgr.Inst.level + 1);
    t_MyCoin.text = MathUtils.changeCompanyNumber(GameDataMgr.Inst.Coin);
    if (next) t_nextCoin.text = MathUtils.changeCompanyNumber(next.gold_lv);
  }

  /** Pictures burst out of a point of the stage and then fly to the counter. A new flight ends the one before. */
  gather(picture: string, from: Point | null, count: number, spread: number): void {
    const { x, y } = from ?? this._lobby.stageCenter();
    // Must come before the new coins are taken. It also cancels the old timers, which would
    // otherwise send the new coins off too early or remove them in mid-flight.
    this._endFlight();
    // A count of zero or less means the usual ten.
    for (let left = count > 0 ? count : USUAL_COUNT; left > 0; left--) {
      // A pooled coin may carry the picture, range and place of an earlier flight, so all three
      // are set anew.
      const coin = pools.take(POOL, RewardTween);
      coin.setUrl(GameDef.PACKAGENAME + picture);
      coin.setRandomRange(spread);
      coin.position.set(x, y);
      this._flying.push(this._lobby.displayObject.addChild(coin));
    }
    timers.once(BURST_MS, this._fly, this);
  }

  private _fly(): void {
    const { x, y } = this._lobby.myCoinComp.png_money.stageCenter();
    for (const coin of this._flying) {
      // What is left of the burst would pull against the flight.
      tweens.clearAll(coin);
      tweens.to(coin, { x, y }, FLIGHT_MS);
    }
    // Waits as long as the tweens last, so the counter swells once for the whole flight and not
    // for each coin.
    timers.once(FLIGHT_MS, this._arrive, this);
  }

  private _arrive(): void {
    this._endFlight();
    this._lobby.myCoinComp.swell.play();
  }

  private _endFlight(): void {
    timers.clearAll(this);
    // `splice(0)` empties the list as it hands the coins over, so no coin goes back to the pool
    // twice.
    for (const coin of this._flying.splice(0)) {
      coin.removeFromParent();
      pools.give(POOL, coin);
    }
  }
}
