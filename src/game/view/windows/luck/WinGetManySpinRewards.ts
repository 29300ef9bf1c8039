/*
 * Holds one offer at a time, the reward passed to show(). Both buttons lead to
 * _dropOwedAndClose(), the close button directly and the other one after a video. The benefit
 * itself is saved through GameDataMgr for a later spin, so this window doesn't start one.
 */
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGetManySpinRewards } from '../../fui/game.ts';
import { Attention } from '../shared/Attention.ts';
import { LateButton } from '../shared/LateButton.ts';
import WindowBase from '../WindowBase.ts';

/** Offers to multiply the coins of the next spin by ten, for watching a video. */
export default class WinGetManySpinRewards extends WindowBase<Reward> {
  declare contentPane: fui_winGetManySpinRewards;
  override readonly announces = 'WinGetManySpinRewards';
  private readonly _offer = this.use(new Offer());
  private _reward?: Reward;

  override onConstructor(): void {
    const pane = fui_winGetManySpinRewards.createInstance();
    const gift = new Effect(pane.effectContainer, LoadDef.SK_libao, { placeholder: pane.g_BoxPng });
    this.contentPane = pane;
    this.use(new Attention(pane.btn_videoGet));
    this.use(new LateButton(pane.btn_close));
    // The gift animation runs while the window is open and is hidden together with it.
    this.use({ onShow: () => gift.loop(), onHide: () => gift.hide() });
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this._dropOwedAndClose, this);
    this.contentPane.btn_videoGet.onClick(this._playVideoForTenfoldSpin, this);
  }

  override show(reward?: Reward): void {
    super.show();
    this._reward = reward;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
  }

  private _playVideoForTenfoldSpin(): void {
    // Keeps the offer for which the video starts, because show() can replace `_reward` before the
    // video ends.
    const reward = this._reward;
    const watched = () => {
      // The player has watched the video, so the grant comes first and doesn't depend on which
      // offer is open now.
      grant();
      // A late video can belong to an earlier offer. Then leave the current offer open.
      if (reward === this._reward) this._dropOwedAndClose();
    };
    this._offer.playVideo({ id: ReportDef.EVENT_SpinTable_10RewardsVideo, watched, isSilent: true });
  }

  private _dropOwedAndClose(): void {
    // Removes the reward from what is owed, whether the player took the offer or declined it.
    removeOwed(this._reward);
    this.hide();
  }
}

function grant(): void {
  const fields = GameDataMgr.Inst;
  fields.setSpinTable_isForceSpecial(true);
  // Adds a spin along with the special flag, for example from 0 to 1, so the player has one on
  // which to use it.
  fields.setSpinTableCount(fields.getSpinTableCount() + 1);
  Notice.show('下次转盘会获得10倍奖励');
}
