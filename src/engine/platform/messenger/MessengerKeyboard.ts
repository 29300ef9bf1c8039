import type { TextFieldHandle, TextFieldRequest } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';

/** The host wants a limit; the field keeps its own. */
const LONGEST_TEXT = 2000;

/** What the host tells of a field that was left may come so late that the next one is open. */
const LATE_MS = 600;

/** The host's keyboard, which comes with a field of its own above the keys. */
export class MessengerKeyboard {
  private field?: TextFieldRequest;
  /** When a field was left, until the host tells that its keyboard is down. */
  private leftAt = Number.NEGATIVE_INFINITY;

  constructor(private readonly host: MiniGameHost) {
    host.onKeyboardInput(({ value }) => {
      if (this.isLate) return;
      const allowed = this.field?.typed(value) ?? value;
      if (allowed !== value) host.updateKeyboard({ value: allowed });
    });
    host.onKeyboardComplete(() => {
      const { isLate } = this;
      this.leftAt = Number.NEGATIVE_INFINITY;
      if (!isLate) this.field?.closed();
    });
  }

  open(field: TextFieldRequest): TextFieldHandle {
    const { host } = this;
    this.field?.closed();
    this.field = field;
    host.showKeyboard({
      defaultValue: field.text,
      maxLength: LONGEST_TEXT,
      multiple: field.multiline,
      confirmHold: false,
      confirmType: 'done',
      keyboardType: field.digitsOnly ? 'number' : 'text',
    });
    return {
      isApart: true,
      setText: value => host.updateKeyboard({ value }),
      close: () => {
        this.field = undefined;
        this.leftAt = Date.now();
        host.hideKeyboard({});
      },
    };
  }

  /** The clock may be set back meanwhile. */
  private get isLate(): boolean {
    return Math.abs(Date.now() - this.leftAt) < LATE_MS;
  }
}
