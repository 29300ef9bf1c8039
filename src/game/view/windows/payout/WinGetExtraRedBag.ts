import { fui_winGetExtraRedBag } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { CashPacket } from './CashPacket.ts';

interface FullPacket {
  title: string;
  /** Withdraws the money. Called once. */
  handler: () => void;
  /** Whether the "later" button is visible at once. If not, it appears after a tap on the packet. */
  mayWait?: boolean;
}

/** Shows the full red packet of one feature, such as pinball. When the player opens it, the money is withdrawn. */
export default class WinGetExtraRedBag extends WindowBase<FullPacket> {
  declare contentPane: fui_winGetExtraRedBag;
  private _packet!: CashPacket;
  private _handler?: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winGetExtraRedBag.createInstance();
    this._packet = this.use(
      new CashPacket(this, this.contentPane, {
        btn_later: this.contentPane.btn_later,
        onOpened: () => this._withdraw(),
      }),
    );
  }

  override show(packet?: FullPacket): void {
    super.show();
    if (packet?.title) this.contentPane.extraTitle.text = packet.title;
    this._handler = packet?.handler ?? this._handler;
    if (packet?.mayWait) this._packet.setLaterButtonVisible();
  }

  private _withdraw(): void {
    const handler = this._handler;
    this._handler = undefined;
    handler?.();
    this.hide();
  }
}
