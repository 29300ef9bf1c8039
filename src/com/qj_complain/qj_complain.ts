import { qj_complain1 } from './qj_complain1.ts';

export class qj_complain {
  private static _page?: qj_complain1;

  /**
   * Returns the complaint page. Only the first call creates it, so the arguments of later calls are ignored. Add the page to
   * the stage. When the player closes the page, it removes itself.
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
