import { GameDataMgr } from './GameDataMgr.ts';
import { QJCommonMgr } from './QJCommonMgr.ts';
import type { NoticeReward } from './shared/switchboard.ts';

const PAGE_BREAK = '<dr>';

/** The notice that the makers publish on the switchboard: each version is shown, and pays, once. */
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

  /** The pages as they were when first read in this run. */
  get notices(): readonly string[] {
    this._pages ??= QJCommonMgr.Inst.noticeInfo().split(PAGE_BREAK);
    return this._pages;
  }

  /** Marks this version as received. The notice's window pays the reward. */
  getReward(): void {
    GameDataMgr.Inst.setLocalVersion(QJCommonMgr.Inst.noticeVersion());
  }
}
