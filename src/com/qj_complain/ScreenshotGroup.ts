/*
 * Shows a row of picture slots and fills them from the phone's album or camera. A tap on a slot
 * opens the chooser, and each chosen path is loaded into a picture of its own. When a picture has
 * loaded, `_fill` puts it into its slot and reveals the next one.
 */
import { Node, Picture, stage } from '../../engine/index.ts';
import { messenger } from '../../libs/other/tovik/index.ts';
import { qj_complain_imagebtn } from './buttons.ts';
import { addAt, createSmallText, qj_complain_utils } from './qj_complain_utils.ts';
import { Color_line, Color_White, Left } from './style.ts';

const SLOT_COUNT = 4;
const SLOT_PITCH = 166;

/**
 * Four slots for screenshots. Each slot appears when the one before is filled. Pictures can be chosen only in the messenger.
 */
export class ScreenshotGroup extends Node {
  private readonly _slots: qj_complain_imagebtn[];

  constructor() {
    super();
    addAt(this, qj_complain_utils.createBGShape(stage.width, 275, Color_White, Color_line, Left));
    addAt(this, qj_complain_utils.createText('证据截图'), Left, 25);
    addAt(this, createSmallText(`0/${SLOT_COUNT}`), 622, 25);
    this._slots = Array.from({ length: SLOT_COUNT }, (_, index) => {
      const slot = addAt(this, new qj_complain_imagebtn(), Left + index * SLOT_PITCH, 85);
      slot.visible = index === 0;
      return slot.on('tap', () => this._choose(index));
    });
  }

  private _choose(first: number): void {
    messenger()?.chooseImage({
      count: SLOT_COUNT,
      sizeType: ['original', 'compressed'],
      sourceType: ['album', 'camera'],
      success: ({ tempFilePaths }) => {
        // Pictures go into the tapped slot and those to its right. A tap on index 2 leaves room
        // for 4 - 2 = 2 paths, and further ones are dropped.
        for (const [offset, path] of tempFilePaths.slice(0, SLOT_COUNT - first).entries()) {
          const picture = new Picture();
          picture.load(path, () => this._fill(first + offset, picture));
        }
      },
    });
  }

  private _fill(index: number, picture: Picture): void {
    this._slots[index].SetBit(picture);
    // Shows this slot too, because pictures may finish loading out of order. For the last slot,
    // the slice simply holds one element.
    for (const slot of this._slots.slice(index, index + 2)) slot.visible = true;
  }
}
