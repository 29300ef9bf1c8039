import { sprintf } from '../../../engine/index.ts';
import { print } from './log.ts';

const FIRST_CHARACTER = 0x4e00;
const SPAN = 0x9fa5 - FIRST_CHARACTER;

/** Assertions, formatting, and numbers written as Chinese characters. */
export class EngineUtility {
  static bIsDebug = true;

  static assert(condition: unknown, format = 'EngineAssert', ...values: unknown[]): void {
    if (condition || !EngineUtility.bIsDebug) return;
    const message = EngineUtility.fmt(format, ...values);
    print(message);
    throw new Error(message);
  }

  static fmt(format: string, ...values: unknown[]): string {
    return sprintf(format, ...values);
  }

  static EncodeNumberToUtf8Character(value: number): string {
    const digits = value <= SPAN ? [value] : [Math.floor(value / SPAN), value % SPAN];
    EngineUtility.assert(digits[0] <= SPAN);
    return String.fromCharCode(...digits.map(digit => FIRST_CHARACTER + digit));
  }

  static DecodeUtf8CharacterToNumber(text: string): number {
    const digit = (index: number) => text.charCodeAt(index) - FIRST_CHARACTER;
    if (text.length === 1) return digit(0);
    return text.length === 2 ? digit(0) * SPAN + digit(1) : -1;
  }
}
