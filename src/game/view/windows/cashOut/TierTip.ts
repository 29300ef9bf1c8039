import { type StageEvent, timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import {
  loginDays,
  standingIn,
  type TierStanding,
  TierState,
} from '../../../control/game/cashOut/cashTiers.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import type { fui_cashTip } from '../../fui/game.ts';
import WinPromotion from '../social/friends/WinPromotion.ts';
import type { WindowPart } from '../WindowBase.ts';

enum CashTipKind {
  invite,
  invitelevel,
  day1,
  earlierTier = 9,
}

/** The main tiers in the order of their pages. */
export const MAIN_TIERS = [1, 2, 3, 30, 31];
/** The tier that has to be withdrawn before. */
const EARLIER: Record<number, number | undefined> = { 3: 2, 30: 3, 31: 30 };
const FRIENDS_NEEDED = 10;
const BELOW = 10;
const GLANCE = { afterMs: 300, forMs: 2000 };

export const inRed = (words: string): string => `[color=#FF0000]${words}[/color]`;

const waitsForEarlier = (id: number, listed: CashOutRow[]) => listed.some(row => row.id === EARLIER[id]);

export function isReady(id: number, listed: CashOutRow[]): boolean {
  return Boolean(standingIn(id)?.state) && !waitsForEarlier(id, listed);
}

/** The next thing to do for a tier, in one line. */
export function whatIsMissing(id: number, listed: CashOutRow[]): string {
  const tier = standingIn(id);
  if (!tier) return '';
  if (isReady(id, listed))
    return tier.state === TierState.double ? '条件已达成，可双倍提现' : '条件已达成，可立即提现';
  if (tier.daysLeft > 0) return `再登录${inRed(`${tier.daysLeft}天`)}`;
  if (tier.levelsLeft > 0) return `再升${inRed(`${tier.levelsLeft}级`)}`;
  return waitsForEarlier(id, listed) ? '先提现上一档位' : `再看${inRed(`${tier.videosLeft}次`)}视频`;
}

/** The bubble with a tier's condition. It belongs to the panel, so a window that follows covers it. */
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

  /** Comes and goes by itself, unless the player touches the panel. */
  glance(show: () => void): void {
    timers.clearAll(this);
    timers.once(GLANCE.afterMs, show, this);
    timers.once(GLANCE.afterMs + GLANCE.forMs, this.hide, this);
  }

  showTier(id: number, listed: CashOutRow[], under: UIObject): void {
    const view = this._view;
    const tier = standingIn(id);
    if (!tier) return;
    const place = MAIN_TIERS.indexOf(id);
    const isHeldBack = tier.daysLeft <= 0 && tier.levelsLeft <= 0 && waitsForEarlier(id, listed);
    const videos = tier.singleVideo ?? tier.video;
    view.t_desc.text = '提现上一档位后，可提现';
    view.t_videoTitleDesc.text = `最高${10 * (place + 1)}元！累计观看${videos}次视频，即可以提现`;
    view.t_curVideoDesc.text = `（已观看视频:${inRed(`${tier.watched}次`)}）`;
    view.t_loginDayDesc.text = `（已累计登录${inRed(`${loginDays()}天`)}）`;
    view.t_curLevelDesc.text = `（当前等级：${inRed(`${GameMgr.Inst.cashServerMessage.UserLevel}级`)}）`;
    view.t_loginDayDescDouble.text = `（已额外登录${inRed(`${tier.extraDays}天`)}）`;
    view.t_videoTitleDescDouble.text = `额外观看${tier.video}次视频，即可双倍提现`;
    view.t_curVideoDescDouble.text = `（已额外观看视频:${inRed(`${tier.extraVideos}次`)}）`;
    const isMet = isReady(id, listed) && (!tier.isDoubled || tier.state === TierState.double);
    if (isHeldBack) this._pop(CashTipKind.earlierTier, under);
    else this._pop(CashTipKind.day1 + place, under, this._groupFor(tier), isMet);
  }

  /** For the ladder's tier, once it is withdrawn. */
  showInvitation(under: UIObject): void {
    const { FriendCount, MaxLevelFriendCount } = GameMgr.Inst.cashServerMessage;
    this._view.t_inviteDesc.text = `（已邀请${inRed(`${FriendCount}位好友`)}）`;
    this._view.t_maxFriendDesc.text = `（已有${inRed(`${MaxLevelFriendCount}位`)}好友达到49级））`;
    this._pop(FriendCount < FRIENDS_NEEDED ? CashTipKind.invite : CashTipKind.invitelevel, under);
  }

  private _groupFor({ daysLeft, levelsLeft, videosLeft, isDoubled, extraDays }: TierStanding): UIObject {
    const view = this._view;
    if (daysLeft > 0) return view.g_loginDesc;
    if (levelsLeft > 0) return view.g_levelDesc;
    if (videosLeft > 0 || !isDoubled) return view.g_videoDesc;
    return extraDays < GameDef.GetCash_Double_extraNeedDay ? view.g_loginDescDouble : view.g_videoDescDouble;
  }

  private _pop(kind: CashTipKind, under: UIObject, shown?: UIObject, isMet = false): void {
    const view = this._view;
    const { g_loginDesc, g_levelDesc, g_videoDesc, g_loginDescDouble, g_videoDescDouble } = view;
    for (const group of [g_loginDesc, g_levelDesc, g_videoDesc, g_loginDescDouble, g_videoDescDouble])
      group.visible = group === shown;
    view.TipType.selectedIndex = kind;
    view.met.selectedIndex = Number(isMet);
    const foot = under.localToStage(under.width / 2, under.height);
    const { x, y } = view.parent!.stageToLocal(foot.x, foot.y);
    view.y = y + BELOW;
    view.png_pointer.x = x - view.x - view.png_pointer.width / 2;
    view.visible = true;
    view.appear.play();
  }

  private _onPress({ target }: StageEvent): void {
    if (this._view.displayObject.contains(target)) timers.clearAll(this);
    else this.hide();
  }
}
