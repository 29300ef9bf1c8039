import type { Controller, TextField, Transition, UIObject } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { Offer, type Video } from '../../../control/game/videos/Offer.ts';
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
  /** Identifies the packet, so that it is paid only once. If the same packet is offered again, pass the same object. */
  source: object;
  yuan: number;
  amountText: string;
  /** Pays `yuan`, which is already doubled if the player tapped the ad. The window closes afterwards. */
  pay(yuan: number, isClickAd: boolean): void;
}

/**
 * A red packet that opens only after a video. Asks for confirmation if the player wants to leave. The panel must be made with
 * `videoPacket` in `resources/ui/components/common/videoPacket.ts`.
 */
export class VideoPacket extends PartHolder {
  private readonly _offer = this.use(new Offer());
  private _terms?: PacketTerms;
  /** The `source` of each packet that has been paid. Prevents a second video from paying the same packet again. */
  private readonly _paidSources = new WeakSet<object>();

  constructor(
    private readonly _pane: VideoPacketPane,
    private readonly _close: () => void,
  ) {
    super();
    _pane.btn_getVideo.onClick(this._askForVideo, this);
    _pane.btn_close.onClick(this._askWhetherToGiveUp, this);
  }

  present(terms: PacketTerms): void {
    this._terms = terms;
    this._paidSources.delete(terms.source);
    this._pane.t_number.text = terms.amountText;
    this._pane.c1.selectedIndex = adTapHintPage();
    this._pane.reveal.play();
    QJCommonMgr.Inst.playGetRedBagMisleadVideo();
  }

  /** Starts the video automatically if the player has declined enough offers. */
  autoplayVideoWhenDue(): void {
    this._offer.autoplayVideoWhenDue(() => this._askForVideo());
  }

  private _askForVideo(): void {
    if (!this._terms) return;
    const { id, report, source, yuan, pay } = this._terms;
    const watched = (isClickAd: boolean) => {
      this._paidSources.add(source);
      pay(doubleForAdTap(yuan, isClickAd), isClickAd);
      // A late video can belong to an earlier packet. Then leave the current packet open.
      if (source === this._terms?.source) this._close();
    };
    this._offer.playVideo({ id, report, isStillAvailable: () => !this._paidSources.has(source), watched });
  }

  private _askWhetherToGiveUp(): void {
    ViewMgr.Inst.showWindow(WinTipAbandonRedBag, { callBack: this._close });
  }
}
