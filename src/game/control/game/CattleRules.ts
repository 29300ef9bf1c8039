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
import { sendReportOnce } from './payout/requests.ts';

enum CattleRequest {
  refresh,
  throw,
  cashResult,
}

export interface CattleAward {
  awardType: EAwards;
  /** A number of coins or an amount in yuan, depending on `awardType`. */
  awardValue: number;
}

const ONLY_STAGE_ID = 0;
const CASH_CATTLE_YUAN = 1;
const CATCH_CHANCE_WHEN_PULLED = 0.9;
const CATCH_CHANCE_WITHOUT_PULL = 0.5;

/**
 * The rules of the cattle lasso: which cattle run by, whether a throw of the lasso catches one, and what the caught ox pays.
 */
export class CattleRules {
  private static _inst: CattleRules | undefined;

  static get Inst(): CattleRules {
    CattleRules._inst ??= new CattleRules();
    return CattleRules._inst;
  }

  readonly game = new CashGame(CATTLE, () => {
    this._isNextHerdKnown = true;
  });
  /** The current herd, in the order in which the cattle run by. */
  gameCattles: CattleRewardRow[] = [];
  /** In some herds, one ox pays this many times its usual coins. */
  mulpPro = 0;

  /** Whether the backend has sent the data for the herd that follows the last throw. */
  private _isNextHerdKnown = false;
  /**
   * Reports each caught ox that pays cash, until the backend confirms the report. The backend pays only for reported catches.
   */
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

  /** `hasTapped`: whether the player has tapped to pull at the rope. */
  reportEscape(hasTapped: boolean): void {
    this._report(createResultRequest(Number(hasTapped)));
  }

  /** Picks the cattle of the next herd. The backend decides how many of them pay cash. */
  getCattleDataByServer(rolled: () => void): void {
    this.game.refresh(() => {
      this.gameCattles = pickHerd(this.severMessage.CattleNum);
      rolled();
    });
  }

  /**
   * Returns the index of the ox whose coins are multiplied, or -1 if this herd has no multiplier. Oxen that pay no coins are
   * never picked.
   */
  getMulpIndex(): number {
    if (!this._herdHasMultiplier) return -1;
    const paysCoins = (row: CattleRewardRow) => row.AwardType === EAwards.GameCoin;
    const index = this.gameCattles.findIndex(row => paysCoins(row) && Math.random() < row.MultipleWeight);
    return index >= 0 ? index : this.gameCattles.findLastIndex(paysCoins);
  }

  /** Counts a throw of the lasso. If the next herd has an ox with multiplied coins, picks the multiplier. */
  addPlayCount(): void {
    const stage = ConfigMgr.Inst.GetVOByNameAndID(ConfigDef.CattleStage, ONLY_STAGE_ID, 'Stages');
    if (!stage) return;
    if (this._herdHasMultiplier) {
      this._playsSinceMultiplier = 0;
      this._playsPerMultiplier = MathUtils.randomBetween_Int(...stage.NumsOfMultiple);
    } else this._playsSinceMultiplier++;
    // The count has changed, so `_herdHasMultiplier` is now about the next herd.
    if (this._herdHasMultiplier) this.mulpPro = MathUtils.weightByArray(stage.MultipleProbability);
  }

