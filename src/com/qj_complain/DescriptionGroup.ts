/*
 * Lays out the chosen reason as a fixed row and below it a text box with a placeholder and a
 * letter counter. The events of the input all lead to `_refresh`, which derives both labels from
 * the input's current state. The owner reads the player's words through `text`.
 */
import { Node, stage } from '../../engine/index.ts';
import { qj_complain_btnitem } from './buttons.ts';
import { addAt, createSmallText, qj_complain_utils } from './qj_complain_utils.ts';
import { Color_Bg2, Color_line, Color_White, Left } from './style.ts';

const MAX_LETTERS = 200;
const BOX_TOP = 164;

/** Shows the chosen reason, and a text box in which the player describes the problem. */
export class DescriptionGroup extends Node {
  private readonly _input = qj_complain_utils.createInputText();
  private readonly _placeholder = createSmallText('请输入投诉内容');
  private readonly _counter = createSmallText('');

  constructor(reason: string) {
    super();
    const { createBGShape } = qj_complain_utils;
    const { _input: input, _placeholder: placeholder, _counter: counter } = this;
    addAt(this, createBGShape(stage.width, 74, Color_Bg2, Color_line));
    addAt(this, createSmallText('投诉描述'), Left, 20);
    // The row only shows the reason, so it must not react to presses like the same button in the
    // list.
    addAt(this, new qj_complain_btnitem(stage.width, { txt: reason }), 0, 74).touchable = false;
    addAt(this, createBGShape(stage.width, 230, Color_White, Color_line, Left), 0, BOX_TOP);

    addAt(this, input, Left, BOX_TOP + 25).setSize(660, 180);
    input.maxLength = MAX_LETTERS;
    addAt(this, placeholder, input.x, input.y);
    // The counter's right edge is at 30 + 660 - 220 + 200 = 670, which is 20 inside the input's
    // right edge.
    addAt(this, counter, input.x + input.width - 220, input.y + input.height - 38).width = 200;
    counter.setStyle({ align: 'right' });

    for (const type of ['focus', 'change', 'blur']) input.on(type, this._refresh, this);
    this._refresh();
  }

  get text(): string {
    return this._input.text;
  }

  private _refresh(): void {
    this._placeholder.visible = !this._input.focused && !this.text;
    // Spreading the text counts code points, so an emoji that takes two UTF-16 units counts as 1.
    this._counter.text = `${[...this.text].length}/${MAX_LETTERS}`;
  }
}
