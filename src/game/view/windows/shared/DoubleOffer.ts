import type { Controller, TextField, UIObject } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import type { VideoEnd } from '../../../control/game/videos/videoReports.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import type WindowBase from '../WindowBase.ts';
import { PartHolder } from '../WindowBase.ts';
import { Attention, type VideoButton } from './Attention.ts';
import { adTapHintPage } from './adTapHintPage.ts';

interface DoubleOfferPane {
  c1: Controller;
  t_count: TextField;
  btn_get: UIObject;
  btn_doubleGet: UIObject & VideoButton;
}

export interface DoubleCoins extends Reward {
  value: number;
  /** Called once, after the player has closed the dialog that credits the coins. */
  callBack?: (() => void) | null;
}

interface DoubleTerms {
  /** The video's `ReportDef` id. */
  videoId: number;
  videoEnd?: VideoEnd;
  /** Called when the player has chosen, before the window closes. */
  onChoice(isVideo: boolean): void;
  /** Called when the dialog that credits the coins closes. If this is missing, `DoubleCoins.callBack` is called. */
  callBack?: () => void;
}

/**
 * Offers coins to take as they are, or doubled for a video. Then closes the window and opens the dialog that pays the coins.
 */
export class DoubleOffer extends PartHolder {
  private readonly _offer = this.use(new Offer());
  private _coins!: DoubleCoins;
  private _terms!: DoubleTerms;

  constructor(
    private readonly _window: WindowBase<unknown>,
    private readonly _pane: DoubleOfferPane,
  ) {
    super();
    this.use(new Attention(_pane.btn_doubleGet));
    _pane.btn_get.onClick(this._takeSingle, this);
    _pane.btn_doubleGet.onClick(this._askForVideo, this);
  }

  present(coins: DoubleCoins, terms: DoubleTerms): void {
    this._coins = coins;
    this._terms = terms;
    this._pane.t_count.text = Math.floor(coins.value);
    this._pane.c1.selectedIndex = adTapHintPage();
    QJCommonMgr.Inst.playGetCoinMisleadVideo();
    this._offer.autoplayVideoWhenDue(() => this._askForVideo(), false);
  }

  private _takeSingle(): void {
    this._offer.takeWithoutVideo(() => {
      this._payCoins(false, false);
      QJCommonMgr.Inst.addForceVideoCount();
    });
  }

  private _askForVideo(): void {
    const { videoId: id, videoEnd: end } = this._terms;
    this._offer.playVideo({ id, end, watched: isClickAd => this._payCoins(true, isClickAd) });
  }

  private _payCoins(isVideo: boolean, isClickAd: boolean): void {
    const coins = this._coins;
    const { onChoice, callBack = coins.callBack } = this._terms;
    onChoice(isVideo);
    coins.claim?.();
    removeOwed(coins);
    this._window.hide();
    this._window.playGetCoinSound();
    ViewMgr.Inst.showWindow(WinGetCoin, {
      value: doubleForAdTap(isVideo ? coins.value * 2 : coins.value, isClickAd),
      isVideo,
      isClickAd,
      isDouble: true,
      callBack,
    });
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
  }
}
