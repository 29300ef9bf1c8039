import { qj_common_def_platformtype } from '../../../../../com/index.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import type { HaggleHelpData } from '../../../../def/HaggleHelpData.ts';
import { fui_winHaggleShareInfo } from '../../../fui/game.ts';
import WindowBase from '../../WindowBase.ts';
import { Sharer } from '../friends/Sharer.ts';
import type { Promotion } from '../friends/WinPromotion.ts';

type Bargain = Pick<Promotion, 'haggle'>;

/** Opens when the player has asked friends to cut the price of a prize, and suggests asking once more. */
export default class WinHaggleShareInfo extends WindowBase<Bargain> {
  declare contentPane: fui_winHaggleShareInfo;
  override showbanner = false;
  private readonly _sharer = new Sharer();
  private _haggle?: HaggleHelpData;

  override onConstructor(): void {
    this.contentPane = fui_winHaggleShareInfo.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.n72.onClick(this._share, this);
    this.contentPane.n73.onClick(this._close, this);
  }

  override show(bargain?: Bargain): void {
    super.show();
    this._haggle = bargain?.haggle ?? this._haggle;
  }

  private _share(): void {
    QJCommonMgr.Inst.playButton();
    this._sharer.share(qj_common_def_platformtype.PF_WX, this._haggle);
  }

  private _close(): void {
    this._haggle = undefined;
    this.hide();
    QJCommonMgr.Inst.playButton();
  }
}
