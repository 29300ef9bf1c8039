import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { fui_winOutSect } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { hallPicture, shorePicture } from './pictures.ts';

/** Asks for confirmation before the player leaves the sect. The player keeps their rank and contribution. */
export default class WinOutSect extends WindowBase {
  declare contentPane: fui_winOutSect;

  override onConstructor(): void {
    this.contentPane = fui_winOutSect.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_outSect.onClick(this._onOutSect, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const home = GameDataMgr.Inst.getSect_belong();
    this.contentPane.img_shore.url = shorePicture(home);
    this.contentPane.img_hall.url = hallPicture(home);
  }

  private _onOutSect(): void {
    QJCommonMgr.Inst.playButton();
    SectMgr.Inst.leave();
    this.hide();
  }
}
