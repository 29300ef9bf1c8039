import type { Page } from 'playwright-core';

/** A page that a test drives is never really hidden, so it is only told so. */
export function setHidden(page: Page, hidden: boolean): Promise<void> {
  return page.evaluate(value => {
    Object.defineProperty(document, 'hidden', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, hidden);
}
