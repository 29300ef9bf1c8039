import { cutDecimals } from '../../../com/index.ts';
import { GameMgr } from './GameMgr.ts';

const FULL_YUAN = 0.3;

/** The lobby's main red packet, which the backend fills. */
export class MainRedMgr {
  private static _inst: MainRedMgr | undefined;

  static get Inst(): MainRedMgr {
    MainRedMgr._inst ??= new MainRedMgr();
    return MainRedMgr._inst;
  }

  /** From 0 to 100. */
  get getMainRedProgress(): number {
    return Math.min(100, (this._yuan / FULL_YUAN) * 100);
  }

  get getRedBagMoney(): number {
    return cutDecimals(this._yuan);
  }

  private get _yuan(): number {
    return GameMgr.Inst.cashServerMessage.LevelFailReward || 0;
  }
}
