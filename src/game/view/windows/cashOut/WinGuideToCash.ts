import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { FIRST_TIER, SIGN_IN_TIER } from '../../../control/game/cashOut/cashTiers.ts';
import { conditionText, joinTwoPerLine } from '../../../control/game/cashOut/conditionText.ts';
import { countersRequest } from '../../../control/game/cashOut/counters.ts';
import { type Goal, nextGoal } from '../../../control/game/cashOut/goal.ts';
import type { Condition } from '../../../control/game/cashOut/withdrawalStatus.ts';
import { Offer, STEP_NUMBERS } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGuideToCash } from '../../fui/game.ts';
import { Sweep } from '../shared/Sweep.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import WinCash from './WinCash.ts';

/** What a tap on the button does. The number selects the button's look. */
enum ButtonAction {
  video,
  center,
  wait,
  ask,
}

/** After this time without an answer, tell the player that the connection has failed. */
const OFFLINE_NOTICE_AFTER_MS = 3000;

const inRed = (words: string) => `[color=#FF1015]${words}[/color]`;

/** Shows what the player still needs for the next withdrawal, such as videos or days. */
export default class WinGuideToCash extends WindowBase {
  declare contentPane: fui_winGuideToCash;
  private readonly _offer = this.use(new Offer());
  private _goal?: Goal;

  override onConstructor(): void {
    this.contentPane = fui_winGuideToCash.createInstance();
    this.use(new Sweep(this.contentPane.btn_signup.effectContainer));
    this.use(new WhileOpen(this))
      .on(EventDef.UI_NEWCASHOUT_UPDATE, this._updateMsg)
      .every(OFFLINE_NOTICE_AFTER_MS, this._showOfflineNotice);
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_signup.onClick(this.guideCash, this);
  }

  override show(): void {
    super.show();
    countersRequest.send();
    this._updateMsg();
  }

  private _updateMsg(): void {
    const goal = nextGoal();
    this._goal = goal;
    if (countersRequest.isUnanswered) this._fillPanel(0, '', '正在查询提现条件…', ButtonAction.ask);
    else if (goal)
      this._fillPanel(goal.page, `￥${goal.yuan}元现金`, remainingTasksText(goal), buttonActionFor(goal));
    else this.hide();
  }

  private _showOfflineNotice(): void {
    if (countersRequest.isUnanswered) this._fillPanel(0, '', '网络连接失败，正在重试…', ButtonAction.ask);
  }

  private _fillPanel(page: number, amount: string, words: string, way: ButtonAction): void {
    const pane = this.contentPane;
    pane.c1.selectedIndex = page;
    pane.t_money.text = amount;
    pane.t_desc.text = words;
    pane.btn_signup.state.selectedIndex = way;
  }

  private guideCash(): void {
    const { btn_signup, t_desc } = this.contentPane;
    const way: ButtonAction = btn_signup.state.selectedIndex;
    if (way === ButtonAction.video) this._askForVideo();
    else if (way === ButtonAction.center) {
      ViewMgr.Inst.showWindow(WinCash);
      this.hide();
    } else Notice.show(t_desc.text.replace(/\[.*?\]|<br\/>/g, ''));
  }

  private _askForVideo(): void {
    const id = ReportDef.EVENT_GUIDECASH_VIDEO;
    const showChange = () => {
      if (!this.isHide) this._updateMsg();
    };
    this._offer.playVideo({
      id,
      isRepeatable: true,
      // Redraw the window in the next frame. By then, the game has requested the new counters, so the window shows that it is
      // waiting for them.
      accepted: () => timers.once(0, showChange, this),
      end: this._goal?.tier.id === SIGN_IN_TIER ? { parma: VideoParma.CashOutSign } : undefined,
      report(step) {
        if (step !== 'asked') qj_common.tovik.reportEvent(id, STEP_NUMBERS[step]);
      },
    });
  }
}

function buttonActionFor({ missing: [next], isNext }: Goal): ButtonAction {
  if (isNext) return ButtonAction.wait;
  if (!next) return ButtonAction.center;
  return next.need === 'videos' || next.need === 'signIns' ? ButtonAction.video : ButtonAction.wait;
}

function remainingTasksText({ tier, yuan, missing, isNext }: Goal): string {
  if (isNext && missing.length === 0) return '提现上一次档位后，可提现';
  const tasks = missing.map(condition => taskText(condition, tier.id));
  if (isNext) tasks.unshift('提现上一次档位');
  const lead = tasks.length > 0 ? `${joinTwoPerLine(tasks)}<br/>` : '';
  return `${lead}可立即提现${inRed(`${yuan}元`)}`;
}

function taskText(condition: Condition, id: number): string {
  const { need, left } = condition;
  if (need === 'days' && id === FIRST_TIER && left === 1) return '明日登录';
  return need === 'videos' ? `观看视频${inRed(`${left}次`)}` : conditionText(condition, inRed);
}
