import { qj_common } from '../../../../com/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { redPacketEffects } from '../../component/RedPacketEffects.ts';
import { type PacketPane, Seal } from '../shared/Seal.ts';
import type WindowBase from '../WindowBase.ts';
import { PartHolder } from '../WindowBase.ts';

interface CashPacketPane extends PacketPane, UIObject {
  effectContainer: UIObject;
}

export interface PacketOptions {
  /**
   * Set this if the player must bind a messenger account before the packet opens. A tap on the packet then asks for the account,
   * and this button closes the window without opening the packet.
   */
  btn_later?: UIObject;
  /** Called when the packet starts to open. */
  onTapped?(): void;
  /** Called after the opening animation. The packet can't be tapped again until its window has closed. */
  onOpened(): void;
  /** Called when the player has left the packet closed. */
  onPostponed?(): void;
}

/** A closed red packet that pays to the player's wallet. A tap anywhere on it opens it. */
export class CashPacket extends PartHolder {
  private readonly _seal: Seal;

  constructor(
    private readonly _window: WindowBase<unknown>,
    pane: CashPacketPane,
    private readonly _options: PacketOptions,
  ) {
    super();
    this._seal = this.use(new Seal(pane));
    redPacketEffects.playDahongbaoAni(null, pane.effectContainer);
    pane.onClick(this._onTap, this);
    _options.btn_later?.onClick(this._postpone, this);
  }

  override onShow(): void {
    qj_common.sound.playSound(SoundDef.COIN2);
    super.onShow();
    this.setLaterButtonVisible(false);
  }

  setLaterButtonVisible(isOffered = true): void {
    if (this._options.btn_later) this._options.btn_later.visible = isOffered;
  }

  private get _canOpen(): boolean {
    return !this._window.isHide && !this._seal.isBroken;
  }

  private _onTap(): void {
    if (!this._canOpen) return;
    if (!this._options.btn_later) {
      this._open();
      return;
    }
    qj_common.sound.playSound(SoundDef.CLICK);
    // `cashOut` may ask the player to bind an account. Show the "later" button for players who don't want to do so.
    this.setLaterButtonVisible();
    GameMgr.Inst.cashOut(null, () => this._open());
  }

  private _open(): void {
    if (!this._canOpen) return;
    this.setLaterButtonVisible(false);
    this._options.onTapped?.();
    this._seal.breakAndTurnOnce(() => this._options.onOpened());
  }

  private _postpone(): void {
    this._window.hide();
    this._options.onPostponed?.();
  }
}
