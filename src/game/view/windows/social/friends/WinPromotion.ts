import {
  type PlatformType,
  qj_common,
  qj_common_def_event,
  qj_common_def_platformtype,
} from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ownName } from '../../../../control/game/payout/binding.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import type { HaggleHelpData } from '../../../../def/HaggleHelpData.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { oneOf } from '../../../../utils/chance.ts';
import { Notice } from '../../../component/Notice.ts';
import { fui_winpromotion } from '../../../fui/game.ts';
import { showHead } from '../../shared/players.ts';
import WindowBase from '../../WindowBase.ts';
import WinHaggleShareInfo from '../bargains/WinHaggleShareInfo.ts';
import { copyInviteCode } from './copyInviteCode.ts';
import { Sharer } from './Sharer.ts';

export interface Promotion {
  /** The bargain for which the player asks friends for help. */
  haggle?: HaggleHelpData;
  /** Called when the player taps the close button. */
  callFunc?: () => void;
}

const SUCCESS_TEXTS = ['分享到群效果更佳哦', '前10位新好友，每位首次提现后你可领0.3元'];
const SUGGESTION_AFTER_RETURN_MS = 200;

/** The menu for sharing the game, with the player's invite code. */
export default class WinPromotion extends WindowBase<Promotion> {
  declare contentPane: fui_winpromotion;
  override showbanner = false;
  private readonly _sharer = new Sharer();
  private _haggle?: HaggleHelpData;
  private _callFunc?: () => void;

  override onConstructor(): void {
    const pane = fui_winpromotion.createInstance();
    this.contentPane = pane;
    if (!qj_common.platform.iswxgame) return;
    // In the messenger, a mini-game can only be shared to chats.
    for (const other of [pane.btn_wechatZone, pane.btn_qq, pane.btn_qqZone]) other.visible = false;
    pane.btn_wechat.x = (pane.btn_wechat.x + pane.btn_qqZone.x) / 2;
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    const { PF_QQ, PF_QQKJ, PF_PYQ, PF_WX } = qj_common_def_platformtype;
    pane.btn_qq.onClick(() => this._share(PF_QQ));
    pane.btn_qqZone.onClick(() => this._share(PF_QQKJ));
    pane.btn_wechatZone.onClick(() => this._share(PF_PYQ));
    pane.btn_wechat.onClick(() => this._share(PF_WX));
    pane.btn_copy.onClick(() => copyInviteCode());
    pane.btn_close.onClick(this._close, this);
    qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, this, this._suggestAnotherShareSoon);
  }

  override show(promotion?: Promotion): void {
    super.show();
    const pane = this.contentPane;
    const user = qj_common.platform.userInfo;
    this._haggle = promotion?.haggle ?? this._haggle;
    this._callFunc = promotion?.callFunc;
    pane.t_inviteCode.text = GameMgr.Inst.getInviteCode();
    pane.t_name.text = ownName('暂未绑定');
    if (user) showHead(pane.l_head, user.avatarUrl);
  }

  override hide(): void {
    this._haggle = undefined;
    timers.clear(this._suggestAnotherShare, this);
    super.hide();
  }

  private _share(target: PlatformType): void {
    this._sharer.share(target, this._haggle, () => {
      if (!this._haggle) Notice.show(oneOf(SUCCESS_TEXTS)!);
    });
  }

  private _suggestAnotherShareSoon(): void {
    if (this._haggle) timers.once(SUGGESTION_AFTER_RETURN_MS, this._suggestAnotherShare, this);
  }

  private _suggestAnotherShare(): void {
    ViewMgr.Inst.showWindow(WinHaggleShareInfo, { haggle: this._haggle });
  }

  private _close(): void {
    this.hide();
    this._callFunc?.();
    qj_common.sound.playSound(SoundDef.CLICK);
  }
}
