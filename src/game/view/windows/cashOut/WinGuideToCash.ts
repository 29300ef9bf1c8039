import { qj_common } from '../../../../com/index.ts';
import { cashTiers, SIGN_IN_TIER, standingIn } from '../../../control/game/cashOut/cashTiers.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGuideToCash } from '../../fui/game.ts';
import { Offer, STEP_NUMBERS } from '../shared/Offer.ts';
import { Sweep } from '../shared/Sweep.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { MAIN_TIERS } from './TierTip.ts';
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
    const advice = head?.id === SIGN_IN_TIER ? adviceToSignIn() : head && adviceOn(head, next);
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

function adviceToSignIn(): Advice {
  const { signInCount, money } = GameDef.SignCash_Need1;
  const amount = `${money}元`;
  if (GameMgr.Inst.cashServerMessage.SignInCount >= signInCount) return advise(0, amount, Way.center);
  return advise(0, amount, Way.video, `视频打卡${marked(`${signInCount}次`)}`);
}

function adviceOn({ id, moneyDes: amount }: CashOutRow, next?: CashOutRow): Advice | undefined {
  const tier = standingIn(id);
  if (!tier) return undefined;
  const page = MAIN_TIERS.indexOf(id) + 1;
  const { daysLeft, levelsLeft, videosLeft, level } = tier;
  if (daysLeft > 0)
    return advise(page, amount, Way.wait, id === 1 ? '明日登录' : `再登录${marked(`${daysLeft}天`)}`);
  if (levelsLeft > 0) return advise(page, amount, Way.wait, `等级达到${marked(`${level}级`)}`);
  if (videosLeft > 0) return advise(page, amount, Way.video, `观看视频${marked(`${videosLeft}次`)}`);
  if (!tier.isDoubled) return advise(page, amount, Way.center);
  if (!next || !FOLLOWERS[id].includes(next.id)) return undefined;
  return { page: page + 1, amount: next.moneyDes, words: '提现上一次档位后，可提现', way: Way.wait };
}
