/*
 * Wraps the engine's text input as a UI object. The constructor turns the package data into engine
 * settings once; afterwards the accessors read and write the engine node directly, so this object
 * holds no second copy of the text that could go stale. Events travel the other way, from the
 * engine node to the display object.
 */
import { TextInput } from '../../engine/index.ts';
import { UIObject } from '../object/UIObject.ts';
import type { InputData, Look, PackageData } from '../package/format.ts';
import { styleNamed, toEngineStyle } from './styles.ts';

/** A text field in which the player types with the phone's own keyboard. Emits "focus", "change" and "blur". */
export class InputField extends UIObject {
  readonly #field = this.displayObject.addChild(new TextInput({}));

  constructor(pack: PackageData, data: InputData) {
    super();
    const field = this.#field;
    const style = { ...styleNamed(pack, data.style), ...data.override };
    const verticalAlign = data.valign ?? (data.multiline ? 'top' : 'middle');
    // field.style.font is read before setStyle replaces it, so the fonts that the new input came
    // with stay in the list behind the style's own font.
    field.setStyle({ ...toEngineStyle(style, field.style.font), align: data.align, verticalAlign });
    field.prompt = data.prompt ?? '';
    field.multiline = data.multiline ?? false;
    field.digitsOnly = data.digitsOnly ?? false;
    // Missing or 0 keeps the limit that the engine's input starts with.
    if (data.maxLength) field.maxLength = data.maxLength;
    for (const type of ['focus', 'change', 'blur']) field.on(type, () => this.displayObject.emit(type));
  }

  get text(): string {
    return this.#field.text;
  }

  set text(value: string | number | null | undefined) {
    // Null and undefined clear the field, while 0 shows as "0".
    this.#field.text = String(value ?? '');
  }

  get prompt(): string {
    return this.#field.prompt;
  }

  set prompt(prompt: string) {
    this.#field.prompt = prompt;
  }

  get maxLength(): number {
    return this.#field.maxLength;
  }

  set maxLength(length: number) {
    this.#field.maxLength = length;
  }

  get digitsOnly(): boolean {
    return this.#field.digitsOnly;
  }

  set digitsOnly(digitsOnly: boolean) {
    this.#field.digitsOnly = digitsOnly;
  }

  get editable(): boolean {
    return this.#field.editable;
  }

  set editable(editable: boolean) {
    this.#field.editable = editable;
  }

  get focused(): boolean {
    return this.#field.focused;
  }

  override applyLook(look: Look): void {
    super.applyLook(look);
    if (look.color !== undefined) this.#field.setStyle({ color: look.color });
    if (look.text !== undefined) this.text = look.text;
  }

  override currentLook(named: Look): Look {
    // The colour can be a single value or a list. Wrapping and flattening makes both a list, so
    // ['#f00', '#00f'] yields '#f00'.
    return { ...super.currentLook(named), text: this.text, color: [this.#field.style.color].flat()[0] };
  }

  protected override onResize(): void {
    this.#field.setSize(this.width, this.height);
  }
}
