import type { Transition, UIObject } from '../../../../ui/index.ts';
import type { Need, WithdrawalStatus } from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { NewCashOutMgr } from '../../../control/game/NewCashOutMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import type { WindowPart } from '../WindowBase.ts';

interface ScrollPane {
  effectContainer: UIObject;
  /** A still picture that is shown until the animated scroll has loaded. */
  paper: UIObject;
  /** Fades in `paper` and what is written on it, while the animated scroll opens. */
  unroll: Transition;
}

/** The paper scroll behind a newcomer's list of withdrawals. It unrolls whenever the window opens. */
export class DayScroll implements WindowPart {
  private readonly _scroll: Effect;

  constructor(private readonly _pane: ScrollPane) {
    this._scroll = new Effect(_pane.effectContainer, LoadDef.SK_newcashout_juanzhou, {
      placeholder: _pane.paper,
      catchesUp: true,
    });
  }

  onShow(): void {
    this._pane.unroll.play();
    this._scroll.play('move', () => this._scroll.loop('idle'));
  }

  onHide(): void {
    this._scroll.hide();
  }
}

export const inOrange = (words: string) => `<font color='#FF3300'>${words}</font>`;

/**
 * Says what the player still needs for a withdrawal: videos, money on the balance, or both. `ending` completes the sentence if
 * only one of the two is missing.
 */
export function missingText(
  { yuan, missing }: WithdrawalStatus,
  mark: (words: string) => string,
  ending: string,
): string {
  const left = (need: Need) => missing.find(condition => condition.need === need)?.left;
  const [videos, money] = [left('videos'), left('balance')];
  if (!videos) return `再攒${mark(`${money}元`)}${ending}`;
  return `再看${mark(`${videos}次`)}视频${money ? `，攒满${yuan}元` : ending}`;
}

export const balanceText = () => `余额 ${GameDataMgr.Inst.RedBag}元`;

/**
 * Names the day from which new players can make more withdrawals: tomorrow, or a day later if they registered in the evening.
 */
export const firstDrawDayText = () => (NewCashOutMgr.Inst.daysUntilDraws > 1 ? '后天' : '明日');

/** Names the days that are left for the first withdrawals: today, and also tomorrow if the player registered this evening. */
export const offerDaysText = () => (NewCashOutMgr.Inst.daysUntilDraws > 1 ? '今明两日' : '今日');

/** Makes one of the small withdrawals for new players. If the balance is too low, shows a toast instead. */
export function withdrawFromBalance(id: number, yuan: number): void {
  if (GameDataMgr.Inst.RedBag < yuan) Notice.show('红包余额不足,无法提现');
  else NewCashOutMgr.Inst.requestNewCashOut(id, yuan);
}
