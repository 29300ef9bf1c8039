import type { TextFieldHandle, TextFieldRequest } from '../Platform.ts';
import type { Screen } from './Screen.ts';

/** An HTML text field that lies over the canvas while the player types. */
export class WebTextField implements TextFieldHandle {
  private readonly element: HTMLInputElement | HTMLTextAreaElement;

  constructor(
    readonly request: TextFieldRequest,
    private readonly screen: Screen,
    private readonly onClose: () => void,
  ) {
    const { multiline, digitsOnly, fontFamily, fontSize, color, align } = request;
    this.element = document.createElement(multiline ? 'textarea' : 'input');
    this.element.value = request.text;
    this.element.inputMode = digitsOnly ? 'numeric' : 'text';
    // Single-line fields are for codes and names. Turn off automatic corrections.
    if (!multiline) {
      this.element.setAttribute('autocapitalize', 'none');
      this.element.setAttribute('autocorrect', 'off');
      this.element.spellcheck = false;
    }
    this.element.style.cssText = `position:absolute;left:0;top:0;margin:0;padding:0;border:0;outline:0;resize:none;
      background:none;transform-origin:0 0;font:${fontSize}px/1.25 ${fontFamily};color:${color};text-align:${align}`;
    this.listen(this.element);
    this.place();
    screen.frame.append(this.element);
    this.element.focus();
  }

  /**
   * Places the HTML field over the game's text field. Scales the whole element, because phones zoom in on fields with a small
   * font.
   */
  place(): void {
    const { x, y, width, height } = this.request.area();
    const { style } = this.element;
    style.width = `${width}px`;
    style.height = `${height}px`;
    style.transform = `scale(${this.screen.shape.scale}) translate(${x}px, ${y}px)`;
  }

  setText(text: string): void {
    // Don't write the same text again, because this would move the cursor to the end.
    if (this.element.value !== text) this.element.value = text;
  }

  close(): void {
    this.element.remove();
    this.onClose();
  }

  private listen(element: HTMLElement): void {
    const { request } = this;
    const take = () => this.setText(request.typed(this.element.value));
    const leaveOnEnter = (event: KeyboardEvent) => {
      if (event.key === 'Enter' && !event.isComposing && !request.multiline) request.closed();
    };
    // Don't correct the text in the field while a Chinese keyboard is still composing a word from Latin letters.
    element.addEventListener('input', event =>
      (event as InputEvent).isComposing ? request.typed(this.element.value) : take(),
    );
    element.addEventListener('compositionend', take);
    element.addEventListener('keydown', leaveOnEnter);
    element.addEventListener('blur', () => request.closed());
  }
}
