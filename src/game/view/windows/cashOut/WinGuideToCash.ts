import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { FIRST_TIER, SIGN_IN_TIER } from '../../../control/game/cashOut/cashTiers.ts';
import { conditionText, inPairs } from '../../../control/game/cashOut/conditionText.ts';
import { counters } from '../../../control/game/cashOut/counters.ts';
import { type Goal, nextGoal } from '../../../control/game/cashOut/goal.ts';
import type { Condition } from '../../../control/game/cashOut/standing.ts';
import { Offer, STEP_NUMBERS } from '../../../control/game/shared/Offer.ts';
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

/** What the button does. */
enum Way {
  video,
  center,
  wait,
  ask,
}

/** Longer than any request waits for its answer. */
const SILENCE_MS = 3000;

const marked = (words: string) => `[color=#FF1015]${words}[/color]`;

/** Tells what is missing for the cheapest tier that is still open. */
export default class WinGuideToCash extends WindowBase {
  declare contentPane: fui_winGuideToCash;
  private readonly _offer = this.use(new Offer());
  private _goal?: Goal;

  override onConstructor(): void {
    this.contentPane = fui_winGuideToCash.createInstance();
    this.use(new Sweep(this.contentPane.btn_signup.effectContainer));
    this.use(new WhileOpen(this))
      .on(EventDef.UI_NEWCASHOUT_UPDATE, this._updateMsg)
      .every(SILENCE_MS, this._tellSilence);
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_signup.onClick(this.guideCash, this);
  }

  override show(): void {
    super.show();
    counters.send();
    this._updateMsg();
  }

  private _updateMsg(): void {
    const goal = nextGoal();
    this._goal = goal;
    if (counters.isUnanswered) this._write(0, '', '正在查询提现条件…', Way.ask);
    else if (goal) this._write(goal.page, `￥${goal.yuan}元现金`, wordsFor(goal), wayTo(goal));
    else this.hide();
  }

  private _tellSilence(): void {
    if (counters.isUnanswered) this._write(0, '', '网络连接失败，正在重试…', Way.ask);
  }

  private _write(page: number, amount: string, words: string, way: Way): void {
    const pane = this.contentPane;
    pane.c1.selectedIndex = page;
    pane.t_money.text = amount;
    pane.t_desc.text = words;
    pane.btn_signup.state.selectedIndex = way;
  }

  private guideCash(): void {
    const { btn_signup, t_desc } = this.contentPane;
    const way: Way = btn_signup.state.selectedIndex;
    if (way === Way.video) this._askForVideo();
    else if (way === Way.center) {
      ViewMgr.Inst.showWindow(WinCash);
      this.hide();
    } else Notice.show(t_desc.text.replace(/\[.*?\]|<br\/>/g, ''));
  }

  private _askForVideo(): void {
    const id = ReportDef.EVENT_GUIDECASH_VIDEO;
    const showChange = () => {
      if (!this.isHide) this._updateMsg();
    };
    this._offer.video({
      id,
      repeats: true,
      // By then the counters have been asked for.
      accepted: () => timers.once(0, showChange, this),
      end: this._goal?.tier.id === SIGN_IN_TIER ? { parma: VideoParma.CashOutSign } : undefined,
      report(step) {
        if (step !== 'asked') qj_common.tovik.reportEvent(id, STEP_NUMBERS[step]);
      },
    });
  }
}

function wayTo({ missing: [next], isNext }: Goal): Way {
  if (isNext) return Way.wait;
  if (!next) return Way.center;
  return next.need === 'videos' || next.need === 'signIns' ? Way.video : Way.wait;
}

function wordsFor({ tier, yuan, missing, isNext }: Goal): string {
  if (isNext && missing.length === 0) return '提现上一次档位后，可提现';
  const tasks = missing.map(condition => taskFor(condition, tier.id));
  if (isNext) tasks.unshift('提现上一次档位');
  const lead = tasks.length > 0 ? `${inPairs(tasks)}<br/>` : '';
  return `${lead}可立即提现${marked(`${yuan}元`)}`;
}

function taskFor(condition: Condition, id: number): string {
  const { need, left } = condition;
  if (need === 'days' && id === FIRST_TIER && left === 1) return '明日登录';
  return need === 'videos' ? `观看视频${marked(`${left}次`)}` : conditionText(condition, marked);
}
