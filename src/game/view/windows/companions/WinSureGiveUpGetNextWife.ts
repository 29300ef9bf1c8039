import { fui_winSureGiveUpGetNextWife } from '../../fui/game.ts';
import { Sweep } from '../shared/Sweep.ts';
import WindowBase from '../WindowBase.ts';

interface GiveUpQuestion {
  callBack(watches: boolean): void;
}

/** Asks for confirmation when the player doesn't want to watch a video for a second companion. */
export default class WinSureGiveUpGetNextWife extends WindowBase<GiveUpQuestion> {
  declare contentPane: fui_winSureGiveUpGetNextWife;
  private _question?: GiveUpQuestion;

  override onConstructor(): void {
    this.contentPane = fui_winSureGiveUpGetNextWife.createInstance();
    this.use(new Sweep(this.contentPane.btn_getNext.effectContainer));
  }

  override onAllEvent(): void {
    this.contentPane.btn_giveup.onClick(() => this._answer(false));
    this.contentPane.btn_getNext.onClick(() => this._answer(true));
  }

  override show(question?: GiveUpQuestion): void {
    super.show();
    this._question = question;
  }

  private _answer(watches: boolean): void {
    this.hide();
    this._question?.callBack(watches);
  }
}
