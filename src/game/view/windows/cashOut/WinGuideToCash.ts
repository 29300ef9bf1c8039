import { qj_common } from '../../../../com/index.ts';
import { cashTiers, FIRST_TIER, MAIN_TIERS } from '../../../control/game/cashOut/cashTiers.ts';
import { conditionText } from '../../../control/game/cashOut/conditionText.ts';
import { type Condition, standingIn } from '../../../control/game/cashOut/standing.ts';
import { Offer, STEP_NUMBERS } from '../../../control/game/shared/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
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
}

interface Advice {
  page: number;
  amount: string;
  words: string;
  way: Way;
}

/** The tiers that may follow one that is doubled. */
const FOLLOWERS: Record<number, number[]> = {
  1: [2],
  2: [3, 30, 31],
  3: [3, 30, 31],
  30: [3, 30, 31],
  31: [],
};

const marked = (words: string) => `[color=#FF1015]${words}[/color]`;

/** Tells what is missing for the cheapest tier that is still open. */
export default class WinGuideToCash extends WindowBase {
  declare contentPane: fui_winGuideToCash;
  private readonly _offer = this.use(new Offer());
  private _advice!: Advice;

  override onConstructor(): void {
    this.contentPane = fui_winGuideToCash.createInstance();
    this.use(new Sweep(this.contentPane.btn_signup.effectContainer));
    this.use(new WhileOpen(this)).on(EventDef.UI_NEWCASHOUT_UPDATE, this._updateMsg);
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_signup.onClick(this.guideCash, this);
  }

  override show(): void {
    super.show();
    this._updateMsg();
  }

  private _updateMsg(): void {
    const [head, next] = cashTiers({ withSignIn: true });
    const advice = head && adviceOn(head, next);
    if (!advice) {
      this.hide();
      return;
    }
    const pane = this.contentPane;
    this._advice = advice;
    pane.c1.selectedIndex = advice.page;
    pane.t_money.text = `￥${advice.amount}现金`;
    pane.t_desc.text = advice.words;
    pane.btn_signup.state.selectedIndex = advice.way;
  }

  private guideCash(): void {
    const { way, words } = this._advice;
    if (way === Way.video) this._askForVideo();
    else if (way === Way.wait) Notice.show(words.replace(/\[.*?\]|<br\/>/g, ''));
    else {
      ViewMgr.Inst.showWindow(WinCash);
      this.hide();
    }
  }

  private _askForVideo(): void {
    const id = ReportDef.EVENT_GUIDECASH_VIDEO;
    const callBack = () => {
      if (!this.isHide) this._updateMsg();
    };
    this._offer.video({
      id,
      repeats: true,
      end: this._advice.page === 0 ? { parma: VideoParma.CashOutSign, callBack } : undefined,
      report(step) {
        if (step !== 'asked') qj_common.tovik.reportEvent(id, STEP_NUMBERS[step]);
      },
    });
  }
}

function advise(page: number, amount: string, way: Way, task?: string): Advice {
  return { page, amount, way, words: `${task ? `${task}<br/>` : ''}可立即提现${marked(amount)}` };
}

function adviceOn(row: CashOutRow, next?: CashOutRow): Advice | undefined {
  const standing = standingIn(row);
  if (!standing) return undefined;
  const { id } = row;
  const amount = `${standing.yuan}元`;
  const page = MAIN_TIERS.indexOf(id) + 1;
  const [condition] = standing.missing;
  if (condition) return advise(page, amount, wayFor(condition), taskFor(condition, id));
  if (!standing.doubled) return advise(page, amount, Way.center);
  if (!next || !FOLLOWERS[id].includes(next.id)) return undefined;
  return { page: page + 1, amount: next.moneyDes, words: '提现上一次档位后，可提现', way: Way.wait };
}

const wayFor = ({ need }: Condition) => (need === 'videos' || need === 'signIns' ? Way.video : Way.wait);

function taskFor(condition: Condition, id: number): string {
  const { need, left } = condition;
  if (need === 'days' && id === FIRST_TIER && left === 1) return '明日登录';
  return need === 'videos' ? `观看视频${marked(`${left}次`)}` : conditionText(condition, marked);
}
