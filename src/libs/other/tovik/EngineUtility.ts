import { sprintf } from '../../../engine/index.ts';
import { print } from './log.ts';

const ZERO_CHARACTER = 0x4e00;
const RADIX = 0x9fa5 - ZERO_CHARACTER;

/** Assertions, text formatting, and a compact way to write numbers as Chinese characters. */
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
    const digits = value <= RADIX ? [value] : [Math.floor(value / RADIX), value % RADIX];
    EngineUtility.assert(digits[0] <= RADIX);
    return String.fromCharCode(...digits.map(digit => ZERO_CHARACTER + digit));
  }

  static DecodeUtf8CharacterToNumber(text: string): number {
    const digit = (index: number) => text.charCodeAt(index) - ZERO_CHARACTER;
    if (text.length === 1) return digit(0);
    return text.length === 2 ? digit(0) * RADIX + digit(1) : -1;
  }
}
