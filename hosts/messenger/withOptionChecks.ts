import { isRecord } from '../../src/libs/other/tovik/fields.ts';

const MAX_BUTTON_CHARACTERS = 4;
const BUTTON_TEXTS = ['confirmText', 'cancelText'];
const CALLBACKS = ['success', 'fail', 'complete', 'cancel'];

function faultIn(options: Record<string, unknown>): string | undefined {
  for (const [field, value] of Object.entries(options)) {
    if (value === undefined && !CALLBACKS.includes(field)) return `${field} should not be undefined`;
    if (BUTTON_TEXTS.includes(field) && String(value).length > MAX_BUTTON_CHARACTERS)
      return `${field} is longer than ${MAX_BUTTON_CHARACTERS} characters`;
  }
  return undefined;
}

/** Makes each function refuse wrong options, as the real messenger does. Reports them to `complain`, so that tests fail. */
export function withOptionChecks<Api extends object>(api: Api, complain: (fault: string) => void): Api {
  const check =
    (name: string, call: (...rest: unknown[]) => unknown) =>
    (...rest: unknown[]) => {
      const [options] = rest;
      const fault = isRecord(options) && faultIn(options);
      if (!fault) return call(...rest);
      const errMsg = `${name}:fail parameter error: ${fault}`;
      complain(errMsg);
      const { fail, complete } = options as Partial<Record<string, (failure?: unknown) => void>>;
      void Promise.resolve()
        .then(() => fail?.({ errMsg }))
        .then(() => complete?.());
      return undefined;
    };
  const calls = Object.entries(api).map(([name, call]) => [
    name,
    typeof call === 'function' ? check(name, call as never) : call,
  ]);
  return Object.fromEntries(calls);
}
