import { qj_complain1 } from './qj_complain1.ts';

export class qj_complain {
  private static _page?: qj_complain1;

  /**
   * Returns the complaint page, which the caller adds to the stage. Later calls return the same page and ignore their
   * arguments.
   */
  static create(gameId?: number | string, gameName?: string, iconUrl?: string, offsetY = 0): qj_complain1 {
    qj_complain._page ??= new qj_complain1(gameId, gameName, iconUrl, offsetY);
    return qj_complain._page;
  }

  /** Closes the page. Call this before opening a window that the page would cover. */
  static close(): void {
    qj_complain._page?.removeFromParent();
  }
}
