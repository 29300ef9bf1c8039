import { isRecord, parseRecord, qj_common } from '../../../../../com/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { requestBargains, withdrawBargain } from '../../../../control/game/payout/bargains.ts';
import { askToBind } from '../../../../control/game/payout/binding.ts';
import { LIMIT_REFUSAL_TEXTS, UNANSWERED_TEXT } from '../../../../control/game/payout/refusals.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { roundToCents } from '../../../../control/game/save/money.ts';
import { RepeatedRequest } from '../../../../control/game/shared/RepeatedRequest.ts';
import { ReplyOrder } from '../../../../control/game/shared/ReplyOrder.ts';
import { SingleRequest } from '../../../../control/game/shared/SingleRequest.ts';
import type { BargainWindow } from '../../../../control/game/social/Bargaining.ts';
import { Offer, STEP_NUMBERS } from '../../../../control/game/videos/Offer.ts';
import { NetMgr } from '../../../../control/NetMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { bargainExtId } from '../../../../def/bargainExtId.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { HaggleHelpData } from '../../../../def/HaggleHelpData.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { HaggleData, HaggleStatus } from '../../../../model/datavo/HaggleData.ts';
import { numberOf } from '../../../../model/datavo/numberOf.ts';
import { CSHaggleNetVO } from '../../../../model/netvo/activities.ts';
import { Effect } from '../../../component/Effect.ts';
import { Notice } from '../../../component/Notice.ts';
import { type fui_haggleItem, fui_winHaggle } from '../../../fui/game.ts';
import { showPayoutSuccess } from '../../payout/Receipt.ts';
import { Attention } from '../../shared/Attention.ts';
import { closeWithInterstitial } from '../../shared/closeWithInterstitial.ts';
import { Sweep } from '../../shared/Sweep.ts';
import { WhileOpen } from '../../shared/WhileOpen.ts';
import WinLoading from '../../tips/WinLoading.ts';
import WindowBase from '../../WindowBase.ts';
import WinPromotion from '../friends/WinPromotion.ts';
import { BargainPage, type Goal, goalPicture, hasVideosLeft } from './BargainPage.ts';
import { CutReveal } from './CutReveal.ts';
import WinHaggleRule from './WinHaggleRule.ts';

const FIRST_CUT_AFTER_MS = 200;
/**
 * Don't poll the backend in this time before a bargain ends. A request that arrives after the end would start a new bargain.
 */
const NO_POLL_BEFORE_END_MS = 3000;

function report(id: number, first: number, second?: number | string): void {
  qj_common.tovik.reportEvent(id, first, second?.toString());
}

/** Whether to ask the backend for changes in a bargain. For a paid or ended bargain, the same request would start a new one. */
function canPoll({ bargain }: Goal): boolean {
  const { status, endTime } = bargain;
  return status < HaggleStatus.reached && endTime - QJCommonMgr.Inst.nowTime >= NO_POLL_BEFORE_END_MS;
}

interface GoalWithCard extends Goal {
  card: fui_haggleItem;
  replyOrder: ReplyOrder;
}

/** Offers four cash prizes. The player gets a prize when videos and friends have cut its price to zero. */
export default class WinHaggle extends WindowBase implements BargainWindow {
  declare contentPane: fui_winHaggle;
  override showbanner = false;
  private readonly _offer = new Offer();
  private readonly _withdrawal = new SingleRequest();
  private readonly _listRequest = new RepeatedRequest(answered =>
    requestBargains(list => {
      answered();
      this._onList(list);
    }),
  );
  private _goals: GoalWithCard[] = [];
  private _current!: GoalWithCard;
  private _page!: BargainPage;
  private _reveal!: CutReveal;

