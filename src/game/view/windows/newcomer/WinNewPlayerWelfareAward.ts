import { timers } from '../../../../engine/index.ts';
import { NewPlayerWelfareMgr } from '../../../control/game/NewPlayerWelfareMgr.ts';
import { fui_winNewPlayerWelfareAward } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { progressText, WelfareBar } from './WelfareBar.ts';

interface WelfareGain {
  lastValue: number;
  /** If this is 0, the window shows only the progress so far. */
  addValue: number;
}

const COUNT_UP_EVERY_MS = 50;
const BAR_GROWS_AFTER_MS = 500;
const BAR_GROWS_FOR_MS = 500;

/** Shows the points that the player has gained toward the first week's withdrawal. */
export default class WinNewPlayerWelfareAward extends WindowBase<WelfareGain> {
  declare contentPane: fui_winNewPlayerWelfareAward;
  private _gain: WelfareGain = { lastValue: 0, addValue: 0 };

  override onConstructor(): void {
    this.contentPane = fui_winNewPlayerWelfareAward.createInstance();
    this.use(new WelfareBar(this.contentPane.welfareProgress));
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(gain = this._gain): void {
    super.show();
    this._gain = gain;
    const { lastValue, addValue } = gain;
    const { c1, value, welfareProgress: bar } = this.contentPane;
    bar.max = NewPlayerWelfareMgr.Inst.welfareData?.totalAward ?? bar.max;
    bar.value = lastValue;
    if (addValue === 0) c1.selectedPage = 'short';
    else c1.selectedPage = lastValue + addValue < bar.max ? 'gained' : 'full';
    value.text = progressText(lastValue + addValue, bar.max);
    this._countUpGain(0, addValue);
    timers.once(BAR_GROWS_AFTER_MS, () => bar.tweenValue(lastValue + addValue, BAR_GROWS_FOR_MS), this);
  }

  override hide(): void {
    super.hide();
    timers.clearAll(this);
  }

  private _countUpGain(shown: number, gained: number): void {
    this.contentPane.tips.text = `提现进度+${shown}`;
    if (shown + 1 <= gained) timers.once(COUNT_UP_EVERY_MS, this._countUpGain, this, shown + 1, gained);
  }
}
