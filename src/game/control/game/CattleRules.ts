import { EngineUtility, MathUtils } from '../../../com/index.ts';
import { ConfigDef } from '../../def/ConfigDef.ts';
import type { CattleRewardRow } from '../../model/confvo/miniGameRows.ts';
import type { PendingRequest } from '../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../model/netvo/CSBaseNetVO.ts';
import { CSCattleNetVO } from '../../model/netvo/miniGames.ts';
import type { Reply } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { CashGame, isRefusal } from './arcade/CashGame.ts';
import { CASH_CATTLE_CELLID, CATTLE_AMOUNT_PER_TURN, CattleAwardId, EAwards } from './arcade/cattleAwards.ts';
import type { MiniGameServerMessage } from './arcade/MiniGameServerMessage.ts';
import { CATTLE } from './arcade/terms.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { LevelMgr } from './LevelMgr.ts';
import { type OnOutcome, PendingRequests } from './payout/PendingRequests.ts';
import { sendReport } from './payout/requests.ts';

enum CattleRequest {
  refresh,
  throw,
  cashResult,
}

export interface CattleAward {
  awardType: EAwards;
  /** Coins or yuan. */
  awardValue: number;
}

const STAGE_ID = 0;
const CASH_CATTLE_YUAN = 1;
const CATCH_CHANCE_WHEN_TAPPED = 0.9;
const CATCH_CHANCE_WITHOUT_TAP = 0.5;

/** The herd of each turn, the outcome of a throw, its award and the multiplier. */
export class CattleRules {
  private static _inst: CattleRules | undefined;

  static get Inst(): CattleRules {
    CattleRules._inst ??= new CattleRules();
    return CattleRules._inst;
  }

  readonly game = new CashGame(CATTLE, () => {
    this._isNextHerdKnown = true;
  });
  /** The turn's cattle, in the order in which they come. */
  gameCattles: CattleRewardRow[] = [];
  /** The multiplier of the turn that carries one. */
  mulpPro = 0;

  /** The backend has told of the herd that follows the last throw. */
  private _isNextHerdKnown = false;
  /** The backend pays for none that it hasn't heard of, and may hear of none after another throw. */
  private readonly _catchReports = new PendingRequests('catch', {
    send: (ox, onOutcome, lost) =>
      this._ensureThrowReported(ox, () => this._reportCatch(ox, onOutcome, lost), lost),
  });
  private _playsSinceMultiplier = 0;
  private _playsPerMultiplier = 2;
  private _outcome = { ClickSuccess: false, NoClickSuccess: false };

  get severMessage(): MiniGameServerMessage {
    return this.game.state;
  }

  /** Of a cash cattle that got away. */
  reportEscape(hasTapped: boolean): void {
    this._report(createResultRequest(Number(hasTapped)));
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
    const stage = ConfigMgr.Inst.GetVOByNameAndID(ConfigDef.CattleStage, STAGE_ID, 'Stages');
    if (!stage) return;
    if (this._isMultiplierDue) {
      this._playsSinceMultiplier = 0;
      this._playsPerMultiplier = MathUtils.randomBetween_Int(...stage.NumsOfMultiple);
    } else this._playsSinceMultiplier++;
    if (this._isMultiplierDue) this.mulpPro = MathUtils.weightByArray(stage.MultipleProbability);
  }

