import { qj_common } from '../../../../com/index.ts';
import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import { Attention, type VideoButton } from '../shared/Attention.ts';
import { Offer } from '../shared/Offer.ts';
import type { WindowPart } from '../WindowBase.ts';

/** A dialog's offer of a quiz video, above the bar of the extra red packet that such videos fill. */
export class QuizOffer implements WindowPart {
  private readonly _offer = new Offer();
  private readonly _attention: Attention;
  private readonly _bar: ExtraRed;

  constructor(videoButton: VideoButton, extraRed: fui_extraRed) {
    this._attention = new Attention(videoButton);
    this._bar = ExtraRed.create(extraRed, ExtraRedType.Meihouwang);
  }

  onShow(): void {
    // The bar stands where a native ad would.
    qj_common.platform.hideExpressAd();
    this._bar.show(JudgeMgr.Inst.pot);
    this._offer.onShow();
    this._attention.onShow();
  }

  onHide(): void {
    this._offer.onHide();
    this._attention.onHide();
  }

  /** The way without a video. */
  take(go: () => void): void {
    this._offer.take(go);
  }

  video(id: number, watched: (isClickAd: boolean) => void): void {
    this._offer.video({ id, watched, end: JudgeMgr.Inst.videoEnd });
  }
}
