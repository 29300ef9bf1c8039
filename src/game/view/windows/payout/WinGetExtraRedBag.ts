import { fui_winGetExtraRedBag } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { CashPacket } from './CashPacket.ts';

interface FullPot {
  title: string;
  /** The owner's draw. It runs once. */
  handler: () => void;
  /** It can be put off from the start. */
  mayWait?: boolean;
}

/** The extra red packet of a mini-game, the sect or the jackpot, full and ready to be opened. */
export default class WinGetExtraRedBag extends WindowBase<FullPot> {
  declare contentPane: fui_winGetExtraRedBag;
  private _packet!: CashPacket;
  private _handler?: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winGetExtraRedBag.createInstance();
    this._packet = this.use(
      new CashPacket(this, this.contentPane, { gated: true, opened: () => this._draw() }),
    );
  }

  override show(pot?: FullPot): void {
    super.show();
    if (pot?.title) this.contentPane.extraTitle.text = pot.title;
    this._handler = pot?.handler ?? this._handler;
    if (pot?.mayWait) this._packet.offerWayOut();
  }

  private _draw(): void {
    const handler = this._handler;
    this._handler = undefined;
    handler?.();
    this.hide();
  }
}
