import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import { Attention, type VideoButton } from '../shared/Attention.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import { PartHolder } from '../WindowBase.ts';

/** Offers a reward for a video in a quiz dialog. Also shows the quiz's own red packet, to which each such video adds money. */
export class QuizOffer extends PartHolder {
  private readonly _offer = this.use(new Offer());

  constructor(videoButton: VideoButton, extraRed: fui_extraRed) {
    super();
    this.use(new ExtraPacketBar(extraRed, JudgeMgr.Inst.extraPacket));
    this.use(new Attention(videoButton));
  }

  get isVideoUnderWay(): boolean {
    return this._offer.isVideoUnderWay;
  }

  takeWithoutVideo(go: () => void): void {
    this._offer.takeWithoutVideo(go);
  }

  playVideo(id: number, watched: (isClickAd: boolean) => void): void {
    this._offer.playVideo({ id, watched, end: JudgeMgr.Inst.videoEnd });
  }
}