  /** Decides at the start of a throw what will happen if the player taps to pull the rope, and what if they don't. */
  getCattleIsWin(cellId: number): void {
    this._outcome =
      cellId === CASH_CATTLE_CELLID
        ? { ClickSuccess: this._backendGrantsCash(true), NoClickSuccess: this._backendGrantsCash(false) }
        : {
            ClickSuccess: Math.random() < CATCH_CHANCE_WHEN_PULLED,
            NoClickSuccess: Math.random() < CATCH_CHANCE_WITHOUT_PULL,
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
          awardValue: isMulp && this._herdHasMultiplier ? coins * this.mulpPro : coins,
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

  /**
   * Call this before each throw of the lasso. Repeats an unconfirmed report of the last catch, and fetches missing data of the
   * next herd.
   */
  syncBeforeThrow(ready: () => void, unanswered: () => void): void {
    const onCatchReported = () => (this._isNextHerdKnown ? ready() : this.game.fetchState(ready, unanswered));
    // Continue even if the backend doesn't confirm the catch, because the report is repeated later.
    this._onceCatchReported(onCatchReported, onCatchReported);
  }

  /** Uses up one of the player's tries, and tells the backend that they throw the lasso. Doesn't wait for the reply. */
  spendTryAndReportThrow(ox: number): void {
    const { game } = this;
    this._isNextHerdKnown = false;
    game.openTry = { ox, ...game.triesBefore };
    const read = (reply: Reply) => {
      if (game.takeReply(reply) && game.openTry) game.openTry = { ox };
    };
    sendReportOnce(CSCattleNetVO.creat(CattleRequest.throw), ignoreOutcome, ignoreOutcome, read);
  }

  /** Saves and reports that the player has caught an ox that pays cash. They now get the cash even if the app closes. */
  saveAndReportCashCatch(hasTapped: boolean): void {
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

  /** If the player has won cash that isn't paid yet, opens a window in which they can withdraw the oldest prize. */
  offerNextCashPrize(): void {
    const { extraPacket, prizes } = this.game;
    const { next } = prizes;
    const paid = (yuan: number) => {
      // Open the window for the next prize first, so that it lies below the window that shows this payment.
      this.offerNextCashPrize();
      extraPacket.showPaid(yuan);
    };
    const unanswered = () => Notice.show('网络异常，下次进入可再领取');
    const draw = () => this._onceCatchReported(() => prizes.withdraw(paid), unanswered);
    if (next) extraPacket.showPacket(draw, next.refusals !== undefined);
  }

  /** Returns the award for a throw of the lasso that was interrupted because the app closed, if there was one. */
  takeInterruptedThrowAward(): CattleAward | undefined {
    const { openTry } = this.game;
    this.game.openTry = undefined;
    // An ox with a red packet still pays it. Any other ox pays coins here, even one that would have paid cash.
    const id = openTry?.ox === CattleAwardId.redBag ? CattleAwardId.redBag : CattleAwardId.coins;
    return openTry && this.getGameAward(id, false);
  }

  /** Runs `reported` when the backend has confirmed the last caught ox. If necessary, repeats the report. */
  private _onceCatchReported(reported: () => void, unanswered: () => void): void {
    const [openReport] = this._catchReports.pending;
    if (openReport) this._catchReports.check(openReport, isHeard => (isHeard ? reported() : unanswered()));
    else reported();
  }

  private _report(request: CSBaseNetVO, onOutcome: OnOutcome = ignoreOutcome, lost = ignoreOutcome): void {
    sendReportOnce(request, onOutcome, lost, reply => this.game.takeReply(reply));
  }

  private _reportCatch({ id }: PendingRequest, onOutcome: OnOutcome, lost: () => void): void {
    const { game } = this;
    const { prizes } = game;
    let isRefused = false;
    const read = (reply: Reply) => {
      game.takeReply(reply);
      isRefused = isRefusal(reply);
    };
    const answered = (isHeard?: boolean) => {
      // A refusal usually means that the backend already knows the catch. If a prize was never reported, the outcome is
      // unknown.
      if (isRefused && prizes.reported.length < prizes.all.length) return onOutcome();
      prizes.markAllReported();
      onOutcome(isHeard);
    };
    const unanswered = () => {
      prizes.markAllReported();
      lost();
    };
    sendReportOnce(createResultRequest(id), answered, unanswered, read);
  }

  /**
   * Makes sure that the backend has counted the lasso throw that caught this ox. If necessary, reports the throw once more,
   * because the backend would refuse the catch without it.
   */
  private _ensureThrowReported(ox: PendingRequest, known: () => void, lost: () => void): void {
    const { game } = this;
    const onKnown = () => {
      ox.before = undefined;
      known();
    };
    const onRefreshed = () => {
      const isKnown = game.hasUsedTry(ox) || !this._backendGrantsCash(ox.id === 1);
      if (isKnown) onKnown();
      else this._report(CSCattleNetVO.creat(CattleRequest.throw), onKnown, lost);
    };
    if (ox.before === undefined) known();
    else game.refresh(onRefreshed, isLost => (isLost ? lost() : onKnown()));
  }

  /**
   * The backend decides how the player can catch an ox that pays cash: 1 means by tapping during the throw, 2 by not tapping.
   */
  private _backendGrantsCash(hasTapped: boolean): boolean {
    return this.severMessage.CattleLastResult === (hasTapped ? 1 : 2);
  }

  private get _herdHasMultiplier(): boolean {
    return this._playsSinceMultiplier >= this._playsPerMultiplier;
  }
}

const ignoreOutcome = () => {};
const createResultRequest = (isClick: number) => CSCattleNetVO.creat(CattleRequest.cashResult, isClick);

export function cattleEntry(id: number): CattleRewardRow {
  const row = ConfigMgr.Inst.GetVOByNameAndID(ConfigDef.CattleReward, id, 'ID');
  EngineUtility.assert(Boolean(row), `牛配置表未读取到 id为：${id}`);
  return row!;
}

/** Picks the cattle of a herd. `cashCattle` of them pay cash. */
function pickHerd(cashCattle: number): CattleRewardRow[] {
  const rows =
    ConfigMgr.Inst.GetConfigByName(ConfigDef.CattleReward)?.filter(row => row.Stages === ONLY_STAGE_ID) ?? [];
  const places = Array.from({ length: CATTLE_AMOUNT_PER_TURN }, (_, place) => place);
  // Never put an ox that pays cash in the last place, so that at least one ox can pay coins.
  const open = places.slice(0, -1);
  const cashPlaces = MathUtils.getRDListFromList(open, Math.max(0, cashCattle)) ?? open;
  const pick = () => rows[MathUtils.GetRandomIndexByWeight(rows.map(row => row.Weight))] ?? [];
  return places.flatMap(place =>
    cashPlaces.includes(place) ? cattleEntry(CattleAwardId.cashCattle) : pick(),
  );
}
