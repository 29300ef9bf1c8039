import type { StageEvent } from '../input/StageEvent.ts';
import { platform } from '../platform/current.ts';
import type { TextFieldHandle } from '../platform/Platform.ts';
import { Clip } from '../stage/Clip.ts';
import { Node } from '../stage/Node.ts';
import { stage } from '../stage/stage.ts';
import { timers } from '../time/timers.ts';
import { lettersOf } from './layout.ts';
import { Text } from './Text.ts';
import { fontFamilyOf, type TextStyle } from './TextStyle.ts';

const PROMPT_ALPHA = 0.4;

/** A text field. A tap opens the host's real text field over it. Emits "focus", "change" and "blur". */
export class TextInput extends Node {
  /** In letters. 0 means no limit. */
  maxLength = 0;
  digitsOnly = false;
  editable = true;

  private readonly clip = this.addChild(new Clip());
  private readonly letters: Text;
  private value = '';
  private promptText = '';
  private field?: TextFieldHandle;

  constructor(style: Partial<TextStyle> = {}) {
    super();
    this.letters = this.clip.content.addChild(new Text({ ...style, verticalAlign: 'middle' }));
    this.clip.touchable = false;
    this.on('tap', this.focus, this);
  }

  get text(): string {
    return this.value;
  }

  set text(text: string) {
    this.value = text;
    this.field?.setText(text);
    this.refresh();
  }

  /** Shown while the field is empty. */
  get prompt(): string {
    return this.promptText;
  }

  set prompt(text: string) {
    this.promptText = text;
    this.refresh();
  }

  get multiline(): boolean {
    return this.letters.wrap;
  }

  set multiline(value: boolean) {
    this.letters.wrap = value;
    this.letters.setStyle({ verticalAlign: value ? 'top' : 'middle' });
  }

  get focused(): boolean {
    return this.field !== undefined;
  }

  get style(): Readonly<TextStyle> {
    return this.letters.style;
  }

  setStyle(changes: Partial<TextStyle>): void {
    this.letters.setStyle(changes);
  }

  focus(): void {
    if (this.field || !this.editable) return;
    const { font, bold, size, color, align } = this.letters.style;
    this.field = platform().openTextField({
      area: () => this.stageBounds(),
      text: this.value,
      multiline: this.multiline,
      digitsOnly: this.digitsOnly,
      fontFamily: fontFamilyOf(font, bold),
      fontSize: size,
      color: typeof color === 'string' ? color : color[0],
      align,
      // Ignore text that arrives after the player has left the field, because some keyboards finish the last word too late.
      typed: text => (this.field ? this.setTypedText(text) : text),
      closed: () => this.blur(),
    });
    this.clip.visible = this.field.isSeparateField ?? false;
    // Close the field when the finger lifts, not when it touches. Closing the keyboard moves the game on the screen, so the
    // finger would miss the button that it was pressing.
    stage.on('release', this.blurIfElsewhere, this);
    timers.frameLoop(1, this.blurIfHidden, this);
    this.emit('focus');
  }

  blur(): void {
    const { field } = this;
    if (!field) return;
    this.field = undefined;
    field.close();
    // Remove spaces around the text, which pasted codes often have. Also remove the narrow spaces that an iPhone's keyboard
    // puts between unfinished syllables.
    this.value = this.value.replace(/\u2006/g, '').trim();
    this.clip.visible = true;
    stage.off('release', this.blurIfElsewhere, this);
    timers.clear(this.blurIfHidden, this);
    this.refresh();
    this.emit('blur');
  }

  override destroy(): void {
    this.blur();
    super.destroy();
  }

  protected override onResize(): void {
    this.clip.setSize(this.width, this.height);
    this.letters.setSize(this.width, this.height);
  }

  private setTypedText(typed: string): string {
    // Remove leading spaces before applying the limit. Otherwise a pasted number with a space before it would lose its last
    // digit.
    let text = this.multiline ? typed : typed.replace(/^\s+|[\r\n]/g, '');
    if (this.digitsOnly) text = text.replace(/\D/g, '');
    if (this.maxLength) text = lettersOf(text).slice(0, this.maxLength).join('');
    if (text === this.value) return text;
    this.value = text;
    this.refresh();
    this.emit('change');
    return this.value;
  }

  private refresh(): void {
    this.letters.text = this.value || this.promptText;
    // Show the prompt in the field's colour, but paler. This is readable on any background.
    this.letters.alpha = this.value ? 1 : PROMPT_ALPHA;
  }

  private blurIfElsewhere({ target }: StageEvent): void {
    if (!this.contains(target)) this.blur();
  }

  private blurIfHidden(): void {
    if (!this.shown || !this.editable) this.blur();
  }
}
