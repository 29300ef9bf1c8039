import { MathUtils, qj_common, trace } from '../../../../../com/index.ts';
import { plainName } from '../../../../../ui/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { NewCashOutMgr } from '../../../../control/game/NewCashOutMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { NewCashOutState } from '../../../../def/NewCashOutState.ts';
import { dateAndTime, yuanText } from '../../../component/wording.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import { firstDrawDayText } from '../../../windows/newcomer/DayScroll.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { BroadCastProxy } from './BroadCastProxy.ts';

/** How many times the first list of players who earn new dividends is shown. Later lists are shown once. */
const FIRST_DIVIDEND_LIST_SHOWINGS = 3;

/** The line below the top bars. It shows other players' wins or, if there are none, a tip. */
export class News implements LobbyPart {
  private readonly _marquee = new BroadCastProxy();
  private _repeats = FIRST_DIVIDEND_LIST_SHOWINGS;

  constructor(private readonly _lobby: fui_lobbyscene) {
    addPermanentListener(
      [EventDef.UI_UPDATETIPSATBROADCAST, EventDef.UI_NEWCASHOUTENTER],
      this.refresh,
      this,
    );
    addPermanentListener([EventDef.REDBAG_UPDATESHAREBAG], this._announceDividendGods, this);
    addPermanentListener([EventDef.Game_AllServerAwardBroadcast], this._announceJackpot, this);
    this._marquee.Init(_lobby.broadcast);
    this._announceDividendGods();
  }

  refresh(): void {
    const { broadcast, n137: plainTip, newcashTips } = this._lobby;
    const isFirstDay = NewCashOutMgr.Inst.getNewCashOutState() === NewCashOutState.First;
    const row = isFirstDay && NewCashOutMgr.Inst.getNewCashOutDataForSecondDayByVideoCount();
    plainTip.visible = !broadcast.visible && !row;
    newcashTips.visible = !broadcast.visible && Boolean(row);
    if (row)
      newcashTips.newcashLabel.text = `${firstDrawDayText()}起可分次提现${GameDef.COLOR_LABEL}${yuanText(row.money)}</font>`;
  }

  private _announceJackpot(lines: readonly string[]): void {
    for (const line of lines) this._marquee.pushUnlessWaiting(line);
  }

  private _announceDividendGods(): void {
    const owners = GameMgr.Inst.getRedTowerRankData?.todayList;
    if (!owners) return;
    if (owners.length === 0) {
      trace('今日没有新增分红神');
      return;
    }
    const times = inventedWinTimes(owners.length);
    const lines = owners.map(({ name }, index) => dividendGodLine(String(name ?? ''), times[index]));
    for (let pass = 0; pass < this._repeats; pass++) for (const line of lines) this._marquee.push(line);
    this._repeats = 1;
    GameDataMgr.Inst.setPlayBraodcastEndTime(qj_common.servertime.now);
  }
}

function dividendGodLine(name: string, time: number): string {
  const when = dateAndTime(time);
  return `恭喜玩家[color=#FF0000]（${plainName(name)}）[/color]于[color=#587EA8]${when}[/color]成功获得一位[color=#FFF000]分红神[/color]`;
}

/** Invents the times of other players' wins, because the backend doesn't send them. They stay the same all day. */
function inventedWinTimes(count: number): number[] {
  const today = new Date(qj_common.servertime.now);
  const start = Date.UTC(today.getFullYear(), today.getMonth(), today.getDate());
  const saved = GameDataMgr.Inst.getRandomBroadcastTime();
  const times = saved[0] >= start && saved[0] <= start + GameDef.TWOHOUR ? [...saved] : [];
  while (times.length < count) times.push(MathUtils.randomBetween(start, start + GameDef.TWOHOUR));
  GameDataMgr.Inst.setRandomBroadcastTime(times);
  return times;
}
