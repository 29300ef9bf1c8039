import { platform } from '../platform/current.ts';

export const log = {
  info: (...parts: unknown[]): void => platform().log('info', parts),
  warn: (...parts: unknown[]): void => platform().log('warn', parts),
  error: (...parts: unknown[]): void => platform().log('error', parts),
};
