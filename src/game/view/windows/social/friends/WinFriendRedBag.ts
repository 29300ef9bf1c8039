import { qj_common, qj_common_def_platformtype } from '../../../../../com/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { logInAndBind } from '../../../../control/game/payout/binding.ts';
import { requestFriends, withdrawRewardForFriend } from '../../../../control/game/payout/friendPackets.ts';
import {
  LIMIT_REFUSAL_TEXTS,
  PAID_BEFORE_ERROR,
  PAID_BEFORE_TEXT,
  UNANSWERED_TEXT,
} from '../../../../control/game/payout/refusals.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { RepeatedRequest } from '../../../../control/game/shared/RepeatedRequest.ts';
import { SingleRequest } from '../../../../control/game/shared/SingleRequest.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { type FriendStage, MIN_ACCOUNT_DAYS_BY_ERROR } from '../../../../def/friendStages.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { TOP_LEVEL } from '../../../../def/topLevel.ts';
import { type DiscipleData, withDrawn } from '../../../../model/datavo/DiscipleData.ts';
import { numberOf } from '../../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../../model/netvo/reply.ts';
import { Effect } from '../../../component/Effect.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import { fui_winfriendredbag } from '../../../fui/game.ts';
import WinGetCashSuccess from '../../reward/WinGetCashSuccess.ts';
import { closeWithInterstitial } from '../../shared/closeWithInterstitial.ts';
import { WhileOpen } from '../../shared/WhileOpen.ts';
import WindowBase from '../../WindowBase.ts';
import { copyInviteCode } from './copyInviteCode.ts';
import { isReadyToWithdraw, nextRewardText, showFriendSlot } from './friendSlot.ts';
import WinFriendRedBagDetailTip from './WinFriendRedBagDetailTip.ts';
import WinFriendRedBagRuleTip from './WinFriendRedBagRuleTip.ts';
import WinPromotion from './WinPromotion.ts';
import WinShortId from './WinShortId.ts';

const SLOT_COUNT = 10;
const REFRESH_MS = 60_000;
const TRY_AGAIN_TEXT = '提现失败，请重新尝试';

/** Lists the friends whom the player has invited. Each friend brings up to six red packets. */
export default class WinFriendRedBag extends WindowBase {
  declare contentPane: fui_winfriendredbag;
  private readonly _withdrawal = new SingleRequest();
  private readonly _friendsRequest = new RepeatedRequest(answered =>
    requestFriends((friends, reply) => {
      answered();
      if (friends) this._showAndReportFriends(friends, reply);
    }),
  );
  private _friends: DiscipleData[] = [];
  private _packet!: Effect;

  override onConstructor(): void {
    this.contentPane = fui_winfriendredbag.createInstance();
    const body = this.contentPane.group_0;
    body.btn_mycode.txt_code.text = GameMgr.Inst.getInviteCode();
    body.prog_now.max = SLOT_COUNT;
    body.list.itemRenderer = (index, item) => showFriendSlot(item, index, this._friends[index]);
    this._packet = new Effect(body.panel__redbagani, LoadDef.Sk_friendredbag, { placeholder: body.still });
    this.use(new WhileOpen(this)).every(REFRESH_MS, this._requestFriends).request(this._friendsRequest);
    this._showFriends([]);
  }

  override onAllEvent(): void {
    const body = this.contentPane.group_0;
    onTap(this.contentPane.btn_back, () => closeWithInterstitial(this));
    body.list.onClickItem((_, index) => this._onSlot(index));
    body.btn_mycode.onClick(() => copyInviteCode());
    body.btn_input.onClick(() => ViewMgr.Inst.showWindow(WinShortId));
    onTap(body.btn_detail, () => ViewMgr.Inst.showWindow(WinFriendRedBagDetailTip));
    onTap(body.btn_rule, () => ViewMgr.Inst.showWindow(WinFriendRedBagRuleTip));
    body.btn_getcash20.onClick(() => Notice.show('条件不足,无法领取'));
  }

