import { EngineUtility, MathUtils } from '../../../com/index.ts';
import { ConfigDef } from '../../def/ConfigDef.ts';
import type { CattleRewardRow } from '../../model/confvo/miniGameRows.ts';
import type { CashPrize } from '../../model/datavo/entries.ts';
import { CSCattleNetVO } from '../../model/netvo/miniGames.ts';
import { Notice } from '../../view/component/Notice.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { CashGame } from './arcade/CashGame.ts';
import { CASH_CATTLE_CELLID, CATTLE_AMOUNT_PER_TURN, CattleAwardId, EAwards } from './arcade/cattleAwards.ts';
import type { MiniGameServerMessage } from './arcade/MiniGameServerMessage.ts';
import { CATTLE } from './arcade/terms.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { LevelMgr } from './LevelMgr.ts';
import { store } from './save/access.ts';

export enum CattleRequest {
  refresh,
  throw,
  cashResult,
}

export interface CattleAward {
  awardType: EAwards;
  /** Coins or yuan. */
  awardValue: number;
}

const STAGE = 0;
const CASH_CATTLE_YUAN = 1;
const CHANCE_WHEN_TAPPED = 0.9;
const CHANCE_WHEN_LEFT_ALONE = 0.5;

/** The herd of each turn, the outcome of a throw, its award and the multiplier. */
export class CattleRules {
  private static _inst: CattleRules | undefined;

  static get Inst(): CattleRules {
    CattleRules._inst ??= new CattleRules();
    return CattleRules._inst;
  }

  readonly game = new CashGame(CATTLE, () => {
    this._isHerdKnown = true;
  });
  /** The turn's cattle, in the order in which they come. */
  gameCattles: CattleRewardRow[] = [];
  /** The multiplier of the turn that carries one. */
  mulpPro = 0;

  /** The backend has told of the herd that follows the last throw. */
  private _isHerdKnown = false;
  private _plays = 0;
  private _playsPerMultiplier = 2;
  private _outcome = { ClickSuccess: false, NoClickSuccess: false };

  get severMessage(): MiniGameServerMessage {
    return this.game.state;
  }

  sendUpdateServerMsg(type = CattleRequest.refresh, isClick = 0): void {
    this.game.update(CSCattleNetVO.creat(type, isClick));
  }

  /** Rolls a turn as soon as the backend has told how many cash cattle it holds. */
  getCattleDataByServer(rolled: () => void): void {
    this.game.refresh(() => {
      this.gameCattles = rollTurn(this.severMessage.CattleNum);
      rolled();
    });
  }

  /** Of the cattle that carries the multiplier, which only coins are paid by; -1 in a turn without one. */
  getMulpIndex(): number {
    if (!this._isMultiplierDue) return -1;
    const paysCoins = (row: CattleRewardRow) => row.AwardType === EAwards.GameCoin;
    const index = this.gameCattles.findIndex(row => paysCoins(row) && Math.random() < row.MultipleWeight);
    return index >= 0 ? index : this.gameCattles.findLastIndex(paysCoins);
  }

  /** The play that reaches the threshold rolls a multiplier for the next turn; that turn's play starts the count anew. */
  addPlayCount(): void {
    const stage = ConfigMgr.Inst.GetVOByNameAndID(ConfigDef.CattleStage, STAGE, 'Stages');
    if (!stage) return;
    if (this._isMultiplierDue) {
      this._plays = 0;
      this._playsPerMultiplier = MathUtils.randomBetween_Int(...stage.NumsOfMultiple);
    } else this._plays++;
    if (this._isMultiplierDue) this.mulpPro = MathUtils.weightByArray(stage.MultipleProbability);
  }

  /** Decides both outcomes of a throw, since it is known only afterwards whether the player has pulled. */
  getCattleIsWin(cellId: number): void {
    this._outcome =
      cellId === CASH_CATTLE_CELLID
        ? { ClickSuccess: this._winsCash(true), NoClickSuccess: this._winsCash(false) }
        : {
            ClickSuccess: Math.random() < CHANCE_WHEN_TAPPED,
            NoClickSuccess: Math.random() < CHANCE_WHEN_LEFT_ALONE,
          };
  }

  getIsSuccess(hasTapped: boolean): boolean {
    return hasTapped ? this._outcome.ClickSuccess : this._outcome.NoClickSuccess;
  }

  getGameAward(id: number, isMulp: boolean): CattleAward {
    switch (id) {
      case CattleAwardId.coins: {
        const coins = Math.floor(LevelMgr.Inst.config.gold_click * MathUtils.randomBetween(0.8, 1));
        return {
          awardType: EAwards.GameCoin,
          awardValue: isMulp && this._isMultiplierDue ? coins * this.mulpPro : coins,
        };
      }
      case CattleAwardId.redBag:
        return { awardType: EAwards.RedBag, awardValue: GameDataMgr.Inst.getCommonRedbagValue() };
      case CattleAwardId.cash:
        return { awardType: EAwards.Cash, awardValue: this.severMessage.CattleRewardValue / 100 };
      default:
        return { awardType: EAwards.Cash, awardValue: 0 };
    }
  }

