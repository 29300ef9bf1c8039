import { isRecord, MathUtils, parseRecord } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { HaggleHelpData } from '../../../def/HaggleHelpData.ts';
import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSHaggleHelpListNetVO } from '../../../model/netvo/activities.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';

export interface BargainWindow {
  requestHaggleFriend(): void;
}

const GROWTH_INTERVAL_MS = 60_000;
const CHECK_SCREEN_EVERY_MS = 1000;
/**
 * The bargain window shows how many players have won each of the four prizes. These numbers are invented: they start here and
 * grow every minute.
 */
const SHOWN_WINNER_COUNTS = [
  { start: 853_213, growth: [11, 22] },
  { start: 426_607, growth: [5, 12] },
  { start: 170_668, growth: [4, 8] },
  { start: 56_895, growth: [1, 3] },
];

/**
 * Shows price cuts by friends, even while the bargain window is closed. A bargain is a cash prize that the player gets when
 * videos and friends have cut its price to zero.
 */
class Bargaining {
  readonly haggleOpenFlag: boolean = true;
  /** True if a visitor has opened the game by a bargain's link. The lobby greets the visitor, and then sets this to false. */
  isTouristFromHaggleInvite = false;
  /** Friends' price cuts that the game hasn't shown to the player yet, oldest first. `WinHaggleFriend` removes them. */
  readonly haggleFriendArr: HaggleHelpData[] = [];

  /** The price cuts that have already arrived. The backend can send the same cut several times. */
  private readonly _knownCuts = new Set<string>();
  private _haggleGetNumArr?: number[];

  get haggleGetNumArr(): number[] {
    if (this._haggleGetNumArr) return this._haggleGetNumArr;
    const stored = DataMgr.Inst.getDataByKey(DataDef.HAGGLE_GET_NUM, EDataType.String)?.split('|');
    this._haggleGetNumArr = SHOWN_WINNER_COUNTS.map(({ start }, index) => numberOf(stored?.[index]) ?? start);
    if (!stored) this.saveHaggleGetNum();
    return this._haggleGetNumArr;
  }

  saveHaggleGetNum(): void {
    DataMgr.Inst.setDataByKey(DataDef.HAGGLE_GET_NUM, this.haggleGetNumArr.join('|'), EDataType.String);
  }

  startWinnerCountGrowth(): void {
    timers.loop(GROWTH_INTERVAL_MS, this._growShownWinnerCounts, this);
  }

  haggleHelpListRequestLoop(intervalMs: number, window: BargainWindow | null = null): void {
    this.requestHaggleHelpList(window);
    timers.loop(intervalMs, this.requestHaggleHelpList, this, window);
  }

  requestHaggleHelpList(window?: BargainWindow | null): void {
    window?.requestHaggleFriend();
    NetMgr.Inst.sendMsg(CSHaggleHelpListNetVO.creat(), this, text =>
      this._queueAndShowNewCuts(text, Boolean(window)),
    );
  }

  private _queueAndShowNewCuts(text: string, isBargainOpen: boolean): void {
    const reply = parseRecord(text);
    if (!reply) return;
    const list = Array.isArray(reply.list) ? reply.list.filter(isRecord).map(readHelp) : [];
    this.haggleFriendArr.push(...list.filter(help => this._rememberIfNewCut(help)));
    this._showNextCut(isBargainOpen);
  }

  /** Ignores `leftMoney`, because later price cuts by other friends change it. */
  private _rememberIfNewCut({ openId, name, id, money }: HaggleHelpData): boolean {
    const cut = JSON.stringify([openId, name, id, money]);
    const isNews = !this._knownCuts.has(cut);
    this._knownCuts.add(cut);
    return isNews;
  }

  private _showNextCut(isBargainOpen = false): void {
    const [info] = this.haggleFriendArr;
    if (!info || screens.WinHaggleFriend.isOpenFlag) return;
    const canShow = isBargainOpen || (ViewMgr.Inst.showWindowNum === 0 && ViewMgr.Inst.canInterruptPlayer);
    if (canShow) ViewMgr.Inst.showWindow(screens.WinHaggleFriend, { info });
    else timers.once(CHECK_SCREEN_EVERY_MS, this._showNextCut, this);
  }

  private _growShownWinnerCounts(): void {
    for (const [index, { growth }] of SHOWN_WINNER_COUNTS.entries()) {
      this.haggleGetNumArr[index] += MathUtils.randomBetween_Int(growth[0], growth[1]);
    }
    this.saveHaggleGetNum();
    EventMgr.Inst.SendEvent(EventDef.UI_HAGGLE_GET_NUM);
  }
}

export const bargaining = new Bargaining();

function readHelp(entry: Record<string, unknown>): HaggleHelpData {
  const help = new HaggleHelpData();
  help.headIcon = String(entry.avatarUrl ?? '');
  help.name = nameOf(entry.nickName);
  help.openId = String(entry.openId ?? '');
  help.id = numberOf(entry.barginId) ?? 0;
  help.money = numberOf(entry.cutAmount) ?? 0;
  help.helpState = numberOf(entry.helpState) ?? 0;
  help.leftMoney = numberOf(entry.newBalance) ?? 0;
  help.helpNum = numberOf(entry.barginHelpNum) ?? 0;
  help.totalMoney = numberOf(entry.barginCutAmount) ?? 0;
  return help;
}
