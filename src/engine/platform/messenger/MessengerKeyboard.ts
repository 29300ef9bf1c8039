import type { TextFieldHandle, TextFieldRequest } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';

/** The host wants a limit; the field keeps its own. */
const MAX_TEXT_LENGTH = 2000;

/** What the host tells of a field that was left may come so late that the next one is open. */
const LATE_EVENT_MS = 600;

/** The host's keyboard, which comes with a field of its own above the keys. */
export class MessengerKeyboard {
  private field?: TextFieldRequest;
  /** When a field was left, until the host tells that its keyboard is down. */
  private closedAt = Number.NEGATIVE_INFINITY;

  constructor(private readonly host: MiniGameHost) {
    host.onKeyboardInput(({ value }) => {
      if (this.isLateEvent) return;
      const allowed = this.field?.typed(value) ?? value;
      if (allowed !== value) host.updateKeyboard({ value: allowed });
    });
    host.onKeyboardComplete(() => {
      const { isLateEvent } = this;
      this.closedAt = Number.NEGATIVE_INFINITY;
      if (!isLateEvent) this.field?.closed();
    });
  }

  open(field: TextFieldRequest): TextFieldHandle {
    const { host } = this;
    this.field?.closed();
    this.field = field;
    host.showKeyboard({
      defaultValue: field.text,
      maxLength: MAX_TEXT_LENGTH,
      multiple: field.multiline,
      confirmHold: false,
      confirmType: 'done',
      keyboardType: field.digitsOnly ? 'number' : 'text',
    });
    return {
      isSeparateField: true,
      setText: value => host.updateKeyboard({ value }),
      close: () => {
        this.field = undefined;
        this.closedAt = Date.now();
        host.hideKeyboard({});
      },
    };
  }

  /** The clock may be set back meanwhile. */
  private get isLateEvent(): boolean {
    return Math.abs(Date.now() - this.closedAt) < LATE_EVENT_MS;
  }
}