  /** The last catch must be heard of, and the next herd known: the cash of the oxen that stand ready may be gone. */
  prepareThrow(ready: () => void, unanswered: () => void): void {
    const onHeard = () => (this._isHerdKnown ? ready() : this.game.refresh(ready, unanswered));
    this.reportCatch(onHeard, unanswered);
  }

  /** Spends a try. Nobody waits for the answer, so it may be unknown for a while whether the backend has taken it. */
  throwAt(ox: number): void {
    const { game } = this;
    this._isHerdKnown = false;
    game.openTry = { ox, ...game.triesBefore };
    game.update(CSCattleNetVO.creat(CattleRequest.throw), () => {
      if (game.openTry) game.openTry = { ox };
    });
  }

  /** From here on the player is owed its yuan. */
  catchCashCattle(hasTapped: boolean): void {
    const { game } = this;
    const { before, videos, exchanges } = game.openTry ?? {};
    game.prizes.win({ yuan: CASH_CATTLE_YUAN, pull: Number(hasTapped), before, videos, exchanges });
    game.openTry = undefined;
    this.reportCatch();
  }

  /** A cash cattle is paid in the same packet as the game's extra money. One that was put off is offered again. */
  offerCashCattle(): void {
    const { pot, prizes } = this.game;
    const paid = (yuan: number) => {
      // Beneath the window that tells of this one.
      this.offerCashCattle();
      pot.announce(yuan);
    };
    const unanswered = () => Notice.show('网络异常，下次进入可再领取');
    if (prizes.next) pot.offerPrize(() => this.reportCatch(() => prizes.draw(paid), unanswered));
  }

  /** Of a throw that the end of the app has cut off. Nobody has pulled, so a cash cattle pays coins. */
  takeCutOffAward(): CattleAward | undefined {
    const { openTry } = this.game;
    this.game.openTry = undefined;
    const id = openTry?.ox === CattleAwardId.redBag ? CattleAwardId.redBag : CattleAwardId.coins;
    return openTry && this.getGameAward(id, false);
  }

  /** The backend pays for no catch that it hasn't heard of, and after another throw it hears of none. */
  reportCatch(heard?: () => void, unanswered?: () => void): void {
    const { game } = this;
    const prize = game.prizes.all.find(({ pull }) => pull !== undefined);
    if (!prize) {
      heard?.();
      return;
    }
    if (prize.before !== undefined) {
      this._reportThrowOf(prize, () => this.reportCatch(heard, unanswered), unanswered);
      return;
    }
    const onHeard = () => {
      prize.pull = undefined;
      store();
      heard?.();
    };
    // It is refused when it was heard before.
    const failed = (isLost: boolean) => (isLost ? unanswered?.() : onHeard());
    game.update(CSCattleNetVO.creat(CattleRequest.cashResult, prize.pull), onHeard, failed);
  }

  /**
   * The backend takes no catch whose throw it doesn't know. After midnight its tries may hide whether it does, but a herd
   * that wouldn't win this cash again shows that the one of that throw is gone.
   */
  private _reportThrowOf(prize: CashPrize, known: () => void, unanswered?: () => void): void {
    const { game } = this;
    const onKnown = () => {
      prize.before = undefined;
      known();
    };
    game.refresh(() => {
      if (game.hasTaken(prize) || !this._winsCash(prize.pull === 1)) onKnown();
      else game.update(CSCattleNetVO.creat(CattleRequest.throw), onKnown, unanswered);
    }, unanswered);
  }

  /** Of the herd that the backend has told of last. */
  private _winsCash(hasTapped: boolean): boolean {
    return this.severMessage.CattleLastResult === (hasTapped ? 1 : 2);
  }

  private get _isMultiplierDue(): boolean {
    return this._plays >= this._playsPerMultiplier;
  }
}

/** The first row of an award. */
export function cattleEntry(id: number): CattleRewardRow {
  const row = ConfigMgr.Inst.GetVOByNameAndID(ConfigDef.CattleReward, id, 'ID');
  EngineUtility.assert(Boolean(row), `牛配置表未读取到 id为：${id}`);
  return row!;
}

/** The last place never holds a cash cattle, so that the multiplier always has a carrier. */
function rollTurn(cashCattle: number): CattleRewardRow[] {
  const rows =
    ConfigMgr.Inst.GetConfigByName(ConfigDef.CattleReward)?.filter(row => row.Stages === STAGE) ?? [];
  const places = Array.from({ length: CATTLE_AMOUNT_PER_TURN }, (_, place) => place);
  const open = places.slice(0, -1);
  const cashPlaces = MathUtils.getRDListFromList(open, Math.max(0, cashCattle)) ?? open;
  const pick = () => rows[MathUtils.GetRandomIndexByWeight(rows.map(row => row.Weight))] ?? [];
  return places.flatMap(place =>
    cashPlaces.includes(place) ? cattleEntry(CattleAwardId.cashCattle) : pick(),
  );
}
