import type { Controller, TextField, Transition, UIObject } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { doubleForAdTap } from '../../../control/game/shared/adTap.ts';
import { Offer, type Video } from '../../../control/game/shared/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import WinTipAbandonRedBag from '../tips/WinTipAbandonRedBag.ts';
import { PartHolder } from '../WindowBase.ts';
import { adTapHintPage } from './adTapHintPage.ts';

interface VideoPacketPane {
  c1: Controller;
  t_number: TextField;
  btn_getVideo: UIObject;
  btn_close: UIObject;
  reveal: Transition;
}

interface PacketTerms extends Pick<Video, 'id' | 'report'> {
  /** What it is given for. A packet that comes a second time has the same. */
  source: object;
  yuan: number;
  /** The amount as the panel writes it. */
  amountText: string;
  /** Gets the amount, doubled for a tapped ad. The window closes after it. */
  pay(yuan: number, isClickAd: boolean): void;
}

/** A red packet that only a video opens. Whoever wants to leave it is asked first. Its panel is a `videoPacket`. */
export class VideoPacket extends PartHolder {
  private readonly _offer = this.use(new Offer());
  private _terms?: PacketTerms;
  /** By source, until it brings the next. */
  private readonly _paidSources = new WeakSet<object>();

  constructor(
    private readonly _pane: VideoPacketPane,
    private readonly _close: () => void,
  ) {
    super();
    _pane.btn_getVideo.onClick(this._askForVideo, this);
    _pane.btn_close.onClick(this._confirmGivingUp, this);
  }

  present(terms: PacketTerms): void {
    this._terms = terms;
    this._paidSources.delete(terms.source);
    this._pane.t_number.text = terms.amountText;
    this._pane.c1.selectedIndex = adTapHintPage();
    this._pane.reveal.play();
    QJCommonMgr.Inst.playGetRedBagMisleadVideo();
  }

  /** Starts the video by itself for a player who has passed over enough offers. */
  startVideoWhenDue(): void {
    this._offer.forceVideo(() => this._askForVideo());
  }

  private _askForVideo(): void {
    if (!this._terms) return;
    const { id, report, source, yuan, pay } = this._terms;
    const watched = (isClickAd: boolean) => {
      this._paidSources.add(source);
      pay(doubleForAdTap(yuan, isClickAd), isClickAd);
      // The video of a packet that was given up leaves the next one open.
      if (source === this._terms?.source) this._close();
    };
    this._offer.playVideo({ id, report, isStillAvailable: () => !this._paidSources.has(source), watched });
  }

  private _confirmGivingUp(): void {
    ViewMgr.Inst.showWindow(WinTipAbandonRedBag, { callBack: this._close });
  }
}
