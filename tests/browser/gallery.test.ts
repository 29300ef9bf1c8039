import { expect, inject, onTestFinished, test } from 'vitest';
import { launchBrowser } from '../../tools/browser.ts';
import { checkGallery } from '../../tools/galleryPage.ts';

test('no component is empty, overflows, or has letters or touch areas that are too small', async () => {
  const browser = await launchBrowser();
  onTestFinished(() => browser.close());
  const reports = await checkGallery(browser, inject('address'), { names: ['ui'] });
  expect(reports.flatMap(({ findings }) => findings)).toEqual([]);
  expect(reports.length).toBeGreaterThan(400);
});

test('if one of several names does not exist, the check of the gallery fails and reports this name', async () => {
  const browser = await launchBrowser();
  onTestFinished(() => browser.close());
  const check = checkGallery(browser, inject('address'), { names: ['ui/reward', 'ui/sectt'] });
  await expect(check).rejects.toThrow('nothing called ui/sectt.');
});