  override show(): void {
    super.show();
    this.contentPane.group_0.scrollPane?.scrollTop();
    QJCommonMgr.Inst.playButton();
    this._packet.play('move', () => this._packet.loop('up'));
    qj_common.rule_banner.show({});
  }

  private _requestFriends(): void {
    this._friendsRequest.send();
  }

  private _showAndReportFriends(friends: DiscipleData[], reply: Reply): void {
    const { tovik } = qj_common;
    tovik.reportEvent(ReportDef.EVENT_Invite_FriendGetLevel49, numberOf(reply.MaxLevelFriendCount) ?? 0);
    this._showFriends(friends);
    for (const { openId, RMDrawTimes, UserLevel } of this._friends.slice(0, SLOT_COUNT)) {
      tovik.reportEvent(ReportDef.EVENT_Invite_FriendState_GetCash, openId, RMDrawTimes);
      tovik.reportEvent(ReportDef.EVENT_Invite_FriendState_level, openId, UserLevel);
    }
  }

  private _showFriends(friends: DiscipleData[]): void {
    const { list, prog_now } = this.contentPane.group_0;
    this._friends = friends;
    list.numItems = SLOT_COUNT;
    prog_now.value = friends.filter(({ UserLevel }) => UserLevel >= TOP_LEVEL).length;
    prog_now.tag.txt.text = `${prog_now.value}人`;
  }

  private _onSlot(index: number): void {
    const friend = this._friends.at(index);
    if (!friend) openShareSheet();
    else if (isReadyToWithdraw(friend)) this._bindThenWithdraw(friend);
    else if (friend.stage) Notice.show(nextRewardText(friend));
  }

  private _bindThenWithdraw(friend: DiscipleData): void {
    const bound = () => {
      if (friend.stage) this._withdraw(friend, friend.stage);
    };
    if (GameDef.LOGINTYPE === qj_common_def_platformtype.PF_WX) bound();
    else logInAndBind({ onBound: bound, tellsBargain: true });
  }

  private _withdraw({ openId }: DiscipleData, stage: FriendStage): void {
    const isOffered = () => this._friends.some(friend => friend.openId === openId && friend.stage === stage);
    withdrawRewardForFriend(this._withdrawal, openId, stage, {
      paid: () => {
        // Mark the packet as withdrawn now. Otherwise it would be offered again until the new list arrives.
        this._showFriends(
          this._friends.map(friend => (friend.openId === openId ? withDrawn(friend, stage) : friend)),
        );
        this._friendsRequest.send();
        ViewMgr.Inst.showWindow(WinGetCashSuccess);
      },
      refusals: { 47: '好友还未达到要求', ...LIMIT_REFUSAL_TEXTS },
      refused: error => this._onRefused(error),
      unreadable(text) {
        if (text) Notice.show(TRY_AGAIN_TEXT);
      },
      lost: () => {
        Notice.show(UNANSWERED_TEXT);
        this._friendsRequest.sendUntil(() => !isOffered());
      },
    });
  }

  private _onRefused(error = Number.NaN): void {
    const days = MIN_ACCOUNT_DAYS_BY_ERROR[error];
    if (days) {
      Notice.show(`请在好友创建账号${days}天后领取该奖励`);
      return;
    }
    if (error === PAID_BEFORE_ERROR) Notice.show(PAID_BEFORE_TEXT);
    else Notice.show(Number.isNaN(error) ? TRY_AGAIN_TEXT : `${TRY_AGAIN_TEXT}[${error}]`);
    this._requestFriends();
  }
}

function openShareSheet(): void {
  qj_common.sound.playSound(SoundDef.CLICK);
  ViewMgr.Inst.showWindow(WinPromotion);
  qj_common.tovik.reportEvent(ReportDef.EVENT_Invite_OpenQRcode);
}
