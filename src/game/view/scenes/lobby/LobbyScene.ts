import { qj_common } from '../../../../com/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_lobbyscene } from '../../fui/game.ts';
import { SceneBase } from '../SceneBase.ts';
import { Balance } from './component/Balance.ts';
import { Bowl } from './component/Bowl.ts';
import { CashProgress } from './component/CashProgress.ts';
import { CoinCounter } from './component/CoinCounter.ts';
import { Dividends } from './component/Dividends.ts';
import { Entrances } from './component/Entrances.ts';
import { Landscape } from './component/Landscape.ts';
import { LevelButton } from './component/LevelButton.ts';
import { LevelPacket } from './component/LevelPacket.ts';
import { LevelUpShow } from './component/LevelUpShow.ts';
import { NewCashEntrance } from './component/NewCashEntrance.ts';
import { RoleComp } from './component/RoleComp.ts';
import type { LobbyPart } from './LobbyPart.ts';
import { animateEntrances } from './livingEntrances.ts';

/** The home scene. It only puts its parts together; they go on working while another scene is on screen. */
export class LobbyScene extends SceneBase {
  declare view: fui_lobbyscene;
  private _bowl!: Bowl;
  private _parts: LobbyPart[] = [];

  /** Coins that landed in the bowl since it was last collected. */
  get showJumpSkeCount(): number {
    return this._bowl.landedCoins;
  }

  set showJumpSkeCount(count: number) {
    this._bowl.landedCoins = count;
  }

  init(): void {
    GameMgr.Inst.createCashServerMessage();
    const view = fui_lobbyscene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);

    const counter = new CoinCounter(view);
    const packet = new LevelPacket(view);
    this._bowl = new Bowl(view, counter);
    this._parts = [
      new Landscape(view),
      new RoleComp(view.comp_role),
      this._bowl,
      counter,
      new LevelButton(view.btn_LevelUp, new LevelUpShow(view, packet)),
      packet,
      new Balance(view),
      new CashProgress(view),
      new Dividends(view.btn_shareBonus),
      new NewCashEntrance(view),
      new Entrances(view),
    ];
    animateEntrances(view);
    if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_IN_GAME);
  }

  override show(): void {
    super.show();
    for (const part of this._parts) part.refresh();
  }

  UpdateTimeCoinProgress(valueMs: number, maxMs: number): void {
    this._bowl.showClock(valueMs, maxMs);
  }

  parabolaCoin(): void {
    this._bowl.throwCoin();
  }

  updataTimeCoinState(): void {
    this._bowl.showHeap();
  }

  checkTimeCoinGuide(): void {
    this._bowl.hint.check();
  }
}
