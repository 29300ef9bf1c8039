import type { TextFieldHandle, TextFieldRequest } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';

/** The host wants a limit; the field keeps its own. */
const LONGEST_TEXT = 2000;

/** The host's keyboard, which comes with a field of its own above the keys. */
export class MessengerKeyboard {
  private field?: TextFieldRequest;

  constructor(private readonly host: MiniGameHost) {
    host.onKeyboardInput(({ value }) => {
      const allowed = this.field?.typed(value) ?? value;
      if (allowed !== value) host.updateKeyboard({ value: allowed });
    });
    host.onKeyboardComplete(() => this.field?.closed());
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
        host.hideKeyboard({});
      },
    };
  }
}