  /** Decides both outcomes of a throw, since it is known only afterwards whether the player has pulled. */
  getCattleIsWin(cellId: number): void {
    this._outcome =
      cellId === CASH_CATTLE_CELLID
        ? { ClickSuccess: this._winsCash(true), NoClickSuccess: this._winsCash(false) }
        : {
            ClickSuccess: Math.random() < CATCH_CHANCE_WHEN_TAPPED,
            NoClickSuccess: Math.random() < CATCH_CHANCE_WITHOUT_TAP,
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

  /** The next herd must be known: the cash of the oxen that stand ready may be gone. The last catch is told once more. */
  prepareThrow(ready: () => void, unanswered: () => void): void {
    const onTold = () => (this._isNextHerdKnown ? ready() : this.game.fetchState(ready, unanswered));
    this._onceCatchReported(onTold, onTold);
  }

  /** Spends a try. Nobody waits for the answer. Without a state in it, the tries will show whether the backend has taken it. */
  reportThrow(ox: number): void {
    const { game } = this;
    this._isNextHerdKnown = false;
    game.openTry = { ox, ...game.triesBefore };
    const read = (reply: Reply) => {
      if (game.takeReply(reply) && game.openTry) game.openTry = { ox };
    };
    sendReport(CSCattleNetVO.creat(CattleRequest.throw), ignoreOutcome, ignoreOutcome, read);
  }

  /** From here on the player is owed its yuan. */
  catchCashCattle(hasTapped: boolean): void {
    const { game } = this;
    const { before, videos, exchanges } = game.openTry ?? {};
    game.prizes.add({ yuan: CASH_CATTLE_YUAN, isUntold: true });
    game.openTry = undefined;
    this._catchReports.reportInOrder({
      kind: 'catch',
      id: Number(hasTapped),
      yuan: 0,
      before,
      videos,
      exchanges,
    });
  }

  /** A cash cattle is paid in the same packet as the game's extra money. One that was put off is offered again. */
  offerCashCattle(): void {
    const { extraPacket: pot, prizes } = this.game;
    const { next } = prizes;
    const paid = (yuan: number) => {
      // Beneath the window that tells of this one.
      this.offerCashCattle();
      pot.showPaid(yuan);
    };
    const unanswered = () => Notice.show('网络异常，下次进入可再领取');
    const draw = () => this._onceCatchReported(() => prizes.withdraw(paid), unanswered);
    if (next) pot.showPrize(draw, next.refusals !== undefined);
  }

  /** Of a throw that the end of the app has cut off. Nobody has pulled, so a cash cattle pays coins. */
  takeInterruptedThrowAward(): CattleAward | undefined {
    const { openTry } = this.game;
    this.game.openTry = undefined;
    const id = openTry?.ox === CattleAwardId.redBag ? CattleAwardId.redBag : CattleAwardId.coins;
    return openTry && this.getGameAward(id, false);
  }

  /** Tells the last catch again if the backend may not have heard of it. */
  private _onceCatchReported(reported: () => void, unanswered: () => void): void {
    const [openReport] = this._catchReports.pending;
    if (openReport) this._catchReports.check(openReport, isHeard => (isHeard ? reported() : unanswered()));
    else reported();
  }

  private _report(request: CSBaseNetVO, onOutcome: OnOutcome = ignoreOutcome, lost = ignoreOutcome): void {
    sendReport(request, onOutcome, lost, reply => this.game.takeReply(reply));
  }

  /** It is refused when it was heard before. Where that can't be, a refusal says nothing. */
  private _reportCatch({ id }: PendingRequest, onOutcome: OnOutcome, lost: () => void): void {
    const { game } = this;
    const { prizes } = game;
    let isRefused = false;
    const read = (reply: Reply) => {
      game.takeReply(reply);
      isRefused = isRefusal(reply);
    };
    const answered = (isHeard?: boolean) => {
      if (isRefused && prizes.reported.length < prizes.all.length) return onOutcome();
      prizes.markReported();
      onOutcome(isHeard);
    };
    const unanswered = () => {
      prizes.markReported();
      lost();
    };
    sendReport(createResultRequest(id), answered, unanswered, read);
  }

  /**
   * The backend takes no catch whose throw it doesn't know. After midnight its tries may hide whether it does, but a herd
   * that wouldn't win this cash again shows that the one of that throw is gone.
   */
  private _ensureThrowReported(ox: PendingRequest, known: () => void, lost: () => void): void {
    const { game } = this;
    const onKnown = () => {
      ox.before = undefined;
      known();
    };
    const looked = () => {
      const isKnown = game.hasTakenTry(ox) || !this._winsCash(ox.id === 1);
      if (isKnown) onKnown();
      else this._report(CSCattleNetVO.creat(CattleRequest.throw), onKnown, lost);
    };
    if (ox.before === undefined) known();
    else game.refresh(looked, isLost => (isLost ? lost() : onKnown()));
  }

  /** Of the herd that the backend has told of last. */
  private _winsCash(hasTapped: boolean): boolean {
    return this.severMessage.CattleLastResult === (hasTapped ? 1 : 2);
  }

  private get _isMultiplierDue(): boolean {
    return this._playsSinceMultiplier >= this._playsPerMultiplier;
  }
}

const ignoreOutcome = () => {};
const createResultRequest = (isClick: number) => CSCattleNetVO.creat(CattleRequest.cashResult, isClick);

/** The first row of an award. */
export function cattleEntry(id: number): CattleRewardRow {
  const row = ConfigMgr.Inst.GetVOByNameAndID(ConfigDef.CattleReward, id, 'ID');
  EngineUtility.assert(Boolean(row), `牛配置表未读取到 id为：${id}`);
  return row!;
}

/** The last place never holds a cash cattle, so that the multiplier always has a carrier. */
function rollTurn(cashCattle: number): CattleRewardRow[] {
  const rows =
    ConfigMgr.Inst.GetConfigByName(ConfigDef.CattleReward)?.filter(row => row.Stages === STAGE_ID) ?? [];
  const places = Array.from({ length: CATTLE_AMOUNT_PER_TURN }, (_, place) => place);
  const open = places.slice(0, -1);
  const cashPlaces = MathUtils.getRDListFromList(open, Math.max(0, cashCattle)) ?? open;
  const pick = () => rows[MathUtils.GetRandomIndexByWeight(rows.map(row => row.Weight))] ?? [];
  return places.flatMap(place =>
    cashPlaces.includes(place) ? cattleEntry(CattleAwardId.cashCattle) : pick(),
  );
}
