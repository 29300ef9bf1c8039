import { type StageEvent, timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { TIERS_BY_PAGE } from '../../../control/game/cashOut/cashTiers.ts';
import { conditionText } from '../../../control/game/cashOut/conditionText.ts';
import {
  type Condition,
  statusOfTier,
  unmetConditions,
} from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import type { fui_cashTip } from '../../fui/game.ts';
import WinPromotion from '../social/friends/WinPromotion.ts';
import type { WindowPart } from '../WindowBase.ts';

enum CashTipKind {
  invite,
  invitelevel,
  day1,
  words = 9,
}

const FRIENDS_NEEDED = 10;
const GAP_ABOVE_TIP = 10;
const BRIEF_TIP = { afterMs: 300, forMs: 2000 };

export const inRed = (words: string): string => `[color=#FF0000]${words}[/color]`;

/** A speech bubble with the condition of a tier (a sum that can be withdrawn). */
export class TierTip implements WindowPart {
  constructor(private readonly _view: fui_cashTip) {
    _view.btn_invite.onClick(() => ViewMgr.Inst.showWindow(WinPromotion));
    _view.parent!.on('press', this._onPress, this);
  }

  onShow(): void {
    this.hide();
  }

  onHide(): void {
    this.hide();
  }

  hide(): void {
    timers.clearAll(this);
    this._view.visible = false;
  }

  /**
   * Runs `show` after a moment, and hides the bubble two seconds later. A touch on the bubble keeps it open, a touch elsewhere
   * hides it at once.
   */
  showBriefly(show: () => void): void {
    timers.clearAll(this);
    timers.once(BRIEF_TIP.afterMs, show, this);
    timers.once(BRIEF_TIP.afterMs + BRIEF_TIP.forMs, this.hide, this);
  }

  /** Shows the next condition that the player hasn't met. If all are met, shows the last one. */
  showTier(tier: CashOutRow, under: UIObject): void {
    const place = TIERS_BY_PAGE.indexOf(tier.id);
    const { conditions = [], doubled, missing = [] } = statusOfTier(tier) ?? {};
    const next: Condition | undefined = missing[0] ?? unmetConditions(doubled)[0];
    const shown = next ?? (doubled ?? conditions).findLast(({ has, required }) => has >= required);
    if (!shown || place < 0) return;
    const group = this._fillTexts(shown, doubled?.includes(shown));
    this._openBubble(group ? CashTipKind.day1 + place : CashTipKind.words, under, group, !next);
  }

  /** Suggests inviting friends. Used when the player has already made all small withdrawals for newer players. */
  suggestInvitingFriends(under: UIObject): void {
    const { FriendCount, MaxLevelFriendCount } = GameMgr.Inst.cashServerMessage;
    this._view.t_inviteDesc.text = `（已邀请${inRed(`${FriendCount}位好友`)}）`;
    this._view.t_maxFriendDesc.text = `（已有${inRed(`${MaxLevelFriendCount}位`)}好友达到49级））`;
    this._openBubble(FriendCount < FRIENDS_NEEDED ? CashTipKind.invite : CashTipKind.invitelevel, under);
  }

  /**
   * Writes the condition into the text fields. Returns the group of fields that must be visible, or undefined if `t_desc` shows
   * the condition.
   */
  private _fillTexts(condition: Condition, isExtra = false): UIObject | undefined {
    const view = this._view;
    const { need, has, required } = condition;
    view.t_videoTitleDesc.text = `累计观看${required}次视频，即可以提现`;
    view.t_curVideoDesc.text = `（已观看视频:${inRed(`${has}次`)}）`;
    view.t_loginDayDesc.text = `（已累计登录${inRed(`${has}天`)}）`;
    view.t_curLevelDesc.text = `（当前等级：${inRed(`${has}级`)}）`;
    view.t_loginDayDescDouble.text = `（已额外登录${inRed(`${has}天`)}）`;
    view.t_videoTitleDescDouble.text = `额外观看${required}次视频，即可双倍提现`;
    view.t_curVideoDescDouble.text = `（已额外观看视频:${inRed(`${has}次`)}）`;
    view.t_desc.text =
      need === 'earlierTier' ? '提现上一档位后，可提现' : `${conditionText(condition, inRed)}，即可提现`;
    if (need === 'days') return isExtra ? view.g_loginDescDouble : view.g_loginDesc;
    if (need === 'videos') return isExtra ? view.g_videoDescDouble : view.g_videoDesc;
    return need === 'level' ? view.g_levelDesc : undefined;
  }

  private _openBubble(kind: CashTipKind, under: UIObject, shown?: UIObject, isMet = false): void {
    const view = this._view;
    const { g_loginDesc, g_levelDesc, g_videoDesc, g_loginDescDouble, g_videoDescDouble } = view;
    for (const group of [g_loginDesc, g_levelDesc, g_videoDesc, g_loginDescDouble, g_videoDescDouble])
      group.visible = group === shown;
    view.TipType.selectedIndex = kind;
    view.met.selectedIndex = Number(isMet);
    const foot = under.localToStage(under.width / 2, under.height);
    const { x, y } = view.parent!.stageToLocal(foot.x, foot.y);
    view.y = y + GAP_ABOVE_TIP;
    view.png_pointer.x = x - view.x - view.png_pointer.width / 2;
    view.visible = true;
    view.appear.play();
  }

  private _onPress({ target }: StageEvent): void {
    if (this._view.displayObject.contains(target)) timers.clearAll(this);
    else this.hide();
  }
}
