import { expect, test } from 'vitest';

// Table rows and request records get their values from a base constructor: `useDefineForClassFields` must stay off.
test('a field without a value keeps what the base constructor gave it', () => {
  class Filled {
    constructor(values: object) {
      Object.assign(this, values);
    }
  }
  class Row extends Filled {
    level?: number;
  }
  expect(new Row({ level: 3 }).level).toBe(3);
});
