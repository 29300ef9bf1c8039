/*
 * Draws the buttons of the complaint form from plain shapes and texts. The rectangular buttons
 * share a base that holds two layers of the same size and shows one of them, depending on whether
 * the button is pressed. The subclasses choose the colours and put labels or lines on top. The
 * screenshot slot stands apart: it has no pressed look and holds a picture instead.
 */
import { Node, type Picture, Shape, type ShapeLook, stage } from '../../engine/index.ts';
import { addAt, qj_complain_utils } from './qj_complain_utils.ts';
import type { Reason } from './reasons.ts';
import { Color_Green, Color_Green_Dark, Color_line, Color_Text_Gray, Color_White, Left } from './style.ts';

export const ITEM_HEIGHT = 90;

/** A rectangular button that gets darker while it is pressed. */
abstract class TwoLayerButton extends Node {
  private readonly _pressedLayer: Shape;
  private readonly _normalLayer: Shape;

  constructor(width: number, height: number, normal: ShapeLook, pressed: ShapeLook) {
    super();
    this.setSize(width, height);
    this._pressedLayer = this.addChild(new Shape().drawRect(0, 0, width, height, pressed));
    this._normalLayer = this.addChild(new Shape().drawRect(0, 0, width, height, normal));
    // Runs the setter once, so that the button doesn't start with both layers visible.
    this.isPressed = false;
    this.on('press', () => (this.isPressed = true));
    // A finger that slides off the button also ends the press. Without `leave`, the button could
    // stay dark.
    for (const type of ['release', 'leave']) this.on(type, () => (this.isPressed = false));
  }

  get isPressed(): boolean {
    return this._pressedLayer.visible;
  }

  set isPressed(isPressed: boolean) {
    this._pressedLayer.visible = isPressed;
    this._normalLayer.visible = !isPressed;
  }
}

export class qj_complain_btnbase extends TwoLayerButton {
  static readonly Color_Down = Color_line;
  static readonly Color_Up = Color_White;

  constructor(width: number, height: number, normalAlpha = 1) {
    const { Color_Up, Color_Down } = qj_complain_btnbase;
    super(width, height, { fill: Color_Up, alpha: normalAlpha }, { fill: Color_Down });
  }
}

export class qj_complain_btnclose extends qj_complain_btnbase {
  constructor() {
    // With an alpha of 0, the normal layer is invisible, so the bar behind the cross shows through
    // until the button is pressed.
    super(80, 80, 0);
    this.addChild(new Shape())
      .drawLine({ x: 25, y: 25 }, { x: 55, y: 55 }, '#000000', 3)
      .drawLine({ x: 25, y: 55 }, { x: 55, y: 25 }, '#000000', 3);
  }
}

export class qj_complain_btnitem extends qj_complain_btnbase {
  constructor(width: number, { txt, sub }: Reason) {
    super(width, ITEM_HEIGHT);
    // The line lies on the item's last row of pixels, 90 - 1 = 89, so the next item in the list
    // doesn't cover it.
    const y = ITEM_HEIGHT - 1;
    this.addChild(new Shape()).drawLine({ x: Left, y }, { x: stage.width, y }, Color_line);
    addVerticallyCentered(this, qj_complain_utils.createText(txt), Left);
    // The arrow marks only reasons that lead to a further list.
    if (!sub) return;
    const arrow = qj_complain_utils.createText('>', 34, Color_Text_Gray);
    addVerticallyCentered(this, arrow, stage.width - arrow.width - 20);
  }
}

export class qj_complain_btnsubmit extends TwoLayerButton {
  constructor(width: number, height: number, text: string) {
    const border = Color_Green_Dark;
    super(width, height, { fill: Color_Green, border }, { fill: Color_Green_Dark, border });
    const label = qj_complain_utils.createText(text, 34, Color_White);
    label.setStyle({ edgeColor: border, edgeWidth: 1 });
    // Centres the label by its measured width. For example, a label 68 wide on a button 660 wide
    // starts at (660 - 68) / 2 = 296.
    addVerticallyCentered(this, label, (width - label.width) / 2);
  }
}

/** A slot for one screenshot. Shows a plus sign while it is empty. */
export class qj_complain_imagebtn extends Node {
  static readonly QJLen = 156;

  picture?: Picture;

  constructor() {
    super();
    const side = qj_complain_imagebtn.QJLen;
    // For a side of 156, these are 39, 78 and 117, so the plus sign keeps a quarter of the side
    // free all round.
    const [near, middle, far] = [side / 4, side / 2, (side * 3) / 4];
    this.setSize(side, side);
    this.addChild(new Shape())
      .drawRect(0, 0, side, side, { fill: Color_White, border: Color_line, borderWidth: 2 })
      .drawLine({ x: near, y: middle }, { x: far, y: middle }, Color_line, 2)
      .drawLine({ x: middle, y: near }, { x: middle, y: far }, Color_line, 2);
  }

  /**
   * The slot takes over the picture and destroys the one it held before, so callers must not use a
   * picture again after it is replaced. A call without a picture leaves the slot as it is. The new
   * picture is added last and so covers the plus sign.
   */
  SetBit(picture?: Picture): void {
    if (!picture) return;
    this.picture?.destroy();
    this.picture = this.addChild(picture);
    picture.setSize(this.width, this.height);
  }
}

function addVerticallyCentered(button: Node, label: Node, x: number): void {
  addAt(button, label, x, (button.height - label.height) / 2);
}
