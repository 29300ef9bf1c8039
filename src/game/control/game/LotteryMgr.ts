import { EnumLotteryHistoryType } from '../../def/EnumLotteryHistoryType.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { screens } from '../screens.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { LevelMgr } from './LevelMgr.ts';
import { drawPrize, prizeCode, prizeKind, prizePieces, SIGN_IN_PIECES } from './luck/lotteryPrizes.ts';
import { record, store } from './save/access.ts';

/** The coin prize pays this many times the coins of the lobby's free-coin button. */
const COIN_PRIZE_MULTIPLIER = 5;

/**
 * The phone lottery, in which the player collects pieces of a phone and pieces of a red packet. Each new level brings a draw,
 * and each of seven daily check-ins brings pieces of the phone.
 */
export class LotteryMgr {
  private static _inst: LotteryMgr | undefined;

  static get inst(): LotteryMgr {
    LotteryMgr._inst ??= new LotteryMgr();
    return LotteryMgr._inst;
  }

  static readonly TYPE_RED = EnumLotteryHistoryType.redbag;
  static readonly TYPE_PHONE = EnumLotteryHistoryType.phone;
  static readonly TYPE_COIN = EnumLotteryHistoryType.coin;
  static readonly TYPE_IPHONE = EnumLotteryHistoryType.iphone;

  /** The prize code of each cell of the wheel, in order. See `prizeCode`. */
  readonly lotteries: readonly number[] = [401, 300, 205, 105, 201, 108, 202, 103];
  readonly phonePieces = SIGN_IN_PIECES;

  /** How many draws the player has left. */
  get lotteryCount(): number {
    return record().lotteryCount;
  }

  set lotteryCount(count: number) {
    record().lotteryCount = count;
    EventMgr.Inst.SendEvent(EventDef.MAIN_PHONE_UPDATE);
    store();
  }

  get redCount(): number {
    return record().redPieces;
  }

  set redCount(count: number) {
    record().redPieces = count;
    store();
  }

  get phoneCount(): number {
    return record().phonePieces;
  }

  set phoneCount(count: number) {
    record().phonePieces = count;
    store();
  }

  get signCount(): number {
    return record().lotterySignCount;
  }

  set signCount(count: number) {
    record().lotterySignCount = count;
    store();
  }

  get hasSigned(): boolean {
    return record().lotterySigned;
  }

  set hasSigned(hasSigned: boolean) {
    record().lotterySigned = hasSigned;
    store();
  }

  getLotteryType(code: number): number {
    return prizeKind(code);
  }

  getLotteryCount(code: number): number {
    return prizePieces(code);
  }

  getLotteryDiscribe(code: number): string {
    switch (prizeKind(code)) {
      case LotteryMgr.TYPE_RED:
        return `红包碎片*${prizePieces(code)}`;
      case LotteryMgr.TYPE_PHONE:
        return `手机碎片*${prizePieces(code)}`;
      case LotteryMgr.TYPE_COIN:
        return '大量仙玉';
      case LotteryMgr.TYPE_IPHONE:
        return '手机';
      default:
        return '';
    }
  }

  /** Picks the prize on which the wheel will stop. The player gets it later, with `getLotteryAward`. */
  getLotteryResult(): number {
    const history = GameDataMgr.Inst.getLotteryHistoryList();
    return drawPrize(ConfigMgr.Inst.GetIphoneConfigList(), history, this.redCount);
  }

  /** Gives the player the prize on which the wheel has stopped, and uses up a draw. */
  getLotteryAward(code: number): void {
    GameDataMgr.Inst.setLotteryHistoryList(code);
    const pieces = prizePieces(code);
    switch (prizeKind(code)) {
      case LotteryMgr.TYPE_COIN:
        ViewMgr.Inst.showWindow(screens.WinGetCoin, {
          value: COIN_PRIZE_MULTIPLIER * LevelMgr.Inst.config.gold_click,
        });
        break;
      case LotteryMgr.TYPE_PHONE:
        record().lotteryPhone -= pieces;
        this._payPhonePieces(pieces);
        break;
      case LotteryMgr.TYPE_RED:
        record().lotteryRed -= pieces;
        this.redCount += pieces;
        ViewMgr.Inst.showWindow(screens.WinGetIphonePop_Get, { value: code });
        break;
    }
    this.lotteryCount--;
  }

  /** Whether the player can still check in today. After seven daily check-ins, there are no more. */
  get canSign(): boolean {
    return !this.hasSigned && this.signCount < this.phonePieces.length;
  }

  readonly markSigned = (): void => {
    this.hasSigned = true;
  };

  /** Counts today's check-in, and gives the player pieces of the lottery's main prize, a phone. */
  sign(mark = this.markSigned): void {
    if (!this.canSign) return;
    const pieces = this.phonePieces[this.signCount];
    this.signCount++;
    mark();
    EventMgr.Inst.SendEvent(EventDef.MAIN_PHONE_UPDATE);
    this._payPhonePieces(pieces);
  }

  /** Opens a window that says that the player doesn't have enough pieces of this kind yet. */
  showTips(type: EnumLotteryHistoryType): void {
    ViewMgr.Inst.showWindow(screens.WinGetIphonePop_NotEnoughTips, { type });
  }

  private _payPhonePieces(pieces: number): void {
    this.phoneCount += pieces;
    ViewMgr.Inst.showWindow(screens.WinGetIphonePop_Get, { value: prizeCode(LotteryMgr.TYPE_PHONE, pieces) });
  }
}
