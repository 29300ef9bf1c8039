/*
 * Drives two cards of the personal centre, one for identity and one for the phone number. The step
 * of a card isn't stored but worked out from the saved player data and a flag for the paid reward,
 * both when drawing and when a tap is handled. A tap therefore opens a form, pays the coins or
 * shows what was entered, depending on the step at that moment. The constructor only attaches
 * handlers, so the owner must call `refresh` to draw the cards.
 */
import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { PhoneAsker } from '../../../def/PhoneAsker.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { fui_btn_goto2, fui_task_bindPhone, fui_winPersonalCenter } from '../../fui/game.ts';
import WinBindPhone from '../payout/WinBindPhone.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinAuthentication from './WinAuthentication.ts';
import WinPhoneNum from './WinPhoneNum.ts';

/** The state of a card. The number selects the look of its button. */
enum Step {
  /**
   * Values run 0, 1, 2 and go straight into `selectedIndex` in `showStep`, so reordering them
   * would change the buttons.
   */
  open,
  rewardWaits,
  done,
}

function stepOf(isGiven: unknown, isRewarded: boolean): Step {
  // Missing data wins over the reward flag: a card without data is open even if its coins were
  // paid. An empty string counts as missing.
  if (!isGiven) return Step.open;
  return isRewarded ? Step.done : Step.rewardWaits;
}

function identityStep(): Step {
  const { realName, realCode } = GameMgr.Inst.data;
  // Both the name and the code are needed; with only one of them the card stays open.
  return stepOf(realName && realCode, GameDataMgr.Inst.isGetIdentifiCoin);
}

const phoneStep = () => stepOf(GameMgr.Inst.data.phoneNum, GameDataMgr.Inst.isGetPhoneNumCoin);

/** The cards for proving the player's identity and for binding a phone number. Each pays coins once. */
export class AccountCards {
  constructor(private readonly _pane: fui_winPersonalCenter) {
    _pane.taskComp.task_authentication.btn_authentication.onClick(this._openIdentityOrPayCoins, this);
    _pane.taskComp.task_bindphone.onClick(this._openPhoneOrPayCoins, this);
  }

  refresh(): void {
    const { task_authentication, task_bindphone } = this._pane.taskComp;
    showStep(identityStep(), task_authentication.btn_authentication, task_authentication.look);
    showStep(phoneStep(), task_bindphone.btn_bindphone, task_bindphone.look);
    // Appears as soon as the identity is given, even while the coins are still waiting.
    if (identityStep() !== Step.open) this._pane.n167.text = '已认证';
  }

  private _openIdentityOrPayCoins(): void {
    QJCommonMgr.Inst.playButton();
    // Both other steps lead to the same window, before the identity is given and after the reward
    // is taken.
    if (identityStep() !== Step.rewardWaits) {
      ViewMgr.Inst.showWindow(WinAuthentication);
      return;
    }
    const value = GameDef.Identification_Coin;
    ViewMgr.Inst.showWindow(WinGetCoin, { value });
    // Set before `refresh`, which then finds the step `done`; the next tap opens the form instead
    // of paying again.
    GameDataMgr.Inst.isGetIdentifiCoin = true;
    const report = ReportDef.EVENT_Center_Authentication_GetReward;
    qj_common.tovik.reportEvent(report, GameMgr.Inst.level, value);
    this.refresh();
  }

  private _openPhoneOrPayCoins(): void {
    QJCommonMgr.Inst.playButton();
    // Unlike the identity card, this one has a separate window for each step: binding while open,
    // the number once done.
    if (phoneStep() === Step.open) ViewMgr.Inst.showWindow(WinBindPhone, PhoneAsker.personalCenter);
    else if (phoneStep() === Step.done) ViewMgr.Inst.showWindow(WinPhoneNum);
    else {
      ViewMgr.Inst.showWindow(WinGetCoin, { value: GameDef.BindPhone_Coin });
      GameDataMgr.Inst.isGetPhoneNumCoin = true;
      this.refresh();
    }
  }
}

function showStep(step: Step, button: fui_btn_goto2, look: fui_task_bindPhone['look']): void {
  button.c1.selectedIndex = step;
  // The card stands out only while coins wait; `open` and `done` share the other page, and the
  // button tells them apart.
  look.selectedPage = step === Step.rewardWaits ? 'ready' : 'waiting';
}