  override onConstructor(): void {
    const pane = fui_winHaggle.createInstance();
    const cards = [pane.money_0, pane.money_1, pane.money_2, pane.money_3];
    const rows = ConfigMgr.Inst.GetHaggleConfigList().slice(0, cards.length);
    const light = { file: LoadDef.SK_saoguang };
    this.contentPane = pane;
    this._goals = rows.map((row, index) => ({
      row,
      index,
      bargain: new HaggleData(),
      card: cards[index],
      replyOrder: new ReplyOrder(),
    }));
    this._page = new BargainPage(pane.info, () => this._backToGoals());
    this._reveal = new CutReveal(pane.red, () => this._page.moveBarTo(this._current.bargain.money));
    for (const { card } of this._goals) {
      new Effect(card.effectContainer, LoadDef.SK_haggle_guangxiao, { scaleX: 2, dy: 5 }).loop();
      this.use(new Sweep(card.n1.effectContainer, light));
    }
    this.use(new Attention(pane.info.btn_haggleFriend, light));
    this.use(new WhileOpen(this))
      .on(EventDef.UI_HAGGLE_GET_NUM, this._showGoals)
      .on(EventDef.UI_HAGGLE_LIST, this.requestHaggleList)
      .request(this._listRequest);
  }

  override onAllEvent(): void {
    const { btn_back, info } = this.contentPane;
    for (const goal of this._goals) goal.card.n1.onClick(() => this._openGoal(goal));
    btn_back.onClick(this._back, this);
    info.btn_back.onClick(this._back, this);
    info.btn_haggleVideo.onClick(this._playCutVideo, this);
    info.btn_haggleFriend.onClick(this._openShareMenu, this);
    info.btn_cashout.onClick(this._cashOut, this);
    info.n224.onClick(() => ViewMgr.Inst.showWindow(WinHaggleRule));
  }

  override show(): void {
    super.show();
    // The news of a finished bargain also leads here. If this window is already open, close the page of the other bargain.
    this._closePage();
    this._showGoals();
    WinLoading.instance.show();
    GameMgr.Inst.haggleHelpListRequestLoop(GameDef.RequestHaggleHelpListTime2, this);
    qj_common.rule_banner.show({});
  }

  override hide(): void {
    super.hide();
    this._closePage();
    GameMgr.Inst.haggleHelpListRequestLoop(GameDef.RequestHaggleHelpListTime1);
  }

  requestHaggleList(): void {
    this._listRequest.send();
  }

  /** Asks the backend for changes in the open bargain. Called at regular intervals. */
  requestHaggleFriend(): void {
    const { _current: goal, _page: page } = this;
    if (!page.isVisible || !canPoll(goal)) return;
    this._startOrLoadBargain(goal, () => {
      if (!this._isPageOpenFor(goal)) return;
      page.update(goal);
      if (!this._reveal.isShownOrDue) page.moveBarTo(goal.bargain.money);
    });
  }

  private _isPageOpenFor(goal: Goal): boolean {
    return this._page.isVisible && goal === this._current;
  }

  private _onList(list?: Record<string, unknown>[]): void {
    WinLoading.instance.close();
    if (!list) return;
    for (const goal of this._goals) {
      // The open page polls its own bargain more often, so its data is newer than the list.
      const isFollowed = this._isPageOpenFor(goal) && canPoll(goal);
      if (list[goal.index] && !isFollowed) goal.bargain.readListEntry(list[goal.index]);
    }
    // If the answer to a withdrawal was lost, this list shows that the prize has been paid. Then close the bargain's page.
    if (this._page.isVisible && this._current.bargain.status === HaggleStatus.drawn) this._closePage();
    this._showGoals();
  }

  private _showGoals(): void {
    for (const { card, row, bargain, index } of this._goals) {
      const { status } = bargain;
      card.getCount.text = GameMgr.Inst.haggleGetNumArr[index];
      card.c1.selectedIndex = status;
      card.vfx.selectedIndex = Number(status === HaggleStatus.reached);
      card.n1.c1.selectedIndex = status === HaggleStatus.drawn ? HaggleStatus.fresh : status;
      card.money.url = goalPicture(row);
      card.moneyLabel.text = `${row.money}元现金红包`;
    }
  }

  private _openGoal(goal: GoalWithCard): void {
    WinLoading.instance.show();
    // Until the backend's list has arrived, use the id from the table.
    goal.bargain.id ||= goal.row.id;
    this._current = goal;
    const onDetails = (firstCut: number) => {
      if (goal === this._current && !this.isHide && !this._page.isVisible) this._openPage(firstCut);
    };
    this._startOrLoadBargain(goal, onDetails, () => Notice.show('网络异常，请稍后再试'));
  }

