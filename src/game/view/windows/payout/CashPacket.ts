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
  /** Of a gated packet. */
  btn_later?: UIObject;
}

export interface PacketOptions {
  /** It opens only for a player whose account is bound, or who binds it now. */
  needsBoundAccount?: boolean;
  /** At the moment when the seal breaks. */
  onTapped?(): void;
  /** When the seal has turned. The packet takes no tap until its window has closed. */
  onOpened(): void;
  /** The player has left a gated packet closed, and its window with it. */
  onPostponed?(): void;
}

/** A closed packet whose money goes straight to the player's wallet. A tap anywhere opens it, once. */
export class CashPacket extends PartHolder {
  private readonly _seal: Seal;

  constructor(
    private readonly _window: WindowBase<unknown>,
    private readonly _pane: CashPacketPane,
    private readonly _options: PacketOptions,
  ) {
    super();
    this._seal = this.use(new Seal(_pane));
    redPacketEffects.playDahongbaoAni(null, _pane.effectContainer);
    _pane.onClick(this._onTap, this);
    _pane.btn_later?.onClick(this._postpone, this);
  }

  override onShow(): void {
    qj_common.sound.playSound(SoundDef.COIN2);
    super.onShow();
    this.showLaterButton(false);
  }

  showLaterButton(isOffered = true): void {
    if (this._pane.btn_later) this._pane.btn_later.visible = isOffered;
  }

  private get _canOpen(): boolean {
    return !this._window.isHide && !this._seal.isBroken;
  }

  private _onTap(): void {
    if (!this._canOpen) return;
    if (!this._options.needsBoundAccount) {
      this._open();
      return;
    }
    qj_common.sound.playSound(SoundDef.CLICK);
    // Who cannot or will not bind an account must not be held here for good.
    this.showLaterButton();
    GameMgr.Inst.cashOut(null, () => this._open());
  }

  private _open(): void {
    if (!this._canOpen) return;
    this.showLaterButton(false);
    this._options.onTapped?.();
    this._seal.breakAndTurnOnce(() => this._options.onOpened());
  }

  private _postpone(): void {
    this._window.hide();
    this._options.onPostponed?.();
  }
}
