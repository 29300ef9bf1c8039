import type { TextFieldHandle, TextFieldRequest } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';

/** The host requires a limit. The game's text field has a lower limit of its own. */
const MAX_TEXT_LENGTH = 2000;

/** Events of a closed text field can arrive this late, when the next field is already open. */
const LATE_EVENT_MS = 600;

/** Opens the host's keyboard, which has a text field of its own above the keys. */
export class MessengerKeyboard {
  private field?: TextFieldRequest;
  /** When the last text field was closed. Reset as soon as the host reports that its keyboard has closed. */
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

  /** Whether a keyboard event can still belong to a text field that has just been closed. */
  private get isLateEvent(): boolean {
    // The difference is negative if the player has set back the clock, so use `Math.abs`.
    return Math.abs(Date.now() - this.closedAt) < LATE_EVENT_MS;
  }
}
