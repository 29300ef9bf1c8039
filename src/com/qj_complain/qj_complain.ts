import { qj_complain1 } from './qj_complain1.ts';

export class qj_complain {
  private static _page?: qj_complain1;

  /** The run's one complaint page, made with the first call's arguments. Add it to the stage; it removes itself. */
  static create(gameId?: number | string, gameName?: string, iconUrl?: string, offsetY = 0): qj_complain1 {
    qj_complain._page ??= new qj_complain1(gameId, gameName, iconUrl, offsetY);
    return qj_complain._page;
  }

  /** For what must not open beneath it. */
  static close(): void {
    qj_complain._page?.removeFromParent();
  }
}
