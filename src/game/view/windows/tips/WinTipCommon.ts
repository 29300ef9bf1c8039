/*
 * Tells the player something in a window with one button for closing, and plays the firework
 * effect on each call of `show`.
 */
import { redPacketEffects } from '../../component/RedPacketEffects.ts';
import { fui_winTipCommon } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

interface Tip {
  /** If missing, the previous message stays. */
  desc?: string;
}

/** Shows a message with fireworks. */
export default class WinTipCommon extends WindowBase<Tip> {
  declare contentPane: fui_winTipCommon;

  override onConstructor(): void {
    this.contentPane = fui_winTipCommon.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(tip?: Tip): void {
    super.show();
    // An empty text counts as missing too, so it can't blank the message.
    if (tip?.desc) this.contentPane.t_desc.text = tip.desc;
    redPacketEffects.playFireworkIcon(true);
  }
}
