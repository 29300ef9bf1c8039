import { GameDataMgr } from './GameDataMgr.ts';
import { QJCommonMgr } from './QJCommonMgr.ts';
import type { NoticeReward } from './shared/switchboard.ts';

const PAGE_BREAK = '<dr>';

/**
 * A notice to all players, with a reward. The text comes from the switchboard, the service that also turns features on and off.
 * Each version of the notice pays its reward once.
 */
export class NoticeMgr {
  private static _inst: NoticeMgr | undefined;

  static get Inst(): NoticeMgr {
    NoticeMgr._inst ??= new NoticeMgr();
    return NoticeMgr._inst;
  }

  private _pages: string[] | undefined;

  get hasReward(): boolean {
    return String(GameDataMgr.Inst.getLocalVersion()) !== QJCommonMgr.Inst.noticeVersion();
  }

  get showNotice(): boolean {
    return this.hasReward && QJCommonMgr.Inst.noticeShow() === 1 && QJCommonMgr.Inst.noticeInfo() !== '';
  }

  get reward(): NoticeReward | undefined {
    return QJCommonMgr.Inst.noticeReward();
  }

  /** The pages of the notice. They are read only once, so a new notice doesn't appear until the game is restarted. */
  get notices(): readonly string[] {
    this._pages ??= QJCommonMgr.Inst.noticeInfo().split(PAGE_BREAK);
    return this._pages;
  }

  /** Marks the reward of this notice as taken. The notice's window pays it. */
  getReward(): void {
    GameDataMgr.Inst.setLocalVersion(QJCommonMgr.Inst.noticeVersion());
  }
}
