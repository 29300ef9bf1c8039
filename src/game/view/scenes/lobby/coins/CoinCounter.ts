import { MathUtils } from '../../../../../com/index.ts';
import type { Point } from '../../../../../engine/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { listen } from '../../../../control/event/listen.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { CoinBurst } from '../../../component/CoinBurst.ts';
import type { fui_lobbyscene, fui_MyCoinComp } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** The player's coins beside the price of the next level, and the coins that fly into it. */
export class CoinCounter implements LobbyPart {
  readonly burst: CoinBurst;
  private readonly _view: fui_MyCoinComp;

  constructor(lobby: fui_lobbyscene) {
    this._view = lobby.myCoinComp;
    this.burst = new CoinBurst(lobby, this._view.png_money, () => this._receive());
    listen([EventDef.GAME_COINCHANGE, EventDef.GAME_LEVELUP], this.refresh, this);
    listen([EventDef.FLY_MONEY_INLOBBY], this._gather, this);
  }

  refresh(): void {
    const { t_MyCoin, t_nextCoin } = this._view;
    const next = ConfigMgr.Inst.GetLevelConfigByLevel(GameMgr.Inst.level + 1);
    t_MyCoin.text = MathUtils.changeCompanyNumber(GameDataMgr.Inst.Coin);
    if (next) t_nextCoin.text = MathUtils.changeCompanyNumber(next.gold_lv);
  }

  private _receive(): void {
    this._view.swell.play();
    this._view.shine.play();
  }

  private _gather(picture: string, from: Point | null, count?: number, spread?: number): void {
    this.burst.play(from, count, spread, picture);
  }
}
