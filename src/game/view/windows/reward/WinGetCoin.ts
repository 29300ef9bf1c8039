import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { fui_winGetCoin } from '../../fui/game.ts';
import { adTapHintPage } from '../shared/adTapHintPage.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

interface CoinReward extends Reward {
  /** The exact amount is credited, but shown rounded down. */
  value: number;
  /** Called once, when the dialog closes. */
  callBack?: (() => void) | null;
  isVideo?: boolean;
  isClickAd?: boolean;
  /** Whether a video already doubles the coins. Then the dialog promises four times the coins for a tap on the video's ad. */
  isDouble?: boolean;
  /** Replaces the usual text under the amount. */
  decWords?: string;
}

/** Announces coins. They are credited as soon as this dialog opens. */
export default class WinGetCoin extends WindowBase<CoinReward> {
  declare contentPane: fui_winGetCoin;
  override readonly announces = 'WinGetCoin';
  private _usualWords = '';
  private _callBack: CoinReward['callBack'];

  override onConstructor(): void {
    this.contentPane = fui_winGetCoin.createInstance();
    this._usualWords = this.contentPane.t_decwords.text;
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._closeAndFlyCoins, this);
  }

  override show(reward?: CoinReward): void {
    super.show();
    const pane = this.contentPane;
    showNativeAd(pane.g_All);
    removeOwed(reward);
    if (!this.checkParamOrClose(reward, reward?.value, 'WinGetCoin')) return;
    this._callBack = reward.callBack;
    GameDataMgr.Inst.AddCoin(reward.value);

    const bonus = `[color=#FF4962][size=30]${reward.isDouble ? '四倍' : '双倍'}奖励[/size][/color]！`;
    pane.state.selectedIndex = adTapHintPage(reward.isClickAd);
    pane.t_count.text = Math.floor(reward.value);
    pane.t_decwords.text = reward.decWords || this._usualWords;
    pane.t_descVideo.text = `您点击下载了，视频广告中的产品<br/>获得了${bonus}`;
    pane.n76.text = `观看视频，下载并体验广告产品15秒<br/>可获得${bonus}`;
    pane.reveal.play();
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.sure);
  }

  override hide(): void {
    const done = this._callBack;
    this._callBack = null;
    super.hide();
    done?.();
  }

  private _closeAndFlyCoins(): void {
    QJCommonMgr.Inst.playButton();
    const heap = this.contentPane.prize.stageCenter();
    EventMgr.Inst.SendEvent(EventDef.FLY_MONEY_INLOBBY, [GameDef.dollar, heap]);
    this.hide();
  }
}
