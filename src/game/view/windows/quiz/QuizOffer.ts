import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { Offer } from '../../../control/game/shared/Offer.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import { Attention, type VideoButton } from '../shared/Attention.ts';
import { PotBar } from '../shared/PotBar.ts';
import { PartHolder } from '../WindowBase.ts';

/** A dialog's offer of a quiz video, above the bar of the extra red packet that such videos fill. */
export class QuizOffer extends PartHolder {
  private readonly _offer = this.use(new Offer());

  constructor(videoButton: VideoButton, extraRed: fui_extraRed) {
    super();
    this.use(new PotBar(extraRed, JudgeMgr.Inst.pot));
    this.use(new Attention(videoButton));
  }

  get isPending(): boolean {
    return this._offer.isPending;
  }

  /** The way without a video. */
  take(go: () => void): void {
    this._offer.take(go);
  }

  video(id: number, watched: (isClickAd: boolean) => void): void {
    this._offer.video({ id, watched, end: JudgeMgr.Inst.videoEnd });
  }
}
