/*
 * Checks that `DataMgr` reads back what it stores, and that an empty JSON value doesn't overwrite
 * a stored one.
 */
import { expect, test } from 'vitest';
import { freshEngine } from '../../engine/platform/headless/startHeadless.ts';

/**
 * The map takes the place of the device's storage, so a test can fill it beforehand and look into
 * it afterwards.
 */
async function onDevice(storage = new Map<string, string>()) {
  await freshEngine({ storage });
  const { DataMgr, EDataType } = await import('./DataMgr.ts');
  return { data: DataMgr.Inst, EDataType, storage };
}

test('stored numbers, texts and JSON can be read, and missing keys return the default of their kind', async () => {
  const { data, EDataType } = await onDevice();
  const read = () => [
    data.getDataByKey('count', EDataType.Number),
    data.getDataByKey('name', EDataType.String),
    data.getDataByKey('record', EDataType.Any),
  ];
  // A missing number is read as 0, while a missing text or record is null.
  expect(read()).toEqual([0, null, null]);
  data.setDataByKey('count', 0.3, EDataType.Number);
  // Looks like a list of numbers, but has to come back as the same text.
  data.setDataByKey('name', '7|8', EDataType.String);
  data.setDataByKey('record', { wifes: [{ id: 1 }] }, EDataType.Any);
  expect(read()).toEqual([0.3, '7|8', { wifes: [{ id: 1 }] }]);
});

test.each([[undefined], [null], [''], [0], [false], [[]]])(
  'storing the empty value %j as JSON keeps the old value',
  async empty => {
    const { data, EDataType, storage } = await onDevice(new Map([['record', '{"level":9}']]));
    expect(data.setDataByKey('record', empty, EDataType.Any)).toBe(false);
    // Looks at the raw text, so the check doesn't depend on `getDataByKey`.
    expect(storage.get('record')).toBe('{"level":9}');
  },
);
