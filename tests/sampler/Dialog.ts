import { Ease, sound, tweens } from '../../src/engine/index.ts';
import { SoundDef } from '../../src/game/def/SoundDef.ts';
import { type Component, type UIObject, uiRoot, Window } from '../../src/ui/index.ts';

/** A modal window with an opening animation. */
export class Dialog<Pane extends Component> extends Window {
  declare contentPane: Pane;
  override modal = true;

  constructor(pane: Pane) {
    super();
    this.contentPane = pane;
  }

  closeBy(button: UIObject, then?: () => void): void {
    button.setClick(() => {
      this.hide();
      then?.();
    });
  }

  protected override onInit(): void {
    this.contentPane.setSize(uiRoot.width, uiRoot.height);
    this.setPivot(0.5, 0.5);
  }

  protected override onShown(): void {
    sound.playEffect(SoundDef.CLICK);
    this.setScale(0.8);
    tweens.to<'scaleX' | 'scaleY'>(this, { scaleX: 1, scaleY: 1 }, 160, { ease: Ease.backOut });
  }
}
