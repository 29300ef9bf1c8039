import type { Page } from 'playwright-core';

/** Tells the page that it is hidden or visible. The browser of the tests never really hides a page. */
export function setHidden(page: Page, hidden: boolean): Promise<void> {
  return page.evaluate(value => {
    Object.defineProperty(document, 'hidden', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, hidden);
}