  /** `onDetails` gets the amount by which the price of a new bargain falls at once, or 0 if the bargain isn't new. */
  private _startOrLoadBargain(
    goal: GoalWithCard,
    onDetails: (firstCut: number) => void,
    missed?: () => void,
  ): void {
    const isUpToDate = goal.replyOrder.ask();
    const onReply = (text: string) => {
      WinLoading.instance.close();
      const data = parseRecord(text)?.data;
      if (!isRecord(data)) return missed?.();
      if (isUpToDate()) goal.bargain.readDetails(data);
      onDetails(numberOf(data.firstAmount) ?? 0);
    };
    const request = CSHaggleNetVO.creat(goal.row.id);
    NetMgr.Inst.withGrowingTimeout(() => NetMgr.Inst.sendMsg(request, this, onReply, missed));
  }

  private _openPage(firstCut: number): void {
    const { row, bargain } = this._current;
    this.contentPane.items.visible = false;
    if (firstCut > 0) {
      report(ReportDef.Event_Haggle_Start, row.money);
      report(ReportDef.Event_Haggle_FirstMoney, firstCut);
      this._reveal.showAfter(FIRST_CUT_AFTER_MS, firstCut);
    }
    this._page.open(this._current, firstCut > 0 ? 0 : bargain.money);
  }

  private _showCut(gain: number): void {
    const { money, status } = this._current.bargain;
    this._page.update(this._current);
    if (gain > 0) this._reveal.show(gain, status === HaggleStatus.reached);
    else if (!this._reveal.isShownOrDue) this._page.moveBarTo(money);
  }

  private _playCutVideo(): void {
    const goal = this._current;
    if (!hasVideosLeft(goal)) {
      QJCommonMgr.Inst.playButton();
      Notice.show('观看次数已用完');
      return;
    }
    this._offer.playVideo({
      id: ReportDef.Event_Haggle_Video,
      isRepeatable: true,
      end: { parma: bargainExtId(goal.bargain.id), callBack: () => this._onVideoCounted(goal) },
      // The step "watched" is reported in `_onVideoCounted`, after the backend has counted the video.
      report(step) {
        if (step !== 'watched') report(ReportDef.Event_Haggle_Video2, goal.bargain.money, STEP_NUMBERS[step]);
      },
    });
  }

  /** Runs when the backend has counted the video. By then, the player could have left the bargain or the window. */
  private _onVideoCounted(goal: GoalWithCard): void {
    const { row, bargain } = goal;
    const before = bargain.money;
    const reportCut = () => {
      report(ReportDef.Event_Haggle_Video2, bargain.money, STEP_NUMBERS.watched);
      report(ReportDef.Event_Haggle_Video, bargain.money, row.money);
    };
    const onDetails = () => {
      reportCut();
      if (this._isPageOpenFor(goal)) this._showCut(roundToCents(bargain.money - before));
      else this._showGoals();
    };
    if (canPoll(goal)) this._startOrLoadBargain(goal, onDetails, reportCut);
    else reportCut();
  }

  private _openShareMenu(): void {
    const { id, money, haggleFriendArr } = this._current.bargain;
    const haggle = Object.assign(new HaggleHelpData(), {
      id,
      helpNum: haggleFriendArr.length,
      totalMoney: money,
    });
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinPromotion, { haggle });
  }

  private _cashOut(): void {
    if (askToBind({ tellsBargain: true })) return;
    const { row, bargain } = this._current;
    const lost = () => {
      Notice.show(UNANSWERED_TEXT);
      this._backToGoals();
    };
    withdrawBargain(this._withdrawal, bargain.id, row.money, {
      paid: () => {
        this._closePage();
        showPayoutSuccess();
      },
      refusals: LIMIT_REFUSAL_TEXTS,
      refused: '提现失败',
      // A JSON reply without a clear result needs no message, because the outcome is checked later. Treat other texts as lost.
      unreadable: text => parseRecord(text) || lost(),
      lost,
    });
  }

  private _back(): void {
    if (this._page.isVisible) this._backToGoals();
    else closeWithInterstitial(this);
    QJCommonMgr.Inst.playButton();
  }

  private _backToGoals(): void {
    this._closePage();
    this.requestHaggleList();
  }

  private _closePage(): void {
    this._reveal.hide();
    this._page.close();
    this.contentPane.items.visible = true;
  }
}
