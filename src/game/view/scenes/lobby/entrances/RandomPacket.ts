import { MathUtils, platform, TimeUtils } from '../../../../../com/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnRandomRedBag } from '../../../fui/game.ts';
import WinRandomRedBag from '../../../windows/pastimes/WinRandomRedBag.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const randomWaitSeconds = () => MathUtils.randomBetween_Int(120, 180);
const secondsCounted = () => GameMgr.Inst.data.randomRedBagTimer_s;

/** A red packet that the player can open after two to three minutes in the game. */
export class RandomPacket implements LobbyPart {
  private _waitSeconds = randomWaitSeconds();

  constructor(private readonly _view: fui_BtnRandomRedBag) {
    onTap(_view, () => this._onTap());
    addPermanentListener([EventDef.GAME_LEVELUP], this.refresh, this);
  }

  get isReady(): boolean {
    return this._view.visible && secondsCounted() > this._waitSeconds;
  }

  refresh(): void {
    this._view.visible = !platform.noMoney && GameMgr.Inst.level >= GameDef.LobbyShowRandomRedBagBtnLevel;
    this._view.state.selectedPage = this.isReady ? 'ripe' : 'counting';
    this._view.countDown.text = TimeUtils.getTimeMMSS((this._waitSeconds - secondsCounted()) * 1000);
  }

  tick(): void {
    this.refresh();
    if (this._view.visible) GameDataMgr.Inst.countRandomRedBagSecond(this._waitSeconds);
  }

  open(): void {
    const callBack = () => {
      this._waitSeconds = randomWaitSeconds();
      this.refresh();
    };
    ViewMgr.Inst.showWindow(WinRandomRedBag, { callBack });
  }

  private _onTap(): void {
    if (secondsCounted() < this._waitSeconds) {
      Notice.show('时间未到不能领取');
      return;
    }
    QJCommonMgr.Inst.playGetRedBagMisleadVideo();
    this.open();
  }
}
