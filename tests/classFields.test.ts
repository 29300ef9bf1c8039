import { expect, test } from 'vitest';

// Table rows and request records get their values from a base constructor. Keep the compiler option `useDefineForClassFields`
// off. Otherwise, the field declarations of the derived classes would erase these values.
test('a class field without an initial value keeps the value that the base constructor gave it', () => {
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
